#include "game/store/qv_tapjoy.h"

#include <gtest/gtest.h>

#include "device/offerwall.h"
#include "engine/core/world.h"
#include "game/plugins/plugins_manager.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"

namespace {

void Frames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

class OfferwallTest : public CatalogueTest {
 protected:
  OfferwallTest() {
    QVTapjoy::Instance().Initialize("key");
    Frames(3);
  }
  /// What the purse has got since the last call.
  int Earned() {
    const int cash = UserData::Instance().m_objBalance.Cash();
    return cash - std::exchange(m_cash, cash);
  }
  static void ComeBack() {
    PluginsManager::OnApplicationPaused(false);
    Frames(5);
  }

 private:
  int m_cash = UserData::Instance().m_objBalance.Cash();
};

TEST_F(OfferwallTest, PaysWhatThePlayerHasDoneThere) {
  bool isShown = false;
  QVTapjoy::Instance().ShowOfferwall("wall", [&](bool success) { isShown = success; });
  EXPECT_FALSE(isShown);
  Frames(6);
  EXPECT_TRUE(isShown);
  EXPECT_EQ(Earned(), Offerwall::Offers().front().pay);
  ComeBack();
  EXPECT_EQ(Earned(), 0);

  Offerwall::ContentRequests().AnswerWith("no offers");
  QVTapjoy::Instance().ShowOfferwall("wall", [&](bool success) { isShown = success; });
  Frames(3);
  EXPECT_FALSE(isShown);
}

TEST_F(OfferwallTest, PaysOnceWhenTheCompanyDoesNotTakeItOff) {
  const auto comeBack = [&](int balance, bool isSpent) {
    Offerwall::Balances().AnswerWith(std::optional(balance));
    Offerwall::Spendings().AnswerWith(isSpent);
    ComeBack();
    return Earned();
  };
  EXPECT_EQ(comeBack(5, false), 5);
  EXPECT_EQ(comeBack(5, false), 0);
  EXPECT_EQ(comeBack(7, false), 2);
  EXPECT_EQ(Offerwall::Spendings().Requests().back().amount, 7);
  EXPECT_EQ(comeBack(3, true), 3) << "the 7 had gone without a word";
  EXPECT_EQ(comeBack(3, true), 3);
}

TEST_F(OfferwallTest, LeavesItWithTheCompanyUntilItCanBePaid) {
  Offerwall::Do(0);
  UpperGame::IsSaveToComeBack = [] { return true; };
  ComeBack();
  const auto pay = std::exchange(QVTapjoy::OnRewardRequestCallback, nullptr);
  UpperGame::IsSaveToComeBack = [] { return false; };
  ComeBack();
  EXPECT_EQ(Earned(), 0);
  EXPECT_TRUE(Offerwall::Spendings().Requests().empty());
  QVTapjoy::OnRewardRequestCallback = pay;
  ComeBack();
  EXPECT_EQ(Earned(), Offerwall::Offers().front().pay);
}

}  // namespace
