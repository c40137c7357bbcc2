#include <gtest/gtest.h>

int main(int argc, char** argv) {
  setenv("ROBOT_BOXING_TIME_SERVERS", "http://services.localhost/date.txt", 0);  // tests ask nobody outside
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
