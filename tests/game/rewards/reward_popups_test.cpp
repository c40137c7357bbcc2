// The popups that show rewards, and the one that leads to the inbox.
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/popup_manager.h"
#include "game/menu/upper_menu.h"
#include "game/rewards/reward_box_popup.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_labels.h"
#include "tests/game/career/career_screens.h"

namespace {

using enum eRewardType;

class RewardPopups : public CareerScreens {
 protected:
  RewardPopups() {
    Open(ScreenNames::TITLE);
    popup = Menu().Screen<RewardBoxPopup>();
  }
  std::string Text(const char* name) const { return popup->object->FindDescendant(name)->Get<Label>()->PlainText(); }
  /// The rewards with "|" between them.
  std::string Listed() const {
    std::vector<std::string> names;
    ScrollList& list = *popup->object->GetBelow<ScrollList>(true);
    for (int row = 0; row < list.Count(); ++row) {
      for (const char* place : {"RewardItem0", "RewardItem1"}) {
        const Object* reward = list.ItemAt(row)->FindDescendant(place);
        if (reward->IsActive()) names.push_back(reward->FindDescendant("name_text")->Get<Label>()->PlainText());
      }
    }
    return fmt::format("{}", fmt::join(names, "|"));
  }

  Ref<RewardBoxPopup> popup;
};

TEST_F(RewardPopups, ListsWhatSeveralBoxesBrought) {
  for (int box = 0; box < 2; ++box) {
    popup->ParseRewardBoxes({"", "", {{Currency, "coin", 100}, {Parts, "vantor-HEAD-GOLD", 1}}}, true);
  }
  Menu().ShowCustomPopUp(ePopupType::REWARDBOX_POPUP);
  Frame();
  EXPECT_EQ(Listed(), "VANTOR HEAD\nGOLD x\u00a02|COINS x\u00a0200");
  EXPECT_EQ(Text("reward_header_text"), "Reward box");
  ScrollList& list = *popup->object->GetBelow<ScrollList>(true);
  EXPECT_FALSE(list.HasTouchScrolling());

  RewardBox five;
  for (const char* element : {"FIRE", "DARKMATTER", "ELECTRIC", "ICE"})
    five.m_rewardItems.push_back({Modules, element, 1});
  five.m_rewardItems.push_back({Steel, "", 1});
  popup->ParseRewardBoxes(five, false);
  popup->ShowPopUp();
  Frame();
  EXPECT_EQ(list.Count(), 3);
  EXPECT_TRUE(list.HasTouchScrolling());
  Globals::bIsRobotDuplicated = true;
  Menu().HandleBackKey();
  EXPECT_FALSE(popup->object->IsActive());
  EXPECT_FALSE(Globals::bIsCustomPopUpActive());
  EXPECT_FALSE(Globals::bIsRobotDuplicated) << "nobody else tells of it";
}

TEST_F(RewardPopups, TheBoxOpensFirst) {
  UpperMenu::ShowRewardBox({"", "", {{Modules, "ICE", 3}}}, "old_user_module_reward");
  EXPECT_EQ(Text("reward_header_text"), "Modules for you");
  EXPECT_FALSE(Taps::ArePassing(Kit::Sprites));
  Frame(10);
  EXPECT_FALSE(popup->object->FindDescendant("PopUpwindow")->IsActive());
  Frame(45);
  EXPECT_TRUE(popup->object->FindDescendant("PopUpwindow")->IsActive());
  EXPECT_TRUE(Taps::ArePassing(Kit::Sprites));

  UpperMenu::ShowRewardBox({"", "", {{Steel, "", 3}}}, "reward_box");
  Frame(10);
  Menu().HideCustomPopUp(ePopupType::REWARDBOX_POPUP);
  EXPECT_TRUE(Taps::ArePassing(Kit::Sprites));
  popup->ParseRewardBoxes({"", "", {{Steel, "", 3}}}, false);
  popup->ShowPopUp();
  EXPECT_TRUE(popup->object->FindDescendant("PopUpwindow")->IsActive());
}

TEST_F(RewardPopups, TheGiftOfAReminderWaitsForItsTurn) {
  Globals::localPushPayload = "1|Booster|fullhealth|||2";
  Menu().CheckForRewardLocalPushNotification();
  for (int frames = 0; frames < 60 && !Globals::bIsLocalNotiPopUpActive; ++frames) Frame();
  const Object& gift = *Menu().GetPopupObject(ePopupType::REWARDED_LOCAL_PUSH_NOTE_POPUP);
  ASSERT_TRUE(gift.IsActive());
  EXPECT_EQ(gift.Need<Label>("big_msg2").PlainText(), "REPAIR boost");
  EXPECT_EQ(gift.Need<Label>("qty_txt").PlainText(), Globals::GetQuantityText(2));
  Menu().HandleBackKey();
  EXPECT_FALSE(gift.IsActive());
  EXPECT_FALSE(PopupManager::Instance().PopupActive()) << "others wait behind it";
}

TEST_F(RewardPopups, TheWayToInboxAndNewsSlidesInAndOut) {
  UpperMenu::inboxCount = 12;
  Menu().ShowCustomPopUp(ePopupType::COMMUNICATION_POPUP);
  const Object& ways = *Menu().GetPopupObject(ePopupType::COMMUNICATION_POPUP);
  EXPECT_EQ(ways.Need<Label>("inbox_badge").PlainText(), "12");
  EXPECT_FALSE(ways.Need("newsfeed_badge").IsActive());
  EXPECT_FALSE(Taps::ArePassing(Kit::Sprites));
  Frame(10);
  EXPECT_TRUE(Taps::ArePassing(Kit::Sprites));
  EXPECT_FLOAT_EQ(ways.Need("popup_bg").LocalPosition().y, -5);
  ways.Need<Control>("bg").Tap();
  Frame(10);
  EXPECT_FALSE(ways.IsActive());
  EXPECT_FALSE(Globals::bIsCustomPopUpActive());
}

}  // namespace
