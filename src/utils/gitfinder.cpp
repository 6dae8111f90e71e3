/*
 * Finds the commit by following the files of ".git" by hand, without running git. init_ sets the
 * two flags first; the fetch methods rest on them and give nothing or false where they are unset.
 * HEAD holds either a branch's name or the commit itself, and branchOf tells which.
 */
#include "utils/gitfinder.hpp"

#include "platform/files.hpp"
#include "utils/texts.hpp"

namespace files = platform::files;
using MaybeText = std::optional<std::string>;

static MaybeText read(const std::string& path) try { return files::read(path); } catch (const std::runtime_error&) {
  return {};
}

// The branch that HEAD names: "refs/heads/main".
static MaybeText branchOf(const std::string& head) {
  if (!head.starts_with("ref: ")) return {};
  // With "ref: refs/heads/main" the newline stands at 20, which leaves 15 characters; without a
  // newline the count is huge and takes the rest.
  return head.substr(5, head.find_first_of("\r\n") - 5);
}

void GitFinder::init_() {
  const auto info = files::info(".git");
  is_git_repo = bool(info);
  is_probing_info_possible = info && info->folder;
}

MaybeText GitFinder::fetchCurrentCommit_() {
  MaybeText commit = is_probing_info_possible ? read(".git/HEAD") : MaybeText();
  // Without a branch HEAD's own text stays; a branch whose file can't be read leaves nothing.
  if (const MaybeText branch = branchOf(commit.value_or(""))) commit = read(".git/" + *branch);
  if (commit) commit = utils::trim(*commit);
  return commit;
}

MaybeText GitFinder::fetchTrimmedCommit_() {
  const MaybeText commit = fetchCurrentCommit();
  return commit ? commit->substr(0, 7) : commit;
}

bool GitFinder::fetchLatestCommit_(script::Any callback) {
  const MaybeText branch = is_git_repo ? branchOf(read(".git/HEAD").value_or("")) : MaybeText();
  if (!branch || (*ENGINE_REPOSITORY).empty()) return false;
  const auto options = script::Any::table(), headers = script::Any::table();
  headers.set("Accept", "application/vnd.github.VERSION.sha");  // the commit's name alone
  options.set("headers", headers);
  options.set("callback", callback);
  return script::Any::global("Vantora")["fetch"].call<bool>(*ENGINE_REPOSITORY + "/commits/" + *branch, options);
}

SCRIPT_CLASS(GitFinder) { script::Any::setGlobal("GitFinder", script::make<GitFinder>()); }
