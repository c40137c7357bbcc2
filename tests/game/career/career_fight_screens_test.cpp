// The screens before and after a fight of the career, and the way from its result back to the map.
#include "device/native_library.h"
#include "engine/app/input_events.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/career/career_fight_events.h"
#include "game/career/career_notes.h"
#include "game/career/career_result.h"
#include "game/career/chosen_fight.h"
#include "game/career/reward_stats.h"
#include "game/career/screens/fight_preview.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/fight/animation_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/gallery/gallery_result.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/robots/model/prefight_animation_events.h"
#include "game/robots/robot_info.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace ScreenNames;
using enum eGameModes;

class CareerFightScreens : public CareerScreens {
 protected:
  static void Choose(eGameModes mode) {
    ChosenFight::SetSelectedMode(mode);
    ChosenFight::SetSelectedTier(Tournament::Instance().CurrentProgressedTier());
    ASSERT_TRUE(ChosenFight::Prepare());
  }
  /// Up to the moment when the result opens.
  static void ComeFromFight(bool isWon) {
    Choose(TOURNAMENT);
    GalleryResult::EndFight(isWon);
    LoadMenu();
    ASSERT_EQ(Menu().CurrentScreenName(), REWARD);
  }
  /// What the boss brought is shown over the result.
  static void CloseRewardBox() {
    Menu().HandleBackKey();
    Frame();
    ASSERT_FALSE(Menu().GetPopupObject(ePopupType::REWARDBOX_POPUP)->IsActive());
  }
};

TEST_F(CareerFightScreens, AFightCostsEnergyOnce) {
  Choose(TOURNAMENT);
  Open(BYOR_PREFIGHT_SCREEN);
  const int energy = Energy();
  Find("m_objFightButton")->Get<Control>()->Tap();
  Find("m_objFightButton")->Get<Control>()->Tap();
  EXPECT_FALSE(Taps::ArePassing(Kit::Canvas));
  Menu().HandleBackKey();
  Frame();
  EXPECT_EQ(Menu().CurrentScreenName(), BYOR_PREFIGHT_SCREEN);
  EXPECT_EQ(Energy(), energy - 1);
  for (int frames = 0; frames < 10 && Scenes::CurrentName() == "Menu3Dscene"; ++frames) Frame();
  EXPECT_EQ(Globals::NextLeveltoLoad, Tournament::Instance().GetCurrentFightArenaName());
  EXPECT_EQ(Globals::eCurrLoadingType, eLoadingType::LOADING2);
}

TEST_F(CareerFightScreens, TheCrossOfTheMessageBeforeAFightLeadsBack) {
  COwnedRobotsInfo::Instance().FullUpgradeRobot("vantor");
  Choose(TOURNAMENT);
  Open(BYOR_PREFIGHT_SCREEN);
  const int energy = Energy();
  for (const char* button : {"popup_close_btn", "fight_button"}) {
    EXPECT_EQ(Energy(), energy);
    Tap("m_objFightButton");
    ASSERT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
    FindObject("popup_message_screen")->Need<Control>(button).Tap();
    Frame();
  }
  EXPECT_EQ(Energy(), energy - 1);
}

TEST_F(CareerFightScreens, PracticeIsFreeAndOtherFightsNeedEnergy) {
  UserData::Instance().m_robotBattery.ConsumeBatteryLevelByValue(Energy(), false);
  CareerNotes::eSelDifficulty = eFreeSparringDifficulty::EASY;
  Choose(FREESPARRING);
  Open(BYOR_PREFIGHT_SCREEN);
  CloseOffer();
  Tap("m_objFightButton");
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::BATTERY);
  Menu().HandleBackKey();
  Frame();
  EXPECT_TRUE(Taps::ArePassing(Kit::Canvas));
  CareerNotes::eSelDifficulty = eFreeSparringDifficulty::PRACTICE;
  Find("m_objFightButton")->Get<Control>()->Tap();
  EXPECT_FALSE(Taps::ArePassing(Kit::Canvas)) << "on the way to the arena";
}

