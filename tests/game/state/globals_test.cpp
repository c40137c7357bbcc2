#include <gtest/gtest.h>

#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"

namespace {

TEST(Globals, ANewPlayerHasAllTutorialsBeforeHim) {
  EXPECT_EQ(Globals::CurrTutorialState, eTutorialStates::TITLE_GAME_INTRODUCTION);
  EXPECT_FALSE(Globals::isFirstFTUECompleted());
  EXPECT_FALSE(Globals::bIsInUpgradeTutorial());
  EXPECT_TRUE(Globals::bIsPaintShopTutorialActive);
  EXPECT_TRUE(Globals::IsTagReplayabilityUnlocked);
  EXPECT_FALSE(Globals::gIsPremiumUser);
  EXPECT_FALSE(Globals::bIsBuildFTUECashGiven);

  int starterPackLoads = 0;
  Globals::OnBYORTutorialModeWritten.Add([&] { ++starterPackLoads; });
  Globals::DISABLEDFTUE();
  EXPECT_TRUE(Globals::isFirstFTUECompleted());
  EXPECT_EQ(CustomPlayerPref::GetInt("New_Tutorial_State"), -1);
  EXPECT_EQ(CustomPlayerPref::GetInt("NONE"), 1);
  EXPECT_FALSE(Globals::bIsPersonalizeTutorialActive);
  EXPECT_EQ(starterPackLoads, 1);
}

TEST(Globals, OneWayFlagsNeverTurnBack) {
  Globals::bIsMovesTutorialActive = true;
  EXPECT_FALSE(Globals::bIsMovesTutorialActive);
  Globals::gIsPremiumUser = false;
  EXPECT_TRUE(Globals::gIsPremiumUser);
}

TEST(Globals, TutorialStatesStayRecorded) {
  using State = eTutorialStates;
  struct {
    State state;
    bool isInUpgrade, isFirstCompleted;
  } const cases[] = {
      {State::MODESEL_FORCE_INTRO, false, false},
      {State::PARTSEL_PERSONALIZE_ROBOT, false, true},
      {State::UPGRADE_INTRO, true, true},
      {State::UPGRADE_MAP_PROGRESSION, true, true},
      {State::UPGRADE_FTUE_END, false, true},
      {State::NEWOWN_CREATE_ROBOT, false, true},
      {State::NEWOWN_FIRST_FIGHT, false, false},
      {State::NEWOWN_EDIT_ROBOT, false, false},
      {State::NEWOWN_FIRST_CHAMP_FIGHT, false, true},
  };
  for (const auto& c : cases) {
    Globals::CurrTutorialState = c.state;
    EXPECT_EQ(Globals::bIsInUpgradeTutorial(), c.isInUpgrade) << NameOf(c.state);
    EXPECT_EQ(Globals::isFirstFTUECompleted(), c.isFirstCompleted) << NameOf(c.state);
    EXPECT_EQ(CustomPlayerPref::GetInt(NameOf(c.state)), 1);
  }
  EXPECT_EQ(CustomPlayerPref::GetInt("New_Tutorial_State"), 29);
}

TEST(Globals, SavedValuesKeepTheirTypes) {
  Globals::iCloudDataTimeTick = 638'000'000'000'000'000;
  EXPECT_EQ(Globals::iCloudDataTimeTick, 638'000'000'000'000'000);
  Globals::LastFightPlayedStats = "R1;Fight";
  EXPECT_EQ(std::string(Globals::LastFightPlayedStats), "R1;Fight");
  Globals::LoadingTipsCnt = Globals::LoadingTipsCnt + 1;
  EXPECT_EQ(CustomPlayerPref::GetInt("Loading_tips"), 1);
  EXPECT_EQ(CustomPlayerPref::GetPlayerPrefDictList().size(), 3u);
  Globals::LegalInfoShown = 1;
  EXPECT_EQ(CustomPlayerPref::GetPlayerPrefDictList().size(), 3u) << "stays on the device";
}

TEST(Globals, ScreensComeBackInTurn) {
  EXPECT_FALSE(Globals::GetScreenBackInfo() || Globals::PopScreen());
  Globals::PushScreen("roster", "map", 5, "TagTeamScene", eController::TAG_CONTROLLER, eController::TAG_CONTROLLER);
  Globals::PushScreen("garage", "roster", {}, "", eController::MENU_CONTROLLER, eController::PVP_CONTROLLER);
  Globals::GetScreenBackInfo()->m_PreviousScreen = "changed";
  EXPECT_EQ(Globals::PopScreen()->m_PreviousScreen, "roster");
  const auto last = Globals::PopScreen();
  EXPECT_EQ(last->m_CurrentScreen, "roster");
  EXPECT_EQ(std::any_cast<int>(last->m_object), 5);
  EXPECT_TRUE(Globals::IsPushPopScreenListEmpty());

  using To = eGameControllers;
  const To registered[] = {To::MainController,       To::InAppController, To::ProfileScreenController,
                           To::MainController,       To::MainController,  To::TagController,
                           To::LiveEventsController, To::PVPController,   To::MainController};
  for (int i = 0; i < 9; ++i) EXPECT_EQ(Globals::GetGameControllers(static_cast<eController>(i)), registered[i]) << i;
}

}  // namespace
