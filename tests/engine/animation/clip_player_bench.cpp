#include <benchmark/benchmark.h>

#include "engine/animation/clip_player.h"
#include "engine/animation/skeleton.h"
#include "engine/core/world.h"

namespace {

/// A fight's frame without drawing: two robots of 60 pieces, each blending two clips, and the place of every piece.
void TwoRobots(benchmark::State& bench) {
  const auto skeleton = LoadAsset<Skeleton>("robots/animation/robot");
  const auto stance = LoadAsset<ClipHolder>("robots/animation/basic/robot@stance");
  const auto punch = LoadAsset<ClipHolder>("robots/animation/action/robot@rightpunch");
  if (!skeleton || !stance || !punch) return bench.SkipWithError("the robots' clips are missing");
  std::vector<Object*> pieces;
  for (int i = 0; i < 2; ++i) {
    Object* robot = Object::Make("robot");
    skeleton->MakeBones(*robot, {1.1f, 1.05f});
    for (size_t piece = 0; piece < 60; ++piece) {
      const auto& bone = skeleton->bones[piece % skeleton->bones.size()];
      pieces.push_back(Object::Make("piece", robot->FindDescendant(bone.name)));
    }
    auto* player = robot->Add<ClipPlayer>();
    for (const auto& holder : {stance, punch}) {
      ClipState* state = player->AddClip(holder->clips.front());
      state->wrap = ClipWrap::Loop;
      state->weight = 0.5f;
      state->enabled = true;
    }
  }
  glm::vec3 sum{0};
  for (auto _ : bench) {
    World::Get().RunFrame(1.0 / 30);
    for (Object* piece : pieces) sum += piece->Position();
  }
  benchmark::DoNotOptimize(sum);
}
BENCHMARK(TwoRobots)->Unit(benchmark::kMicrosecond);

}  // namespace
