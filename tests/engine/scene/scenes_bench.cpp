#include <benchmark/benchmark.h>

#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "tests/engine/content/content_pack.h"

namespace {

/// Aim: 50 ms from the text to the first frame in which the scene stands.
void SceneOfThreeThousandObjects(benchmark::State& state) {
  ContentPack pack;
  std::string text = "<Scene>\n";
  for (int i = 0; i < 300; ++i) {
    text += fmt::format("<Object name=\"Group {}\" position=\"{} 0 0\">\n", i, i);
    for (int j = 0; j < 9; ++j) {
      text += fmt::format("  <Spinner name=\"Fan {}\" position=\"0 {} 0\" rotation=\"0 90 0\" speed=\"0 0 {}\"/>\n", j,
                          j, i);
    }
    text += "</Object>\n";
  }
  int count = 0;
  for (auto _ : state) {
    state.PauseTiming();  // a new name each time, or the file would still be there from the last scene
    const std::string name = fmt::format("bench{}", ++count);
    pack.Write("scenes/" + name + ".xml", text + "</Scene>");
    state.ResumeTiming();
    Scenes::Load(name);
    World::Get().RunFrame(1.0 / 30);
  }
}
BENCHMARK(SceneOfThreeThousandObjects)->Unit(benchmark::kMillisecond);

}  // namespace