TEST_F(CareerFightScreens, TimeBoughtBeforeAFightCountsInIt) {
  Choose(LADDER);
  Open(BYOR_PREFIGHT_SCREEN);
  CloseOffer();
  const float time = FightAnalysisData::Instance().m_fTimeLimit;
  UserData::Instance().MatchTimeLimitLevel = 1;
  Tap("m_objFightButton");
  for (int frames = 0; frames < 10 && Scenes::CurrentName() == "Menu3Dscene"; ++frames) Frame();
  EXPECT_EQ(FightAnalysisData::Instance().m_fTimeLimit, time + 10);
}

TEST_F(CareerFightScreens, ANewRobotOpensTheNewArena) {
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("ormund", eLeague::BRONZE);
  CareerNotes::eSelDifficulty = eFreeSparringDifficulty::EASY;
  Choose(FREESPARRING);
  Open(BYOR_PREFIGHT_SCREEN);
  Tap("m_objFightButton");
  for (int frames = 0; frames < 10 && Scenes::CurrentName() == "Menu3Dscene"; ++frames) Frame();
  EXPECT_EQ(Globals::NextLeveltoLoad, "arena_jungle");
}

TEST_F(CareerFightScreens, TheNeedleComparesRanks) {
  const auto pointer = [](float own, float other) {
    RobotInfo player("vantor"), opponent("kordath");
    player.SetBaseAps(APS(0, own, 0, {0, 1, 0}).Renewed());
    opponent.SetBaseAps(APS(0, other, 0, {0, 1, 0}).Renewed());
    return FightPreview::GetPointerValue(player, opponent);
  };
  EXPECT_FLOAT_EQ(pointer(400, 400), 0.5f);
  EXPECT_FLOAT_EQ(pointer(400, 500), 0.625f);
  EXPECT_FLOAT_EQ(pointer(1000, 100), 0);
  EXPECT_FLOAT_EQ(pointer(100, 1000), 1);
}

TEST_F(CareerFightScreens, TheNeedleFollowsARobotThatIsUpgradedThere) {
  Choose(TOURNAMENT);
  Open(BYOR_PREFIGHT_SCREEN);
  const float difficulty = FightAnalysisData::Instance().m_fightDifficulty;
  Globals::playerRobot->SetBaseAps({5000, 500, 50});
  FindComponent<FightPreview>()->UpdatePlayerRankLabel();
  EXPECT_LT(FightAnalysisData::Instance().m_fightDifficulty, difficulty);
}

TEST_F(CareerFightScreens, TheResultPaysOnceAndTheMapMovesOn) {
  UserData::Instance().SetInappRewardCoinDoubler(2);
  const int coins = Coins();
  ComeFromFight(true);
  EXPECT_FALSE(Taps::ArePassing(Kit::Canvas)) << "it is being revealed";
  EXPECT_FALSE(Find("m_objNextButton")->IsActive());
  WaitForButtons();
  const int prize = 2 * RewardStats::Instance().Total();
  const auto& reports = NativeLibrary::Calls();
  const auto isFightEnd = [](const auto& call) {
    return call.operation == "_SendEvent" && call.arguments[1].starts_with("FIGHT_END;");
  };
  ASSERT_EQ(std::ranges::count_if(reports, isFightEnd), 1);
  EXPECT_NE(std::ranges::find_if(reports, isFightEnd)
                ->arguments[1]
                .find(fmt::format(";Source;1;{};{};", prize, coins + prize)),
            std::string::npos)
      << std::ranges::find_if(reports, isFightEnd)->arguments[1];
  Open(TITLE);  // before it is paid
  EXPECT_EQ(Coins(), coins + prize);
  Open(REWARD);
  Frame(30);
  EXPECT_TRUE(Find("m_objNextButton")->IsActive());
  Tap("m_objNextButton");
  EXPECT_EQ(Menu().CurrentScreenName(), CAREER_SCREEN);
  Frame(120);
  EXPECT_EQ(Way("m_ListTournamentFightPos"), "1-...");
  EXPECT_EQ(Coins(), coins + prize);
}

