#include "game/store/offers/audience.h"

#include <gtest/gtest.h>

#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"
#include "game/state/table_lines.h"

namespace {

/// Those of 0, 1, 4, 5, 9 and 10 dollars that fit.
std::string Fitting(const std::string& range) {
  std::string result;
  const Audience audience(TableLine("7," + range + ",-,-,-"), 1);
  for (const int spent : {0, 1, 4, 5, 9, 10}) {
    CustomPlayerPref::SetInt(PlayerPrefData::key_TotalSumSpent, spent, true);
    if (audience.HasPlayer()) result += std::to_string(spent) + " ";
  }
  return result;
}

TEST(Audience, IsChosenByRanges) {
  const std::pair<const char*, const char*> kCases[] = {
      {"", "0 1 4 5 9 10 "}, {"-", "0 1 4 5 9 10 "}, {"-7", "0 1 4 5 9 10 "}, {"0", ""},          {"0-0", ""},
      {"5", "5 9 10 "},      {"5-0", "5 9 10 "},     {"0-5", "0 1 4 "},       {"5 - 10", "5 9 "},
  };
  for (const auto& [range, fitting] : kCases) EXPECT_EQ(Fitting(range), fitting) << range;
  for (const char* broken : {"five", "5-", "5-9-10"}) EXPECT_ANY_THROW(Fitting(broken)) << broken;
  EXPECT_ANY_THROW(Audience(TableLine("1,2,3"), 1)) << "ranges are missing";
}

TEST(SavedTime, IsNoneUnlessItIsANumber) {
  for (const char* text : {"", "0", "-5", "soon", "12 days", "99999999999999999999"}) {
    CustomPlayerPref::SetString("end", text, true);
    EXPECT_FALSE(CustomPlayerPref::GetTime("end")) << text;
  }
  const DateTime time(2026, 5, 4, 3, 2, 1);
  CustomPlayerPref::SetTime("end", time);
  EXPECT_EQ(CustomPlayerPref::GetTime("end"), time);
}

}  // namespace
