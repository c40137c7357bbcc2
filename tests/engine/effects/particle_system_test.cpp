#include "engine/effects/particle_system.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"

namespace {

void PassTime(double seconds) {
  for (int i = 0; i < std::lround(seconds * 30); ++i) World::Get().RunFrame(1.0 / 30);
}

ParticleSystem* Make() {
  auto* system = Object::Make("sparks")->Add<ParticleSystem>();
  system->rate = 30;
  system->lifetime = {0.5f, 0.5f};
  return system;
}

TEST(ParticleSystem, EmissionStopsWithoutRemovingWhatFlies) {
  ParticleSystem* system = Make();
  PassTime(1);
  EXPECT_NEAR(system->Count(), 15, 2) << "as many come as go";
  system->SetEmitting(false);
  PassTime(0.2);
  EXPECT_NEAR(system->Count(), 9, 2);
  PassTime(0.5);
  EXPECT_EQ(system->Count(), 0);
  EXPECT_TRUE(system->IsPlaying());
  system->SetEmitting(true);
  PassTime(0.2);
  EXPECT_GT(system->Count(), 3);
  system->Stop();
  system->Clear();
  PassTime(0.2);
  EXPECT_EQ(system->Count(), 0);
  EXPECT_FALSE(system->IsAlive());
}

TEST(ParticleSystem, OneRoundEnds) {
  ParticleSystem* system = Make();
  system->rate = 0;
  system->burst = 20;
  system->isLooping = false;
  system->Play();
  PassTime(0.1);
  EXPECT_EQ(system->Count(), 20);
  PassTime(1.5);
  EXPECT_FALSE(system->IsAlive());
  system->object->SetActive(false);
  system->object->SetActive(true);
  PassTime(0.1);
  EXPECT_EQ(system->Count(), 20) << "effects from a pool start anew";
}

TEST(ParticleSystem, ShowsAnyTime) {
  ParticleSystem* system = Make();
  system->gravity = 1;
  system->Simulate(0.75f);
  const int count = system->Count();
  const Bounds bounds = system->WorldBounds();
  PassTime(0.5);
  EXPECT_EQ(system->Count(), count) << "held, whatever the game's clock does";
  system->Simulate(2);
  system->Simulate(0.75f);
  EXPECT_EQ(system->Count(), count);
  EXPECT_EQ(system->WorldBounds().low, bounds.low);
}

}  // namespace
