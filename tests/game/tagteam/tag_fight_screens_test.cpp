// The map and the result of the teams, in the menu scene.
#include "engine/app/input_events.h"
#include "engine/ui/controls/progress_bar.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/upper_menu.h"
#include "game/rewards/reward_system.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/screen_return.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_progression_controller.h"
#include "game/tagteam/tag_result.h"
#include "tests/game/home/home_test.h"

namespace {

using enum InputEvent::Kind;

class TagFightScreens : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    for (const char* robot : {"hexley", "vantor", "dunmere", "kordath"}) {
      COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
    }
    CustomPlayerPref::SetString("TAG_LADDER_0", "4|hexley,vantor,dunmere,kordath", true);
    Globals::IsTAGMapInfoShown = 1;
    Globals::IsTagReplayabilityUnlocked = true;  // that was told, too
    teams.LoadTagLadder();
  }
  static TagUIController& Mode() {
    return dynamic_cast<TagUIController&>(*GameController::Instance().GetController(eGameControllers::TagController));
  }
  void Open(const char* screen) {
    if (Mode().IsActive()) {
      Mode().ShowScreen(screen);
    } else {
      Globals::LastScreenInfo::m_CurrentScreen = screen;
      GameController::Instance().Show(eGameControllers::TagController, ScreenNames::NONE);
    }
    for (int frames = 0; frames < 300 && UpperMenu::IsPleaseWaitOn(); ++frames) Frame();
    Frame();
  }
  static Button& Node(int fight) { return FindObject("MapScroller")->Need<Button>(std::to_string(fight)); }
  static std::string NodesToBegin() {
    std::string nodes;
    for (int fight = 0; fight < 13; ++fight) {
      if (Node(fight).IsInteractable()) nodes += std::to_string(fight) + " ";
    }
    return nodes;
  }
  static void Touch(InputEvent::Kind kind, glm::vec2 place) {
    QueueInputEvent({.kind = kind, .position = place});
    Frame();
  }

  TagProgressionController& teams = TagProgressionController::Instance();
};

TEST_F(TagFightScreens, TheMapOffersTheNextFightAndReplays) {
  teams.ladderProgress = 5;
  Open("TagMapScreen");
  EXPECT_EQ(NodesToBegin(), "0 5 ");
  teams.m_lstRosterRobots[0].health = 1;
  Node(0).Tap();
  Press("ok_button");
  EXPECT_EQ(Mode().CurrentScreenName(), "TagPrefightScreen");
  EXPECT_EQ(Globals::eSelTagDifficulty, eTagReplaybilityDifficulty::MEDIUM);
  EXPECT_EQ(teams.ladderProgress, 0);
  EXPECT_GT(teams.m_lstRosterRobots[0].health, 1);

  Open("TagMapScreen");
  EXPECT_EQ(NodesToBegin(), "0 4 ") << "and the way back";
  Node(4).Tap();
  Frame();
  EXPECT_EQ(Globals::eSelTagDifficulty, eTagReplaybilityDifficulty::NONE);
  EXPECT_EQ(teams.ladderProgress, 4);

  teams.m_lstRosterRobots.resize(2);
  teams.SaveRoster();
  Open("TagMapScreen");
  Node(4).Tap();
  Frame();
  EXPECT_EQ(Mode().CurrentScreenName(), "TagMapScreen") << "this fight needs three";
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
}

TEST_F(TagFightScreens, AFingerDragsTheMapWithoutBeginningAFight) {
  Open("TagMapScreen");
  Seconds(0.5);  // before that it might be a double tap on what has led here
  const Object& strip = *FindObject("MapScroller");
  const float before = strip.LocalPosition().x;
  const glm::vec2 start = *FindTapPoint("4");
  Touch(TouchBegan, start);
  for (int step = 1; step <= 5; ++step) Touch(TouchMoved, start - glm::vec2(0.02f * static_cast<float>(step), 0));
  Touch(TouchEnded, start - glm::vec2(0.1f, 0));
  EXPECT_LT(strip.LocalPosition().x, before - 1);
  EXPECT_EQ(Mode().CurrentScreenName(), "TagMapScreen");
  Seconds(3);
  const float rest = strip.LocalPosition().x;
  Frame();
  EXPECT_EQ(strip.LocalPosition().x, rest);
}

TEST_F(TagFightScreens, AVictoryLeadsToTheMapWithTheBoxesOfTheCheckpoint) {
  teams.ladderProgress = 7;
  teams.SetPlayerRobotList();
  FightAnalysisData::Instance().m_ePlayerWon = ePlayerType::USER_ROBOT;
  TagResult::Instance().FightEnded();
  Open("TagResultScreen");
  EXPECT_FALSE(TagResult::Instance().IsNew()) << "the experience is given";
  EXPECT_EQ(FindObject("scrollFrame")->GetAllBelow<ProgressBar>().size(), 1u) << "one has waited on the bench";

  Press("cta_btn");
  EXPECT_EQ(Mode().CurrentScreenName(), "TagMapScreen");
  EXPECT_EQ(Mode().CurrentPopUpType(), ePopupType::NONE);
  Seconds(2);
  EXPECT_EQ(Mode().CurrentPopUpType(), ePopupType::TAG_REWARDS_POPUP);
  EXPECT_TRUE(RewardSystem::Instance().m_PlayerRewardBoxes.empty());
}

TEST_F(TagFightScreens, TheCoinsFlyWhenTheNewLevelHasGone) {
  teams.ladderProgress = 7;
  teams.SetPlayerRobotList();
  FightAnalysisData::Instance().m_ePlayerWon = ePlayerType::USER_ROBOT;
  TagResult::Instance().FightEnded();
  UserLevel& level = UserLevel::Instance();
  while (level.CurrentXp() < level.NextTargetedXP() - 100) level.UpdateXP(UserLevel::eXPCategory::FIGHT_PASS_ACCEPT);
  Open("TagResultScreen");
  EXPECT_TRUE(Menu().IsLevelUpPopupActive());
  EXPECT_FALSE(FindObject("reward_coins"));
  for (int i = 0; i < 150 && Menu().IsLevelUpPopupActive(); ++i) Frame();
  Frame();
  EXPECT_TRUE(FindObject("reward_coins"));
}

}  // namespace
