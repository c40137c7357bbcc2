#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/ui/controls/scroll_list.h"
#include "game/moregames/snap_controller.h"
#include "tests/game/effects/written_objects.h"

namespace {

using Kind = InputEvent::Kind;

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

/// Pages that are as wide as the screen.
class Strip : public testing::Test {
 protected:
  void Make(int pages, const std::string& rules = "") {
    std::string xml =
        "<screen Canvas=''><list name='strip' at='fill fill' SnapController.m_lerp='.3' " + rules + "><row>";
    for (int i = 0; i < pages; ++i) xml += "<box w='1280' fill='ffffff'/>";
    Object* screen = Show(xml + "</row></list></screen>");
    list = screen->FindDescendant<ScrollList>("strip");
    strip = list->object->Get<SnapController>();
    strip->OnCenterIndex.Add([this](int index) { told += std::to_string(index); });
    strip->Setup();
    Frame(2);
  }
  /// In steps of a frame; then the finger rests, or lifts at once.
  void Drag(float way, int steps = 6, bool rests = false) {
    QueueInputEvent({Kind::TouchBegan, 0, {0.5f, 0.5f}});
    Frame();
    for (int i = 1; i <= steps; ++i) {
      QueueInputEvent({Kind::TouchMoved, 0, {0.5f + way * static_cast<float>(i) / static_cast<float>(steps), 0.5f}});
      Frame();
    }
    if (rests) Frame(20);
    QueueInputEvent({Kind::TouchEnded, 0, {0.5f + way, 0.5f}});
    Frame(60);
  }
  void Arrow(bool isLeft) {
    strip->ScrollToNext(isLeft);
    Frame(60);
  }
  int PageInTheMiddle() const { return static_cast<int>(std::lround(list->Offset() / 1280)); }

  ScrollList* list = nullptr;
  SnapController* strip = nullptr;
  std::string told;
};

TEST_F(Strip, MovesByOnePage) {
  Make(3);
  Drag(-0.1f);
  EXPECT_EQ(PageInTheMiddle(), 1);
  EXPECT_NEAR(list->Offset(), 1280, 5);
  Drag(-0.45f);
  Drag(-0.1f);
  EXPECT_EQ(PageInTheMiddle(), 2) << "a drag stays at the end";
  Arrow(false);
  EXPECT_EQ(PageInTheMiddle(), 0) << "an arrow goes round";
  Drag(0.2f);
  EXPECT_EQ(PageInTheMiddle(), 0);
  Arrow(true);
  EXPECT_EQ(PageInTheMiddle(), 2);
  Drag(0.2f);
  EXPECT_EQ(told, "012021");
}

TEST_F(Strip, GoesToTheNearestPageWhenItMayBeThrown) {
  Make(4, "SnapController.m_findMin='1'");
  Drag(-0.35f, 2);
  EXPECT_EQ(PageInTheMiddle(), 1) << "it went on when the finger had left";
  Drag(-0.35f, 6, true);
  EXPECT_EQ(PageInTheMiddle(), 1);
  EXPECT_NEAR(list->Offset(), 1280, 5);
}

TEST_F(Strip, StandsStillWithoutPages) {
  Make(0);
  Arrow(true);
  Drag(-0.2f);
  strip->scrollToIndex(2);
  EXPECT_EQ(told, "");
}

TEST(LoopingStrip, BringsPagesBackAtTheOtherEnd) {
  std::string pages;
  for (int i = 0; i < 10; ++i) pages += "<box w='185' name='" + std::to_string(i) + "'/>";
  Object* screen = Show("<screen Canvas=''><list name='strip' w='185' h='90' InfinitScritp=''><row>" + pages +
                        "</row></list></screen>");
  auto* list = screen->FindDescendant<ScrollList>("strip");
  Frame(2);
  list->SetOffset(-600);
  EXPECT_EQ(list->Offset(), -230);
  EXPECT_EQ(list->ItemAt(0)->Name(), "8");
  list->SetOffset(555);
  EXPECT_EQ(list->Offset(), 185);
  EXPECT_EQ(list->ItemAt(0)->Name(), "0");
}

}  // namespace
