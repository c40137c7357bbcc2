#include <benchmark/benchmark.h>

#include "engine/app/window.h"
#include "engine/core/world.h"
#include "engine/render/drawing.h"
#include "engine/render/picture.h"
#include "engine/render/screen.h"
#include "engine/scene/object_builder.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "engine/ui/widget.h"

namespace {

/// 500 widgets, 200 of them with a text.
std::string CardsLayout() {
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
  Object* root = Show(ReadSceneFile({"bench.xml", CardsLayout()})->root);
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

/// The same on a software renderer, up to the finished picture of 1280 x 720: aim at 15 ms.
void OneDrawnFrame(benchmark::State& state) {
  Window::Open(true);
  Object* root = Show(ReadSceneFile({"bench.xml", CardsLayout()})->root);
  for (auto _ : state) {
    Window::LookAtNextFrame();
    World::Get().RunFrame(1.0 / 30);
    benchmark::DoNotOptimize(Screen::TakePicture());  // waits until all is drawn
    Window::Present();
  }
  state.counters["draw calls"] = Drawing::CallCount();
  root->DestroyNow();
}
BENCHMARK(OneDrawnFrame)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

/// As most screens and all list entries are made: aim at 10 ms.
void CopyFromTemplate(benchmark::State& state) {
  const auto original = std::move(BuildObjects({ReadSceneFile({"bench.xml", CardsLayout()})->root}).front());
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
  const std::string text = CardsLayout();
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
