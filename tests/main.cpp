#include <gtest/gtest.h>

#include "game/menu/upper_menu.h"
#include "game/state/globals.h"

int main(int argc, char** argv) {
  setenv("ROBOT_BOXING_TIME_SERVERS", "http://services.localhost/date.txt", 0);  // tests ask nobody outside
  testing::InitGoogleTest(&argc, argv);
  Globals::STARTER_PACK_PROBABILITY = -1;  // no deal opens by chance over what a test taps
  UpperMenu::IsDailyRewardAvailable = [] { return false; };  // nor the calendar of login rewards
  return RUN_ALL_TESTS();
}
