#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/arena/fight_mode.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/init_game.h"
#include "game/arena/result/fight_series.h"
#include "game/career/tournament.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenge_fight.h"
#include "game/challenges/challenge_result.h"
#include "game/fight/animation_controller.h"
#include "game/fight/boosts/tappable_buff.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/tag_team_controller.h"
#include "game/gallery/lone_start.h"
#include "game/menu/fades/fade_in_out.h"
#include "game/menu/upper_menu.h"
#include "game/profile/stats_data.h"
#include "game/reports/fight_reports.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/state/upper_game.h"

namespace {

/// An arena that was opened without a menu, up to the end of the intros.
class ArenaFightTest : public testing::Test {
 protected:
  void SetUp() override {
    Load();
    ASSERT_TRUE(Menu());
  }
  void TearDown() override { Time::SetScale(1); }

  static void Load() {
    LoneStart::Run();
    Scenes::Load("airplane_hanger");
    Run(3);
  }
  static void Run(int frames) {
    for (int i = 0; i < frames; ++i) World::Get().RunFrame(1.0 / 30);
  }
  static bool RunUntil(const std::function<bool()>& condition, int most = 600) {
    for (int i = 0; i < most && !condition(); ++i) Run(1);
    return condition();
  }
  static void PressKey(const char* key) {
    QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = key});
    QueueInputEvent({.kind = InputEvent::Kind::KeyUp, .text = key});
    Run(3);
  }
  static void PressBack() { PressKey("Escape"); }
  static InGameController* Menu() { return FindComponent<InGameController>(); }
  static AnimationController& Player() { return *Menu()->m_acPlayer; }
  static AnimationController& Opponent() { return *Menu()->m_acOpponent; }
  static bool IsHudShown() { return Menu()->m_objHUDScreen->object->IsActive(); }
  static bool IsMindOn() { return Opponent().object->Get<NewAIController>()->IsRunning(); }
  static bool IsIn(AnimationController& robot, CharacterState state) {
    return robot.object->IsActive() && robot.GetState() == state;
  }

  static void SkipIntros() {
    ASSERT_TRUE(RunUntil([] { return IsIn(Player(), CharacterState::Intro); }));
    PressBack();
    ASSERT_TRUE(RunUntil([] { return IsIn(Opponent(), CharacterState::Intro); }, 5));
    PressBack();
    ASSERT_TRUE(RunUntil([] { return GameStateMachine::GetState() == GameState::Fight_With_AI; }, 5));
  }
  static void StartFight() {
    SkipIntros();
    ASSERT_TRUE(RunUntil([] { return IsHudShown(); }));
  }
  static void KnockOut(AnimationController& robot) {
    robot.m_objHealthSystem->SetCurrentHealth(0);
    robot.SetState(CharacterState::LeftPunchReaction);
  }
  static void LeaveForMainMenu() {
    PressBack();
    EXPECT_FALSE(FindObject("restart_button")->Get<Button>()->IsInteractable()) << "he would throw his victory away";
    FindObject("quit_button")->Get<Button>()->Tap();
  }
};

TEST_F(ArenaFightTest, OpensWithBothRobotsAndACountdown) {
  ASSERT_TRUE(RunUntil([] { return IsIn(Player(), CharacterState::Intro); }));
  EXPECT_FALSE(Opponent().object->IsActive());
  PressBack();
  ASSERT_TRUE(RunUntil([] { return IsIn(Opponent(), CharacterState::Intro); }, 5));
  EXPECT_FALSE(Player().object->IsActive());
  PressBack();
  PressBack();  // while the picture fades in
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GamePaused);
  Run(90);
  EXPECT_FALSE(FindObject("countdown(Clone)"));
  PressBack();
  ASSERT_TRUE(RunUntil([] { return FindObject("countdown(Clone)") != nullptr; }));
  EXPECT_TRUE(IsIn(Player(), CharacterState::Stance));
  EXPECT_FALSE(IsMindOn());

  // A pause brings neither the controls nor the fight forward.
  PressBack();
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GamePaused);
  PressBack();
  EXPECT_EQ(GameStateMachine::GetState(), GameState::Fight_With_AI);
  EXPECT_FALSE(IsHudShown() || IsMindOn());

  ASSERT_TRUE(RunUntil([] { return IsHudShown(); }));
  EXPECT_TRUE(IsMindOn());
  EXPECT_LT(Menu()->m_objHUDScreen->MatchTimer(), 0.2f);
}

