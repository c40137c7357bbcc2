// The teams' ladders and rosters, as the player chooses them in the menu scene.
#include "engine/ui/controls/progress_bar.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/upper_menu.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/screen_return.h"
#include "game/tagteam/screens/tag_robot_place.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_progression_controller.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/home/home_test.h"

namespace {

using enum eTagLadderType;

// Opens the team screens in the home scene and works them through their buttons. Own settles which
// robots the player has, Open brings up a screen, and Shown finds the current one for Tap and
// Choose. The outcome is read from the current screen's name, the controller's roster and the
// saved ladder texts.
class TagScreens : public HomeTest {
 protected:
  TagScreens() { CRobotsInfo::Instance().LoadNow(); }
  static void Own(std::initializer_list<const char*> robots) {
    // The list is emptied first, so the player has just the named robots, and their order is the
    // order in which Choose counts them.
    COwnedRobotsInfo::Instance().m_dictOwnedRobots.Clear();
    for (const char* robot : robots) COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
  }
  static void Open(const char* screen) {
    // Show gets NONE as its screen, so the wanted one is left in LastScreenInfo beforehand.
    Globals::LastScreenInfo::m_CurrentScreen = screen;
    GameController::Instance().Show(eGameControllers::TagController, ScreenNames::NONE);
    // The wait ends after 300 frames at the latest, so a screen that never finishes loading makes
    // the test fail instead of hanging.
    for (int i = 0; i < 300 && UpperMenu::IsPleaseWaitOn(); ++i) Frame();
    Frame(5);
  }
  static Object& Shown() {
    // The screen is looked up at each call, because a tap may have led to another one.
    const TagUIController& teams = TagUIController::Find();
    return *teams.FindScreen(teams.CurrentScreenName())->object;
  }
  static void Tap(std::string_view button) {
    Shown().Need<Button>(button).Tap();
    Frame();
  }
  /// A robot in the list of the others.
  static void Choose(size_t index) {
    // A chosen robot leaves this list, so the same index means another robot the next time. An
    // index past the end throws.
    Shown().Need("owned_list").GetAllBelow<TagRobotPlace>().at(index)->button->Tap();
    Frame();
  }
  static std::string Saved(const char* ladder) { return CustomPlayerPref::GetString(ladder); }
};

TEST_F(TagScreens, ALadderOpensWithARobotThatMayClimbIt) {
  Own({});
  // Progress 8 without any robots. The bar shows 8 of 12 fights, which is 0.67.
  CustomPlayerPref::SetString("TAG_LADDER_0", "8|", true);
  Open("TagLadderSelectionScreen");
  std::vector<std::string> progress;
  const auto bars = Shown().Need("ladder_list").GetAllBelow<ProgressBar>(true);
  for (const ProgressBar* bar : bars) progress.push_back(fmt::format("{:.2f}", bar->Value()));
  EXPECT_EQ(fmt::format("{}", fmt::join(progress, " ")), "0.00 0.67 0.00 0.00");

  const auto tapCard = [](size_t index) {
    std::vector<Button*> buttons = Shown().Need("ladder_list").GetAllBelow<Button>(true);
    // A card may hold other buttons too. With only the selection buttons left, the index counts
    // cards.
    std::erase_if(buttons, [](const Button* button) { return button->object->Name() != "selection_btn"; });
    buttons.at(index)->Tap();
    Frame();
  };
  tapCard(3);  // stock robots alone
  // Without a robot of his own the player stays where he is, and the refused tap must not change
  // the selected ladder either.
  EXPECT_EQ(TagUIController::Find().CurrentScreenName(), "TagLadderSelectionScreen");
  EXPECT_EQ(TagProgressionController::Instance().SelectedLadderType(), TAG_LADDER_0);
  Own({"hexley"});
  tapCard(3);
  EXPECT_EQ(TagUIController::Find().CurrentScreenName(), "TagRosterScreen");
  // The cards are not numbered like the ladders: card 3 opens TAG_LADDER_2, just as the second bar
  // above shows TAG_LADDER_0.
  EXPECT_EQ(TagProgressionController::Instance().SelectedLadderType(), TAG_LADDER_2);
}

TEST_F(TagScreens, EachChangeOfTheRosterIsSaved) {
  Own({"vantor", "hexley", "dunmere"});
  TagProgressionController::Instance().SetSelectedLadderType(TAG_LADDER_1);
  Open("TagRosterScreen");
  Tap("next_btn");
  EXPECT_EQ(TagUIController::Find().CurrentScreenName(), "TagRosterScreen") << "nobody has been chosen";
  // The first tap takes hexley out of the list, so index 1 then means dunmere.
  Choose(1);
  Choose(1);
  EXPECT_EQ(Saved("TAG_LADDER_1"), "0|hexley,dunmere");
  Tap("next_btn");
  EXPECT_EQ(TagUIController::Find().CurrentScreenName(), "TagRosterScreen") << "the first fight takes three";
  // The refusal leaves a message open. It is closed and given some frames to go before the next
  // taps.
  PopupMessageScreen::ClosePopUpMessage();
  Frame(10);
  // A double tap takes a robot out of the team. Hexley stood first, so dunmere moves up.
  TapTwice("team_robo_container0/place_btn");
  EXPECT_EQ(Saved("TAG_LADDER_1"), "0|dunmere");
  // The list now reads vantor, hexley, so index 1 brings hexley back and index 0 adds vantor.
  Choose(1);
  Choose(0);
  EXPECT_EQ(Saved("TAG_LADDER_1"), "0|dunmere,hexley,vantor") << "who leaves the team goes to the end of the list";
  Tap("next_btn");
  EXPECT_EQ(TagUIController::Find().CurrentScreenName(), "TagMapScreen");
  Open("TagRosterScreen");
  // Clearing removes the robots but leaves the progress in front of the bar.
  Tap("clear_btn");
  EXPECT_EQ(Saved("TAG_LADDER_1"), "0|");
}

TEST_F(TagScreens, WhoChangesHisRosterBeforeAFightIsNeverHeldThere) {
  Own({"vantor", "hexley", "dunmere"});
  // A ladder saved with two robots, at a fight that takes three.
  CustomPlayerPref::SetString("TAG_LADDER_0", "4|vantor,hexley", true);
  TagProgressionController::Instance().SetSelectedLadderType(TAG_LADDER_0);
  const auto comeBack = [] {
    // The roster must be reached from the prefight screen, since its back button would return
    // there.
    Open("TagPrefightScreen");
    TagUIController::Find().ShowScreen("TagRosterScreen");
    TagUIController::Find().BackButtonPress();
    return TagUIController::Find().CurrentScreenName();
  };
  EXPECT_EQ(comeBack(), "TagRosterScreen") << "the fight takes three";
  // Dunmere is the only one left to choose. With three in the team the way back is open.
  Choose(0);
  TagUIController::Find().BackButtonPress();
  EXPECT_EQ(TagUIController::Find().CurrentScreenName(), "TagPrefightScreen");
  // With a single robot the team can never be filled, so the back button has to lead out to the
  // ladders instead of keeping the player on the roster.
  Own({"vantor"});
  EXPECT_EQ(comeBack(), "TagLadderSelectionScreen") << "the player has no three";
}

TEST_F(TagScreens, ABoughtRobotJoinsTheRoster) {
  Own({"vantor"});
  CustomPlayerPref::SetString("TAG_LADDER_0", "0|vantor", true);
  Open("TagRosterScreen");
  UserData::Instance().m_objBalance.SetCash(1000);
  // This place offers a robot for sale. Buying it closes the popup and puts the robot into the
  // saved roster without a further choice.
  Shown().Need<TagRobotPlace>("team_robo_container2").button->Tap();
  Frame();
  TagUIController::Find().FindScreen("TagOfferPopup")->object->Need<Button>("get_now_btn").Tap();
  Frame();
  EXPECT_EQ(TagUIController::Find().CurrentPopUpType(), ePopupType::NONE);
  EXPECT_EQ(Saved("TAG_LADDER_0"), "0|vantor,grimbolt");
  Shown().Need<TagRobotPlace>("team_robo_container3").button->Tap();  // the built one has moved up
  EXPECT_EQ(TagUIController::Find().CurrentPopUpType(), ePopupType::TAG_OFFER_POPUP);
}

TEST_F(TagScreens, TheBestNineAreChosen) {
  // Ten robots for nine places, so one of them has to stay behind.
  Own({"vantor", "hexley", "razuvad", "dunmere", "grimbolt", "marrowick", "hestor", "pellor", "quillon", "harrowgate"});
  Open("TagRosterScreen");
  Tap("auto_assign_btn");
  // A reference, so the last check sees what the tap on the tenth robot has done to the roster.
  const auto& roster = TagProgressionController::Instance().m_lstRosterRobots;
  ASSERT_EQ(roster.size(), 9u);
  const auto rank = [](const RosterRobot& robot) { return robot.r_playerRobotInfo->MyAPS().Rank(); };
  // The best comes first. Robots of equal rank may stand in either order.
  EXPECT_TRUE(std::ranges::is_sorted(roster, std::greater(), rank));
  Choose(0);
  EXPECT_EQ(roster.size(), 9u) << "it is full";
}

}  // namespace
