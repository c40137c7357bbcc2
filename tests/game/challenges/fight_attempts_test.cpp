#include "game/challenges/fight_attempts.h"

#include "game/career/upper_offers.h"
#include "tests/game/challenges/challenge_test.h"

namespace {

TEST_F(ChallengeTest, AVideoIsOfferedAfterSoManyTries) {
  UpperOffers::IsAdAvailable = [](const UpperOffers::AdQuestion& question) {
    const bool fits = question.region == 3 && question.fightNo == 2 && question.zone == eZoneId::PREFIGHT;
    return fits ? std::optional(AdMonetizationInfo{.iAttempts = 2, .bIsActive = true}) : std::nullopt;
  };
  WriteTable("challenges/CH1.txt", "CH3_F1,AI_R:R01\nCH3_F2,AI_R:R01\nCH3_TIME_F2,AI_R:R01\nTIME_F2,AI_R:R01");
  for (const int other : {0, 2, 3}) {
    Select(other);
    EXPECT_FALSE(FightAttempts::FindRule()) << other;
  }
  Select(1);
  const auto rule = FightAttempts::FindRule();
  ASSERT_TRUE(rule);
  std::string isDue;
  for (int tries = 0; tries < 6; ++tries) {
    FightAttempts::Count();
    isDue += FightAttempts::IsDue(*rule) ? '!' : '.';
  }
  EXPECT_EQ(isDue, ".!..!.") << "the third try sets the count to none";
  FightAttempts::CountVideo();
  EXPECT_FALSE(FightAttempts::IsDue(*rule));
  Select(0);
  FightAttempts::Count();
  Select(1);
  EXPECT_FALSE(FightAttempts::IsDue(*rule));
}

}  // namespace
