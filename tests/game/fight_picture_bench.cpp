#include <benchmark/benchmark.h>

#include "engine/app/platform.h"
#include "engine/app/window.h"
#include "engine/core/world.h"
#include "engine/render/drawing.h"
#include "engine/render/quality.h"
#include "engine/render/screen.h"
#include "engine/scene/scenes.h"
#include "game/picture/quality_level.h"

namespace {

/// A drawn frame of a fight at 1280 x 720, on phones from strong to weak. Aim: 33 ms, also on a software renderer, and
/// fewer than 300 draw calls.
void PictureOfAFight(benchmark::State& state) {
  static constexpr const char* kChips[] = {"Adreno (TM) 640", "Adreno (TM) 320", "Mali-450", "Mali-400"};
  Platform::GetGraphics().chip = kChips[state.range(0)];
  QualityLevel::Initialize();
  state.SetLabel(Platform::GetGraphics().chip);
  Window::Open(true);
  Quality::SetThrifty(true);
  Scenes::Load("gallery_fight");
  const auto draw = [] {
    Window::LookAtNextFrame();
    World::Get().RunFrame(1.0 / 30);
    benchmark::DoNotOptimize(Screen::TakePicture());  // waits until all is drawn
    Window::Present();
  };
  for (int i = 0; i < 20; ++i) draw();  // compiles the shaders
  int mostCalls = 0;
  for (auto _ : state) {
    draw();
    mostCalls = std::max(mostCalls, Drawing::CallCount());
  }
  state.counters["draw calls"] = mostCalls;
}
BENCHMARK(PictureOfAFight)->DenseRange(0, 3)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

}  // namespace
