#include "game/state/purse/user_level.h"

#include <gtest/gtest.h>

#include "device/attribution.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/engine/content/content_pack.h"

namespace {

using Category = UserLevel::eXPCategory;

class UserLevelTest : public testing::Test {
 protected:
  void WriteTable(const std::string& name, std::string_view text) {
    m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/level_data/" + name, text);
  }
  static UserLevel& Level() { return UserLevel::Instance(); }
  static std::string State() {
    return fmt::format("{}: {} of {}", Level().CurrentLevel(), Level().CurrentXp(), Level().NextTargetedXP());
  }

 private:
  ContentPack m_pack;
};

TEST_F(UserLevelTest, RisesOneLevelAtATime) {
  WriteTable("level_data.txt",
             "# comment\nbuy,990\nupgrade,50\n\nupgrade 2,much\nupgrade 3\nupgrade 4,2500\nupgrade 5,0");
  EXPECT_FALSE(Level().UpdateXP(Category::BUY_ROBOT));
  EXPECT_EQ(State(), "1: 990 of 1000");
  EXPECT_TRUE(Level().UpdateXP(Category::STAGE1_UPGRADE_ROBOT));
  EXPECT_EQ(State(), "2: 40 of 1200");
  EXPECT_EQ(Attribution::Calls().back(), "event af_level_achieved: af_level=2, af_score=1040");
  EXPECT_FALSE(Level().UpdateXP(Category::STAGE2_UPGRADE_ROBOT)) << "its line is broken, but keeps its place";
  EXPECT_FALSE(Level().UpdateXP(Category::STAGE3_UPGRADE_ROBOT));
  EXPECT_TRUE(Level().UpdateXP(Category::STAGE4_UPGRADE_ROBOT));
  EXPECT_EQ(State(), "3: 1340 of 1440");
  EXPECT_TRUE(Level().UpdateXP(Category::STAGE4_UPGRADE_ROBOT));
  EXPECT_TRUE(Level().UpdateXP(Category::STAGE5_UPGRADE_ROBOT));
  EXPECT_EQ(State(), "5: 672 of 2073");
  Level().Init();
  EXPECT_EQ(State(), "5: 672 of 2073");
  EXPECT_EQ(Level().OverallXP(), 6040);

  for (const int target : {2487, 2984, 3580, 4296, 5155}) {
    CustomPlayerPref::SetInt("USER_XP", Level().NextTargetedXP(), true);
    Level().Init();
    EXPECT_TRUE(Level().UpdateXP(Category::STAGE5_UPGRADE_ROBOT));
    EXPECT_EQ(Level().NextTargetedXP(), target);
  }
}

TEST_F(UserLevelTest, CountsMoneyByItsAmount) {
  Level().UpdateXP(Category::SILVER_SPENT, 15050);
  EXPECT_EQ(Level().CurrentXp(), 150);
  Level().UpdateXP(Category::SILVER_SPENT);
  Level().UpdateXP(Category::GOLD_SPENT, 3);
  Level().UpdateXP(Category::PVP_WIN, 9);
  EXPECT_EQ(Level().CurrentXp(), 301);
  Level().UpdateXP(Category::GOLD_SPENT, std::numeric_limits<int>::max());
  Level().UpdateXP(Category::GOLD_SPENT, std::numeric_limits<int>::max());
  Level().UpdateXP(Category::GOLD_SPENT, std::numeric_limits<int>::max());
  EXPECT_EQ(Level().OverallXP(), std::numeric_limits<int>::max());
}

TEST_F(UserLevelTest, HasARewardForEachLevel) {
  for (int level = 1; level <= 30; ++level) {
    ASSERT_TRUE(Level().GetRewardBoxForLevel(level));
    EXPECT_EQ(Level().GetRewardBoxForLevel(level)->m_boxID, std::to_string(level));
  }
  EXPECT_EQ(Level().GetRewardBoxForLevel(45)->m_boxID, "30");

  WriteTable("level_rewards.txt",
             "1,currency;coin;5 , Steel;steel;3\n2,Gold;coin;5\n3,Currency;coin;many\n1,Currency;coin;9\n7\n");
  Level().Init();
  const RewardBox* box = Level().GetRewardBoxForLevel(1);
  ASSERT_EQ(box->m_rewardItems.size(), 2u);
  EXPECT_EQ(box->m_rewardItems[0].m_type, eRewardType::Currency);
  EXPECT_EQ(box->m_rewardItems[1].m_name, "steel");
  EXPECT_EQ(box->m_rewardItems[1].m_quantity, 3);
  EXPECT_TRUE(Level().GetRewardBoxForLevel(7)->m_rewardItems.empty());
  EXPECT_FALSE(Level().GetRewardBoxForLevel(2)) << "there are two boxes, but none for level 2";
}

}  // namespace
