// The choice of a live event and its difficulty, and the popup about its rewards, in the menu scene.
#include "tests/game/liveevents/event_screens.h"

#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/garage/cards/card_use.h"
#include "game/liveevents/screens/difficulty_card.h"
#include "game/liveevents/screens/event_reward_popup.h"
#include "game/liveevents/screens/live_event_card.h"
#include "game/rewards/milestone_row.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "tests/engine/ui/double_tap.h"

namespace {

class EventSelection : public EventScreens {
 protected:
  static ScrollList& List() {
    return Mode().FindScreen("EventSelectionScreen")->object->Need<ScrollList>("events_scroll");
  }
  static void TapEvent(int index) {
    List().ItemAt(index)->Need<LiveEventCard>().event_btn->Tap();
    Frame();
  }
  static std::vector<DifficultyCard*> Difficulties() { return List().object->GetAllBelow<DifficultyCard>(); }
};

TEST_F(EventSelection, ARunningEventOpensItsDifficulties) {
  AddEvent("2020", "2021");
  LiveEvent& event = AddEvent("2020", "2040",
                              {{"DiffModesFiles", "EventName_0.txt|EventName_1.txt|EventName_2.txt"},
                               {"DiffModesPoints", "50,100,200"},
                               {"DiffModeUnlocksAt", "0,0,2"}});
  AddEvent("2038", "2039");
  event.maxMilestoneReached = 249;
  Open();
  ASSERT_EQ(List().Count(), 2) << "one is over";
  TapEvent(1);
  EXPECT_EQ(List().Count(), 2) << "it hasn't begun";
  TapEvent(0);
  ASSERT_EQ(List().Count(), 3);
  ASSERT_EQ(Difficulties().size(), 3u);
  EXPECT_FALSE(Difficulties()[2]->enter_btn->IsInteractable()) << "a point is missing";

  TapEvent(0);
  TapEvent(0);  // too early
  Seconds(0.6f);
  EXPECT_EQ(List().Count(), 2);
  TapEvent(0);
  TapEvent(0);
  event.maxMilestoneReached = 250;
  Mode().ShowScreen("EventSelectionScreen");  // while the difficulties still leave
  Seconds(0.6f);
  ASSERT_EQ(List().Count(), 2);
  TapEvent(0);
  Difficulties()[2]->enter_btn->Tap();
  EXPECT_EQ(Mode().CurrentScreenName(), "EventPrefightScreen");
  EXPECT_EQ(event.selectedDifficulty, eEventDifficulty::DIFF_2);

  Events().bOpenDifficultySection = true;
  Mode().ShowScreen("EventSelectionScreen");
  EXPECT_EQ(Difficulties().size(), 3u) << "the result's button leads to them";
}

TEST_F(EventSelection, ARobotFromTheCardsOpensAnEvent) {
  const size_t robots = PlayerRobotInfo::AllThatCanFight().size();
  AddEvent("2020", "2040", {{"EntryCondition", fmt::format("OwnedCount,{}", robots + 1)}});
  Open();
  const auto isLocked = [] { return List().ItemAt(0)->Need("lock_section").IsActive(); };
  EXPECT_TRUE(isLocked());
  Mode().ShowScreen(ScreenNames::GACHA_INVENTORY_SCREEN);
  GachaCard card{.cardType = eCardType::StandardRobot, .item = "hexley", .subItem = "bronze", .qty = 1};
  ASSERT_TRUE(CardUse::Of(card).isUsed);
  Mode().BackButtonPress();
  ASSERT_EQ(Mode().CurrentScreenName(), "EventSelectionScreen");
  EXPECT_FALSE(isLocked());
  Seconds(0.5f);
  TapTwice("event_btn");
  Seconds(0.6f);
  EXPECT_EQ(List().Count(), 2) << "the difficulties stay open";
}

TEST_F(EventSelection, RewardsTellHowFarThePlayerIs) {
  LiveEvent& event = AddEvent("2020", "2040");
  event.TotalScorePoints = 100;  // a heal has cost the others
  event.maxMilestoneReached = 250;
  Open();
  List().ItemAt(0)->Need<LiveEventCard>().view_rewards_btn->Tap();
  Frame();
  EXPECT_EQ(Mode().CurrentPopUpType(), ePopupType::EVENT_REWARD_POPUP);
  std::string rows;
  for (const auto* row : Mode().Screen<EventRewardPopup>()->object->GetAllBelow<MilestoneRow>()) {
    rows +=
        row->object->Need<Label>("progress_text").Text() + (row->object->Need("bg_selection").IsActive() ? "! " : " ");
  }
  EXPECT_EQ(rows, "100% 100% 20%! ");
  Mode().HandleBackKey();
  EXPECT_EQ(Mode().CurrentPopUpType(), ePopupType::NONE);
}

TEST_F(EventSelection, LeadToTheHubWithoutEventsOrInternet) {
  Open();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::MODE_SELECTION_SCREEN);
  EXPECT_FALSE(Mode().IsActive());
}

}  // namespace
