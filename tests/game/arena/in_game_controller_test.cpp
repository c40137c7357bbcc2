#include "tests/game/arena/in_game_controller_test.h"

#include "engine/core/clock.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/arena/hud/control_config_info.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/pause_menu_screen.h"
#include "game/fight/boosts/tappable_buff.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/console.h"
#include "game/fight/controls/action_button.h"
#include "game/fight/controls/dpad_joystick.h"
#include "game/fight/fighters.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "tests/engine/input/tap_screen.h"

using namespace InGameScreenNames;

namespace {

TEST_F(InGameControllerTest, CountsNoPauseAsTimeOfTheFight) {
  Begin(eGameModes::TOURNAMENT);
  Wait(65.4);
  EXPECT_EQ(Clock(), "01:05");
  menu->ShowScreen(PAUSESCREEN);
  EXPECT_TRUE(IsShown(PAUSESCREEN));
  EXPECT_FALSE(menu->m_objHUDScreen->object->IsActive());
  Wait(12);
  menu->ShowScreen(PAUSESCREEN);  // back from one of its pages
  Wait(8);
  menu->ShowScreen(HUDSCREEN);
  Run(2);
  EXPECT_EQ(Clock(), "01:05");
  menu->ShowScreen(WINSCREEN);
  EXPECT_NEAR(record.m_iFightTime, 65.5f, 0.3f);
}

TEST_F(InGameControllerTest, NamesABuiltOpponent) {
  const auto robot = std::make_shared<RobotInfo>("custom_robot_1_0");
  robot->CustomRobotData = std::make_shared<CustomRobotData>();
  robot->CustomRobotData->m_custom_robot_display_name = "Tin Can";
  Globals::opponentRobot = robot;
  Begin(eGameModes::FREESPARRING);
  const Object* bar = menu->object->FindDescendant("RightBar");
  EXPECT_EQ(bar->FindDescendant("robot_name")->Get<Label>()->Text(), "Tin Can");
}

TEST_F(InGameControllerTest, CountsALadderFightDown) {
  Begin(eGameModes::LADDER, 90);
  Run(2);
  EXPECT_LT(menu->m_objHUDScreen->MatchTimer(), 90);
  EXPECT_TRUE(Clock().starts_with("89."));
  menu->m_objHUDScreen->SetMatchTimer(20);
  menu->ShowScreen(WINSCREEN);
  EXPECT_FLOAT_EQ(record.m_iFightTime, 70);
  EXPECT_TRUE(IsShown(WINSCREEN));
}

TEST_F(InGameControllerTest, EndsALadderFightWhenTheTimeIsUp) {
  Begin(eGameModes::LADDER, 90);
  menu->m_objHUDScreen->SetMatchTimer(0.05f);
  Run(5);
  EXPECT_EQ(Clock(), "00.000");
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GameOver);
  EXPECT_TRUE(record.m_bIsTimeUp);
  EXPECT_FLOAT_EQ(record.m_objUserRobotAnalysisData.m_iHealthRemaining, player.health->CurrentHealth());
  EXPECT_FALSE(IsShown(WINSCREEN));
  Run(31);
  EXPECT_TRUE(IsShown(WINSCREEN));
}

TEST_F(InGameControllerTest, BlinksInTheLastSeconds) {
  Begin(eGameModes::LADDER, 90);
  const Object* digits = menu->object->FindDescendant("timer_value_right");
  const auto shownIn = [&](int frames) {
    int shown = 0;
    for (int i = 0; i < frames; ++i) {
      Run(1);
      shown += digits->IsActive();
    }
    return shown;
  };
  menu->m_objHUDScreen->SetMatchTimer(8);
  EXPECT_EQ(shownIn(30), 30);
  menu->m_objHUDScreen->SetMatchTimer(5);
  EXPECT_NEAR(shownIn(60), 45, 3);
}

TEST_F(InGameControllerTest, LaysTheControlsOutAsThePlayerHasChosen) {
  CustomPlayerPref::SetInt(PlayerPrefData::Key_CURRENT_BUTTONCONFIG, static_cast<int>(eButtonConfig::CONFIG_5), true);
  Begin(eGameModes::TOURNAMENT);
  const auto& places = ControlConfigInfo::Instance().Get(eButtonConfig::CONFIG_5);
  const auto place = menu->m_objLPButton->object->LocalPosition();
  EXPECT_EQ(glm::vec2(place), glm::vec2(-places.LPControlPos.x, places.LPControlPos.y));
  EXPECT_GT(menu->m_objAnalogControl->object->Position().x, menu->m_objLPButton->object->Position().x);
}

