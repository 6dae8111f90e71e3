// The worker that reads the asset folders and finds the mods, so that the main thread only takes what is ready.
//
// It takes requests from the channel "load_in", one after the other, and answers each with one record on "load_out":
//   request  {key, dir, loader, paths}       a kind of assets below a folder, "all" kinds, or "mods"
//   answer   {key, status = "finished", data = {assets, mods, failed_mods, problems}}
// What can't be read is named in `problems`, and the rest goes on. After the text "verbose" each path is announced as
// {status = "loading", loader, path}; the text "stop" ends the worker.
#pragma once

#include <map>
#include <optional>
#include <stop_token>
#include <string>
#include <vector>

#include "platform/plain.hpp"

void runLoader(std::stop_token stop);

bool hasExtension(const std::string& path, const std::string& extension);  // "png", however it is capitalised

// The number that a picture's name ends in, and the name of the animation that it belongs to: "walk_2" is 2 of "walk".
struct FrameName {
  std::string set;
  int number;
};
std::optional<FrameName> frameName(const std::string& id);

// What a folder of mods, libraries or previews holds: no leftovers, and an archive stands for the folder of its name
// too.
std::vector<std::string> entriesOf(const std::string& folder);

// What the scan of the mods folder found.
struct FoundMods {
  std::map<std::string, platform::Plain> mods;  // by id
  platform::Plain::List failed;                 // {path, error, file}
  std::vector<std::string> problems;

  void scan(const std::string& folder, const std::string& entry);  // one folder or archive

 private:
  void fail(const std::string& name, const std::string& file, const std::string& reason);
};
