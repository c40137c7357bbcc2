#include "device/native_library.h"
#include "device/web_pages.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"
#include "game/career/tournament.h"
#include "game/menu/popup_type.h"
#include "game/menu/upper_menu.h"
#include "game/online/qv_league.h"
#include "game/plugins/inbox/inbox.h"
#include "game/pvp/league_rewards.h"
#include "game/rewards/inbox/in_box_screen.h"
#include "game/rewards/inbox/panel_menu_social_inbox_object.h"
#include "game/state/globals.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace QVPlugins::InboxSystem;

class InboxScreen : public CareerScreens {
 protected:
  InboxScreen() { Open(ScreenNames::TITLE); }
  /// Newer than all before.
  void Push(const std::string& name, const std::string& data, int64_t secondsLeft = 0) {
    const auto record = std::make_shared<Reward>();
    record->SetRewardName(name);
    record->SetRewardData(data);
    record->createdTimeStamp = ++m_time;
    if (secondsLeft > 0) record->expiredTimeStamp = Inbox::GetCurrentTimeMills() + secondsLeft * 1000;
    ASSERT_TRUE(Inbox::PushLocalRewardToInbox(record));
  }
  static std::string Listed() {
    std::string names;
    for (const auto* row : Find("panelList")->GetAllBelow<PanelMenuSocialInboxObject>()) {
      names += row->object->Need<Label>("labelName").PlainText();
    }
    return names;
  }
  static void OpenMessage(int row) {
    Find("panelList")->Need<ScrollList>().ItemAt(row)->Need<Control>("selectObj").Tap();
    Frame();
  }
  static std::string Title() { return Find("inboxMessage")->Need<Label>("LabelTitle").PlainText(); }

  int64_t m_time = 1;
};

TEST_F(InboxScreen, GiftsAreClaimedOnce) {
  Push("a", "YES,NO,,,Currency;coin;;;;100~Currency;coin;;;;20~Steel;;;;;5");
  Push("b", "NO,NO,,,");
  Push("c", "YES,NO,,,Currency;coin;;;;3");
  Push("d", "YES,NO,,,Currency;coin;;;;7~Legend;nobody;GOLD;;;1");
  const int coins = Coins();
  Open(ScreenNames::INBOX_SCREEN);
  EXPECT_EQ(Listed(), "dcba");
  EXPECT_EQ(UpperMenu::inboxCount, 4);
  OpenMessage(3);
  EXPECT_EQ(UpperMenu::inboxCount, 4) << "a gift is new until it is claimed";
  const Ref<Control> claim = Find("buttonClaim")->Get<Control>();
  claim->Tap();
  claim->Tap();
  Menu().HandleBackKey();
  EXPECT_EQ(Coins(), coins + 120);
  EXPECT_EQ(UpperMenu::inboxCount, 3);

  Find("buttonClaimAll")->Get<Control>()->Tap();
  Find("buttonClaimAll")->Get<Control>()->Tap();
  EXPECT_EQ(Coins(), coins + 130);
  EXPECT_EQ(UpperMenu::inboxCount, 1);
  EXPECT_FALSE(Find("buttonClaimAll")->IsActive());
  EXPECT_EQ(Listed(), "dcba") << "claimed ones stay until the game ends";
  Menu().HandleBackKey();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);

  Globals::ClearInboxOnLaunch = true;
  Open(ScreenNames::INBOX_SCREEN);
  EXPECT_EQ(Listed(), "b");
}

TEST_F(InboxScreen, AnalyticsHearForWhatALeagueHasPaid) {
  QV_Async::QV_League league;
  league.customConfigs = {std::make_shared<QV_Async::QV_CustomConfig>()};
  league.customConfigs[0]->data["DPRrange"] = std::string("0");
  league.customConfigs[0]->data["DPRreward1"] = std::string("Currency;coin;300");
  LeagueRewards::PushDailyRewardToInbox(league, 10, 1);
  Open(ScreenNames::INBOX_SCREEN);
  Tap("buttonClaimAll");
  EXPECT_TRUE(std::ranges::any_of(NativeLibrary::Calls(), [](const auto& call) {
    return call.operation == "_SendEvent" && call.arguments[1].starts_with("INBOX_REWARDS;Daily Reward;");
  }));
}