TEST_F(InGameControllerTest, KeepsWhatTheOpponentHasLockedOverAPause) {
  Begin(eGameModes::TOURNAMENT);
  menu->OnAbilityStatusChange(ePlayerType::USER_ROBOT, true, eRobotAbility::SystemScramble);
  EXPECT_TRUE(menu->m_objLPButton->bIsControlEnabled);
  opponent.health->abilities->m_bSystemScrambleAbilityActive = true;
  menu->OnAbilityStatusChange(ePlayerType::OPPONENT_ROBOT, true, eRobotAbility::SystemScramble);
  menu->ShowScreen(PAUSESCREEN);
  menu->ShowScreen(HUDSCREEN);
  EXPECT_FALSE(menu->m_objLPButton->bIsControlEnabled);
  EXPECT_TRUE(menu->m_objBlockButton->bIsControlEnabled);
  menu->OnAbilityStatusChange(ePlayerType::OPPONENT_ROBOT, false, eRobotAbility::SystemScramble);
  EXPECT_TRUE(menu->m_objLPButton->bIsControlEnabled);
}

TEST_F(InGameControllerTest, OffersTheSpecialMoveThatTheGaugeHasFilled) {
  Begin(eGameModes::TOURNAMENT);
  const Object* button = menu->m_objSPButton->object;
  EXPECT_FALSE(button->IsActive());
  player.gauge->SetBattleGaugePoints(120);
  menu->ShowScreen(HUDSCREEN);
  EXPECT_TRUE(button->IsActive());
  EXPECT_TRUE(menu->m_objSPButton->bIsControlEnabled);
}

TEST_F(InGameControllerTest, WarnsOfLowHealth) {
  Begin(eGameModes::TOURNAMENT);
  auto* bar = menu->object->FindDescendant("LeftBar")->FindDescendant("healthbar")->Get<ProgressBar>();
  const Object* warning = menu->object->FindDescendant("low_health");
  for (const auto& [health, isWarned] :
       {std::pair(1.0f, false), {0.2f, true}, {0.21f, false}, {0.1f, true}, {0.0f, false}}) {
    bar->SetValue(health);
    Run(1);
    EXPECT_EQ(warning->IsActive(), isWarned) << health;
  }
}

TEST_F(InGameControllerTest, ExplainsTheMovesInThePause) {
  Begin(eGameModes::TOURNAMENT);
  menu->ShowScreen(PAUSESCREEN);
  PauseMenuScreen& pause = *Ref<PauseMenuScreen>(menu->m_objPauseMenuScreen);
  const auto press = [&pause](const char* button) { pause.object->FindDescendant(button)->Get<Button>()->Tap(); };
  const Object* page = pause.object->FindDescendant("command_list");
  press("command_list_button");
  EXPECT_TRUE(page->IsActive());
  Object* first = pause.object->FindDescendant("command_list_scroll")->Get<ScrollList>()->ItemAt(0);
  EXPECT_EQ(first->GetBelow<Label>()->Text(), "Light punches");
  EXPECT_EQ(first->FindDescendant("MoveNodeList")->ChildCount(), 1) << "a jab takes one button";
  pause.GoBack();
  EXPECT_FALSE(page->IsActive());
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GamePaused);
  press("command_list_button");
  press("back_button");
  pause.GoBack();
  EXPECT_EQ(GameStateMachine::GetState(), GameState::Fight_With_AI);
}

// ---- Developers' windows ----

/// Pixels from the top left, as the windows count them in tenths of the screen.
void TapConsole(float row) { TapScreen({0.5f, 1 - row / 10}); }

TEST_F(InGameControllerTest, LetsDevelopersChangeTheSpeedOfFights) {
  Begin(eGameModes::TOURNAMENT);
  GameStateMachine::SetState(GameState::Fight_With_AI);
  auto* bar = menu->object->FindDescendant("RightBar")->Get<Button>();
  bar->Tap();
  Wait(1);
  bar->Tap();
  EXPECT_FALSE(Console::bConsoleMenu) << "too slow";
  bar->Tap();
  Run(2);
  EXPECT_TRUE(Console::bConsoleOpened);
  TapConsole(2.4f);  // "Global Time Setting"
  TapConsole(3.2f);  // the middle of the slider
  EXPECT_NEAR(Console::TimeScaleValue, 0.8f, 0.05f);
  TapConsole(9.4f);  // "Close"
  EXPECT_FLOAT_EQ(Time::Scale(), Console::TimeScaleValue);
  EXPECT_TRUE(Console::bConsoleOpened);
  TapConsole(9.4f);  // "Close Console Menu"
  EXPECT_FALSE(Console::bConsoleOpened);
}

