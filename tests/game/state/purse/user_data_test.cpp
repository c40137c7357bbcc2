#include "game/state/purse/user_data.h"

#include <gtest/gtest.h>

#include "game/state/globals.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/upper_game.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_json_helper.h"

namespace {

using Boost = eTappableBuff;
using Slots = BoostSystem::Slots;

int Saved(const std::string& key) { return CustomPlayerPref::GetInt(key); }
UserData& Player() { return UserData::Instance(); }

TEST(UserData, StartsWithNothing) {
  EXPECT_EQ(Player().PlayerRobotName(), "");
  EXPECT_FALSE(Player().m_objSelectedRobot);
  EXPECT_EQ(Player().m_strUserName, "");
  EXPECT_EQ(Globals::gUSER_NAME_DEFAULT, "");
  EXPECT_EQ(Player().m_objBalance.Coins(), 0);
  EXPECT_EQ(Player().m_objCurrentUserLevel.CurrentLevel(), 1);
  EXPECT_EQ(Player().InappRewardCoinDoubler(), 1);
  for (const char* key : {"TINKER_BUFF", "Player_Boost0", "Player_Boost1", "Player_Boost2"}) {
    EXPECT_EQ(Saved(key), -1) << key;
  }
}

TEST(UserData, ReadsAnotherSave) {
  Player().m_objBalance.AddCoins(5);
  Player().SetCurrentTinkerBuff(eBuff::COINS_PLUS);
  CustomPlayerPref::SetInt("USER_COIN", 70, true);
  CustomPlayerPref::SetInt("TINKER_BUFF_CYCLE", 2, true);
  CustomPlayerPref::SetInt("CURRENT_TAPPABLE_BUFF", 2, true);
  CustomPlayerPref::SetString("USER_NAME_DEFAULT", "Mira", true);
  const PlayerGameCurrency& purse = Player().m_objBalance;
  Player().Init();
  EXPECT_EQ(purse.Coins(), 70);
  EXPECT_EQ(Player().m_strUserName, "Mira");
  EXPECT_EQ(Player().CurrentTinkerBuff(), eBuff::COINS_PLUS);
  EXPECT_EQ(Player().GetCurrentTinkerBuffLife(), 2);
  EXPECT_EQ(Player().CurrentTappableBuff(), Boost::DOUBLE_DAMAGE);
  EXPECT_EQ(Saved("Player_Boost0"), 2);
  EXPECT_EQ(Saved("CURRENT_TAPPABLE_BUFF"), -1);
}

TEST(UserData, TheFirstBoostAndBuffAlsoComeToAnotherDevice) {
  Player().SetCurrentTappableBuff(Boost::FULL_HEALTH);
  Player().SetCurrentTinkerBuff(eBuff::DAMAGE_PLUSPLUS);
  const std::string save = QVJsonHelper::Serialize(CustomPlayerPref::GetPlayerPrefDictList());
  ASSERT_TRUE(CustomPlayerPref::LoadPlayerPrefFromDictList(JsonValue::Parse(save)));
  EXPECT_EQ(Player().CurrentTappableBuff(), Boost::FULL_HEALTH);
  EXPECT_EQ(Player().CurrentTinkerBuff(), eBuff::DAMAGE_PLUSPLUS);
}

TEST(UserData, GivesBackABoostThatIsFittedTwice) {
  const auto after = [](Boost first, Boost second, Boost third) {
    Player().m_BoostSystem.m_PlayerBoosts = {first, second, third};
    Player().m_BoostSystem.SavePlayerBoostsToPref();
    Player().CheckPlayerBoostSlotForTag();
    Player().m_BoostSystem.LoadBoostsFromPref();
    return Player().m_BoostSystem.m_PlayerBoosts;
  };
  const Boost none = Boost::INVALID, gauge = Boost::FULL_BATTLEGUAGE, defense = Boost::FULL_DEFENSE;
  EXPECT_EQ(after(none, none, none), BoostSystem::kEmpty);
  EXPECT_EQ(after(gauge, defense, defense), (Slots{gauge, defense, defense}));
  EXPECT_TRUE(GachaInventoryData::Instance().GetGachaInventoryDataList().empty());
  EXPECT_EQ(after(gauge, defense, gauge), (Slots{none, defense, gauge}));
  EXPECT_EQ(GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Booster, "fullbattlegauge")->qty, 1);
}

TEST(UserData, CountsUpgradesAndBuffs) {
  static int reported = 0;
  UpperGame::UpdateLeaderboard_UpgradesInstalled = [](int count) { reported = count; };
  Player().IncrmentTotalUpdateCount();
  CustomPlayerPref::SetInt("HOF_UPDATES", 10, true);
  Player().IncrmentTotalUpdateCount(7);
  EXPECT_EQ(Player().TotalUpdateCount, 17);
  EXPECT_EQ(reported, 17);

  EXPECT_TRUE(Player().bIsBuffLifeOver());
  EXPECT_EQ(Player().GetCurrentTinkerBuffLife(), -1);
  Player().SetCurrentTinkerBuff(eBuff::REPAIR_PLUS);
  EXPECT_TRUE(Player().bIsBuffLifeOver());
  Player().IncrementCurrentBuffLife();
  Player().IncrementCurrentBuffLife();
  EXPECT_EQ(Saved("TINKER_BUFF_CYCLE"), 1);

  UpperGame::IsRobotOwned = [](const std::string& robot) { return robot == "sarge"; };
  EXPECT_TRUE(Player().bOwnedNewRobot());
  EXPECT_EQ(Saved("FirstFightAfterPurchasingNewRobots"), 1);
}

}  // namespace
