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
    m_pack.Write(folder + "spring.txt", "a,0,,Currency;coin;;;;100\nb,2,,Currency;coin;;;;100");
    SetClocks();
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
  for (int i = 0; i < 300 && !ZozaEventManager::Instance().SelectedEvent(); ++i) Frame();
  Menu().QueuePopup(ePopupType::ZOZA_EVENT_POPUP);
  Frame();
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

  ZozaEventManager::Instance().OnWatchAdResult();
  EXPECT_TRUE(FindObject("node_1")->Need<Button>("button_watch_ad").Text().ends_with(" 1/2"));
  Menu().HandleBackKey();
  ZozaEventManager::Instance().OnWatchAdResult();
  Menu().QueuePopup(ePopupType::ZOZA_EVENT_POPUP);
  Frame();
  EXPECT_EQ(Cards().front(), 2);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), coins + 200);
  Menu().HandleBackKey();
  EXPECT_FALSE(PopupManager::Instance().PopupActive());
}

}  // namespace
