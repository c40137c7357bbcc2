#include "engine/ui/label.h"
#include "game/home/upper_home.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/upper_menu.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/custom_robot_handler.h"
#include "game/state/purse/user_data.h"
#include "tests/game/home/home_test.h"

namespace {

using HomeScreen = HomeTest;

TEST_F(HomeScreen, AnUnfinishedRobotGoesToTheGarage) {
  auto robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_part_info[0] = "hexley";
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
  Press("CareerModeButton");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);
  ASSERT_TRUE(PopupManager_UGUI::IsPopupActive());
  Press("yes_button");
  EXPECT_FALSE(PopupManager_UGUI::IsPopupActive());
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}

/// The menu of a player who has just accepted the legal texts.
class FirstVisit : public HomeTest {
 protected:
  FirstVisit() {
    Globals::CurrTutorialState = eTutorialStates::TITLE_GAME_INTRODUCTION;
    UpperHome::CheckForFeaturedStarterPackPopup = [] { return true; };  // it would cover the welcome
  }
};

TEST_F(FirstVisit, LeadsToThePartsOfTheFirstRobot) {
  Seconds(1);  // until the welcome is there
  Press("TapToContinue");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_PARTS_SELECTION_SCREEN);
  EXPECT_EQ(Globals::CurrTutorialState, eTutorialStates::PARTSEL_INTRODUCTION);
}

int s_questions = 0;

/// Something lies in front of the home screen when it opens for the first time.
class HomeNews : public HomeTest {
 protected:
  HomeNews() {
    UpperHome::CheckForFeaturedStarterPackPopup = [] { return ++s_questions == 0; };
    UpperMenu::IsAccountReady = [] {
      Globals::SetIsCustomPopUpActive(true);  // the scene forgets those of before
      return true;
    };
  }
};

TEST_F(HomeNews, AreLookedForOnceButNotBehindAPopup) {
  EXPECT_EQ(s_questions, 0);
  Globals::SetIsCustomPopUpActive(false);
  for (int i = 0; i < 2; ++i) {
    Menu().ShowScreen(ScreenNames::TITLE, true);
    EXPECT_EQ(s_questions, 1);
  }
}

TEST_F(HomeScreen, SpeaksAnotherLanguageWhenItIsShownAgain) {
  const std::pair<eLangauges, const char*> cases[] = {{eLangauges::Russian, "Гараж"}, {eLangauges::English, "Garage"}};
  for (const auto& [language, garage] : cases) {
    BaseScreen::m_eSelectedLanguage = language;
    BaseScreen::LoadResourcesforFont(false, true);
    BaseScreen::ChangeLangauge(language);
    Menu().ShowScreen(ScreenNames::OPTIONS, true);
    Menu().ShowScreen(ScreenNames::TITLE, true);
    EXPECT_EQ(FindObject("Garage_text")->Get<Label>()->Text(), garage);
  }
}

TEST_F(HomeScreen, ShowsEventsWhileTheyRun) {
  const auto isSeen = [](const char* button) { return FindObject(button) != nullptr; };
  EXPECT_FALSE(isSeen("CalendarEventSpecialBtn"));
  UpperHome::GetCalendarEvent = [] {
    return std::optional(UpperHome::RunningEvent{.isSpecial = true, .timeLeft = "1d:6h"});
  };
  Frame();
  ASSERT_TRUE(isSeen("CalendarEventSpecialBtn"));
  EXPECT_FALSE(isSeen("CalendarEventGenericBtn"));
  EXPECT_EQ(FindObject("CalendarEventSpecialBtn")->FindDescendant("Timer_Text")->Get<Label>()->Text(), "1d:6h");
  UpperHome::GetCalendarEvent = [] { return std::optional(UpperHome::RunningEvent{.isAllClaimed = true}); };
  Frame();
  EXPECT_FALSE(isSeen("CalendarEventSpecialBtn"));
}

}  // namespace
