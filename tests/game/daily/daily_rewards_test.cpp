#include "game/daily/login/daily_rewards.h"

#include "engine/storage/preferences.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "game/utils/crypto_util.h"
#include "tests/game/robots/catalogue.h"

namespace {

class DailyRewardsTest : public CatalogueTest {
 protected:
  /// Days begin with a Saturday at the end of a month.
  static DateTime Day(int day) { return DateTime(2024, 8, 30).AddDays(day); }

  DailyRewards rewards;
};

TEST_F(DailyRewardsTest, ConsecutiveDaysCountAndAMissedOneBeginsAnew) {
  ASSERT_TRUE(rewards.Read());
  Catalogue();
  for (int day = 1; day <= 3; ++day) {
    ASSERT_TRUE(rewards.IsDue(Day(day)));
    rewards.Collect(Day(day));
    EXPECT_FALSE(rewards.IsDue(Day(day)));
    EXPECT_FALSE(rewards.IsDue(Day(day - 1))) << "the service's clock was turned back";
  }
  EXPECT_EQ(DailyRewards::iTotalRewardsCollected, 3);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), 600);
  EXPECT_TRUE(rewards.IsDue(Day(5)));
  EXPECT_EQ(DailyRewards::iTotalRewardsCollected, 0);

  DailyRewards::iTotalRewardsCollected = 39;
  rewards.Collect(Day(5));
  const auto robot = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::StandardRobot, "dunmere", "");
  ASSERT_TRUE(robot);
  EXPECT_EQ(robot->qty, 1);
  EXPECT_EQ(rewards.RewardOfDay(41).m_iDay, 1);
}

TEST_F(DailyRewardsTest, TheNextMilestoneIsNeverTooNear) {
  for (const auto& [streak, milestone] :
       {std::pair(0, 20), {13, 20}, {14, 30}, {23, 30}, {24, 40}, {0, 20}, {57, 70}}) {
    DailyRewards::iTotalRewardsCollected = streak;
    EXPECT_EQ(rewards.GetNextRewardMilestone(), milestone) << streak;
    EXPECT_EQ(rewards.GetNextRewardMilestone(), milestone) << streak;
  }
}

TEST_F(DailyRewardsTest, StoredRowsTakeThePlaceOfThoseOfTheTable) {
  const std::string key(32, 'k'), vector(16, 'v');
  Preferences::Shared().SetString(
      PlayerPrefData::key_DailyRewardsMilestonesData,
      CryptoUtil::EncryptData("2,moves,Vantor-INTRO,1\n3,Energy\n", key, vector, PaddingMode::Zeros).value());
  rewards.UpdateMilestonesData();
  ASSERT_TRUE(rewards.Read());
  EXPECT_EQ(rewards.RewardOfDay(2).m_eType, NewRewardType::Currency) << "without the settings there are none";
  setenv("ROBOT_BOXING_REWARDS_KEY", key.c_str(), 1);
  setenv("ROBOT_BOXING_REWARDS_VECTOR", vector.c_str(), 1);
  rewards.UpdateMilestonesData();
  EXPECT_EQ(rewards.RewardOfDay(2).m_eType, NewRewardType::Moves);
  EXPECT_EQ(rewards.RewardOfDay(2).m_sSubType, "vantor-intro");
  EXPECT_EQ(rewards.RewardOfDay(3).m_iQuantity, 300);
}

}  // namespace
