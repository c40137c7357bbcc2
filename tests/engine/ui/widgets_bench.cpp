#include <benchmark/benchmark.h>

#include "engine/core/world.h"
#include "engine/scene/object_builder.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "engine/ui/widget.h"

namespace {

/// 500 widgets, 200 of them with a text.
std::string Screen() {
  std::string layout = "<screen Canvas=\"\"><grid columns=\"10\" gap=\"4\" at=\"fill fill\">";
  for (int i = 0; i < 100; ++i) {
    layout +=
        "<card><row><icon shape=\"coin\"/><text skin=\"number\">48,250</text></row>"
        "<button skin=\"small\">Upgrade the torso</button></card>";
  }
  return layout + "</grid></screen>";
}

Object* Show(const SceneElement& root) {
  auto objects = BuildObjects({root});
  Object* object = objects.front().get();
  object->EnterScene(std::move(objects.front()));
  return object;
}

/// All but the device's work: aim at 2 ms.
void OneFrame(benchmark::State& state) {
  Object* root = Show(ReadSceneFile({"bench.xml", Screen()})->root);
  Painter painter;
  for (auto _ : state) {
    World::Get().RunFrame(1.0 / 30);
    painter.Clear();
    for (const Layout::Layer& layer : Layout::Get().Layers()) layer.Paint(painter);
  }
  state.counters["records"] = static_cast<double>(painter.Records().size());
  state.counters["widgets"] = static_cast<double>(root->GetAllBelow<Widget>().size());
  root->DestroyNow();
}
BENCHMARK(OneFrame)->Unit(benchmark::kMillisecond);

/// As most screens and all list entries are made: aim at 10 ms.
void CopyFromTemplate(benchmark::State& state) {
  const auto original = std::move(BuildObjects({ReadSceneFile({"bench.xml", Screen()})->root}).front());
  for (auto _ : state) {
    Object* root = Object::Copy(*original);
    World::Get().RunFrame(1.0 / 30);
    state.PauseTiming();
    root->DestroyNow();
    World::Get().RunFrame(1.0 / 30);
    state.ResumeTiming();
  }
}
BENCHMARK(CopyFromTemplate)->Unit(benchmark::kMillisecond);

/// From the file's text to the first frame: aim at 10 ms.
void OpenFromFile(benchmark::State& state) {
  const std::string text = Screen();
  for (auto _ : state) {
    Object* root = Show(ReadSceneFile({"bench.xml", text})->root);
    World::Get().RunFrame(1.0 / 30);
    state.PauseTiming();
    root->DestroyNow();
    World::Get().RunFrame(1.0 / 30);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenFromFile)->Unit(benchmark::kMillisecond);

}  // namespace
