#include "game/state/purse/player_game_currency.h"

#include <gtest/gtest.h>

#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"

namespace {

std::string s_reports;

class PurseTest : public testing::Test {
 protected:
  PurseTest() {
    UpperGame::SendEvent = [](const std::string& event, const std::string& subEvent, const std::string& currency,
                              const std::string& value, const std::string& balance) {
      s_reports += fmt::format("{}{} {} {} {}\n", event, subEvent, currency, value, balance);
    };
  }
  static std::string Reports() { return std::exchange(s_reports, ""); }
  static int Saved(const char* key) { return CustomPlayerPref::GetInt(key); }

  PlayerGameCurrency purse;
};

TEST_F(PurseTest, SavesCountsAndReportsCoinsAndCash) {
  static int earned;
  UpperGame::SetGrindCurrencyEarnedCoin = [](int coins) { earned = coins; };
  GameCurrency& asBundle = purse;
  asBundle.AddCoins(500);
  EXPECT_EQ(Saved("USER_COIN"), 500);
  EXPECT_EQ(earned, 500);
  EXPECT_EQ(Reports(), "Wallet_Update;;;;;;;;;;Source 1 500 500\n");

  purse.SetCash(25);
  EXPECT_EQ(Reports(), "");
  std::vector<int> heard;
  PlayerGameCurrency::OnCashSpent.Add([&](int cash) {
    heard.push_back(cash);
    if (heard.size() == 1) purse.SubtractCash(1);
  });
  asBundle.SubtractCash(40);
  EXPECT_EQ(heard, (std::vector{40, 1}));
  EXPECT_EQ(Saved("USER_CASH"), -16) << "who spends has to look first";
  EXPECT_EQ(Saved("USER_CASH_SPENT"), 41);
  EXPECT_EQ(Reports(), "Wallet_Update;;;;;;;;;;Sink 3 1 -16\nWallet_Update;;;;;;;;;;Sink 3 40 -15\n");

  purse.AddCoins(std::numeric_limits<int>::max());
  EXPECT_EQ(purse.Coins(), std::numeric_limits<int>::max());
  EXPECT_EQ(PlayerGameCurrency().Coins(), purse.Coins());
}

TEST_F(PurseTest, KeepsModulesSteelAndCores) {
  purse.AddElementalCurrency(eElement::ICE, 7);
  purse.SubtractElementalCurrency(eElement::ICE, 2);
  purse.AddElementalCurrency(eElement::NONE, 3);
  purse.AddElementalCurrency(eElement::MAX, 3);
  purse.AddSteel(30);
  purse.AddRobotCores("hexley", 3);
  purse.SubtractRobotCores("Vantor", 1);
  const PlayerGameCurrency again;
  EXPECT_EQ(again.Ice(), 5);
  EXPECT_EQ(again.Fire() + again.Electric() + again.DarkMatter() + again.GetElementalCurrency(eElement::NONE), 0);
  EXPECT_EQ(static_cast<const GameCurrency&>(again).Steel(), 30);
  EXPECT_EQ(again.GetRobotCores("HEXLEY"), 3);
  EXPECT_EQ(Saved("vantor_cores"), -1);
  EXPECT_EQ(Reports(), "");
}

}  // namespace
