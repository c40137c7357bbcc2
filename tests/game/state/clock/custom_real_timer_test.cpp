#include "game/state/clock/custom_real_timer.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"

namespace {

constexpr const char* kTotal = "Stats_TotalTimePlayedinSecsReal";
int s_reported = 0;

void Play(int seconds) {
  for (int i = 0; i < seconds * 60; ++i) World::Get().RunFrame(1.0 / 60);
}
double Total() { return CustomRealTimer::getCustomRealTime(); }

TEST(PlayTime, IsCountedThroughPausesAndSaves) {
  UpperGame::UpdateLeaderboard_TimePlayed = [](int seconds) { s_reported = seconds; };
  CustomPlayerPref::SetFloat(kTotal, 600'000, true);
  Object::Make("timer")->Add<CustomRealTimer>();
  Object::Make("one more")->Add<CustomRealTimer>();  // another scene brings it too
  Play(61);
  EXPECT_NEAR(Total(), 600'061, 0.2);
  EXPECT_NEAR(CustomPlayerPref::GetFloat(kTotal), 600'060, 0.2);
  EXPECT_EQ(s_reported, 600'060);

  Time::SetScale(0);
  Play(30);
  EXPECT_NEAR(Total(), 600'091, 0.2) << "the game is paused, the player is there";
  Time::SetScale(0.5f);
  Play(20);
  EXPECT_NEAR(Total(), 600'101, 0.2);

  CustomPlayerPref::SetFloat(kTotal, 100, true);
  CustomPlayerPref::OnSaveReplaced();
  EXPECT_EQ(Total(), 100);
}

}  // namespace