TEST_F(InboxScreen, RobotsThatThePlayerHasBecomeSomethingElse) {
  Push("a", "YES,NO,,,Legend;vantor;BRONZE;;;1~Legend;vantor;BRONZE;;;1");
  Push("b", "YES,NO,,,Legend;vantor;BRONZE;;;1");
  Open(ScreenNames::INBOX_SCREEN);
  OpenMessage(0);
  Tap("buttonClaim");
  EXPECT_TRUE(Menu().GetPopupObject(ePopupType::ROBOT_DUPLICATION_POPUP)->IsActive());
  Menu().HandleBackKey();
  Tap("buttonNext");
  Tap("buttonClaim");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "several are told in one message";
  Menu().HandleBackKey();
  EXPECT_FALSE(Globals::bIsRobotDuplicated);
}

TEST_F(InboxScreen, MessagesAreReadDeletedAndExpire) {
  Push("a", "NO,YES,,,", 5);
  Push("b", "NO,NO,,,");
  Push("c", "NO,NO,https://halvane.example/c,Link,");
  Open(ScreenNames::INBOX_SCREEN);
  OpenMessage(0);
  EXPECT_EQ(UpperMenu::inboxCount, 2);
  EXPECT_FALSE(Find("buttonBack")->Get<Control>()->IsInteractable());
  Tap("underline_btn");
  EXPECT_EQ(OpenedWebPages().back(), "https://halvane.example/c");
  Frame(10);
  TapTwice("buttonNext");
  EXPECT_EQ(Title(), "b") << "which he hasn't read yet";
  Frame(10);
  Tap("buttonNext");
  Frame(10);
  TapTwice("buttonBack");
  EXPECT_EQ(Title(), "c") << "he has read them all";
  Tap("buttonNext");
  Frame(10);
  TapTwice("buttonDelete");
  EXPECT_EQ(Title(), "a") << "the next one takes its place";
  EXPECT_FALSE(Find("buttonNext")->Get<Control>()->IsInteractable());
  Frame(150);
  EXPECT_EQ(Title(), "c");
  Tap("buttonDelete");
  EXPECT_TRUE(Find("objListEmpty")->IsActive());
  EXPECT_FALSE(Find("objInboxBadge")->IsActive());
}

TEST_F(InboxScreen, LeadsToTheStoreAndToModesThatAreOpen) {
  UserData::Instance().m_objBalance.AddCoins(100'000);  // the store makes a poor player an offer when he leaves
  UserData::Instance().m_objBalance.AddCash(1000);
  Push("a", "NO,NO,,,,1,Events");
  Push("b", "NO,NO,,,,2,Versus");
  Push("c", "NO,NO,,,,4,Store");
  Open(ScreenNames::INBOX_SCREEN);
  OpenMessage(0);
  Tap("buttonNavigate");
  GameController& game = GameController::Instance();
  EXPECT_EQ(game.CurrentActiveController()->Name(), eGameControllers::InAppController);
  EXPECT_EQ(Globals::gInAppScreen, eInAppScreen::coin_selector);
  game.OnBackButtonClicked();
  Frame(30);
  EXPECT_TRUE(Find("objList")->IsActive());
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::INBOX_SCREEN);
  OpenMessage(1);
  Tap("buttonNavigate");
  EXPECT_TRUE(Menu().FindScreen("TagModeUnlockPopup_UGUI")->object->IsActive()) << "leagues open after the first tier";
  Menu().HandleBackKey();
  Tap("buttonNext");
  Tap("buttonNavigate");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  Menu().HandleBackKey();
  Menu().HandleBackKey();
  Menu().HandleBackKey();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);
}

}  // namespace
