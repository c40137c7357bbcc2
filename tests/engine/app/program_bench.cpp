#include <benchmark/benchmark.h>

namespace {

/// Aim: 1 s from the start of the program to its first frame offscreen, written as a picture.
void StartToFirstFrame(benchmark::State& state) {
  const auto folder = std::filesystem::relative(std::filesystem::read_symlink("/proc/self/exe").parent_path());
  const auto data = std::filesystem::temp_directory_path() / "robot-boxing-bench";
  const std::string command =
      fmt::format("{} --scene {} --offscreen --seconds 0 --data {} --shot {}", (folder / "game").string(),
                  state.range(0) ? "gallery" : "hello", data.string(), (data / "shot.png").string());
  for (auto _ : state) {
    if (std::system(command.c_str()) != 0) state.SkipWithError("build the game first: tools/build Release game");
  }
  std::filesystem::remove_all(data);
}
BENCHMARK(StartToFirstFrame)->ArgName("gallery")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
