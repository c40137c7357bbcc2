#include "game/menu/popup_manager.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "tests/engine/content/content_pack.h"

namespace {

using enum ePopupType;

std::string s_shown;

class TestPopup : public PopUpBase {
 public:
  void ShowPopup(ePopupType type, int index, int) override {
    s_shown += fmt::format("{}:{} ", NameOf(type), index);
    if (type == closedAtOnce) PopupManager::Instance().DeactivePopup(type, index);
  }
  ePopupType closedAtOnce = NONE;  ///< it finds nothing to show
};

class PopupQueueTest : public testing::Test {
 protected:
  PopupQueueTest() {
    m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/Popup/popup_priority.txt",
                 "# number, name, group, priority\n"
                 "1, LEVEL_UP_REWARD, 1, 5\n"
                 "2, TIER_REWARD, 2, 2\n"
                 "3, NEWS_FEED, 3, 9\n"
                 "4, FEATURED_OFFER_POPUP, 4, 3\n"
                 "5, TITLE_OFFER_POPUP, 4, 1\n"
                 "6, VERSUS_PROMOTION, 5, 4\n"
                 "7, ZOZA_EVENT_POPUP, 6\n"
                 "8, CALENDAR_EVENT_POPUP, 7, soon\n");
  }
  void Queue(ePopupType type, int index = 0, int priority = -1) {
    m_queue.ActivatePopUp(m_popup, type, index, 0, priority);
  }
  static std::string Shown() {
    for (int i = 0; i < 5; ++i) World::Get().RunFrame(0.05);
    return std::exchange(s_shown, "");
  }
  /// Closes each popup that opens, and answers all of them.
  std::string ShowAll() {
    std::string all = Shown();
    while (m_queue.PopupActive()) {
      m_queue.DeactivePopup(m_queue.CurrentPopupActive()->PopupType, 0);
      all += Shown();
    }
    return all;
  }

  ContentPack m_pack;
  TestPopup* m_popup = Object::Make("popup")->Add<TestPopup>();
  PopupManager& m_queue = PopupManager::Instance();
};

TEST_F(PopupQueueTest, OpensByPriorityOneAfterTheOther) {
  m_queue.bHoldShowPoup = true;
  Queue(LEVEL_UP_REWARD);
  Queue(TIER_REWARD);
  Queue(NEWS_FEED);
  Queue(NEWS_FEED);
  Queue(PROMOTIONAL_EVENT_POPUP, 2);
  EXPECT_EQ(Shown(), "");
  m_queue.ShowPopup();
  EXPECT_EQ(ShowAll(), "TIER_REWARD:0 PROMOTIONAL_EVENT_POPUP:2 LEVEL_UP_REWARD:0 NEWS_FEED:0 ");
  EXPECT_TRUE(m_queue.IsPopupQueueEmpty());

  Queue(NEWS_FEED);
  EXPECT_EQ(Shown(), "NEWS_FEED:0 ");
  Queue(TIER_REWARD, 0, 20);
  Queue(LEVEL_UP_REWARD);
  Queue(ZOZA_EVENT_POPUP);
  m_queue.DeactivePopup(TIER_REWARD, 0);
  EXPECT_EQ(Shown(), "") << "one that waited is gone; the open one stays";
  EXPECT_EQ(ShowAll(), "ZOZA_EVENT_POPUP:0 LEVEL_UP_REWARD:0 ") << "one that the table lacks comes first";
}

TEST_F(PopupQueueTest, TakesNoMoreThanFive) {
  for (int index = 0; index < 6; ++index) Queue(COMMON_POPUP, index);
  EXPECT_EQ(ShowAll(), "COMMON_POPUP:0 COMMON_POPUP:1 COMMON_POPUP:2 COMMON_POPUP:3 COMMON_POPUP:4 ");
}

TEST_F(PopupQueueTest, OfAGroupTheMostImportantWaits) {
  m_queue.bHoldShowPoup = true;
  Queue(FEATURED_OFFER_POPUP);
  Queue(TITLE_OFFER_POPUP);
  Queue(FEATURED_OFFER_POPUP);
  m_queue.ShowPopup();
  EXPECT_EQ(ShowAll(), "TITLE_OFFER_POPUP:0 ");

  Queue(FEATURED_OFFER_POPUP);
  Queue(TITLE_OFFER_POPUP);
  EXPECT_EQ(ShowAll(), "FEATURED_OFFER_POPUP:0 TITLE_OFFER_POPUP:0 ") << "it waits behind the one that is open";
  Queue(TITLE_OFFER_POPUP);
  Queue(FEATURED_OFFER_POPUP);
  EXPECT_EQ(ShowAll(), "TITLE_OFFER_POPUP:0 ");
}

TEST_F(PopupQueueTest, OneThatClosesItselfNeverCountsAsOpen) {
  std::string opened;
  PopupManager::OnActivatePopupEvent.Add([&] { opened += NameOf(m_queue.CurrentPopupActive()->PopupType) + " "; });
  m_popup->closedAtOnce = TIER_REWARD;
  Queue(TIER_REWARD);
  EXPECT_FALSE(m_queue.PopupActive());
  Queue(NEWS_FEED);
  EXPECT_EQ(ShowAll(), "TIER_REWARD:0 NEWS_FEED:0 ");
  EXPECT_EQ(opened, "NEWS_FEED ");
}

TEST_F(PopupQueueTest, ALostSceneBlocksNothing) {
  Queue(NEWS_FEED);
  EXPECT_EQ(Shown(), "NEWS_FEED:0 ");
  m_queue.Clear();
  EXPECT_TRUE(m_queue.PopupActive());
  m_popup->object->DestroyNow();
  m_popup = Object::Make("popup")->Add<TestPopup>();
  Queue(TIER_REWARD);
  EXPECT_EQ(Shown(), "TIER_REWARD:0 ");
  m_queue.EmptyPopups();
  Queue(LEVEL_UP_REWARD);
  EXPECT_EQ(Shown(), "LEVEL_UP_REWARD:0 ");
}

}  // namespace
