// How rewards are paid, alone and in boxes.
#include "game/rewards/reward_system.h"

#include "game/career/smart_reward_system.h"
#include "game/rewards/daraz_parts.h"
#include "game/rewards/give_reward.h"
#include "game/rewards/upper_rewards.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/owned_anims.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum eRewardType;

class Rewards : public CatalogueTest {
 protected:
  Rewards() {
    Catalogue();
    s_events.clear();
    UpperGame::SendEvent = [](const std::string& name, const std::string& details, const std::string& currency,
                              const std::string& amount, const std::string& balance) {
      s_events.push_back(fmt::format("{}|{}|{}|{}|{}", name, details, currency, amount, balance));
    };
  }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static int Cards(eCardType type, const char* item, const char* subItem = "") {
    const auto card = GachaInventoryData::Instance().GetGachaCardInfo(type, item, subItem);
    return card ? card->qty : 0;
  }
  static RewardBox Claim(std::vector<RewardItem> items) {
    return RewardSystem::Instance().Claim({"BOX", "", std::move(items)}, false);
  }

  static inline std::vector<std::string> s_events;
};

TEST_F(Rewards, AllKindsLast) {
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  const RewardBox received = Claim({{Legend, "hestor-SILVER", 1},
                                    {Legend, "vantor-GOLD", 1},
                                    {Parts, "kordath-r_hands-GOLD", 1},
                                    {Boost, "FullHealth", 2},
                                    {Currency, "Coin", 500},
                                    {Currency, "cash", 7},
                                    {Energycore, "Energycore", 1},
                                    {Energycore, "none", 1},
                                    {Modules, "ice", 4},
                                    {Moves, "Kordath-heavy_move_2", 3},
                                    {Shards, "", 5},
                                    {PvPEnergycore, "", 6},
                                    {Steel, "", 9},
                                    {Mod, "3_1", 2},
                                    {Core, "Kordath", 8}});
  EXPECT_EQ(received.m_rewardItems.size(), 15u);
  EXPECT_EQ(Errors(), "");
  for (int reading = 0; reading < 2; ++reading) {
    EXPECT_EQ(COwnedRobotsInfo::Instance().GetOwnedRobotInfo("hestor")->m_eCurrLeague, eLeague::SILVER);
    EXPECT_EQ(COwnedRobotsInfo::Instance().GetOwnedRobotInfo("vantor")->m_eCurrLeague, eLeague::GOLD);
    EXPECT_TRUE(
        COwnedPartsInfo::Instance().IsPartOwned("kordath", eBodyPartType::R_HANDS, eLeague::GOLD, eElement::NONE));
    EXPECT_EQ(Cards(eCardType::Booster, "fullhealth"), 2);
    EXPECT_EQ(Purse().Coins(), 500);
    EXPECT_EQ(Purse().Cash(), 7);
    EXPECT_EQ(Cards(eCardType::EnergyCore, "energycore"), 2);
    EXPECT_GE(Purse().Ice(), 4);  // the second vantor may have brought more
    const auto* move = OwnedAnims::Instance().GetOwnedAnim("kordath", eCustomRobotAnimTypes::HEAVY_MOVE_2);
    ASSERT_TRUE(move);
    EXPECT_EQ(move->m_iRemCnt, 3);
    EXPECT_EQ(Cards(eCardType::Shards, "shards"), 5);
    EXPECT_EQ(Cards(eCardType::PvPEnergyCore, "pvpenergycore"), 6);
    EXPECT_EQ(Purse().Steel(), 9);
    EXPECT_EQ(Cards(eCardType::Mod, "3", "1"), 2);
    EXPECT_EQ(Purse().GetRobotCores("kordath"), 8);
    CustomPlayerPref::OnSaveReplaced();  // all read it again
  }
}

TEST_F(Rewards, ARobotIsChosenForItsCores) {
  const RewardBox received = Claim({{Currency, "coin", 100}, {Core, " core", 5}, {Steel, "", 50}});
  ASSERT_EQ(received.m_rewardItems.size(), 3u);
  const std::string& robot = received.m_rewardItems[1].m_name;
  EXPECT_TRUE(Catalogue().m_robot_info.Find(robot)) << robot;
  EXPECT_EQ(Purse().GetRobotCores(robot), 5);
  EXPECT_EQ(Purse().Coins(), 100);
  EXPECT_EQ(Purse().Steel(), 50);
}

TEST_F(Rewards, PartsHaveAnElementOnlyInTheElementalLeague) {
  Claim({{Parts, "kordath-R_HANDS-ELEMENTAL-ICE", 1}, {Parts, "daraz-HEAD-GOLD-FIRE", 0}});
  const COwnedPartsInfo& owned = COwnedPartsInfo::Instance();
  EXPECT_TRUE(owned.IsPartOwned("kordath", eBodyPartType::R_HANDS, eLeague::ELEMENTAL, eElement::ICE));
  EXPECT_TRUE(owned.IsPartOwned("daraz", eBodyPartType::HEAD, eLeague::GOLD, eElement::NONE));
  EXPECT_EQ(int{Globals::DarazPartsOwned}, 1 << static_cast<int>(eLeague::GOLD));
}