// Its menus would flash up between the loading picture and the first robot.
TEST_F(ArenaFightTest, ShowsNoneOfItsScreensAtFirst) {
  Scenes::Load("airplane_hanger");
  ASSERT_TRUE(RunUntil([earlier = Ref(Menu())] { return !earlier && Menu(); }));
  Run(1);
  for (const char* screen : {"PauseMenuScreen", "WinScreen", "HUD", "gameControllerHelpScreen"}) {
    EXPECT_FALSE(Menu()->object->Need(screen).IsActive()) << screen;
  }
}

TEST_F(ArenaFightTest, StaysBlackBetweenTheIntros) {
  const auto& black = Menu()->m_objFadeComponent->object->Need<Panel>();
  for (AnimationController* robot : {&Player(), &Opponent()}) {
    ASSERT_TRUE(RunUntil([&] { return IsIn(*robot, CharacterState::Intro); }));
    ASSERT_TRUE(RunUntil([&] { return !IsIn(*robot, CharacterState::Intro); }));
    EXPECT_EQ(black.tint.a, 1);
  }
}

TEST_F(ArenaFightTest, KnowsWhoseRobotsTheyAreWhileItIsBuilt) {
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::PVP;
  UpperGame::PotionPercent = [](ePotion potion) { return potion == ePotion::POTION_HEALTH ? 50.0f : 0.0f; };
  Load();
  const auto share = [](const AnimationController& robot) {
    return robot.m_objHealthSystem->MaxHealth() / robot.robotConfiguration->m_objRobotInfo->MyAPS().Armor();
  };
  EXPECT_FLOAT_EQ(share(Player()), 1.5f);
  EXPECT_FLOAT_EQ(share(Opponent()), 1);
}

TEST_F(ArenaFightTest, LeadsBackWhenARobotHasNoModel) {
  EnergyBattery& battery = UserData::Instance().m_robotBattery;
  battery.FillFullBattery();
  battery.ConsumeBatteryLevelByValue(2, false);
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::TOURNAMENT;
  Globals::opponentRobot = std::make_shared<RobotInfo>("robot_of_tomorrow");
  Load();
  EXPECT_EQ(Globals::NextLeveltoLoad, "Menu3Dscene");
  EXPECT_EQ(battery.BatteryLevel(), battery.MaxBatteryLevel() - 1);
}

TEST_F(ArenaFightTest, WaitsWhileThePlayerIsAway) {
  StartFight();
  World::Get().Pause(true);
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GamePaused);
  EXPECT_FALSE(Input::IsMultiTouch());
  World::Get().Pause(false);
  Run(5);
  EXPECT_FALSE(IsHudShown());
  FindObject("resume_button")->Get<Button>()->Tap();
  Run(2);
  EXPECT_TRUE(IsHudShown());
  EXPECT_TRUE(Input::IsMultiTouch());
}

TEST_F(ArenaFightTest, GivesBothSidesTheBoostsThatTheyBring) {
  FightAnalysisData::Instance().m_OpponentBuff = eTappableBuff::FULL_DEFENSE;
  UserData::Instance().SetCurrentTappableBuff(eTappableBuff::DOUBLE_DAMAGE);
  for (const auto& [mode, count] : {std::pair(eGameModes::TOURNAMENT, 1u), {eGameModes::PVP, 0u}}) {
    FightAnalysisData::Instance().m_eFightModePlayed = mode;
    Load();
    EXPECT_EQ(Menu()->m_objTappableBuffSysPlayer->Boosts().size(), count);
    ASSERT_EQ(Menu()->m_objTappableBuffSysOpponent->Boosts().size(), count);
    if (count) EXPECT_EQ(Menu()->m_objTappableBuffSysOpponent->Boosts()[0]->MyBuffID(), eTappableBuff::FULL_DEFENSE);
  }
}

/// Nothing in the game opens it yet.
TEST_F(ArenaFightTest, GoesOnAfterItsHelpWindow) {
  StartFight();
  Menu()->ShowInGameCustomPopUp(eInGameCustomPopUp::GC_HELP);
  Run(2);
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GamePaused);
  PressBack();
  EXPECT_FALSE(Menu()->m_bCountDownTimerOver);
  ASSERT_TRUE(RunUntil([] { return Menu()->m_bCountDownTimerOver; }));
  EXPECT_EQ(GameStateMachine::GetState(), GameState::Fight_With_AI);
}

