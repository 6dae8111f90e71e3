// bench            measures the parts of the engine, then plays the scenes of bench/*.lua and shows each aim
// bench --aims     only the latter
// bench --benchmark_filter=...   only some of the former
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <sstream>

namespace fs = std::filesystem;

// What the case runner prints for one file. Each has an engine of its own, whose heap the others haven't filled.
static std::string play(std::string runner, std::string file, bool& fine) {
  int ends[2];
  if (pipe(ends) != 0) throw std::runtime_error("no pipe for " + file);
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
  char* arguments[] = {runner.data(), file.data(), nullptr};
  pid_t child;
  const bool started = posix_spawn(&child, runner.c_str(), &actions, nullptr, arguments, environ) == 0;
  posix_spawn_file_actions_destroy(&actions);
  close(ends[1]);

  std::string said;
  char piece[4096];
  for (ssize_t count; (count = read(ends[0], piece, sizeof piece)) > 0;) said.append(piece, size_t(count));
  close(ends[0]);
  int status = 1;
  if (started) waitpid(child, &status, 0);
  if (status != 0) fmt::print("{} didn't run to its end.\n", file);
  fine &= status == 0;
  return said;
}

// An aim that is missed is shown, and no failure: these are times, and machines differ.
static bool showAims(const fs::path& runner) {
  std::vector<fs::path> scenes(fs::directory_iterator("bench"), {});
  std::ranges::sort(scenes);
  bool fine = true;
  std::string table = "\n| aim | measured | at most | holds |\n|---|---|---|---|\n";
  for (const fs::path& scene : scenes) {
    if (scene.extension() != ".lua") continue;
    std::istringstream lines(play(runner, scene, fine));
    for (std::string line; std::getline(lines, line);) {
      std::istringstream row(line);
      std::string mark, what;
      double value, most;
      if (std::getline(row, mark, '\t') && mark == "AIM" && std::getline(row, what, '\t') && row >> value >> most)
        table += fmt::format("| {} | {:.3f} | {} | {} |\n", what, value, most, value <= most ? "yes" : "NO");
      else
        fmt::print("{}\n", line);
    }
  }
  fmt::print("{}", table);
  return fine;
}

int main(int argc, char** argv) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  const fs::path runner = fs::path(argv[0]).parent_path() / "cases";
  const bool everything = argc == 1, aims_only = argc == 2 && std::string_view(argv[1]) == "--aims";
  if (!aims_only) {
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    benchmark::RunSpecifiedBenchmarks();
  }
  if (!everything && !aims_only) return 0;
  return showAims(runner) ? 0 : 1;
}