TEST_F(Rewards, WhatIsNoRewardGivesNothing) {
  for (const RewardItem& broken : std::initializer_list<RewardItem>{{Legend, "vantor", 1},
                                                                    {Legend, "nobody-GOLD", 1},
                                                                    {Legend, "custom-GOLD", 1},
                                                                    {Legend, "vantor-MAX", 1},
                                                                    {Parts, "kordath-TAIL-GOLD", 1},
                                                                    {Parts, "zozav-HEAD-GOLD", 1},
                                                                    {Parts, "kordath-HEAD-ELEMENTAL-WATER", 1},
                                                                    {Boost, "speed", 1},
                                                                    {Currency, "gold", 1},
                                                                    {Modules, "", 1},
                                                                    {Moves, "vantor-DANCE", 1},
                                                                    {Mod, "3", 1},
                                                                    {Mod, "6_0", 1},
                                                                    {Core, "nobody", 1}}) {
    EXPECT_FALSE(GiveReward(broken)) << broken.ToString();
    EXPECT_NE(Errors(), "") << broken.ToString();
  }
  for (const eRewardType type :
       {Boost, Currency, Energycore, Modules, Moves, Shards, PvPEnergycore, Steel, Mod, Core}) {
    EXPECT_FALSE(GiveReward({type, "coin", -3}));
  }
  EXPECT_FALSE(GiveReward({Box, "T1_BOSS", 1}));
  EXPECT_TRUE(COwnedRobotsInfo::Instance().GetOwnedRobotsList().IsEmpty());
  EXPECT_TRUE(COwnedPartsInfo::Instance().m_dictOwnedParts.IsEmpty());
  EXPECT_TRUE(GachaInventoryData::Instance().GetGachaInventoryDataList().empty());
  EXPECT_EQ(Purse().Steel(), 0);
}

TEST_F(Rewards, ABrokenLineOfTheTableLosesOnlyWhatCannotBeRead) {
  WriteTable(
      "tag_rewards.txt",
      "  # comment\n\nb1, node, currency, coin, 500, Prize, x, 1, Steel, , 2.5, Steel, , 3, Parts, daraz-HEAD-GOLD\n"
      "b2,node\nb1,other,Steel,,1\nb3\n");
  RewardSystem& rewards = RewardSystem::Instance();
  auto box = rewards.GetRewardBox("b1");
  ASSERT_TRUE(box);
  EXPECT_EQ(box->ToString(), "ID b1, Type node, Count 2");
  EXPECT_EQ(box->m_rewardItems[1].ToString(), "Type Steel, Name , Qty 3");
  box->m_rewardItems.clear();
  EXPECT_EQ(rewards.GetRewardBox("b1")->m_rewardItems.size(), 2u);
  EXPECT_EQ(rewards.GetAllByBoxType("node").size(), 2u);
  EXPECT_FALSE(rewards.GetRewardBox("b3"));
  const std::string errors = Errors();
  EXPECT_EQ(std::ranges::count(errors, '\n'), 4) << errors;
}

TEST_F(Rewards, AnalyticsHearOfABox) {
  const std::string fight = "TOURNAMENT;R1_Fight_5;T1_BOSS;";
  UpperGame::ClaimRewardBox("T1_BOSS", "TOURNAMENT", "R1_Fight_5");
  std::erase_if(s_events, [](const std::string& event) { return !event.starts_with("Reward_Box"); });
  EXPECT_EQ(s_events,
            (std::vector<std::string>{"Reward_Box_Collected|" + fight + "Currency;coin;600;;;;;Source|1|600|600",
                                      "Reward_Box_Collected|" + fight + "Boost;fullhealth;1;;;;;|||",
                                      "Reward_Box_Collected|" + fight + "Parts;daraz-HEAD-BRONZE;1;;;;;|||",
                                      "Reward_Box_Collected|" + fight + "Energycore;energycore;5;;;;;|||"}));
  EXPECT_TRUE(UpperGame::ClaimRewardBox("NO_BOX", "", "").m_boxID.empty());

  UpperRewards::GetTeamFight = [] { return UpperRewards::TeamFight{"TAG_LADDER_1", "4"}; };
  RewardSystem& rewards = RewardSystem::Instance();
  for (const char* id : {"TAG0_A", "TAG0_C"}) rewards.m_PlayerRewardBoxes.push_back(*rewards.GetRewardBox(id));
  s_events.clear();
  rewards.ClaimAllBoxes();
  std::erase_if(s_events, [](const std::string& event) { return !event.starts_with("Tag_Team"); });
  const std::string boxes = "tag_ladder_1;Fight_4.Reward_Stat;TAG0_A|TAG0_C;;;;;;;;Source";
  EXPECT_EQ(s_events, (std::vector<std::string>{"Tag_Team_Fight_Reward_Cash|" + boxes + "|3|5|5",
                                                "Tag_Team_Fight_Reward|" + boxes + "|1|2700|3300"}));
  EXPECT_EQ(rewards.m_PlayerRewardBoxes.size(), 2u);
}

}  // namespace
