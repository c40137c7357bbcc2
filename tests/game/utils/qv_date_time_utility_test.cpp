/*
 * Checks that the game's time comes from the server, first with an address where no answer is
 * expected, then with the local server.
 */
#include "game/utils/qv_date_time_utility.h"

#include <gtest/gtest.h>

#include "engine/storage/data_folder.h"
#include "services/server.h"

namespace {

TEST(DateTimeUtility, TellsTheServersTime) {
  // Tokyo is nine hours ahead all year, so the difference below does not depend on the season.
  setenv("TZ", "Asia/Tokyo", 1);
  tzset();
  setenv("ROBOT_BOXING_SERVICES", "http://127.0.0.1:1", 1);
  QVDateTimeUtility::Initialize();
  EXPECT_EQ(QVDateTimeUtility::GetCurrentUTCTime().Year(), 1) << "nobody told it";
  const Server server{DataFolder()};
  setenv("ROBOT_BOXING_SERVICES", server.Address().c_str(), 1);
  QVDateTimeUtility::Initialize();
  const DateTime utc = QVDateTimeUtility::GetCurrentUTCTime();
  EXPECT_NEAR(utc.UnixSeconds(), DateTime::UtcNow().UnixSeconds(), 5);
  EXPECT_NEAR((QVDateTimeUtility::GetCurrentLocalTime() - utc).TotalHours(), 9, 0.01);
}

}  // namespace
