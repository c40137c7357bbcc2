#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals.h"

int main(int argc, char** argv) {
  KeepConsoleQuiet();  // or else the log would bury what failed
  setenv("ROBOT_BOXING_TIME_SERVERS", "http://services.localhost/date.txt", 0);  // tests ask nobody outside
  setenv("ROBOT_BOXING_SERVICES", "http://127.0.0.1:1", 0);  // nor the server of a game that someone plays meanwhile
  testing::InitGoogleTest(&argc, argv);
  // What would open by itself over what a test taps: a deal by chance, the login rewards, the calendar event, news of
  // the maker and the deals of the home screen.
  Globals::STARTER_PACK_PROBABILITY = -1;
  UpperMenu::IsDailyRewardAvailable = [] { return false; };
  UpperHome::HasCalendarNews = [] { return false; };
  UpperHome::GetPromotions = [] { return std::vector<ePromotionPopup>(); };
  UpperHome::GetTitleOffersToAutoShow = [] { return std::vector<int>(); };
  return RUN_ALL_TESTS();
}
