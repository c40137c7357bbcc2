#include "game/home/top_bar.h"

#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/effects/display/number_counting.h"
#include "game/home/currency_strip.h"
#include "game/menu/i_user_data_screen.h"
#include "game/plugins/inbox/inbox.h"
#include "game/state/globals.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "tests/game/home/home_test.h"

namespace {

using TopBarTest = HomeTest;

/// One of the currencies: 0 coins, 1 cash, 2 shards. The deals of the home screen have the same names.
const Object& Cell(const char* name) { return FindComponent<CurrencyStrip>()->object->Need(name); }
/// Those that are seen.
std::string Seen() {
  std::string seen;
  for (const char* cell : {"container_0", "container_1", "container_2"}) {
    if (Cell(cell).IsActive()) seen += std::string(cell).back();
  }
  return seen;
}
int Shown(const char* cell) { return Cell(cell).GetBelow<NumberCounting>()->CurrentNumber(); }
bool Reacts(const char* button) { return FindObject(button)->Get<Button>()->IsInteractable(); }

TEST_F(TopBarTest, ShowsWhatHasChangedAlone) {
  EXPECT_EQ(Seen(), "012");
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int coins = purse.Coins();
  purse.AddCash(7);
  purse.AddCoins(200);
  Menu().UpdateUserDataOnScreen();
  EXPECT_EQ(Seen(), "1") << "of several the one that is worth most";
  EXPECT_GT(FindComponent<CurrencyStrip>()->object->Get<ScrollList>()->ViewableSize(), 0) << "in the first frame, too";
  Seconds(1);
  purse.AddCoins(100);
  Menu().UpdateUserDataOnScreen();
  EXPECT_EQ(Seen(), "0");
  Seconds(1.8f);
  EXPECT_EQ(Seen(), "0") << "the second change counts from the beginning";
  Seconds(0.4f);
  EXPECT_EQ(Seen(), "012");
  EXPECT_EQ(Shown("container_1"), purse.Cash());
  EXPECT_EQ(Shown("container_0"), coins + 300);
}

TEST_F(TopBarTest, GrownSumsKeepTheirOrder) {
  const Object& cells = *Cell("container_0").Parent();
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  purse.SetCoins(0);
  Menu().UserDataScreenObject()->EnableCurrency();
  Seconds(1);
  purse.AddCoins(19000);
  Menu().UpdateUserDataOnScreen();
  Seconds(4);
  EXPECT_EQ(Seen(), "012");
  EXPECT_EQ(cells.ChildAt(0)->Name(), "container_0");
}

TEST_F(TopBarTest, LongSumsTakeTurns) {
  const Object& cells = *Cell("container_0").Parent();
  Seconds(6);
  EXPECT_EQ(cells.ChildAt(0)->Name(), "container_0") << "all can be seen";
  UserData::Instance().m_objBalance.SetCoins(2'000'000'000);
  UserData::Instance().m_objBalance.SetCash(2'000'000'000);
  GachaInventoryData::Instance().AddGachaCard({.cardType = eCardType::Shards, .item = "shards", .qty = 2'000'000'000});
  Menu().UserDataScreenObject()->EnableCurrency();
  Seconds(6);
  EXPECT_NE(cells.ChildAt(0)->Name(), "container_0");
}

TEST_F(TopBarTest, HasOnlyWhatLeadsSomewhere) {
  EXPECT_TRUE(Reacts("CommunicationButton"));
  EXPECT_FALSE(Reacts("BackButton")) << "the home screen has no way back";
  Press("CommunicationButton");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::INBOX_SCREEN);
  EXPECT_FALSE(Reacts("CommunicationButton"));
  EXPECT_TRUE(Reacts("BackButton"));
  Press("BackButton");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);

  Globals::isTagMode = true;
  Menu().UpdateUserDataOnScreen();
  for (const char* button : {"InventoryButton", "CommunicationButton", "BatteryButton"}) {
    EXPECT_FALSE(Reacts(button)) << button;
  }
  Globals::BYORTutorialModeActive = true;
  Globals::CurrTutorialState = eTutorialStates::PARTSEL_SELECT_HEAD;
  Menu().UpdateUserDataOnScreen();
  for (const char* button : {"AddCashAndCoinButton", "FreeButton", "MoudleButton"}) {
    EXPECT_FALSE(Reacts(button)) << button;
  }
}

TEST_F(TopBarTest, LeadsOutOfTheCardsDuringTheTutorial) {
  Globals::BYORTutorialModeActive = true;
  Globals::CurrTutorialState = eTutorialStates::UPGRADE_MAP_PROGRESSION;
  for (const char* button : {"InventoryButton", "CommunicationButton"}) {
    Menu().ShowScreen(ScreenNames::CAREER_SCREEN, true);
    Press(button);
    Menu().UpdateUserDataOnScreen();
    EXPECT_FALSE(Reacts("InventoryButton"));
    EXPECT_FALSE(Reacts("CommunicationButton"));
    Press("BackButton");
    EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::CAREER_SCREEN);
    EXPECT_TRUE(Reacts("InventoryButton"));
  }
}

TEST_F(TopBarTest, CountsTheGiftsThatAreNew) {
  using namespace QVPlugins::InboxSystem;
  EXPECT_FALSE(FindObject("CommunicationBadgeSection"));
  const auto count = [] { return FindObject("CommunicationBadgeSection")->GetBelow<Label>()->Text(); };
  for (int i = 0; i < 3; ++i) {
    const auto gift = std::make_shared<Reward>();
    if (i == 0) gift->expiredTimeStamp = Inbox::GetCurrentTimeMills() + 3000;
    Inbox::PushLocalRewardToInbox(gift);
  }
  TopBar::SetInboxDirty();
  Seconds(1);
  ASSERT_TRUE(FindObject("CommunicationBadgeSection"));
  EXPECT_EQ(count(), "3");
  Seconds(3);
  EXPECT_EQ(count(), "2") << "one is over";
}

}  // namespace
