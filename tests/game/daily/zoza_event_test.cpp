// The reward track: which node stands where, and that each one is paid once.
#include "game/daily/nodes/zoza_event_manager.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals.h"
#include "game/store/purchases/product_delivery.h"
#include "game/utils/qv_json_helper.h"
#include "tests/game/daily/events_test.h"

namespace {

/// A track of four nodes, of each kind one and a robot. Others are over, broken or empty.
class ZozaEventTest : public EventsTest {
 protected:
  ZozaEventTest() {
    WriteTable("Zoza_Event/zoza_event_v1.txt",
               "winter,Generic,1-1-2027|00:00:00,3-2-2027|12:00:00,null,null\n"
               "empty,Generic,3-1-2027|00:00:00,3-6-2027|00:00:00,null,null\n"
               "broken,Weekly,3-1-2027|00:00:00,3-6-2027|00:00:00,null,null\n"
               "spring,Generic,3-1-2027|00:00:00,3-6-2027|00:00:00,null,null\n"
               "summer,Generic,3-2-2027|00:00:00,4-1-2027|00:00:00,null,null,spring\n"
               "autumn,Generic,4-3-2027|00:00:00,5-1-2027|00:00:00,null,null,spring\n");
    WriteTable("Zoza_Event/winter.txt", "a,0,bouapack9,Currency;coin;;;;7\n");
    WriteTable("Zoza_Event/empty.txt", "# none\n");
    WriteTable("Zoza_Event/spring.txt",
               "a,0,,Currency;coin;;;;100,Parts;hexley;HEAD;GOLD;;3,Parts;kordath;HEAD;;;1\n"
               "broken,many,,Currency;coin;;;;100\n"
               "b,3,,Currency;Cash;;;;5\nc,3,bouapack9,Currency;coin;;;;1000\nd,0,,Legend;vantor;GOLD;;;1\n");
    Manager().Initialize();
    WaitFor([] { return Manager().SelectedEvent() != nullptr; });
  }
  void SetUp() override { ASSERT_TRUE(Manager().SelectedEvent()); }

  static ZozaEventManager& Manager() { return ZozaEventManager::Instance(); }
  static int Position() { return Manager().SelectedEvent()->Load().CurrentUnlockIndex; }
  static void GoTo(int position) { Manager().SelectedEvent()->Save({.CurrentUnlockIndex = position}); }
};

TEST_F(ZozaEventTest, GoesOnWithTheFirstNodeAfterTheLast) {
  const ZozaEvent& event = *Manager().SelectedEvent();
  EXPECT_EQ(event.eventId, "spring");
  std::string types;
  for (int position = 3; position < 10; ++position) types += NameOf(event.NodeAt(position).GetNodeType()) + " ";
  EXPECT_EQ(types, "FREE FREE WATCH_AD IAP FREE FREE WATCH_AD ");
}

TEST_F(ZozaEventTest, GivesWayToTheNextTrackWhileTheGameRuns) {
  World::Get().RunFrame(4 * 86'400);
  WaitFor([] { return UpperHome::GetZozaEvent() && Manager().SelectedEvent()->eventId != "spring"; });
  EXPECT_EQ(Manager().SelectedEvent()->eventId, "summer") << "which ran beside it";

  World::Get().RunFrame(26 * 86'400);  // a pause
  WaitFor([] { return !UpperHome::GetZozaEvent() && !Manager().SelectedEvent(); });
  World::Get().RunFrame(3 * 86'400);
  UpperMenu::OnStarted();
  WaitFor([] { return UpperHome::GetZozaEvent().has_value(); });
  EXPECT_EQ(Manager().SelectedEvent()->eventId, "autumn");
}

TEST_F(ZozaEventTest, PaysEachPositionOnce) {
  EXPECT_FALSE(Manager().ClaimFreeNode(3));
  EXPECT_TRUE(Manager().ClaimFreeNode(0));
  EXPECT_FALSE(Manager().ClaimFreeNode(0));
  EXPECT_FALSE(Manager().ClaimFreeNode(1)) << "it asks for videos";
  EXPECT_EQ(Purse().Coins(), 100);
  EXPECT_TRUE(COwnedPartsInfo::Instance().GetPartInfo("hexley", eBodyPartType::HEAD, 2)) << "three of them";
  EXPECT_TRUE(COwnedPartsInfo::Instance().GetPartInfo("kordath", eBodyPartType::HEAD)) << "of no league";

  for (const int cash : {0, 0, 5, 5}) {
    Manager().OnWatchAdResult();
    EXPECT_EQ(Purse().Cash(), cash);
  }
  EXPECT_EQ(CustomPlayerPref::GetString("spring_ObjectiveProgress"),
            R"({"CurrentUnlockIndex":2,"CurrentNodeWatchAdProgress":0})");
  GoTo(4);  // another save
  EXPECT_TRUE(Manager().ClaimFreeNode(4));
}

TEST_F(ZozaEventTest, TellsOfARobotThatThePlayerHas) {
  std::vector<int> duplicates;
  Manager().OnCollectEvent.Add([&](int count) { duplicates.push_back(count); });
  for (const int position : {3, 7}) {
    GoTo(position);
    Manager().ClaimFreeNode(position);
  }
  EXPECT_EQ(duplicates, (std::vector{0, 1}));
  EXPECT_TRUE(Globals::bIsRobotDuplicated);
}

TEST_F(ZozaEventTest, PaysWhatWasBoughtWhereverThePlayerIsByThen) {
  GoTo(2);
  const PurchaseOrder order = PurchaseOrder::Make("bouapack9");
  const auto saved = QVJsonHelper::Deserialize<PurchaseOrder>(QVJsonHelper::Serialize(order)).value();
  EXPECT_TRUE(ProductDelivery(saved, false).Give());
  EXPECT_EQ(Purse().Coins(), 1000);
  EXPECT_EQ(Position(), 3);

  World::Get().RunFrame(10 * 86'400);  // the event is over
  EXPECT_TRUE(ProductDelivery(saved, false).Give());
  PurchaseOrder unknown;  // the save with the order is lost
  unknown.productId = "bouapack9";
  EXPECT_TRUE(ProductDelivery(unknown, false).Give());
  EXPECT_EQ(Purse().Coins(), 3000);
  EXPECT_EQ(Position(), 3);
  unknown.productId = "bouapack8";
  EXPECT_FALSE(ProductDelivery(unknown, false).Give());
}

}  // namespace