TEST_F(CareerFightScreens, TheResultIsSeenAfterANewLevelAndTheMessageInFrontOfIt) {
  UserLevel& level = UserLevel::Instance();
  while (level.CurrentXp() < level.NextTargetedXP() - 100) level.UpdateXP(UserLevel::eXPCategory::FIGHT_PASS_ACCEPT);
  ComeFromFight(true);
  World::Get().RunFrame(1);  // both robots have been loaded
  ScreenCalls::Tell("", "purchasesuccess_text");
  Frame(300);
  EXPECT_TRUE(Menu().IsLevelUpPopupActive());
  EXPECT_FALSE(Find("matchresult_section")->IsActive());
  EXPECT_TRUE(FindTapPoint("ok_button"));
  Menu().HandleBackKey();
  WaitForButtons();
  EXPECT_FALSE(Menu().IsLevelUpPopupActive());
  EXPECT_TRUE(Find("matchresult_section")->IsActive());
  EXPECT_TRUE(Find("m_objNextButton")->IsActive());
}

TEST_F(CareerFightScreens, TheResultShowsTheRobotWithTheLookOfItsUpgrades) {
  ComeFromFight(true);
  WaitForButtons();
  const Object& stage = *GameController::Instance().UGUIScreenManagerHandle()->PlayerPrefightSpawnPosition();
  const Ref<Object> old = stage.GetBelow<PrefightAnimationEvents>(true)->object;
  Tap("m_objUpgradeButton");
  Menu().HandleBackKey();
  Frame();
  ASSERT_EQ(Menu().CurrentScreenName(), REWARD);
  EXPECT_FALSE(old);
  EXPECT_TRUE(stage.GetBelow<PrefightAnimationEvents>());
}

TEST_F(CareerFightScreens, ALostFightBringsBackNoTutorialThatIsOver) {
  Globals::BYORTutorialModeActive = true;
  ComeFromFight(false);
  WaitForButtons();
  Frame(30);
  EXPECT_EQ(eTutorialStates(Globals::CurrTutorialState), eTutorialStates::MODESEL_ALLMODES_UNLOCK);
}

TEST_F(CareerFightScreens, TheTutorialLeadsFromALostFightOnlyToUpgrades) {
  const auto reacts = [](const char* button) { return FindObject(button)->Get<Control>()->IsInteractable(); };
  Globals::BYORTutorialModeActive = true;
  Globals::CurrTutorialState = eTutorialStates::MODESEL_TOURNAMENTINTRO_COMPLETE;
  for (const bool isWon : {true, false}) {
    ComeFromFight(isWon);
    WaitForButtons();
    Frame(30);
    EXPECT_FALSE(reacts("BackButton")) << "the result has no way back";
    EXPECT_EQ(reacts("InventoryButton"), isWon) << "the cards would have none now";
    EXPECT_EQ(FindObject("upgrade_ripple") != nullptr, !isWon) << "it shows where to tap";
  }
  Tap("m_objUpgradeButton");
  EXPECT_EQ(Menu().CurrentScreenName(), UPGRADE_NEW);
}