TEST(ControlConfigInfo, ReadsWhatIsWholeAndLendsTheFirstLayout) {
  const ControlConfigInfo info(
      "# layout, stick, ...\n"
      "CONFIG_1, 1;2, 3;4, 5;6, 7;8, 9;10, 11;12\n"
      " 1 , 21 ; 22,23;24,25;26,27;28,29;30,31;32\n"
      "CONFIG_3, 1;2, 3;4\n"
      "CONFIG_9, 1;2, 3;4, 5;6, 7;8, 9;10, 11;12\n");
  EXPECT_EQ(info.Get(eButtonConfig::CONFIG_2).SPControlPos, glm::vec2(29, 30));
  EXPECT_EQ(info.Get(eButtonConfig::CONFIG_3).SPControlPos, glm::vec2(9, 10));
  EXPECT_EQ(info.Get(static_cast<eButtonConfig>(17)).AnalogControlPos, glm::vec2(1, 2));
}

// ---- Sounds ----

struct FightSoundsTest : InGameControllerTest {
  FightSoundsTest() { MakeFromTemplate("sound/fight_sounds")->SetName("SoundManager"); }
  std::string ClipOf(SoundEffect effect) const {
    const Sound_Specs* specs = menu->SoundMangerHandle->GetSoundSpecs(effect);
    return specs && specs->soundclip ? specs->soundclip->name : "";
  }
};

TEST_F(FightSoundsTest, AreTheRobotsOwnOrThoseOfAll) {
  Begin(eGameModes::TOURNAMENT);
  record.m_PlayerBuff = eTappableBuff::FULL_DEFENSE;
  Globals::opponentRobot->m_eRobotAbility = eRobotAbility::Combust;
  menu->LoadRobotSpecificSFX("ironchord", "kordath");
  EXPECT_EQ(ClipOf(SoundEffect::Player_Special_Attack1), "hlx_sfx_ironchord_sp1");
  menu->LoadRobotSpecificSFX("vantor", "kordath");  // of the same team
  EXPECT_EQ(ClipOf(SoundEffect::Player_Special_Attack1), "hlx_sfx_player_sp1");
  EXPECT_EQ(ClipOf(SoundEffect::Player_Left_Hand_Movement), "hlx_sfx_common_movement_left");
  EXPECT_EQ(ClipOf(SoundEffect::Player_Taunt_Sfx), "hlx_sfx_vantor_ingame_taunt");
  EXPECT_EQ(ClipOf(SoundEffect::Player_Buff_sfx), "hlx_sfx_buff_shield");
  EXPECT_EQ(ClipOf(SoundEffect::Opponent_Buff_sfx), "");
  constexpr eTappableBuff kNone = eTappableBuff::INVALID;
  Fighters::AddBoosts(*opponent.machine, {eTappableBuff::FULL_HEALTH, kNone, kNone})->Boosts()[0]->MyBuffButtonTapped();
  EXPECT_EQ(ClipOf(SoundEffect::Opponent_Buff_sfx), "hlx_sfx_buff_health");
  EXPECT_EQ(ClipOf(SoundEffect::Opponent_ability_sfx), "thorn_damage");
}

TEST_F(FightSoundsTest, TellOnceOfEachSpecialMoveThatIsReady) {
  Begin(eGameModes::TOURNAMENT);
  const auto isHeard = [&](float points, SoundEffect sound) {
    menu->SoundMangerHandle->StopAll();
    player.gauge->SetBattleGaugePoints(points);
    menu->EnableBattleGuageAnim(ePlayerType::USER_ROBOT);
    return menu->SoundMangerHandle->IsAlreadyPlaying(sound) != nullptr;
  };
  player.gauge->MAX_SPLVL_UNLOCKED = eSP_LEVEL::LEVEL_2;
  EXPECT_TRUE(isHeard(120, SoundEffect::SP_Move_Activate));
  EXPECT_FALSE(isHeard(130, SoundEffect::SP_Move_Activate)) << "with each blow";
  EXPECT_TRUE(isHeard(220, SoundEffect::SP2_Move_Activate));
  menu->DisableBattleGuageAnim(ePlayerType::USER_ROBOT);
  EXPECT_TRUE(isHeard(120, SoundEffect::SP_Move_Activate)) << "it was used";
}

TEST_F(FightSoundsTest, AnnounceTheBossesOfTheCareerByTheirFamily) {
  for (const auto& [mode, robot, voice] : {std::tuple(eGameModes::TOURNAMENT, "Kordath Prime", "kdm_vo_kordath"),
                                           {eGameModes::FREESPARRING, "Kordath Prime", "kdm_vo_challenger"},
                                           {eGameModes::FREESPARRING, "hexley", "kdm_vo_hexley"}}) {
    Begin(mode);
    menu->LoadnPlayRobotThemeAndVO(ePlayerType::OPPONENT_ROBOT, RobotInfo(robot), nullptr);
    EXPECT_EQ(ClipOf(SoundEffect::Robot_Intro_VO), voice);
    menu->object->DestroyNow();
  }
}

}  // namespace
