#include "engine/core/date_time.h"

#include <gtest/gtest.h>

namespace {

struct TimeZone {
  explicit TimeZone(const char* name) {
    setenv("TZ", name, 1);
    tzset();
  }
};

TEST(DateTime, CountsTicksAndParts) {
  const DateTime time(2024, 2, 29, 23, 59, 58);
  EXPECT_EQ(time.Ticks(), 638448479980000000);
  EXPECT_EQ(time.UnixSeconds(), 1709251198);
  EXPECT_EQ(time.DayOfWeek(), 4);
  EXPECT_EQ(time.DayOfYear(), 60);
  EXPECT_EQ(time.AddSeconds(2), DateTime(2024, 3, 1));
  EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(1), DateTime(2024, 2, 29));
  EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(-11), DateTime(2023, 2, 28));
  EXPECT_EQ(DateTime().AddDays(-1), DateTime(1, 1, 1));
  EXPECT_EQ(DateTime(9999, 12, 31).AddDays(1e9).Year(), 9999);
  const TimeSpan span = time - DateTime(2024, 2, 27, 22, 0, 0);
  EXPECT_EQ(fmt::format("{} {}:{}:{}", span.Days(), span.Hours(), span.Minutes(), span.Seconds()), "2 1:59:58");
}

TEST(DateTime, IsWrittenAndRead) {
  TimeZone zone("CET-1CEST,M3.5.0,M10.5.0/3");
  const DateTime summer(2023, 7, 4, 15, 5, 9);
  EXPECT_EQ(summer.Text(), "7/4/2023 3:05:09 PM");
  EXPECT_EQ(summer.Text("ddd, dd MMM yyyy HH:mm:ss"), "Tue, 04 Jul 2023 15:05:09");
  EXPECT_EQ(summer.Text("yyyy-MM-dd HH:mm:ss zzz"), "2023-07-04 15:05:09 +02:00");
  EXPECT_EQ(summer.LocalToUtc().UtcToLocal(), summer);

  const DateTime night(2023, 12, 31, 23, 59, 59);
  const std::pair<const char*, std::optional<DateTime>> cases[] = {
      {"12/31/2023 11:59:59 PM", night},
      {"12/31/2023 23:59:59", night},
      {" 2023-12-31 23:59:59 ", night},
      {"2023-12-31T22:59:59Z", night},
      {"2023-12-31T23:59:59.500", night.AddSeconds(0.5)},
      {"2023-12-31 17:59:59 -05:00", night},
      {"Sun, 31 Dec 2023 22:59:59 GMT", night},
      {"12/31/2023", night.Date()},
      {"12/31/2023 12:30 AM", night.Date().AddMinutes(30)},
      {"2/30/2023", std::nullopt},
      {"31/12/2023", std::nullopt},
      {"12/31/2023 24:00:00", std::nullopt},
      {"0/0/0000", std::nullopt},
      {"soon", std::nullopt},
      {"", std::nullopt},
  };
  for (const auto& [text, expected] : cases) EXPECT_EQ(DateTime::Parse(text), expected) << text;
  EXPECT_EQ(DateTime::Parse("2023-12-31 17:59:59 -05:00", "yyyy-MM-dd HH:mm:ss zzz"), night);
  EXPECT_EQ(DateTime::Parse("2023-12-31 17:59", "yyyy-MM-dd HH:mm:ss zzz"), std::nullopt);

  EXPECT_EQ(night.IsoText(), "2023-12-31T23:59:59");
  const DateTime tick = night + TimeSpan{1234567};
  EXPECT_EQ(tick.IsoText(), "2023-12-31T23:59:59.1234567");
  EXPECT_EQ(DateTime::Parse(tick.IsoText()), tick);
}

}  // namespace
