#include <gtest/gtest.h>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "engine/ui/widget_tweens.h"
#include "game/effects/display/auto_scroll_list.h"
#include "game/effects/display/number_counting.h"
#include "game/effects/motion/ripple_effect.h"
#include "game/effects/motion/value_tweeners.h"
#include "game/sound/sound_manager.h"
#include "tests/game/effects/written_objects.h"

namespace {

void Frames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

template <class T>
T& In(Object* root, const char* name) {
  return *Ref<T>(root->FindDescendant(name)->Get<T>());
}

TEST(NumberCounting, CountsUpAndDownWithATick) {
  auto* sounds = Object::Make("SoundManager")->Add<SoundManager>();
  sounds->PlaySound(SoundEffect::Coins_Reduced, LoadAsset<Sound>("sound/sfx/hlx_sfx_coins_reduced"));
  sounds->StopAll();
  Object* coins = Object::Make("coins");
  auto* label = coins->Add<Label>();
  auto* counter = coins->Add<NumberCounting>();
  counter->SetMaxNumber(600);
  EXPECT_EQ(label->Text(), "0");
  int ticks = 0;
  for (int i = 1; i <= 7; ++i) {
    Frames(1);
    EXPECT_EQ(counter->CurrentNumber(), std::min(i * 100, 600));
    ticks += sounds->IsAlreadyPlaying(SoundEffect::Coins_Reduced) != nullptr;
    sounds->StopAll();
  }
  EXPECT_EQ(ticks, 5);
  EXPECT_EQ(label->Text(), "600");

  counter->SetMaxNumber(300'000);
  Frames(3);
  EXPECT_EQ(counter->CurrentNumber(), 15'600);
  counter->SetMaxNumber(15'000);
  Frames(1);
  EXPECT_EQ(counter->CurrentNumber(), 15'000) << "it has to turn round, so it is there at once";
}

TEST(NumberCounting, ComesToAnEndInTime) {
  Object* text = Show("<text name='xp' NumberCounting.countInTime='1'/>");
  auto& counter = In<NumberCounting>(text, "xp");
  counter.SetMaxNumber(6000);
  Frames(30);
  EXPECT_NEAR(counter.CurrentNumber(), 3000, 100);
  Frames(32);
  EXPECT_EQ(counter.CurrentNumber(), 6000);
  counter.SetMaxNumber(5990);
  Frames(10);
  EXPECT_EQ(counter.CurrentNumber(), 5990) << "by one a frame at least";
}

TEST(ValueTweeners, FadeAndFill) {
  Object* text = Object::Make("text");
  auto* label = text->Add<Label>();
  label->SetColor({1, 0.5f, 0, 1});
  EXPECT_FALSE(TweenAlphaText::Begin(*text, 0, 0.25f)->IsEnabled());
  EXPECT_EQ(label->GetColor(), (Color{1, 0.5f, 0, 0.25f}));
  TweenAlphaText::Begin(*text, 1, 1);
  Frames(15);
  EXPECT_NEAR(label->GetColor().a, 0.625f, 0.03f);

  Object* lock = Object::Make("lock");
  auto* bar = lock->Add<ProgressBar>();
  auto* fill = lock->Add<TweenProgressFill>();
  lock->SetActive(false);
  fill->to = 0;
  for (int i = 0; i < 2; ++i) {
    fill->PlayAnimation();
    EXPECT_EQ(bar->Value(), 1);
    Frames(16);
    EXPECT_NEAR(bar->Value(), 0.5f, 0.05f);
  }
}

TEST(TweenSwitcher, ShowsOneAfterTheOther) {
  Object* row = Show(R"(<box TweenSwitcher.switchTime='1' TweenSwitcher.twnArr='a, b, c'>
    <box name='a' AlphaTweener.to='0' AlphaTweener.duration='.2' AlphaTweener.enabled='0'/>
    <box name='b' AlphaTweener.to='0' AlphaTweener.duration='.2' AlphaTweener.enabled='0'/>
    <box name='c' AlphaTweener.to='0' AlphaTweener.duration='.2' AlphaTweener.enabled='0'/></box>)");
  const auto shown = [&] {
    return std::vector{In<Widget>(row, "a").alpha, In<Widget>(row, "b").alpha, In<Widget>(row, "c").alpha};
  };
  EXPECT_EQ(shown(), (std::vector<float>{1, 0, 0}));
  Frames(32);
  EXPECT_GT(shown()[0], 0);
  EXPECT_GT(shown()[1], 0);
  Frames(8);
  EXPECT_EQ(shown(), (std::vector<float>{0, 1, 0}));
  Frames(30);
  EXPECT_EQ(shown(), (std::vector<float>{0, 0, 1}));
  Frames(30);
  EXPECT_EQ(shown(), (std::vector<float>{1, 0, 0}));
}

TEST(RippleEffect, BeginsAnewWhenItIsPlayedAgain) {
  Object* ring = Show("<box RippleEffect.startScale='0.5 0.5 0.5' RippleEffect.EndScale='2 2 1'/>");
  auto* ripple = ring->Get<RippleEffect>();
  Frames(3);
  EXPECT_EQ(ring->LocalScale(), glm::vec3(1)) << "it waits to be played";
  ripple->PlayEffect();
  Frames(15);
  EXPECT_NEAR(ring->LocalScale().x, 1.25f, 0.06f);
  ripple->PlayEffect();
  Frames(15);
  EXPECT_NEAR(ring->LocalScale().x, 1.25f, 0.06f) << "no older one pulls at it";
  ring->SetActive(false);
  Frames(3);
  ring->SetActive(true);
  Frames(30 + 3);
  EXPECT_LT(ring->LocalScale().x, 0.9f) << "the next wave";
}

TEST(AutoScrollList, PagesAndJumpsBackToTheFirst) {
  Object* screen = Show(R"(<screen><list name='list' horizontal='1' w='100' h='50' AutoScrollList.repeatTimer='1'
      AutoScrollList.scrollTime='.2' AutoScrollList.isCircular='1'><row>
    <box name='item_0' w='100' h='50'/><box name='item_1' w='100' h='50'/><box name='repeat_2' w='100' h='50'/>
    </row></list></screen>)");
  auto& list = In<ScrollList>(screen, "list");
  auto& pages = In<AutoScrollList>(screen, "list");
  pages.InitAutoScroll();
  Frames(28);
  EXPECT_EQ(list.Position(), 0);
  Frames(12);
  EXPECT_NEAR(list.Position(), 0.5f, 0.01f);
  std::vector<std::string> snapped;
  list.snapped.Add([&](Object* item) { snapped.push_back(item->Name()); });
  Frames(45);
  EXPECT_EQ(snapped, (std::vector<std::string>{"repeat_2", "item_0"}));
  EXPECT_EQ(list.Position(), 0);
  pages.StopAutoScroll();
  Frames(60);
  EXPECT_EQ(list.Position(), 0);
}

TEST(InheritanceFromParent, PassesTheStateOn) {
  Object* tile = Show(R"(<button name='tile' InheritanceFromParent=''><button name='inner'/>
      <text name='title'>Buy</text><text name='price'>12£</text></button>)");
  auto& title = In<Label>(tile, "title");
  auto& price = In<Label>(tile, "price");
  const std::string before = price.Text();
  EXPECT_EQ(before, "12£");
  In<Button>(tile, "tile").SetInteractable(false);
  Frames(1);
  EXPECT_FALSE(In<Button>(tile, "inner").IsInteractable());
  EXPECT_EQ(title.GetColor(), (Color{0.5f, 0.5f, 0.5f, 1}));
  EXPECT_EQ(price.Text(), "12[#FFFFFFFF]£[#7F7F7FFF]");
  In<Button>(tile, "tile").SetInteractable(true);
  Frames(1);
  EXPECT_TRUE(In<Button>(tile, "inner").IsInteractable());
  EXPECT_EQ(price.Text(), "12[#FFFFFFFF]£[#FFFFFFFF]");

  Object* choice = Show("<radio name='choice' InheritanceFromParent=''><text name='title'>A</text></radio>");
  In<RadioButton>(choice, "choice").SetOn(true);
  Frames(1);
  EXPECT_EQ(In<Label>(choice, "title").GetColor(), (Color{0, 0, 0, 1}));
}

}  // namespace
