#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/ui/controls/taps.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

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
  for (const auto& pay : payments) {
    EXPECT_FALSE(Taps::ArePaused());
    pay();
    EXPECT_TRUE(Taps::ArePaused());
    for (int i = 0; i < 10; ++i) World::Get().RunFrame(1.0 / 30);
  }
}

TEST(DoubleTaps, ChooseNothingInThePopupThatFollows) {
  for (const bool isOpen : {true, false}) {
    EXPECT_FALSE(Taps::ArePaused());
    Globals::SetIsCustomPopUpActive(isOpen);
    EXPECT_TRUE(Taps::ArePaused());
    for (int i = 0; i < 10; ++i) World::Get().RunFrame(1.0 / 30);
  }
}

TEST(DoubleTaps, ChooseNothingOnAScreenThatTookLongToOpen) {
  Taps::Pause(0.3);
  World::Get().RunFrame(1);
  EXPECT_TRUE(Taps::ArePaused()) << "the second tap has come meanwhile";
  World::Get().RunFrame(1.0 / 30);
  EXPECT_FALSE(Taps::ArePaused());
}

}  // namespace
