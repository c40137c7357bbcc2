#include "game/rewards/pay_once.h"

#include "engine/core/log.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"
#include "game/state/purse/user_data.h"
#include "tests/game/life.h"

namespace {

using enum eRewardType;

int Coins() { return UserData::Instance().m_objBalance.Coins(); }
int Heads() {
  const auto heads = COwnedPartsInfo::Instance().GetPartInfo("kordath", eBodyPartType::HEAD);
  return heads ? heads->m_iCount : 0;
}

TEST(PayOnce, PaysOnceWhateverEndsTheGame) {
  CRobotsInfo::Instance().LoadNow();
  const std::vector<RewardItem> gift = {
      {Currency, "coin", 100}, {Legend, "nobody-GOLD", 1}, {Parts, "kordath-HEAD", 3}};
  EXPECT_EQ(Live([&] {
              AddLogReader([](LogLevel level, std::string_view) {
                if (level == LogLevel::Error) Kill();  // in the middle of paying
              });
              PayOnce("inbox_1", gift, [] {});
            }),
            SIGKILL);
  EXPECT_EQ(Live([&] {
              EXPECT_EQ(Heads(), 0);
              PayOnce("inbox_1", gift, &Kill);  // the message is not marked yet
            }),
            SIGKILL);
  EXPECT_EQ(Live([&] {
              bool isMarked = false;
              EXPECT_FALSE(PayOnce("inbox_1", gift, [&] { isMarked = true; }).isNew);
              EXPECT_TRUE(isMarked);
              EXPECT_EQ(Heads(), 3);
              const int coins = Coins();
              EXPECT_TRUE(PayOnce("news_1", gift, [] {}).isNew);
              EXPECT_EQ(Coins(), coins + 100);
            }),
            0);
}

TEST(PayOnce, CountsTheRobotsThatThePlayerHad) {
  CRobotsInfo::Instance().LoadNow();
  const std::vector<RewardItem> robots(3, {Legend, "vantor-GOLD", 1});
  EXPECT_EQ(PayOnce("inbox_1", robots, [] {}).given.duplicatedRobots, 2);
}

}  // namespace
