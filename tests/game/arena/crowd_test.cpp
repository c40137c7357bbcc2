#include "engine/effects/crowd.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "game/arena/crowd/crowd_manager.h"
#include "game/arena/crowd/crowd_sfx_manager.h"
#include "game/gallery/lone_start.h"
#include "game/state/globals.h"

namespace {

void Frames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(CrowdSFXManager, FollowsTheVolumeOfTheAudience) {
  Globals::gCrowdVol = 0.5f;
  auto* crowd = MakeFromTemplate("sound/crowd_sounds")->Get<CrowdSFXManager>();
  Frames(1);
  Object* sound = crowd->PlaySound(CrowdSoundEffect::Crowd_Intro);
  ASSERT_TRUE(sound);
  auto* source = sound->Get<AudioSource>();
  source->volume = 0.4f;
  Globals::gCrowdVol = 1;
  Frames(1);
  EXPECT_FLOAT_EQ(source->volume, 0.8f);
  EXPECT_EQ(crowd->PlaySound(CrowdSoundEffect::Crowd_Intro), sound) << "not twice";
  Globals::gCrowdVol = 0;
  Frames(1);
  EXPECT_FLOAT_EQ(source->volume, 0.008f);
  crowd->Stop(CrowdSoundEffect::Crowd_Intro);
  EXPECT_FALSE(crowd->IsAlreadyPlaying(CrowdSoundEffect::Crowd_Intro));
}

TEST(CrowdManager, LetsTheSupportersOfOneRobotCheer) {
  LoneStart::Run();
  Scenes::Load("panaromic_center");
  Frames(1);
  auto* audience = FindComponent<CrowdManager>();
  ASSERT_TRUE(audience);
  const auto cheerOf = [&](const char* group) { return audience->object->FindChild(group)->GetBelow<Crowd>()->cheer; };
  audience->SetState(CrowdSupportedTeams::cst_Team2, CrowdState::cs_HyperCheering);
  EXPECT_GT(cheerOf("Rivals"), cheerOf("Friends") + 0.4f);
  audience->SetState(CrowdSupportedTeams::cst_Team2, CrowdState::cs_Disappointed);
  EXPECT_LT(cheerOf("Rivals"), cheerOf("Friends"));
}

}  // namespace
