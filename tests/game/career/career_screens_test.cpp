// The way from the hub to a fight, through the menu scene as the game loads it.
#include "tests/game/career/career_screens.h"

#include "engine/net/network.h"
#include "engine/ui/controls/taps.h"
#include "game/career/chosen_fight.h"
#include "game/career/screens/career_screen_ugui.h"
#include "game/career/screens/new_mode_selection_screen_ugui.h"
#include "game/career/tournament.h"
#include "game/career/upper_career.h"
#include "game/menu/popup_type.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/internet_cheker.h"

namespace {

using namespace ScreenNames;

TEST_F(CareerScreens, LeadFromTheHubToTheNextFight) {
  for (int fight = 0; fight < 2; ++fight) Tournament::Instance().WinTournamentFight(0, fight);
  Open(MODE_SELECTION_SCREEN);
  Tap("m_btnCareer");
  EXPECT_EQ(Menu().CurrentScreenName(), CAREER_SELECTION_SCREEN);
  Find("TournamentModeContainer")->GetBelow<Toggle>()->Tap();
  EXPECT_EQ(Menu().CurrentScreenName(), CAREER_SCREEN);
  EXPECT_EQ(Way("m_ListTournamentFightPos"), "11-..");
  EXPECT_TRUE(Find("m_btnTournamentFightSymbol")->IsBelow(Find("fight_2")));
  Tap("m_btnTournamentFightSymbol");
  EXPECT_EQ(Menu().CurrentScreenName(), BYOR_PREFIGHT_SCREEN);
  EXPECT_EQ(FightAnalysisData::Instance().m_iTournamentFightNo, 3);
}

TEST_F(CareerScreens, TheMapFollowsTheChosenTier) {
  Tournament::Instance().EnterTier(1);
  ChosenFight::SetSelectedMode(eGameModes::TOURNAMENT);
  ChosenFight::SetSelectedTier(4);  // of a save that was restored, or of the earlier menu
  Open(CAREER_SCREEN);
  EXPECT_EQ(Way("m_ListTournamentFightPos"), "-....");
  Tap("m_btnTier1");
  EXPECT_EQ(Way("m_ListTournamentFightPos"), "11111");
  Tap("m_btnTier2");
  EXPECT_EQ(Way("m_ListTournamentFightPos"), "-....");
  EXPECT_FALSE(Find("m_btnTier2Locked")->IsActive());
  EXPECT_TRUE(Find("m_btnTier3Locked")->IsActive());
  ChosenFight::SetSelectedMode(eGameModes::LADDER);
  Open(CAREER_SCREEN);
  EXPECT_EQ(Way("m_ScrollRectLadder"), "-...........");
}

TEST_F(CareerScreens, AWonBossOpensTheNextTierOnTheMap) {
  for (int fight = 0; fight < 5; ++fight) Tournament::Instance().WinTournamentFight(0, fight);
  Tournament::Instance().SetIsTierClearRewardPopupDisplay(false);
  ChosenFight::SetSelectedMode(eGameModes::TOURNAMENT);
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_eFightModePlayed = eGameModes::TOURNAMENT;
  fight.m_ePlayerWon = ePlayerType::USER_ROBOT;
  fight.m_iTournamentFightNo = 5;
  fight.m_bIsCurrentTierTournamentLastFight = true;
  Open(REWARD);
  Open(CAREER_SCREEN);
  EXPECT_FALSE(Taps::ArePassing(Kit::Canvas));
  EXPECT_TRUE(Find("m_btnTier2Locked")->IsActive());
  Frame(120);
  EXPECT_TRUE(Taps::ArePassing(Kit::Canvas));
  EXPECT_EQ(ChosenFight::SelectedTier(), 1);
  EXPECT_EQ(Way("m_ListTournamentFightPos"), "-....");
  EXPECT_TRUE(Find("m_btnTournamentFightSymbol")->IsActive());
  Open(REWARD);
  Open(CAREER_SCREEN);
  Open(TITLE);
  Frame();
  EXPECT_TRUE(Taps::ArePassing(Kit::Canvas)) << "the player left in the middle of it";
}

TEST_F(CareerScreens, TheHubTellsOfEachNewModeOnceAndOfEventsWhenOneIsOn) {
  using enum eModeUnlockType;
  Tournament::Instance().EnterTier(1);
  UpperCareer::GetLiveEvents = [] {
    return std::vector<UpperCareer::LiveEvent>{{.isUpcoming = true}, {.isRunning = true, .isLocked = true}};
  };
  EXPECT_EQ(ToldByHub(), (std::vector{PVP_UNLOCK, TAG_UNLOCK}));
  UpperCareer::GetLiveEvents = [] { return std::vector<UpperCareer::LiveEvent>{{nullptr, true, false}}; };
  EXPECT_EQ(ToldByHub(), std::vector{LIVEEVENT_UNLOCK});
  EXPECT_EQ(ToldByHub(), std::vector<eModeUnlockType>());
  Open(MODE_SELECTION_SCREEN);
  EXPECT_FALSE(Find("m_btnTagLock")->IsActive());
}

TEST_F(CareerScreens, ANewModeIsExplainedBeforeThePlayerCanCloseTheMessage) {
  Open(MODE_SELECTION_SCREEN);
  TagModeUnlockPopup_UGUI::Open(eModeUnlockType::TAG_UNLOCK);
  while (Taps::ArePaused()) Frame();
  const Object& popup = *Menu().FindScreen("TagModeUnlockPopup_UGUI")->object;
  EXPECT_EQ(popup.Need<Widget>("m_txtModeReward").alpha, 1);
}

TEST_F(CareerScreens, TheHubTellsOfTheLeaguesWhenThePlayerCanGoThere) {
  using enum eModeUnlockType;
  UpperCareer::GetLiveEvents = [] { return std::vector<UpperCareer::LiveEvent>(); };
  Tournament::Instance().EnterTier(1);
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(ToldByHub(), std::vector{TAG_UNLOCK});
  EXPECT_EQ(ToldByHub(), std::vector<eModeUnlockType>());
  SetNetworkReachability(Reachability::LocalNetwork);
  EXPECT_EQ(ToldByHub(), std::vector{PVP_UNLOCK});
  EXPECT_EQ(ToldByHub(), std::vector<eModeUnlockType>());
}

TEST_F(CareerScreens, TheHubShowsWhenTheConnectionComesAndGoes) {
  UpperCareer::GetLiveEvents = [] { return std::vector<UpperCareer::LiveEvent>{{nullptr, true, false}}; };
  Tournament::Instance().EnterTier(1);
  Open(MODE_SELECTION_SCREEN);
  for (const auto& [reachability, isOnline] :
       {std::pair(Reachability::None, false), {Reachability::LocalNetwork, true}}) {
    SetNetworkReachability(reachability);
    InternetCheker::OnInternetConnectivityStatusChange(isOnline);
    for (const char* cover : {"m_transPvpOffline_bg", "m_transOffline_bg"}) {
      EXPECT_NE(Find(cover)->IsActive(), isOnline) << cover;
    }
  }
}

TEST_F(CareerScreens, TheTutorialLeadsToTheTournament) {
  Globals::BYORTutorialModeActive = true;
  Globals::CurrTutorialState = eTutorialStates::MODESEL_TOURNAMENT_INTRO;
  Open(MODE_SELECTION_SCREEN);
  EXPECT_FALSE(Taps::ArePassing(Kit::Canvas)) << "but for the career's card";
  Tap("m_btnCareer");
  EXPECT_EQ(Menu().CurrentScreenName(), CAREER_SCREEN);
  EXPECT_EQ(ChosenFight::SelectedMode(), eGameModes::TOURNAMENT);
  EXPECT_TRUE(Taps::ArePassing(Kit::Canvas));
  Menu().BackButtonPress();
  EXPECT_EQ(Menu().CurrentScreenName(), MODE_SELECTION_SCREEN);
}

TEST_F(CareerScreens, TheFirstFightCanBeWon) {
  Globals::BYORTutorialModeActive = true;
  Globals::CurrTutorialState = eTutorialStates::MODESEL_FORCE_INTRO;
  Open(CAREER_SCREEN);
  EXPECT_TRUE(Find("m_btnRookie")->IsActive());
  EXPECT_FALSE(Find("m_btnPractice")->IsActive()) << "that one never ends";
  Globals::CurrTutorialState = eTutorialStates::MODESEL_TOURNAMENTINTRO_COMPLETE;
  Open(CAREER_SCREEN);
  EXPECT_TRUE(Find("m_btnPractice")->IsSelfActive());
}

TEST_F(CareerScreens, TheTutorialEndsAtTimeAttackWithoutHoldingTheTournamentUp) {
  for (const char* way : {"TimeAttackModeContainer", "m_btnTutOverlay"}) {
    Globals::BYORTutorialModeActive = true;
    Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
    Open(CAREER_SELECTION_SCREEN);
    EXPECT_TRUE(Find("m_txtTutText")->IsActive());
    Find("TournamentModeContainer")->GetBelow<Toggle>()->Tap();
    Frame();
    EXPECT_EQ(Menu().CurrentScreenName(), CAREER_SCREEN);
    EXPECT_FALSE(Find("m_btnTutOverlay")->IsActive()) << "he has chosen this";
    Open(CAREER_SELECTION_SCREEN);
    Find(way)->GetBelow<Control>()->Tap();
    EXPECT_FALSE(Globals::BYORTutorialModeActive) << way;
    Open(CAREER_SELECTION_SCREEN);
    EXPECT_FALSE(Find("m_txtTutText")->IsActive());
  }
}

}  // namespace
