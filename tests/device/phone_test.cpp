#include "device/phone.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"

namespace {

TEST(Phone, StartsTheAppAgainWithItsOptions) {
  const std::string tests = testing::GTEST_FLAG(filter);
  if (const char* before = std::getenv("STARTED_AGAIN")) {  // the new process is this test once more
    EXPECT_EQ(tests, before);
    return;
  }
  setenv("STARTED_AGAIN", tests.c_str(), 1);
  Phone::RestartApp();
  for (int i = 0; i < 2; ++i) World::Get().RunFrame(1.0 / 30);
  FAIL() << "still the old process";
}

TEST(Phone, KnowsItsApp) {
  EXPECT_EQ(Phone::AppVersionCode(), 1000262);
  EXPECT_EQ(Phone::AppMetaData("com.halvanegames.plugins.GAME_ID"), "kdmarena_android");
  EXPECT_FALSE(Phone::AppMetaData("com.halvanegames.plugins"));
}

}  // namespace
