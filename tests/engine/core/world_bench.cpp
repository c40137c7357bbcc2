#include <benchmark/benchmark.h>

#include "engine/core/world.h"
#include "engine/scene/spinner.h"

namespace {

/// Aim: 2 ms a frame.
void TenThousandObjectsUpdateAndMove(benchmark::State& state) {
  for (int i = 0; i < 10'000; ++i) Object::Make("spinner")->Add<Spinner>();
  for (auto _ : state) World::Get().RunFrame(1.0 / 30);
  World::Get().EndScene(World::kCurrent);
}
BENCHMARK(TenThousandObjectsUpdateAndMove)->Unit(benchmark::kMillisecond);

}  // namespace
