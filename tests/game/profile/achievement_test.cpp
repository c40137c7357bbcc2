#include "game/profile/achievement.h"

#include "engine/storage/preferences.h"
#include "game/career/tournament.h"
#include "game/menu/upper_menu.h"
#include "game/profile/stats_data.h"
#include "game/rewards/reward_system.h"
#include "game/state/purse/user_data.h"
#include "tests/game/life.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum eAchievement;

Achievement& Book() { return Achievement::Instance(); }
/// The numbers of the new ones.
std::vector<int> Submit(eAchievementCause cause) {
  std::vector<int> numbers;
  for (const eAchievement each : UpperMenu::SubmitAchievements(cause)) numbers.push_back(static_cast<int>(each));
  return numbers;
}
using Numbers = std::vector<int>;

TEST(AchievementRules, GrantOneForManyWinsAtATime) {
  StatsData::TotalNoOfFightsWon = 1000;
  Submit(eAchievementCause::EVENT_FIGHT);
  EXPECT_TRUE(Book().isAchieved(Achievement4));
  EXPECT_EQ(Submit(eAchievementCause::EVENT_FIGHT), Numbers()) << "only the next win goes on";
  StatsData::TotalNoOfFightsWon = 1001;
  for (const int each : {3, 2, 1}) EXPECT_EQ(Submit(eAchievementCause::EVENT_FIGHT), Numbers{each});
  EXPECT_EQ(Submit(eAchievementCause::EVENT_FIGHT), Numbers());
}

TEST(AchievementRules, GrantWhatIsReached) {
  StatsData::TotalNoOfSuccessiveFightsWon = 12;
  EXPECT_EQ(Submit(eAchievementCause::TEAM_FIGHT), (Numbers{78, 30, 29, 28}));

  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  purse.SubtractCash(49);
  EXPECT_EQ(Submit(eAchievementCause::CASH), Numbers());
  purse.SubtractCash(1);
  EXPECT_EQ(Submit(eAchievementCause::CASH), Numbers{24});
  purse.AddCoins(500'000);
  EXPECT_EQ(Submit(eAchievementCause::COINS), (Numbers{26, 27}));

  CustomPlayerPref::SetInt("TagFightWon", 38, true);
  EXPECT_EQ(Submit(eAchievementCause::TEAM_VICTORY), Numbers());
  EXPECT_EQ(Submit(eAchievementCause::TEAM_VICTORY), Numbers{88});

  CustomPlayerPref::SetInt(PlayerPrefData::Key_TournamentFightIndex, 2, true);
  CustomPlayerPref::SetInt(PlayerPrefData::key_Tournament_Gamefinish, 1, true);
  Tournament::Instance().Init();
  EXPECT_EQ(Submit(eAchievementCause::PLAY_TIME), (Numbers{0, 75, 59, 60})) << "the game has ended at that result";

  for (const auto& [name, cause] : NamesOf(eAchievementCause()).All()) {
    EXPECT_NO_THROW(Submit(static_cast<eAchievementCause>(cause))) << name;
  }
}

TEST(Achievement, PaysOnceAlsoAfterARestart) {
  const auto coins = [] { return UserData::Instance().m_objBalance.Coins(); };
  const auto live = [](const std::function<void()>& life) {
    EXPECT_EQ(Live([&life] {
                life();
                Preferences::Shared().Save();
              }),
              0);
  };
  live([] {
    EXPECT_FALSE(Book().CollectReward(Achievement59)) << "not earned yet";
    Book().UnlockLocalAchievement(Achievement59);
    Book().UnlockLocalAchievement(Achievement60);
    EXPECT_EQ(Book().NoOfUncollectedReward(), 2);
  });
  live([&coins] {
    Tournament::Instance().EnterTier(1);
    Book().CalculateAchProgress();
    EXPECT_TRUE(Book().Of(Achievement61).reward_collected) << "it can't be won any more";
    EXPECT_EQ(Book().NoOfUncollectedReward(), 2);
    EXPECT_TRUE(Book().CollectReward(Achievement59));
    EXPECT_FALSE(Book().CollectReward(Achievement59));
    EXPECT_EQ(coins(), Book().Of(Achievement59).reward);
  });
  live([&coins] {
    EXPECT_EQ(coins(), Book().Of(Achievement59).reward);
    EXPECT_EQ(Book().NoOfUncollectedReward(), 1);
    EXPECT_FALSE(Book().CollectReward(Achievement59));
  });
}

class AchievementTables : public CatalogueTest {};

TEST_F(AchievementTables, LoseOnlyTheirBrokenLines) {
  WriteTable(
      "profile_screen/achievement_data.txt",
      "# id, target\nAchievement1,25,100,Coins\nAchievement1,30,5,Cash\nAchievement2,many,100,Coins\n"
      "achievement3,5,100,Coins\nAchievement4,5\nNoOfAchievement,1,1,Coins\n\n Achievement5 , 12 , 7 , Cash ,x\n");
  std::string read;
  for (const eAchievement each : Achievement::All()) {
    const auto& data = Book().Of(each);
    if (data.reward > 0)
      read += fmt::format("{}: {} {} {}\n", NameOf(each), data.max_progress, data.reward, data.reward_type);
  }
  EXPECT_EQ(read, "Achievement1: 25 100 Coins\nAchievement5: 12 7 Cash\n");
  const std::string errors = Errors();
  EXPECT_EQ(std::ranges::count(errors, '\n'), 5) << errors;
}

using DarazParts = CatalogueTest;

TEST_F(DarazParts, CountAfterARestart) {
  Live([] {
    Catalogue();
    RewardSystem::Instance().Claim({"B", "", {{eRewardType::Parts, "daraz-HEAD-PLATINUM", 1}}}, false);
    Preferences::Shared().Save();
  });
  EXPECT_EQ(Submit(eAchievementCause::TEAM_ROSTER), Numbers{85});
}

}  // namespace
