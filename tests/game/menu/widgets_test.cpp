#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "game/menu/fades/fade_in_out.h"
#include "game/menu/fades/fade_in_out_complete_object.h"
#include "game/menu/widgets/challenge_timer.h"
#include "game/menu/widgets/fading_bubble_msg.h"
#include "game/menu/widgets/flip_card.h"
#include "game/menu/widgets/move_object.h"
#include "game/state/globals_player.h"

namespace {

constexpr double kFrame = 1.0 / 64;

void Frames(double seconds) {
  for (double time = 0; time < seconds; time += kFrame) World::Get().RunFrame(kFrame);
}

TEST(Fades, TheOverlayClearsAndThenCallsBackOnce) {
  auto* panel = Object::Make("overlay")->Add<Panel>();
  auto* fade = panel->object->Add<FadeInOut>();
  Frames(kFrame);
  EXPECT_EQ(panel->tint.a, 1);
  int calls = 0;
  fade->FadeIn(0.5f, [&] { ++calls; });
  Frames(0.25);
  EXPECT_NEAR(panel->tint.a, 0.5, 0.02);
  Frames(0.25);
  EXPECT_EQ(panel->tint.a, 0);
  EXPECT_EQ(calls, 0);
  Frames(0.1);
  EXPECT_EQ(calls, 1);
  fade->FadeOut(0, [&] { ++calls; });
  EXPECT_EQ(panel->tint.a, 1);
  Frames(kFrame);
  EXPECT_EQ(calls, 2);
}

TEST(Fades, WholeTreesWaitFadeAndLoop) {
  auto* fades = Object::Make("FadeInOutSystem")->Add<FadeInOutCompleteObject>();
  Object* root = Object::Make("root");
  auto* panel = Object::Make("panel", root)->Add<Panel>();
  int calls = 0;
  fades->BeTransparent(root, 0, 0, [&] { ++calls; });
  EXPECT_EQ(panel->tint.a, 0);
  EXPECT_EQ(calls, 1);

  fades->BeOpaque(root, 2, 1, [&] {
    ++calls;
    fades->LoopBetween(root, 0.25f, 0.75f, 1);
  });
  Frames(1);
  EXPECT_EQ(panel->tint.a, 0);
  Frames(1);
  EXPECT_NEAR(panel->tint.a, 0.5, 0.03);
  Frames(1.1);
  EXPECT_EQ(calls, 2);
  EXPECT_LT(panel->tint.a, 0.2) << "the loop begins transparent";
  Frames(1);
  float least = 1, most = 0;
  for (int i = 0; i < 128; ++i) {
    Frames(kFrame);
    least = std::min(least, panel->tint.a);
    most = std::max(most, panel->tint.a);
  }
  EXPECT_FLOAT_EQ(least, 0.25f);
  EXPECT_FLOAT_EQ(most, 0.75f);
  fades->Remove(root);
  Frames(kFrame);
  const float last = panel->tint.a;
  Frames(0.5);
  EXPECT_EQ(panel->tint.a, last);

  fades->BeOpaque(root, 1, 0, [&] { ++calls; });
  root->DestroyNow();
  Frames(2);
  EXPECT_EQ(calls, 2) << "no callback for a tree that is gone";
}

TEST(MoveObject, ArrivesExactlyAndBouncesUntilItIsRemoved) {
  auto* moves = Object::Make("MoveObject")->Add<MoveObject>();
  Object* arrow = Object::Make("arrow");
  arrow->SetLocalPosition({1, 1, 1});
  int calls = 0;
  moves->MoveObjectX(arrow, 2, 0, 0, [&] { ++calls; });
  EXPECT_EQ(arrow->LocalPosition(), glm::vec3(3, 1, 1));
  moves->MoveObjectX(arrow, -2, 0.3f, 0, [&] { ++calls; });
  moves->MoveObjectY(arrow, 1, 0.7f, 0.1f, [&] { ++calls; });
  Frames(1);
  EXPECT_EQ(arrow->LocalPosition(), glm::vec3(1, 2, 1)) << "both moves, though they end at different times";
  EXPECT_EQ(calls, 2);

  moves->LoopY(arrow, 0.5f, 0.5f, 0, [&] { ++calls; });
  Frames(0.5 + 2 * kFrame);
  EXPECT_NEAR(arrow->LocalPosition().y, 2.5, 0.05);
  Frames(0.5);
  EXPECT_NEAR(arrow->LocalPosition().y, 2, 0.08);
  Frames(0.3);
  EXPECT_EQ(calls, 3);
  moves->Remove(arrow, true);
  Frames(2 * kFrame);
  EXPECT_EQ(arrow->LocalPosition(), glm::vec3(1, 2, 1));
}

TEST(FlipCard, OneFaceNarrowsThenTheOtherWidens) {
  Object* card = Object::Make("card");
  Object* open = Object::Make("card_open", card);
  Object* flipped = Object::Make("card_flipped", card);
  open->SetLocalScale({0, 1, 1});
  auto* flip = card->Add<FlipCard>();
  flip->FlipCardOpen(0.5f);
  Frames(0.5);
  EXPECT_TRUE(flip->IsCardFlipping());
  EXPECT_NEAR(flipped->LocalScale().x, 0, 0.05);
  Frames(0.6);
  EXPECT_EQ(flip->CardFlipState(), eFlipState::OPEN);
  EXPECT_EQ(open->LocalScale().x, 1);
}

TEST(ChallengeTimer, CountsDownToZero) {
  ChallengeTimer::GetChallengeEndTimeTicks = [](int id) {
    return id == 3 ? (Globals::GetDateTime_NoPlugin() + TimeSpan::Hours(49.5)).Ticks() : DateTime(2001, 1, 1).Ticks();
  };
  auto* label = Object::Make("timer")->Add<Label>();
  auto* timer = label->object->Add<ChallengeTimer>();
  timer->SetParameters(3);
  Frames(kFrame);
  EXPECT_TRUE(label->Text().starts_with("02D:01H:")) << label->Text();
  timer->SetParameters(1);
  Frames(kFrame);
  EXPECT_EQ(label->Text(), "00D:00H:00M:00S");
}

TEST(FadingBubbleMsg, ComesStaysAndGoes) {
  Object* bubble = Object::Make("bubble");
  auto* box = Object::Make("bubble_box", bubble)->Add<Panel>();
  Object::Make("bubble_ptr", bubble);
  auto* message = Object::Make("bubble_msg", bubble)->Add<Label>();
  auto* fading = bubble->Add<FadingBubbleMsg>();
  Frames(kFrame);
  EXPECT_FALSE(box->object->IsActive());
  fading->ShowMsg("Hello");
  const auto after = [](int frames) { Frames(frames * kFrame); };
  after(13);
  EXPECT_NEAR(box->tint.a, 0.5, 0.05);
  after(100);
  EXPECT_EQ(box->tint.a, 1);
  EXPECT_EQ(message->Text(), "Hello");
  after(100);
  EXPECT_FALSE(box->object->IsActive());
}

}  // namespace
