#include "game/arena/result/retries.h"

#include <gtest/gtest.h>

#include "device/notifications.h"
#include "device/permissions.h"
#include "engine/app/device_clock.h"
#include "game/arena/fight_mode.h"
#include "game/career/career_notes.h"
#include "game/menu/upper_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/utils/android_permission_util.h"
#include "game/utils/qv_android_native_manager.h"

namespace {

/// "free retries left, energy left, retries in the save"
std::string State() {
  return fmt::format("{} {} {}", Retries::Left(), UserData::Instance().m_robotBattery.BatteryLevel(),
                     CustomPlayerPref::GetString("Free_Retry_Used"));
}

struct RetriesTest : testing::Test {
  RetriesTest() {
    FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::TOURNAMENT;
    UserData::Instance().m_robotBattery.FillFullBattery();
    CustomPlayerPref::SetString("Free_Retry_Used", "2", true);
  }
};

TEST_F(RetriesTest, TakeEnergyWhenTheFreeOnesAreUsedUp) {
  EXPECT_EQ(State(), "1 5 2");
  Retries::Pay(true);
  EXPECT_EQ(State(), "0 5 3");
  Retries::Pay(true);
  EXPECT_EQ(State(), "0 4 4");
  Retries::Pay(false);  // from the pause menu
  EXPECT_EQ(State(), "0 3 4");
}

TEST_F(RetriesTest, AreGivenBackWhenTheGameEndsBeforeTheFight) {
  for (const auto& [isOver, hasEnded, left] : {std::tuple(false, true, 3), {false, false, 2}, {true, true, 2}}) {
    UserData::Instance().m_robotBattery.FillFullBattery();
    UserData::Instance().m_robotBattery.ConsumeBatteryLevelByValue(2, false);  // there is room for too much
    Retries::Pay(false);
    if (isOver) KeepFightEnergy();
    if (hasEnded) CustomPlayerPref::OnSaveReplaced();  // and starts again with what is saved
    UpperMenu::OnStarted();
    UpperMenu::OnStarted();
    EXPECT_EQ(UserData::Instance().m_robotBattery.BatteryLevel(), left) << isOver << hasEnded;
  }
}

TEST_F(RetriesTest, FindTheEnergyThatTimeHasGiven) {
  DeviceClock::Set(DateTime(2030, 5, 1));
  EnergyBattery& battery = UserData::Instance().m_robotBattery;
  battery.ConsumeBatteryLevelByValue(5, false);
  EXPECT_FALSE(Retries::HasEnergy());
  DeviceClock::Set(DateTime(2030, 5, 1).AddSeconds(battery.FillingTime() + 1));
  EXPECT_TRUE(Retries::HasEnergy());
}

TEST_F(RetriesTest, LetThePhoneTellWhenAllEnergyIsBack) {
  QVAndroidNativeManager::Initilize();
  Permissions::Set(AndroidPermissionUtil::PERMISSION_PUSH_NOTIFICATION, true);
  const DateTime start(2030, 5, 1);
  DeviceClock::Set(start);
  Retries::Pay(false);
  Retries::Pay(false);
  const int refill = 2 * UserData::Instance().m_robotBattery.FillingTime();
  DeviceClock::Set(start.AddSeconds(refill - 5));
  EXPECT_EQ(Notifications::Tray().size(), 0u);
  DeviceClock::Set(start.AddSeconds(refill + 5));
  EXPECT_EQ(Notifications::Tray().size(), 1u);
}

TEST_F(RetriesTest, OfPracticeAreFree) {
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::FREESPARRING;
  CareerNotes::eSelDifficulty = eFreeSparringDifficulty::PRACTICE;
  UserData::Instance().m_robotBattery.ConsumeBatteryLevelByValue(5, false);
  EXPECT_TRUE(Retries::HasEnergy());
  Retries::Pay(false);
  Retries::Pay(true);
  EXPECT_EQ(State(), "1 0 2");
}

TEST_F(RetriesTest, CountFromAnUnreadableSave) {
  CustomPlayerPref::SetString("Free_Retry_Used", "many", true);
  EXPECT_EQ(Retries::Left(), 3);
}

}  // namespace
