// Gifts that come with notifications.
#include "game/rewards/push_rewards.h"

#include "game/robots/owned_parts_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"

namespace {

class PushRewards : public CatalogueTest {
 protected:
  PushRewards() {
    Catalogue();
    UserData::Instance();
    UpperGame::SendEvent = [](const std::string& name, const std::string& details, const std::string& currency,
                              const std::string& amount, const std::string& balance) {
      if (name.starts_with("Push")) s_event = fmt::format("{}|{}|{}|{}|{}", name, details, currency, amount, balance);
    };
  }
  static bool Push(const std::string& payload) {
    s_event.clear();
    Globals::rewardDataPayload = payload;
    return Globals::ProcessRewardData();
  }
  static bool Remind(const std::string& payload) {
    s_event.clear();
    Globals::localPushPayload = payload;
    return Globals::ProcessLocalPushRewardData();
  }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }

  static inline std::string s_event;
};

TEST_F(PushRewards, ComeFromTheMaker) {
  EXPECT_TRUE(Push(R"({"REWARD":{"rwd":"coins","qty":"250"}})"));
  EXPECT_EQ(Purse().Coins(), 250);
  EXPECT_EQ(s_event, "Push_Notification|currency;250;;;;;;;;;Source|1|250|250");
  EXPECT_TRUE(Push(R"({"REWARD":{"rwd":"fire","qty":0}})"));
  EXPECT_EQ(s_event, "Push_Notification|currency;0;;;;;;;;;Source|1|0|250");
  EXPECT_TRUE(Push(R"({"REWARD":{"rwd":"steel","qty":5}})"));
  EXPECT_EQ(Purse().Steel(), 5);
  EXPECT_EQ(s_event, "");
  EXPECT_TRUE(Push(R"({"REWARD":{"qty":3,"rwd":"shards"}})"));
  EXPECT_EQ(GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Shards)->qty, 3);

  for (const char* broken : {"", "coins", "[]", R"({"REWARD":3})", R"({"REWARD":{"rwd":"coins","qty":-50}})",
                             R"({"REWARD":{"rwd":"Coins","qty":5}})", R"({"REWARD":{"rwd":"coins","qty":"many"}})",
                             R"({"REWARD":{"rwd":"coins","qty":99999999999}})",
                             R"({"REWARD":{"rwd":"coins","qty":[7]}})", R"({"REWARD":{"qty":5}})"}) {
    EXPECT_FALSE(Push(broken)) << broken;
    EXPECT_EQ(s_event, "");
  }
  EXPECT_EQ(Purse().Coins(), 250);
}

TEST_F(PushRewards, OfTheThreeRemindersComeOnce) {
  EXPECT_TRUE(Remind("2|Currency|cash|||30"));
  EXPECT_EQ(s_event, "Push_Note_Reward_Claim|Local;2|Currency|cash|||30;;;Currency;cash;30;;;;Source|3|30|30");
  EXPECT_TRUE(Globals::IsSecondPushRewardRecieved);
  EXPECT_FALSE(Remind("2|Currency|cash|||30"));
  EXPECT_EQ(Purse().Cash(), 30);

  EXPECT_TRUE(Remind("1|Part|r_hands|kordath|ELEMENTAL|0"));
  EXPECT_TRUE(
      COwnedPartsInfo::Instance().IsPartOwned("kordath", eBodyPartType::R_HANDS, eLeague::ELEMENTAL, eElement::FIRE));
  for (const char* broken :
       {"", "3", "3|Currency|gold|||30", "3|Currency|cash|||0", "3|Currency|cash|||x", "3|Booster|speed|||1",
        "3|Booster|fullhealth", "3|Part|tail|kordath|GOLD|1", "3|Part|head|nobody|GOLD|1", "3|Robot|vantor|||1"}) {
    EXPECT_FALSE(Remind(broken)) << broken;
    EXPECT_EQ(s_event, "");
  }
  EXPECT_FALSE(Globals::IsThirdPushRewardRecieved);
  EXPECT_TRUE(Remind("3|Energy|none|||2"));
  EXPECT_EQ(GachaInventoryData::Instance().GetGachaCardInfo(eCardType::EnergyCore, "energycore")->qty, 2);
}

}  // namespace
