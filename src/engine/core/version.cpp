/*
 * Reads version texts into objects that scripts can compare and print. The global function Version
 * calls read, which checks all parts before it makes an object and answers nil for a text that
 * doesn't fit. The comparison operators go through compare, which ranks two versions by one tuple
 * each, so equality and order can't disagree. Builds are kept for printing but have no part in the
 * rank.
 */
#include "engine/core/version.hpp"

#include <fmt/format.h>

#include <charconv>

#include "utils/texts.hpp"

using script::Any;

// Cuts off what follows the first such sign.
static std::optional<std::string> cutAt(std::string& text, char sign) {
  const size_t at = text.find(sign);
  if (at == text.npos) return {};
  std::string rest = text.substr(at + 1);
  text.resize(at);
  return rest;
}

// The digits are checked first because from_chars alone would take a minus sign and stop quietly
// at the first other character: "1a" would pass as 1.
static std::optional<int64_t> wholeNumber(const std::string& digits) {
  if (digits.empty() || digits.find_first_not_of("0123456789") != digits.npos) return {};
  int64_t number = 0;
  std::from_chars(digits.data(), digits.data() + digits.size(), number);
  return number;
}

VersionNumber* VersionNumber::read(std::string_view given) {
  std::string text = utils::trim_(given);
  if (text.starts_with('v')) text.erase(0, 1);
  // The build goes first, since it may hold a minus sign itself: in "1.0.0+a-b" the build is "a-b"
  // and there is no prerelease.
  const std::optional<std::string> build = cutAt(text, '+');
  const std::optional<std::string> prerelease = cutAt(text, '-');
  const std::vector<std::string> parts = utils::split_(text, ".");
  // A sign with nothing behind it, as in "1.0-" or "1.0+", makes the text invalid.
  if (parts.empty() || parts.size() > 3 || build == "" || prerelease == "") return nullptr;
  // Parts that aren't given stay 0, so "1.2" reads as 1.2.0.
  int64_t numbers[3] = {};
  for (size_t i = 0; i < parts.size(); ++i) {
    const std::optional<int64_t> number = wholeNumber(parts[i]);
    if (!number) return nullptr;
    numbers[i] = *number;
  }
  VersionNumber* version = script::make<VersionNumber>();
  std::tie(version->major, version->minor, version->patch) = std::tie(numbers[0], numbers[1], numbers[2]);
  version->prerelease = prerelease;
  version->build = build;
  return version;
}

// Parts between points, one after another: numbers by value and below words, a list that ends first below the longer.
// A release lies above all of its prereleases.
static auto rankOf(const VersionNumber& version) {
  std::vector<std::tuple<bool, int64_t, std::string>> parts;
  for (const std::string& part : utils::split_(version.prerelease.value_or(""), ".", true)) {
    const std::optional<int64_t> number = wholeNumber(part);
    // "beta.2" gives (true, 0, "beta"), (false, 2, "") and lies below "beta.11", because 2 and 11
    // compare as numbers.
    parts.emplace_back(!number, number.value_or(0), number ? "" : part);
  }
  // The negated flag is true for a release, and true ranks above false: 1.0.0-beta is below 1.0.0.
  return std::tuple(version.major, version.minor, version.patch, !version.prerelease, parts);
}

int VersionNumber::compare_(VersionNumber& other) {
  const auto order = rankOf(*this) <=> rankOf(other);
  return (order > 0) - (order < 0);
}

std::string VersionNumber::text() const {
  return fmt::format("{}.{}.{}{}{}", major, minor, patch, prerelease ? "-" + *prerelease : "",
                     build ? "+" + *build : "");
}

SCRIPT_CLASS(VersionNumber) {
  using script::closure;
  using V = VersionNumber;
  script::Class& type = *script::native<V>;
  // Takes any two values, so that comparing a version with some other object answers false instead
  // of raising an error.
  script::setOperator(type, "__eq", closure([](Any a, Any b) {
                        return a.object<V>() && b.object<V>() && a.need<V>().compare(b.need<V>()) == 0;
                      }));
  script::setOperator(type, "__lt", closure([](V& a, V& b) { return a.compare(b) < 0; }));
  script::setOperator(type, "__le", closure([](V& a, V& b) { return a.compare(b) <= 0; }));
  script::setOperator(type, "__tostring", closure([](V& version) { return version.text(); }));
  // The argument is turned into text first, so it needn't be a string.
  Any::setGlobal("Version", closure([](Any text) { return V::read(utils::show(text)); }));
}
