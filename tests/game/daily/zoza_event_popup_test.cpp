// A player opens a node of the reward track, in the menu.
#include "game/daily/nodes/zoza_event_manager.h"
#include "game/daily/nodes/zoza_node_container.h"
#include "game/menu/popup_manager.h"
#include "tests/game/daily/events_test.h"
#include "tests/game/home/home_test.h"

namespace {

class ZozaEventPopupTest : public HomeTest {
 protected:
  ZozaEventPopupTest() {
    const std::string folder = "HalvaneGamesData/game_variable_api_files/cdn_files_android/Zoza_Event/";
    m_pack.Write(folder + "zoza_event_v1.txt", "spring,Special,3-1-2027|00:00:00,3-6-2027|00:00:00,null,null");
    m_pack.Write(folder + "spring.txt",
                 "a,0,,Currency;coin;;;;100\nb,2,,Currency;coin;;;;100\n"
                 "c,0,,Legend;velkanor;SILVER;;;1,Legend;velkanor;SILVER;;;1");
    SetClocks();
  }
  void SetUp() override {
    HomeTest::SetUp();
    for (int i = 0; i < 300 && !Manager().SelectedEvent(); ++i) Frame();
    ASSERT_TRUE(Manager().SelectedEvent());
  }

  static ZozaEventManager& Manager() { return ZozaEventManager::Instance(); }
  static void Open() {
    Menu().QueuePopup(ePopupType::ZOZA_EVENT_POPUP);
    Frame();
  }
  /// Positions of the nodes that are shown, from left to right.
  static std::vector<int> Cards() {
    std::vector<int> positions;
    for (const Object* slot : FindObject("ZozaEventPopup")->Need("slots").Children()) {
      for (const auto* card : slot->GetAllBelow<ZozaNodeContainer>()) positions.push_back(card->Position());
    }
    return positions;
  }

  ContentPack m_pack;
};

TEST_F(ZozaEventPopupTest, MovesTheNodesUpWhenOneIsClaimed) {
  Open();
  const int coins = UserData::Instance().m_objBalance.Coins();
  Button& button = FindObject("node_0")->Need<Button>("button_free");
  button.Tap();
  button.Tap();
  Frame(2);
  button.Tap();
  Menu().HandleBackKey();
  Seconds(4);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), coins + 100);
  EXPECT_EQ(Cards(), (std::vector{1, 2, 3, 4, 5, 6, 7}));

  Manager().OnWatchAdResult();
  EXPECT_TRUE(FindObject("node_1")->Need<Button>("button_watch_ad").Text().ends_with(" 1/2"));
  Menu().HandleBackKey();
  Manager().OnWatchAdResult();
  Open();
  EXPECT_EQ(Cards().front(), 2);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), coins + 200);
  Menu().HandleBackKey();
  EXPECT_FALSE(PopupManager::Instance().PopupActive());
}

TEST_F(ZozaEventPopupTest, GoesOnAfterVideosAndAfterARobotThatThePlayerHas) {
  Manager().SelectedEvent()->Save({.CurrentUnlockIndex = 1, .CurrentNodeWatchAdProgress = 1});
  Open();
  FindObject("node_1")->Need<Button>("button_watch_ad").Tap();
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "there is no video now";
  Menu().HandleBackKey();
  Manager().OnWatchAdResult();
  Seconds(4);
  EXPECT_TRUE(FindObject("node_4")->Need<Button>("button_watch_ad").Text().ends_with(" 0/2"));

  FindObject("node_2")->Need<Button>("button_free").Tap();
  Seconds(4);
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::ROBOT_DUPLICATION_POPUP);
  Menu().HandleBackKey();
  Frame();
  EXPECT_TRUE(PopupManager::Instance().PopupActive());
  Menu().HandleBackKey();
  EXPECT_FALSE(PopupManager::Instance().PopupActive()) << "the back key closes the track, too";
}

}  // namespace
