#include <gtest/gtest.h>

#include "engine/app/device_clock.h"
#include "game/state/purse/pvp_energy_core.h"
#include "game/state/purse/robot_battery.h"
#include "game/state/save/custom_player_pref.h"

namespace {

const DateTime kStart(2030, 5, 1);

/// A battery that holds five units and gets one in 900 seconds, some of them spent at the start.
RobotBattery After(int spent, double seconds) {
  DeviceClock::Set(kStart);
  CustomPlayerPref::SetString("userLastFillingTick", "", true);
  RobotBattery battery;
  battery.ConsumeBatteryLevelByValue(spent, false);
  DeviceClock::Set(kStart.AddSeconds(seconds));
  return battery;
}
/// From which the next unit counts, in seconds since the start.
double Reference() {
  const DateTime tick(std::stoll(CustomPlayerPref::GetString("userLastFillingTick")));
  return (tick - kStart).TotalSeconds();
}

TEST(EnergyBatteryTest, FillsWithTime) {
  struct Case {
    int spent;
    double seconds;
    int level;
    double reference;
    const char* wait;
  };
  for (const Case& expected : {Case{1, 900, 4, 0, "00:00"}, Case{1, 901, 5, 0, ""}, Case{2, 1800, 4, 900, "00:00"},
                               Case{3, 1000, 3, 900, "13:20"}, Case{5, 100'000, 5, 0, ""}}) {
    SCOPED_TRACE(fmt::format("{} spent, {} s later", expected.spent, expected.seconds));
    RobotBattery battery = After(expected.spent, expected.seconds);
    battery.UpdateBatteryLevel();
    EXPECT_EQ(battery.BatteryLevel(), expected.level);
    EXPECT_NEAR(Reference(), expected.reference, 1);
    EXPECT_EQ(battery.WaitTime(), expected.wait);
  }
  RobotBattery battery = After(3, 1000);
  EXPECT_NEAR(battery.GiveFullBatteryWaitSecs(), 800 + 900, 1);
}

TEST(EnergyBatteryTest, FillsWhileTheGameIsClosed) {
  After(3, 0);
  DeviceClock::Set(kStart.AddSeconds(2000));
  RobotBattery next;
  EXPECT_EQ(next.BatteryLevel(), 2);
  EXPECT_TRUE(next.UpdateBatteryLevel());
  EXPECT_EQ(next.BatteryLevel(), 4);
}

TEST(EnergyBatteryTest, SpendsOnlyWhatIsThere) {
  RobotBattery battery = After(4, 0);
  battery.ConsumeBatteryLevelByValue(2, true);
  EXPECT_EQ(battery.BatteryLevel(), 1);
  EXPECT_FALSE(battery.m_bBatteryConsumed);
  battery.ConsumeBatteryLevelByValue(1, true);
  EXPECT_TRUE(battery.m_bBatteryConsumed);
  EXPECT_EQ(RobotBattery().BatteryLevel(), 0) << "the next start knows it";
  battery.FillBatteryLevelByValue(8);
  EXPECT_EQ(battery.BatteryLevel(), 5);
  EXPECT_EQ(battery.m_iStartBatteryIndex, 0);
  EXPECT_EQ(battery.m_iEndBatteryIndex, 5);
}

TEST(EnergyBatteryTest, StartsToFillNowWhenTheSaveMakesNoSense) {
  for (const char* tick : {"soon", "9000000000000000000"}) {
    After(5, 0);
    CustomPlayerPref::SetString("userLastFillingTick", tick, true);
    RobotBattery battery;
    DeviceClock::Set(kStart.AddSeconds(1000));
    battery.UpdateBatteryLevel();
    EXPECT_EQ(battery.BatteryLevel(), 1) << tick;
  }
}

TEST(EnergyBatteryTest, FightsOfTheLeagueHaveTheirOwn) {
  RobotBattery battery = After(5, 0);
  PvPEnergyCore core;
  EXPECT_EQ(core.BatteryLevel(), 10);
  EXPECT_EQ(core.BatteryRequiredForFight(eGameModes::TOURNAMENT), 0);
  EXPECT_EQ(battery.BatteryRequiredForFight(eGameModes::TOURNAMENT), 1);
  battery.SetIsFastRechargeEnable(true);
  EXPECT_EQ(battery.FillingTime(), 2);
  EXPECT_EQ(core.FillingTime(), 10) << "it was bought for both, and works at once";
}

}  // namespace
