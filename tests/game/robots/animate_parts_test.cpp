#include "game/robots/model/animate_parts.h"

#include <gtest/gtest.h>

#include "engine/animation/clip_player.h"
#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/template.h"
#include "game/effects/blows/dynamic_vfx.h"

namespace {

/// A robot of ten parts in hexley's intro, in which they fly from frame 9 to 55. Morvath's begins at frame 4.
class AnimatePartsTest : public testing::Test {
 protected:
  explicit AnimatePartsTest(const std::string& name = "hexley_intro") {
    auto intro = std::make_shared<Clip>();
    intro->frames = 90;
    m_robot->Add<ClipPlayer>()->AddClip(intro, name);
    for (int i = 0; i < 10; ++i) {
      Object* part = Object::Make("L_Hand", m_robot);
      part->SetPosition({1, 1, 1});
      m_suitUp.AddPart(*Object::Make("L_Hand", m_robot), *part);
    }
    m_suitUp.MakeFlyingParts();
    m_robot->Get<ClipPlayer>()->Play(name);
    m_suitUp.StartAnimation(name);
  }
  static void Run(double seconds) {
    for (int i = 0; i < std::lround(seconds * 30); ++i) World::Get().RunFrame(1.0 / 30);
  }
  int Worn() const {
    return static_cast<int>(std::ranges::count_if(m_suitUp.newParts, [](Object* part) { return part->IsActive(); }));
  }

  Object* m_robot = Object::Make("Player_custom_robot");
  AnimateParts& m_suitUp = *m_robot->Add<AnimateParts>();
};

TEST_F(AnimatePartsTest, PartsLandOneAfterTheOtherWhileTheIntroIsSlow) {
  Run(0.2);
  EXPECT_EQ(Worn(), 0);
  EXPECT_EQ(Time::Scale(), 1);
  Run(0.2);
  EXPECT_NEAR(Time::Scale(), (55 - 9) / 30.0 / 2.5, 0.001);
  Run(1);
  const int worn = Worn();
  EXPECT_NEAR(worn, 3, 1);
  const float scale = Time::Scale();
  Time::SetScale(0);
  Run(1);
  EXPECT_EQ(Worn(), worn) << "the fight is paused";
  Time::SetScale(scale);
  Run(1.5);
  EXPECT_EQ(Worn(), 10);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_FALSE(m_suitUp.oldParts[0]->IsActive());
}

struct LateAnimatePartsTest : AnimatePartsTest {
  LateAnimatePartsTest() : AnimatePartsTest("morvath_intro") {}
};

TEST_F(LateAnimatePartsTest, SomeIntrosHideTheRobotLonger) {
  Run(1.7);
  EXPECT_EQ(Time::Scale(), 1);
  Run(0.3);
  EXPECT_LT(Time::Scale(), 1);
}

TEST_F(AnimatePartsTest, EndsAtAnyMoment) {
  Object* part = m_suitUp.newParts[0];
  auto* ice = part->Add<DynamicVFX>();
  ice->legacyVFXToSpawn = LoadAsset<Template>("effects/Elemental/Prefabs/IceParticle");
  ice->spawnVFXOnMeshes = {{part, {0, 0, 0}}};
  ice->SpawnEffects();
  Time::SetScale(0.5f);
  Run(0.1);
  m_suitUp.SkipAnimation();
  EXPECT_EQ(Time::Scale(), 0.5f) << "it had not slowed anything down";
  EXPECT_EQ(m_robot->ChildCount(), 10u);
  EXPECT_TRUE(m_robot->ChildAt(9)->IsActive());
  EXPECT_FALSE(FindObject("Flying Parts"));
  EXPECT_TRUE(part->GetBelow<ParticleSystem>()->IsEmitting()) << "a robot of an element shows it in the fight";
}

TEST_F(AnimatePartsTest, GivesTheTimeBackWhenItIsCutShort) {
  Run(1);
  EXPECT_LT(Time::Scale(), 1);
  m_robot->Destroy();
  Run(0.1);
  EXPECT_EQ(Time::Scale(), 1);
}

}  // namespace
