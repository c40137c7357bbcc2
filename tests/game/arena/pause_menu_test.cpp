#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "game/arena/fight_mode.h"
#include "game/arena/pause_menu_screen.h"
#include "game/fight/controls/action_button.h"
#include "game/fight/controls/dpad_joystick.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/state/upper_game.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/arena/in_game_controller_test.h"

using namespace InGameScreenNames;
using enum eGameModes;

namespace {

struct PauseMenuTest : InGameControllerTest {
  void Pause(eGameModes mode) {
    Begin(mode);
    menu->m_bCountDownTimerOver = true;
    menu->ShowScreen(PAUSESCREEN);
  }
  Button& Find(const char* name) { return menu->object->Need(PAUSESCREEN).Need<Button>(name); }
  void Press(const char* button) { Find(button).Tap(); }
};

TEST_F(PauseMenuTest, ChangesTheControls) {
  Pause(TOURNAMENT);
  Press("button_config_button");
  auto& list = menu->object->Need<ScrollList>("button_config_scroll");
  const auto card = [&list](int number) { return list.ItemAt(number)->GetBelow<RadioButton>(); };
  EXPECT_TRUE(card(0)->IsOn());
  list.changed(*card(3));  // as after a tap
  EXPECT_TRUE(card(3)->IsOn() && !card(0)->IsOn());
  Press("back_button");
  Press("resume_button");
  EXPECT_GT(menu->m_objAnalogControl->object->Position().x, menu->m_objLPButton->object->Position().x) << "mirrored";
}

TEST_F(PauseMenuTest, ADoubleTapOnTheWayBackDoesntQuit) {
  Pause(TOURNAMENT);
  Press("button_config_button");
  Wait(1);
  Globals::NextLeveltoLoad.clear();
  TapTwice("back_button");
  EXPECT_TRUE(Find("resume_button").IsRunning());
  EXPECT_EQ(Globals::NextLeveltoLoad, "") << "the button that quits lies there now";
}

TEST_F(PauseMenuTest, KeepsTheVolumes) {
  Pause(TOURNAMENT);
  Press("sound_button");
  auto& music = menu->object->Need<Slider>("music_slider");
  EXPECT_FLOAT_EQ(music.Value(), 0.5f);
  music.SetValue(0);
  menu->object->Need<Slider>("crowd_slider").SetValue(0.8f);
  Globals::gMusicVol = Globals::gSFXVol = Globals::gCrowdVol = 0.3f;
  Globals::Init();  // the next start of the game
  EXPECT_FLOAT_EQ(Globals::gMusicVol, 0.001f);
  EXPECT_FLOAT_EQ(Globals::gSFXVol, 0.3f) << "never chosen";
  EXPECT_FLOAT_EQ(Globals::gCrowdVol, 0.8f);
}

TEST_F(PauseMenuTest, TakesTheEnergyOfARestartOnce) {
  UserData::Instance().SetCurrentTappableBuff(eTappableBuff::FULL_HEALTH);  // else he is offered one first
  Pause(TOURNAMENT);
  EnergyBattery& battery = UserData::Instance().m_robotBattery;
  battery.FillFullBattery();
  const int full = battery.BatteryLevel();
  Press("restart_button");
  Press("restart_button");
  Press("quit_button");
  EXPECT_EQ(battery.BatteryLevel(), full - FightMode::Current().RequiredEnergy());
  EXPECT_FALSE(Globals::LastScreenInfo::m_CurrentScreen) << "the fight begins anew";
}

TEST_F(PauseMenuTest, AsksWhetherATeamGivesUp) {
  Pause(TAG_MODE);
  record.m_ePlayerWon = ePlayerType::NONE;
  Press("quit_button");
  PopupMessageScreen::ClosePopUpOnBackKeyPress();
  EXPECT_TRUE(IsShown(PAUSESCREEN));
  EXPECT_EQ(record.m_ePlayerWon, ePlayerType::NONE);
  Press("quit_button");
  menu->object->Need<Button>("yes_button").Tap();
  EXPECT_EQ(record.m_ePlayerWon, ePlayerType::OPPONENT_ROBOT);
  EXPECT_GT(record.m_objUserRobotAnalysisData.m_iHealthRemaining, 0);
  EXPECT_EQ(Globals::LastScreenInfo::m_CurrentScreen, "TagMapScreen");
}

TEST(FightMode, LeavesEachModeItsOwnWay) {
  struct Case {
    eGameModes mode;
    bool canRestart;
    WayOut way;
  };
  using enum eLoadingType;
  using enum eController;
  Globals::eCurrLoadingType = LOADING5;
  for (const Case& wanted :
       {Case{FREESPARRING, true, {"CareerScreen", "Menu3Dscene", LOADING3, {}}},
        {CHALLENGE, true, {"challenge_screen_new", "Menu3Dscene", LOADING5, {}}},
        {TAG_MODE, false, {"TagMapScreen", "Menu3Dscene", LOADING8, TAG_CONTROLLER}},
        {LIVE_EVENTS, false, {"EventResultScreen", "Menu3Dscene", LOADING8, LIVE_ENVENT_CONTROLLER}},
        {PVP, false, {"pvp_result_screen", "PVPScene", LOADING11, PVP_CONTROLLER}}}) {
    SCOPED_TRACE(NameOf(wanted.mode));
    FightAnalysisData::Instance().m_eFightModePlayed = wanted.mode;
    FightMode& mode = FightMode::Current();
    EXPECT_EQ(mode.CanBeRestarted(), wanted.canRestart);
    const WayOut way = mode.GiveUp();
    EXPECT_EQ(way.screen, wanted.way.screen);
    EXPECT_EQ(way.scene, wanted.way.scene);
    EXPECT_EQ(way.loading, wanted.way.loading);
    EXPECT_EQ(way.controller, wanted.way.controller);
  }
}

TEST(FightMode, TellsOfTheBoostsInAFightThatIsGivenUp) {
  static std::string told;
  UpperGame::SendEvent = [](const std::string& event, const std::string& details, const std::string&,
                            const std::string&, const std::string&) {
    if (event == "Boost") told += details + "|";
  };
  for (const eGameModes mode : {TOURNAMENT, CHALLENGE, TAG_MODE}) {
    FightAnalysisData::Instance().m_eFightModePlayed = mode;
    Globals::listUsedBuffs = {eTappableBuff::FULL_HEALTH};
    FightMode::Current().ReportQuit();
  }
  EXPECT_EQ(told,
            "Boost_Used;FULL_HEALTH;;;R1_Fight_0|Tournament;;;;;;|Boost_Used;FULL_HEALTH;;;_0;;;;;;|"
            "Boost_Used;FULL_HEALTH;;;TAG_LADDER_0.0;;;;;;|");
}

}  // namespace
