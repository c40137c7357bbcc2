#include "game/state/purse/user_data.h"
#include "tests/game/home/home_test.h"

namespace {

using SpentMoney = HomeTest;

TEST_F(SpentMoney, GivesExperienceOnceWhereverThePlayerIs) {
  for (const eGameControllers controller : {eGameControllers::MainController, eGameControllers::InAppController}) {
    GameController::Instance().Show(controller, ScreenNames::NONE);
    const int before = UserLevel::Instance().OverallXP();
    UserData::Instance().m_objBalance.SubtractCash(200);
    UserData::Instance().m_objBalance.SubtractCoins(1000);
    EXPECT_EQ(UserLevel::Instance().OverallXP() - before, 100 + 10) << NameOf(controller);
  }
}

}  // namespace
