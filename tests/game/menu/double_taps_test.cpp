#include "engine/core/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "tests/engine/ui/double_tap.h"

namespace {

TEST(DoubleTaps, PayOnce) {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const std::function<void()> payments[] = {
      [&] { purse.SubtractCoins(1); },
      [&] { purse.SubtractCash(1); },
      [&] { purse.SubtractSteel(1); },
      [&] { purse.SubtractRobotCores("hexley", 1); },
      [&] { purse.SubtractElementalCurrency(eElement::FIRE, 1); },
  };
  Object* screen = Object::Make("screen");
  screen->Add<Canvas>();
  auto* buy = Object::Make("buy", screen)->Add<Button>();
  buy->widget.SetSize(100, 50);
  int paid = 0;
  buy->clicked.Add([&](Control&) { payments[paid++](); });
  for (int i = 1; i <= std::ssize(payments); ++i) {
    for (int frame = 0; frame < 10; ++frame) World::Get().RunFrame(1.0 / 30);
    TapTwice("buy");
    EXPECT_EQ(paid, i);
  }
}

TEST(DoubleTaps, ChooseNothingInThePopupThatFollows) {
  EXPECT_FALSE(Taps::ArePaused());
  Globals::SetIsCustomPopUpActive(true);
  EXPECT_TRUE(Taps::ArePaused());
}

TEST(DoubleTaps, ChooseNothingInAPopupThatTookLongToOpen) {
  Taps::Pause(0.3);
  World::Get().RunFrame(1);
  EXPECT_TRUE(Taps::ArePaused()) << "the second tap has come meanwhile";
  World::Get().RunFrame(1.0 / 30);
  EXPECT_FALSE(Taps::ArePaused());
}

}  // namespace
