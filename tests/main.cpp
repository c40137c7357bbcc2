#include <gtest/gtest.h>

#include "game/state/globals.h"

int main(int argc, char** argv) {
  setenv("ROBOT_BOXING_TIME_SERVERS", "http://services.localhost/date.txt", 0);  // tests ask nobody outside
  setenv("ROBOT_BOXING_SERVICES", "http://127.0.0.1:1", 0);  // nor the server of a game that someone plays meanwhile
  testing::InitGoogleTest(&argc, argv);
  Globals::STARTER_PACK_PROBABILITY = -1;  // no deal opens by chance over what a test taps
  return RUN_ALL_TESTS();
}