TEST_F(CareerFightScreens, LeadFromHomeThroughTheArenaBackToTheMap) {
  const auto runUntil = [](const std::function<bool()>& condition) {
    for (int frames = 0; frames < 900 && !condition(); ++frames) Frame();
    ASSERT_TRUE(condition());
  };
  const int coins = Coins();
  Open(TITLE);
  Tap("CareerModeButton");
  Tap("m_btnCareer");
  Find("TournamentModeContainer")->GetBelow<Toggle>()->Tap();
  Tap("m_btnTournamentFightSymbol");
  Tap("m_objFightButton");
  const auto arena = [] { return FindComponent<InGameController>(); };
  runUntil([&] { return arena() && arena()->m_acOpponent; });
  for (const auto& robot : {arena()->m_acPlayer, arena()->m_acOpponent}) {
    runUntil([&] { return robot->object->IsActive() && robot->GetState() == CharacterState::Intro; });
    QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = "Escape"});  // skips it
    QueueInputEvent({.kind = InputEvent::Kind::KeyUp, .text = "Escape"});
  }
  runUntil([&] { return arena()->m_objHUDScreen->object->IsActive(); });
  arena()->m_acOpponent->m_objHealthSystem->SetCurrentHealth(0);
  arena()->m_acOpponent->SetState(CharacterState::LeftPunchReaction);
  runUntil([] { return Scenes::CurrentName() == "Menu3Dscene" && Menu().CurrentScreenName() == REWARD; });
  runUntil([] { return SoundManager::Find()->IsAlreadyPlaying(SoundEffect::You_Win_VO) != nullptr; });
  WaitForButtons();
  Tap("m_objNextButton");
  EXPECT_EQ(Menu().CurrentScreenName(), CAREER_SCREEN);
  EXPECT_EQ(Coins(), coins + RewardStats::Instance().Total());
  EXPECT_GT(RewardStats::Instance().Total(), 0);
  Frame(120);
  EXPECT_EQ(Way("m_ListTournamentFightPos"), "1-...");
}

TEST_F(CareerFightScreens, AClearedTierIsAnnouncedOnce) {
  Globals::BYORTutorialModeActive = true;  // he has never looked at time attack
  for (int fight = 0; fight < 4; ++fight) Tournament::Instance().WinTournamentFight(0, fight);
  ComeFromFight(true);
  WaitForButtons();
  EXPECT_TRUE(Menu().GetPopupObject(ePopupType::REWARDBOX_POPUP)->IsActive()) << "the boss has brought something";
  CloseRewardBox();
  EXPECT_FALSE(Find("m_objUpgradeButton")->IsActive());
  Tap("m_objNextButton");
  EXPECT_EQ(Menu().CurrentScreenName(), TITLE);
  const Ref<Object> popup = Menu().GetPopupObject(ePopupType::TIER_REWARD);
  ASSERT_TRUE(popup->IsActive());
  Menu().HandleBackKey();
  Frame();
  EXPECT_FALSE(popup->IsActive());
  EXPECT_EQ(Menu().CurrentScreenName(), CAREER_SCREEN);
  Frame(120);
  EXPECT_EQ(ChosenFight::SelectedTier(), 1);
  EXPECT_EQ(Way("m_ListTournamentFightPos"), "-....");
  Open(TITLE);
  Frame(5);
  EXPECT_FALSE(popup->IsActive());
}

TEST_F(CareerFightScreens, ATierThatWasClearedBeforeTheStartIsOpened) {
  for (int fight = 0; fight < 5; ++fight) Tournament::Instance().WinTournamentFight(0, fight);
  Globals::BYORTutorialModeActive = true;
  Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  ChosenFight::SetSelectedMode(TOURNAMENT);
  Open(TITLE);
  Frame(5);
  ASSERT_TRUE(Menu().GetPopupObject(ePopupType::TIER_REWARD)->IsActive());
  Menu().HandleBackKey();
  Frame(2);
  EXPECT_EQ(Menu().CurrentScreenName(), CAREER_SCREEN);
  EXPECT_EQ(Way("m_ListTournamentFightPos"), "-....");
  EXPECT_FALSE(Globals::BYORTutorialModeActive) << "he needs no look at time attack any more";
}

