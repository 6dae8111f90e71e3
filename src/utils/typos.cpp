#include "utils/typos.hpp"

#include <algorithm>
#include <cctype>
#include <numeric>
#include <vector>

using script::Any;

namespace utils {
namespace {

constexpr size_t letters_per_slip = 4;  // a name that differs in more is another word
constexpr size_t longest_typed_name = 200;

bool isSame(char a, char b) { return std::tolower(uint8_t(a)) == std::tolower(uint8_t(b)); }

// How many letters are wrong, missing, too many, or swapped with their neighbour. Their case doesn't count.
size_t slipsBetween(const std::string& a, const std::string& b) {
  const auto same = [&](size_t i, size_t j) { return isSame(a[i - 1], b[j - 1]); };
  std::vector<size_t> row(b.size() + 1), above, two_above;
  std::iota(row.begin(), row.end(), 0);
  for (size_t i = 1; i <= a.size(); ++i) {
    two_above = std::exchange(above, row);
    row[0] = i;
    for (size_t j = 1; j <= b.size(); ++j) {
      row[j] = std::min({above[j] + 1, row[j - 1] + 1, above[j - 1] + !same(i, j)});
      if (i > 1 && j > 1 && same(i, j - 1) && same(i - 1, j)) row[j] = std::min(row[j], two_above[j - 2] + 1);
    }
  }
  return row.back();
}

}  // namespace

// Ids have neither an extension nor the folders above that of their kind: "assets/sprites/player/heart.png".
static std::string idOfFile(const std::string& file, const Any& known) {
  std::string id = file.substr(0, file.rfind('.'));
  while (known[id].absent()) {
    const size_t slash = id.find('/');
    if (slash == id.npos) return {};
    id.erase(0, slash + 1);
  }
  return id;
}

// One whose folder was left out is as near as can be, and so is a function of the file that was named: "pier.greeting"
// for "pier". In a folder that both name, only the rest counts.
std::string nearestName(const std::string& name, const Any& known) {
  if (!known.isTable() || name.size() > longest_typed_name) return {};
  std::pair<size_t, std::string> nearest{longest_typed_name, ""};
  known.each([&](const Any& key, const Any&) {
    if (!key.isText()) return;
    const auto other = key.to<std::string>();
    if (other.ends_with("/" + name) || other.starts_with(name + ".")) nearest = std::min(nearest, {0, other});
    const auto alike = std::ranges::mismatch(name, other).in1 - name.begin();
    const size_t folder = name.substr(0, size_t(alike)).rfind('/') + 1;
    const size_t most = std::max<size_t>((name.size() - folder) / letters_per_slip, 1);
    if (std::max(name.size(), other.size()) - std::min(name.size(), other.size()) > most) return;
    if (const size_t slips = slipsBetween(name, other); slips <= most) nearest = std::min(nearest, {slips, other});
  });
  return nearest.second.empty() ? idOfFile(name, known) : nearest.second;
}

static std::string ask(const std::string& meant) { return meant.empty() ? "" : ". Did you mean \"" + meant + "\"?"; }

std::string didYouMean(const std::string& name, const Any& known) { return ask(nearestName(name, known)); }

std::string ifMisspelt(const std::string& name, const Any& known) {
  const std::string nearest = nearestName(name, known);
  return ask(isSlip(name, nearest) ? nearest : "");
}

bool isSlip(const std::string& typed, const std::string& meant) {
  constexpr size_t shortest = 5;  // a letter more or less makes another word of a short one
  const size_t shorter = std::min(typed.size(), meant.size()), longer = std::max(typed.size(), meant.size());
  if (longer - shorter > 1) return false;
  const size_t front = size_t(std::ranges::mismatch(typed, meant, isSame).in1 - typed.begin());
  if (front == longer) return true;
  const auto from_behind = std::mismatch(typed.rbegin(), typed.rend(), meant.rbegin(), meant.rend(), isSame).first;
  const size_t back = size_t(from_behind - typed.rbegin());
  if (shorter < longer) return shorter >= shortest && front > 0 && back > 0 && front + back + 1 >= longer;
  return front + back + 2 == longer && isSame(typed[front], meant[front + 1]) && isSame(typed[front + 1], meant[front]);
}

}  // namespace utils