TEST_F(ArenaFightTest, HasNoPauseAfterItsTime) {
  StartFight();
  Menu()->MatchTimeUp();
  Menu()->m_objHUDScreen->object->FindDescendant("PauseButton")->Get<Button>()->Tap();
  Run(1);
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GameOver);
  EXPECT_TRUE(RunUntil([] { return FindObject("retry_button") != nullptr; }, 60));
}

TEST_F(ArenaFightTest, OffersAnotherTryAfterALoss) {
  StartFight();
  FightAnalysisData& record = FightAnalysisData::Instance();
  record.m_objUserRobotAnalysisData.m_iTotalBlocked = 7;
  record.m_bIsLPButtonPress = false;
  KnockOut(Player());
  Opponent().m_objHealthSystem->SetCurrentHealth(0);  // an earlier blow has drained it
  ASSERT_TRUE(RunUntil([] { return FindObject("retry_button") != nullptr; }));
  EXPECT_TRUE(Taps::ArePaused()) << "a double tap that skips the winner's show would pass it by";
  EXPECT_EQ(record.m_ePlayerWon, ePlayerType::OPPONENT_ROBOT);
  Run(5);
  const auto dues = [] { return CustomPlayerPref::GetString("CareerFightResult"); };
  EXPECT_NE(dues(), "") << "for a game that is killed now";
  FindObject("retry_button")->Get<Button>()->Tap();
  FindObject("retry_button")->Get<Button>()->Tap();
  EXPECT_EQ(dues(), "");
  EXPECT_EQ(CustomPlayerPref::GetString("Free_Retry_Used"), "1");
  EXPECT_EQ(Globals::NextLeveltoLoad, "airplane_hanger");
  Load();
  EXPECT_EQ(record.m_objUserRobotAnalysisData.m_iTotalBlocked, 0);
  EXPECT_TRUE(record.m_bIsLPButtonPress);
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(ArenaFightTest, LeadsTheWinnerToHisRewards) {
  StartFight();
  Run(1);  // or it would have taken no time
  KnockOut(Opponent());
  ASSERT_TRUE(RunUntil([] { return Globals::NextLeveltoLoad == "Menu3Dscene"; }));
  EXPECT_EQ(FightAnalysisData::Instance().m_ePlayerWon, ePlayerType::USER_ROBOT);
  EXPECT_EQ(Globals::LastScreenInfo::m_CurrentScreen, "rewardscreen_update");
  EXPECT_EQ(int{StatsData::TotalNoOfFightsWon}, 1);
  EXPECT_EQ(int{StatsData::PerfectKnockOut}, 1);
  EXPECT_GT(StatsData::BestKnockOutTime(), 0);
}

TEST_F(ArenaFightTest, PlaysAChallengeByItsRules) {
  ChStaticData::m_CHCatSelected = 0;
  ChStaticData::m_CHSelectedChKey = "RC1_CH1";
  ChStaticData::m_CHFtSelected = 1;
  ASSERT_TRUE(ChallengeFight::InitFightInfo());
  ChallengeFight::StartFightProcedure();
  EXPECT_TRUE(Scenes::Exists(Globals::NextLeveltoLoad)) << Globals::NextLeveltoLoad;
  Load();
  EXPECT_FLOAT_EQ(Player().CHSPDamageFactor, 1.5f);
  StartFight();
  KnockOut(Opponent());
  ASSERT_TRUE(RunUntil([] { return Globals::NextLeveltoLoad == "Menu3Dscene"; }));
  EXPECT_EQ(Globals::LastScreenInfo::m_CurrentScreen, "challenge_reward_screen");
  EXPECT_EQ(ChallengeResult::Instance().NextReward(), 0);
}

TEST_F(ArenaFightTest, CelebratesAWonTier) {
  Tournament& tournament = Tournament::Instance();
  const int fights = tournament.GetTotalFights(0);
  for (int won = 0; won + 1 < fights; ++won) tournament.WinTournamentFight(0, won);
  FightAnalysisData& record = FightAnalysisData::Instance();
  record.m_eFightModePlayed = eGameModes::TOURNAMENT;
  record.m_FightTier = 0;
  record.m_iTournamentFightNo = fights;
  Globals::BYORTutorialModeActive = true;  // who never looks at the ladder doesn't end the tutorial
  Load();
  StartFight();
  KnockOut(Opponent());
  ASSERT_TRUE(RunUntil([] { return Scenes::CurrentName().ends_with("_victory"); }));
  ASSERT_TRUE(RunUntil([] { return FindObject("next_button") != nullptr; }));
  FindObject("next_button")->Get<Button>()->Tap();
  EXPECT_EQ(Globals::NextLeveltoLoad, "Menu3Dscene");
  EXPECT_EQ(Globals::LastScreenInfo::m_CurrentScreen, "rewardscreen_update");

  // The game ends there, and starts again with what is saved.
  CustomPlayerPref::OnSaveReplaced();
  EXPECT_EQ(tournament.CurrentProgressedTier(), 0);
  UpperMenu::OnStarted();
  EXPECT_EQ(tournament.CurrentProgressedTier(), 1);
}

TEST_F(ArenaFightTest, CountsAWonFightWhoseEndNobodyWaitsFor) {
  Tournament& tournament = Tournament::Instance();
  FightAnalysisData& record = FightAnalysisData::Instance();
  record.m_eFightModePlayed = PlayerWalletQVA::FightModePlayed = eGameModes::TOURNAMENT;
  record.m_FightTier = 0;
  using enum CharacterState;
  enum End { Closed, Killed, Left };
  for (const auto& [moment, end] :
       {std::pair(WeakStance, Closed), {FallDown, Closed}, {WeakStance, Killed}, {FallDown, Left}}) {
    record.m_iTournamentFightNo = tournament.PlayerProgressionFightIndex() + 1;
    Load();
    StartFight();
    KnockOut(Opponent());
    ASSERT_TRUE(RunUntil([&] { return Opponent().GetState() == moment; }));
    Run(1);
    if (end == Closed) {
      World::Get().Focus(false);  // the window asks whether he means it
      World::Get().Quit();
    } else if (end == Left) {
      LeaveForMainMenu();
      Run(1);
      EXPECT_EQ(Globals::LastScreenInfo::m_CurrentScreen, "rewardscreen_update");
    }
    CustomPlayerPref::OnSaveReplaced();  // the game starts again with what is saved
    EXPECT_EQ(tournament.PlayerProgressionFightIndex(), record.m_iTournamentFightNo - 1);
    UpperMenu::OnStarted();
    EXPECT_EQ(tournament.PlayerProgressionFightIndex(), record.m_iTournamentFightNo);
    EXPECT_EQ(PlayerWalletQVA::LastFightPlayed(), fmt::format("Region1_Fight{}", record.m_iTournamentFightNo))
        << "analytics hear which fight the reward box is from";
  }
}

TEST_F(ArenaFightTest, IsWonWhileTheBeatenOpponentStillFalls) {
  StartFight();
  Opponent().SetState(CharacterState::Knockdown);
  Opponent().m_objHealthSystem->SetCurrentHealth(0);  // the last blow has drained it on the way down
  Run(1);
  EXPECT_NE(CustomPlayerPref::GetString("CareerFightResult"), "") << "for a game that is killed now";
  LeaveForMainMenu();
  Run(1);
  EXPECT_EQ(Globals::LastScreenInfo::m_CurrentScreen, "rewardscreen_update");
}

TEST_F(ArenaFightTest, OwesTheFinisherFromItsFirstMoment) {
  StartFight();
  KnockOut(Opponent());
  ASSERT_TRUE(RunUntil([] { return Opponent().GetState() == CharacterState::WeakStance; }));
  Run(1);
  const std::string dues = CustomPlayerPref::GetString("CareerFightResult");
  Player().PerformRipOffOnQTESuccess();
  Run(1);
  EXPECT_NE(CustomPlayerPref::GetString("CareerFightResult"), dues) << "for a game that is killed now";
}

TEST_F(ArenaFightTest, SettlesAVictoryOnceWhereItsKnockOutDoes) {
  static struct NotedMode final : FightMode {
    NotedMode() : FightMode({eGameModes::LIVE_EVENTS}) {}
    std::string QuestionBeforeGivingUp() const override { return "leave_series"; }
    bool IsSettledByKnockOut() const override { return true; }
    Next FightEnded(bool isWon) override { return calls += "ended ", FightMode::FightEnded(isWon); }
    void Settle() override { calls += "settled "; }
    std::string calls;
  } mode;
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::LIVE_EVENTS;
  for (const bool isWaiting : {true, false}) {
    Globals::NextLeveltoLoad = "";
    mode.calls = "";
    Load();
    StartFight();
    KnockOut(Opponent());
    ASSERT_TRUE(RunUntil([] { return Opponent().GetState() == CharacterState::WeakStance; }));
    Run(1);
    EXPECT_EQ(mode.calls, "ended settled ");
    if (!isWaiting) LeaveForMainMenu();
    ASSERT_TRUE(RunUntil([] { return Globals::NextLeveltoLoad == "Menu3Dscene"; }));
    EXPECT_EQ(mode.calls, "ended settled ");
  }
}

TEST_F(ArenaFightTest, ShowsTheScoreBetweenTheFightsOfASeries) {
  static struct SeriesMode final : FightMode {
    SeriesMode() : FightMode({eGameModes::PVP}) {}
    FightSeries* Series() override { return &series; }
    WayOut ResultScreen() const override { return {"pvp_result_screen", "PVPScene"}; }
    FightSeries series;
  } mode;
  for (int i = 0; i < 2; ++i) mode.series.fights.push_back({Globals::playerRobot, Globals::opponentRobot, "Rival", 50});
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::PVP;
  Globals::BYORTutorialModeActive = true;  // as for who comes here without a look at the ladder
  Load();
  StartFight();
  KnockOut(Opponent());
  ASSERT_TRUE(RunUntil([] { return FindObject("next_round_button") != nullptr; }));
  Run(5);
  EXPECT_EQ(FindObject("section_2")->Need<Label>("player_won_count").Text(), "1");
  PressBack();
  EXPECT_EQ(Globals::NextLeveltoLoad, "airplane_hanger");

  Load();
  StartFight();
  KnockOut(Player());
  ASSERT_TRUE(RunUntil([] { return Globals::NextLeveltoLoad == "PVPScene"; }));
  EXPECT_EQ(mode.series.m_listResult, std::vector<bool>({true, false}));
}

/// The gallery's fight of two teams, which the computer leads.
TEST_F(ArenaFightTest, LetsTeamsFightToTheEnd) {
  Scenes::Load("gallery_teams");
  Run(3);
  StartFight();
  TagTeamController& teams = *Ref(FindComponent<TagTeamController>());
  const Object& bar = Menu()->m_objHUDScreen->object->Need("LeftBar");
  ASSERT_TRUE(RunUntil([&] { return teams.MaySwapPlayer(1); }));
  bar.Need<Button>("hudrobot_frame_1").Tap();
  EXPECT_EQ(&Player(), &teams.TeamOf(ePlayerType::USER_ROBOT).Robot(1));
  EXPECT_EQ(bar.Need<Label>("robot_name").Text(), "quillon");
  EXPECT_EQ(&Menu()->m_objTappableBuffSysPlayer->MyAnimController(), &Player());
  Run(60);
  EXPECT_GT(FightAnalysisData::Instance().GetPlayerFightTime(1), 1.5f);
  teams.auto_tag_time_sec = 0;  // or they would change by themselves
  const auto keepStanding = [] { Player().m_objHealthSystem->SetCurrentHealth(1000); };
  const auto changes = [&] {
    keepStanding();
    Opponent().m_objHealthSystem->SetCurrentHealth(1000);
    if (teams.MaySwapPlayer(2)) PressKey("E");  // the lower one of those who wait
    return &Player() == &teams.TeamOf(ePlayerType::USER_ROBOT).Robot(2);
  };
  ASSERT_TRUE(RunUntil(changes, 3000));  // a blow may come first

  // The computer may change its robots, too.
  for (int i = 0; i < 3; ++i) {
    keepStanding();
    ASSERT_TRUE(RunUntil([] { return GameStateMachine::GetState() == GameState::Fight_With_AI; }));
    AnimationController& beaten = Opponent();
    beaten.SetState(CharacterState::Stance);  // the computer may go from one blow to the next until it has won
    KnockOut(beaten);
    if (i < 2) EXPECT_TRUE(RunUntil([&] { return !beaten.object->IsActive(); })) << i;
  }
  EXPECT_TRUE(RunUntil([] { return GameStateMachine::GetState() == GameState::GameOver; }, 900));
  EXPECT_EQ(FightAnalysisData::Instance().m_ePlayerWon, ePlayerType::USER_ROBOT);
}

}  // namespace