TEST_F(CareerFightScreens, AfterTheLastBossNothingOpens) {
  Tournament::Instance().EnterTier(4);
  for (int fight = 0; fight < 4; ++fight) Tournament::Instance().WinTournamentFight(4, fight);
  ComeFromFight(true);
  WaitForButtons();
  CloseRewardBox();
  Tap("m_objNextButton");
  Menu().HandleBackKey();
  Frame(5);
  EXPECT_EQ(Menu().CurrentScreenName(), TITLE);
  Open(CAREER_SCREEN);
  EXPECT_TRUE(Taps::ArePassing(Kit::Canvas));
  EXPECT_EQ(Way("m_ListTournamentFightPos"), "11111");
  const Object& screen = *Menu().FindScreen("CareerScreen_UGUI")->object;
  EXPECT_FALSE(screen.FindDescendant("m_btnTournamentFightSymbol")->IsActive());
  for (const Object* place : screen.Need("m_ListTournamentFightPos").Children()) {
    EXPECT_TRUE(place->Need("imgFace").IsActive()) << "nobody has left his frame, the boss neither";
  }
}

TEST_F(CareerFightScreens, AVideoIsOfferedOnceForAFight) {
  static int videos = 0;
  UpperOffers::IsVideoAvailable = [](const std::string&) { return true; };
  UpperOffers::ShowVideoRewardAd = [](const std::string&) { ++videos; };
  UpperOffers::IsAdAvailable = [](const UpperOffers::AdQuestion& question) -> std::optional<AdMonetizationInfo> {
    if (question.zone != eZoneId::POSTFIGHT) return {};
    return AdMonetizationInfo{.bIsActive = true, .eRewardType = eAdMoneRewardType::REWARD_MULTIPLIER, .iQuantity = 2};
  };
  Globals::bIsPlayVideoAvaiable = false;  // those before fights are used up for today
  Tournament::Instance().EnterTier(2);
  ComeFromFight(true);
  WaitForButtons();
  Control& button = *Find("m_objPlayVideoBtn")->Get<Control>();
  button.Tap();
  const Object& screen = *Menu().FindScreen("CareerRewardScreen_UGUI")->object;
  const_cast<Object&>(screen).Call("AddFreeReward");
  const_cast<Object&>(screen).Call("AddFreeReward");
  button.Tap();
  EXPECT_EQ(videos, 1) << "the second one would bring nothing";
  EXPECT_EQ(Coins(), 2 * RewardStats::Instance().Total());
  Open(TITLE);
  Open(REWARD);
  EXPECT_FALSE(Find("m_objPlayVideoBtn")->IsActive());
}

TEST_F(CareerFightScreens, AnalyticsHearOfTheFight) {
  static std::vector<std::string> events;
  UpperGame::SendEvent = [](const std::string& event, const std::string& details, const std::string&,
                            const std::string& amount,
                            const std::string&) { events.push_back(fmt::format("{}|{}|{}", event, details, amount)); };
  Choose(LADDER);
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_bIsTimeUp = true;
  fight.m_OpponentBuff = eTappableBuff::FULL_HEALTH;
  GalleryResult::EndFight(false);
  const int own = Globals::playerRobot->MyAPS().Rank(), other = Globals::opponentRobot->MyAPS().Rank();
  const std::string robots =
      fmt::format("R1_Fight_1;vantor;{};NoBuff;FULL_HEALTH;{};{}", Globals::opponentRobot->RobotName(), own, other);
  events.clear();
  CareerFightEvents::SendResult();
  ASSERT_EQ(events.size(), 2u);
  EXPECT_EQ(events[0], "TA_Fight_Result|" + robots + ";Lost;0;Timeup;Source|0");
  EXPECT_EQ(events[1], "TA_Fight_Robots_Owned|R1_Fight_1;0;0;0;0;1|");
  CareerFightEvents::SendRetryAnswer("Rematch:1");
  EXPECT_EQ(events[2], "TA_Fight_Rematch_Popup|" + robots + ";Rematch;1;;;|");
  CareerFightEvents::SendNext();
  EXPECT_EQ(events[3], "TA_Fight_Lost|" + robots + ";34;Next|");
  InGameController::SendQVAEvent("Restart");
  EXPECT_EQ(events.back(),
            fmt::format("TA_Fight_Pause|UW1_Fight_1;vantor;{};Restart|", Globals::opponentRobot->RobotName()));
}

}  // namespace
