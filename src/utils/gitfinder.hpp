// Which commit the engine runs from, where the game folder is a working copy: read from the files in ".git".
#pragma once

#include "script/script.hpp"

// Where the engine's commits are published, as a web address that ends in the owner's and the repository's name. An
// installation's own setting: without it nobody is asked for the newest commit.
inline script::Global<std::string> ENGINE_REPOSITORY{"ENGINE_REPOSITORY", ""};

class GitFinder : public script::Instance {
  SCRIPT_MEMBERS(GitFinder)

 public:
  using Text = std::optional<std::string>;

  // not possible where ".git" only points elsewhere
  FIELD(bool, is_git_repo) = false;
  FIELD(bool, is_probing_info_possible) = false;

  METHOD(init) void init_();
  METHOD(fetchCurrentCommit) Text fetchCurrentCommit_();
  METHOD(fetchTrimmedCommit) Text fetchTrimmedCommit_();
  METHOD(fetchLatestCommit) bool fetchLatestCommit_(script::Any callback);  // callback(status, body, headers)
};
