#include "game/effects/blows/effects_pool.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/effects/particle_system.h"
#include "game/effects/blows/effect_timers.h"
#include "game/effects/blows/particle_animator.h"

namespace {

constexpr const char* kSpark = "effects/impacts/small_attack";

Object* Spawn(const std::string& effect = kSpark) {
  return EffectsPool::Instance().SpawnObject(effect, {1, 2, 3}, glm::quat(1, 0, 0, 0));
}
void PassTime(double seconds) {
  for (int i = 0; i < std::lround(seconds * 30); ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(EffectsPool, UsesCopiesAgainThatAreDone) {
  std::set<Object*> sparks = {Spawn(), Spawn(), Spawn()};
  EXPECT_EQ(sparks.size(), 3u);
  PassTime(5.1);
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(sparks.contains(Spawn()));
  EXPECT_FALSE(sparks.contains(Spawn()));
}

TEST(EffectsPool, SparksOnRobotsEndWithThem) {
  Object* robot = Object::Make("robot");
  Object* bone = Object::Make("bone", robot);
  Object* spark = Spawn();
  spark->SetParent(bone);
  robot->SetActive(false);
  robot->SetActive(true);
  EXPECT_FALSE(spark->IsActive()) << "it would play a second time";
  EXPECT_EQ(Spawn(), spark);
  EXPECT_EQ(spark->Parent()->Name(), "EffectPool");
  spark->SetParent(bone);
  robot->DestroyNow();
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(Spawn()->IsActive());
}

TEST(EffectsPool, MissingEffectIsNoneAndOneComplaint) {
  int complaints = 0;
  AddLogReader([&](LogLevel, std::string_view) { ++complaints; });
  EXPECT_FALSE(Spawn("effects/impacts/none"));
  EXPECT_FALSE(Spawn("effects/impacts/none"));
  EXPECT_EQ(complaints, 1);
}

TEST(EffectTimers, ShowAndHide) {
  auto* shown = Object::Make("shown")->Add<VFXTimeManager>();
  shown->startTime = 1;
  shown->endTime = 3;
  auto* hidden = Object::Make("hidden")->Add<DestroyOrDisableTimer>();
  hidden->disable = true;
  hidden->disableTime = 2;
  for (const auto& [seconds, isShown, isHidden] :
       {std::tuple{0.5, false, false}, {1, true, false}, {1, true, true}, {1, false, true}}) {
    PassTime(seconds);
    EXPECT_EQ(shown->object->IsActive(), isShown);
    EXPECT_EQ(hidden->object->IsActive(), !isHidden);
  }
}

TEST(ParticleAnimator, KeepsPaceInAPause) {
  auto* sparks = Object::Make("sparks")->Add<ParticleSystem>();
  sparks->rate = 30;
  sparks->lifetime = {9, 9};
  sparks->object->Add<ParticleAnimator>();
  for (const float scale : {1.0f, 0.2f, 0.0f}) {
    const int before = sparks->Count();
    Time::SetScale(scale);
    PassTime(1);
    EXPECT_NEAR(sparks->Count() - before, 30, 2) << scale;
  }
}

}  // namespace
