#include "game/state/globals_player.h"

#include <gtest/gtest.h>

#include "engine/app/device_clock.h"
#include "engine/core/world.h"
#include "game/state/globals.h"
#include "game/state/save/save_keys.h"
#include "game/state/upper_game.h"

namespace {

using namespace PlayerPrefData;

void PassMinutes(double minutes) { World::Get().RunFrame(minutes * 60); }

TEST(AdvertisementPauses, LastAsLongAsTheyShould) {
  Globals::TimeinMinutes = 2;
  Globals::m_iAddTimeInterval = 3;
  EXPECT_EQ(Globals::GetCurrentAdTime(), 0) << "nothing is stored yet";
  CustomPlayerPref::SetString(key_LaunchTimeInterval, std::to_string(Globals::GetDateTime().Ticks()), true);
  Globals::SetAdTime();
  PassMinutes(2.5);
  EXPECT_TRUE(Globals::CanStartShowingAd());
  EXPECT_FALSE(Globals::CanShowAdTimeIntervalOver());
  Globals::SetAdTime();
  PassMinutes(1);
  EXPECT_TRUE(Globals::CanShowAdTimeIntervalOver()) << "the pause did not begin anew";
  Globals::ResetLastAdTime();
  DeviceClock::SetByPlayer(DeviceClock::Now().AddHours(1));
  EXPECT_EQ(Globals::GetCurrentAdTime(), 0) << "the player changed the clock";
  PassMinutes(61.5);
  EXPECT_EQ(Globals::GetCurrentAdTime(), 61);
  CustomPlayerPref::SetString(key_LastAdShowTimeInterval, std::to_string(DateTime(9000, 1, 1).Ticks()), true);
  EXPECT_EQ(Globals::GetCurrentAdTime(), 0);
}

TEST(Timers, GoOnWhenThePlayerTravels) {
  const auto travel = [](const char* zone) {
    setenv("TZ", zone, 1);
    tzset();
  };
  travel("JST-9");
  // A save of an old version, with a timer by the local time of its device.
  const DateTime end = DeviceClock::Now().AddHours(1);
  const auto minutesLeft = [&] {
    return std::pair(std::lround((end - Globals::GetDateTime()).TotalMinutes()),
                     std::lround((end - Globals::GetDateTime_NoPlugin()).TotalMinutes()));
  };
  EXPECT_EQ(minutesLeft(), std::pair(60L, 60L));
  travel("PST8");
  EXPECT_EQ(minutesLeft(), std::pair(60L, 60L));
  CustomPlayerPref::OnSaveReplaced();  // the game starts there, or the save comes to another device
  EXPECT_EQ(minutesLeft(), std::pair(60L, 60L));
  travel("JST-9");
  for (const char* damaged : {"54x", "5400000", "-99999999999"}) {
    CustomPlayerPref::SetString("TimerZone", damaged, true);
    CustomPlayerPref::OnSaveReplaced();
    EXPECT_EQ(minutesLeft(), std::pair(60L, 60L)) << damaged;
  }
}

TEST(Player, CountsDaysAndHours) {
  EXPECT_EQ(Globals::InstallDays(), 0);
  const double now = DeviceClock::TrustedUtcNow().UnixSeconds();
  CustomPlayerPref::SetString(Key_InstalledDate, std::to_string(static_cast<int64_t>(now) - 36 * 3600), true);
  EXPECT_EQ(Globals::InstallDays(), 2) << "a day and a half, rounded";
  CustomPlayerPref::SetString(Key_InstalledDate, std::to_string(static_cast<int64_t>(now) + 9), true);
  EXPECT_EQ(fmt::format("{}", Globals::InstallDays()), "0") << "by another clock";

  EXPECT_EQ(Globals::GetSRSLastLoginTime(), 0);
  Globals::SaveSRSLastLoginTime();
  Globals::m_sLastLoginTime = Globals::ReadSRSLastLoginTime();
  PassMinutes(2 * 1440 + 5 * 60 + 59);
  EXPECT_EQ(Globals::GetSRSLastLoginTime(), 53);
}

TEST(Player, CanPayWithAdvertisementsInTheMiddleOfTheCareer) {
  static UpperGame::Progress progress;
  UpperGame::GetProgress = [] { return progress; };
  const std::tuple<int, int, bool> kCases[] = {{0, 2, false}, {0, 3, true}, {1, 0, true}, {2, 4, true}, {3, 0, false}};
  for (const auto& [tier, fight, expected] : kCases) {
    progress = {tier, fight};
    EXPECT_EQ(Globals::bIsAdMonetizationActive(), expected) << tier << " " << fight;
  }
}

}  // namespace
