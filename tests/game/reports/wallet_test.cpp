// The events "Wallet", as analytics get them.
#include "device/native_library.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/arena/fight_mode.h"
#include "game/career/career_notes.h"
#include "game/career/chosen_fight.h"
#include "game/career/ladder.h"
#include "game/garage/upgrade/upgrade_item.h"
#include "game/reports/fight_reports.h"
#include "game/reports/reward_reports.h"
#include "game/reports/spending_reports.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/store/offers/contextual_offer_info.h"
#include "game/store/offers/contextual_offer_sale.h"
#include "game/store/popups/contextual_ministore_popup_screen.h"
#include "game/store/store_reports.h"
#include "tests/game/robots/catalogue.h"

namespace {

using namespace PlayerWalletQVA;
using enum eRewardType;

class Wallet : public CatalogueTest {
 protected:
  Wallet() {
    Catalogue();
    COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::GOLD);
    UserData::Instance().SetPlayerRobotName("vantor");
    SetCoins(1200);
  }
  static void SetCoins(int coins) {
    PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
    purse.AddCoins(coins - purse.Coins());
  }
  /// These slots of each event since the last call: "REWARDBOX;1|ROBOT_ADDED;-1".
  static std::string Take(std::initializer_list<size_t> slots) {
    static size_t seen = 0;
    std::vector<std::string> events;
    const auto& calls = NativeLibrary::Calls();
    for (; seen < calls.size(); ++seen) {
      if (calls[seen].operation != "_SendEvent" || calls[seen].arguments[0] != "Wallet") continue;
      const std::vector<std::string> all = Globals::Split(calls[seen].arguments[1], ';');
      EXPECT_EQ(all.size(), 27) << calls[seen].arguments[1];  // the last one is behind the last separator
      std::vector<std::string> chosen;
      for (const size_t slot : slots) chosen.push_back(slot < all.size() ? all[slot] : "?");
      events.push_back(fmt::format("{}", fmt::join(chosen, ";")));
    }
    return fmt::format("{}", fmt::join(events, "\n"));
  }
  static std::string LastFight() {
    SetFightModePlayed();
    return LastModePlayed() + "/" + LastSubModePlayed() + "/" + LastFightPlayed();
  }
  static void Build(int slot) {
    std::array<int, 6> copies{};
    for (size_t i = 0; i < copies.size(); ++i) {
      copies[i] = COwnedPartsInfo::Instance().AddPartInOwnedList("hexley", static_cast<eBodyPartType>(i),
                                                                 eLeague::BRONZE, eElement::NONE);
    }
    std::array<std::string, 6> robots;
    robots.fill("hexley");
    std::array<eElement, 6> elements;
    elements.fill(eElement::NONE);
    Globals::CreateNewByorRobot(slot, robots, {}, elements, copies, "MINE");
  }
};

TEST_F(Wallet, DescribesGoods) {
  GachaInventoryData::Instance().AddGachaCard({.cardType = eCardType::Mod, .item = "3", .subItem = "1", .qty = 4});
  const std::pair<RewardItem, const char*> cases[] = {
      {{Currency, "coin", 5}, "currency_silver,,,1200"},
      {{Currency, "pearls", 5}, ",,,-1"},
      {{Legend, "kordath-GOLD", 1}, "robot,legend_kordath,gold_*,-1"},
      {{Legend, "kordath", 1}, "robot,,,-1"},
      {{Legend, "nobody-GOLD", 1}, "robot,legend_nobody,,-1"},
      {{Parts, "kordath-R_HANDS-ELEMENTAL-ICE", 1}, "parts_r_hands,legend_kordath,elemental_*,-1"},
      {{Parts, "kordath-WINGS-GOLD", 1}, ",,,-1"},
      {{Moves, "kordath-SPECIAL_MOVE_2", 1}, "moves_special_move_2,legend_kordath,,-1"},
      {{Byor, "RUSTY-2-314", 1}, "robot,legend_rusty,stage0_314,-1"},
      {{Modules, " ICE ", 5}, "modules,ice,,0"},
      {{Boost, "fullhealth", 1}, "boost,fullhealth,,0"},
      {{Mod, "3_1", 1}, "mod,3_1,,4"},
      {{Mod, "3", 1}, "mod,3,,-1"},
      {{Core, "Hexley", 1}, "core,legend_hexley,,0"},
      {{Box, "tag_box", 1}, "box,,,-1"},
  };
  for (const auto& [item, expected] : cases) {
    std::string rating = GetItemStageRating(item);
    if (const size_t rank = rating.find('_'); item.m_type != Byor && rank != rating.npos) {
      EXPECT_GT(Globals::ConvertToInt(rating.substr(rank + 1)), 0);
      rating.replace(rank + 1, rating.npos, "*");
    }
    EXPECT_EQ(fmt::format("{},{},{},{}", GetItemType(item), GetItemName(item), rating, GetBalance(item)), expected)
        << item.ToString();
  }
}

TEST_F(Wallet, TellsOfEachThingInABoxAndOfRobotsOnceMore) {
  SendRewardBoxQVA({"", "", {{Currency, "coin", 500}, {Legend, "kordath-GOLD", 1}, {Parts, "hexley-HEAD-SILVER", 1}}});
  EXPECT_EQ(Take({0, 1, 5, 15, 16, 17, 18}),
            "REWARDBOX;;;Source;1;500;1200\n"
            "REWARDBOX;;legend_kordath;Source;-1;1;-1\n"
            "ROBOT_ADDED;REWARDBOX;legend_kordath;-1;-1;-1;-1\n"
            "REWARDBOX;;legend_hexley;Source;-1;1;-1");
  SendInboxRewardsQVA({Currency, "cash", 1}, "Daily Reward; Rank Reward");
  SendInboxRewardsQVA({Currency, "cash", 1}, "daily reward");
  EXPECT_EQ(Take({1, 2, 16}), "Rank Reward;Daily Reward, Rank Reward;3\nInbox;daily reward;3");
}

TEST_F(Wallet, SumsThePlayersRobotsUpOnce) {
  Build(1);
  SendPlayerSummaryQVA();
  SendPlayerSummaryQVA();
  EXPECT_EQ(Take({0, 1, 2, 3, 5, 7, 15, 20}), "PLAYER_SUMMARY;1;1;0;1;0;-1;-1");
}

TEST_F(Wallet, NamesThePlaceOfAFight) {
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_FightTier = 2;
  FightModePlayed = eGameModes::FREESPARRING;
  CareerNotes::eSelDifficulty = eFreeSparringDifficulty::MEDIUM;
  EXPECT_EQ(LastFight(), "Career/Free Sparring/Region3_Amateur");

  // The last fight of a ladder stays the current one when it is won.
  ChosenFight::SetSelectedMode(eGameModes::LADDER);
  const int last = LadderHandler::Instance().Of(0).GetMaxLadderFights();
  for (int number = 1; number <= last; ++number) {
    ASSERT_TRUE(ChosenFight::Prepare());
    fight.m_ePlayerWon = ePlayerType::USER_ROBOT;
    Ladder::IncrementLadderFight(0);
    EXPECT_EQ(LastFight(), fmt::format("Career/Time Attack/Region1_Fight{}", number));
  }

  IsUpgradeFromGarage = true;
  FightModePlayed = eGameModes::TOURNAMENT;
  EXPECT_EQ(GetGameMode() + GetSubGameMode() + GetFightName(), fmt::format("CareerTime AttackRegion1_Fight{}", last));
  IsUpgradeFromGarage = false;

  for (const eGameModes mode : {eGameModes::CHALLENGE, eGameModes::PVP}) {
    FightModePlayed = mode;
    EXPECT_EQ(GetFightName(), "") << "nothing is chosen there";
  }

  struct Foreign final : FightMode {
    Foreign() : FightMode({eGameModes::LIVE_EVENTS}) {}
    std::string SubGameMode() const override { return "Fists|Fury_EASY"; }
    std::string FightName() const override { return "7"; }
  } const s_foreign;
  FightModePlayed = eGameModes::LIVE_EVENTS;
  EXPECT_EQ(LastFight(), "Live Event/Fists Fury_EASY/7");
}

TEST_F(Wallet, TellsOfAFightThatThePlayerQuits) {
  ChosenFight::SetSelectedMode(eGameModes::TOURNAMENT);
  ASSERT_TRUE(ChosenFight::Prepare());
  FightAnalysisData::Instance().m_fightDifficulty = 0.6f;
  FightAnalysisData::Instance().m_PlayerBuff = eTappableBuff::DOUBLE_DAMAGE;
  Globals::opponentRobot = std::make_shared<RobotInfo>("kordath");
  FightMode::Current().ReportQuit();
  EXPECT_EQ(Take({0, 1, 2, 3, 4, 5, 7, 8, 11, 15, 16, 17, 18, 20, 24}),
            "FIGHT_END;Career;Tournament;Region1_Fight1;Quit;legend_vantor;double_damage;-1;medium;;;;;-1;"
            "legend_kordath");
}

TEST_F(Wallet, TellsWhatThePlayerPaysAroundFights) {
  FightModePlayed = eGameModes::DAILYBATTLE;
  Globals::playerRobot = UserData::Instance().m_objSelectedRobot;
  SendHealthkitQVA(Gold_sink, Payment{"3", 40, 60});
  SendHealthkitQVA(Ad);
  SendTagHealthkitQVA(Ad, {"a|b|c", "", 3}, false);
  EXPECT_EQ(Take({0, 2, 4, 5, 7, 15, 16, 17, 18, 19}),
            "HEALTH_KIT;Daily Battle;Gold_Sink;legend_vantor;Heal_1;Sink;3;40;60;-1\n"
            "HEALTH_KIT;Daily Battle;Ad;legend_vantor;Heal_1;-1;-1;-1;-1;-1\n"
            "HEALTH_KIT;Daily Battle;Ad;a|b|c;Heal_3;-1;-1;-1;-1;-1");
}

TEST_F(Wallet, TellsOfRostersInTheirOwnLetters) {
  Build(1);
  const RosterWords words = DescribeRoster(PlayerRobotInfo::AllThatCanFight());
  EXPECT_EQ(words.robots, "Legend_vantor|Playerbot_1");
  EXPECT_TRUE(words.stages.starts_with("GOLD_") && words.stages.find("|Stage0_") != std::string::npos) << words.stages;
}

TEST_F(Wallet, TellsOfStoresAndOffers) {
  SetStoreQVA_ScreenName("PreFight_Screen");
  FightModePlayed = eGameModes::DAILYBATTLE;
  ContextualMinistorePopupScreen::m_sClickedProductType = "Upsell";
  SendStoreSinkQVA(kMiniStore, "pack");
  SendStoreSourceQVA(kStore, "pack", {Currency, "coin", 300});
  EXPECT_EQ(Take({0, 1, 2, 3, 4, 8, 15, 16, 17, 18}),
            "STORE;pack;PreFight_Screen;Career_Daily Battle;;1;Sink;20;-1;-1\n"
            "STORE;pack;PreFight_Screen;Career_Daily Battle;currency_silver;;Source;1;300;1200");

  const auto offer = std::make_shared<ContextualOfferInfo>();
  offer->m_sCOfferKey = "K";
  offer->m_eDealType = eDealType::ONE_TIME;
  offer->m_ePlacement = ePlacement::MAIN_MENU;
  offer->m_eCostType = eCostType::IAP;
  offer->m_sPackContents = "kordath-GOLD_hexley-GOLD_";
  SendContextualOfferQVA(*offer, ContextualOfferSale(offer));
  EXPECT_EQ(Take({0, 1, 2, 5, 7, 15, 16, 17, 18}),
            "STORE;K;Home_Screen;;OT;Sink;20;-1;None\n"
            "STORE;K;Home_Screen;legend_kordath;OT;Source;-1;-1;-1\n"
            "ROBOT_ADDED;STORE;;legend_kordath;;-1;-1;-1;-1\n"
            "STORE;K;Home_Screen;legend_hexley;OT;Source;-1;-1;-1\n"
            "ROBOT_ADDED;STORE;;legend_hexley;;-1;-1;-1;-1");

  SendContextualOfferUpgradeQVA(*offer, PlayerWalletUpgradeType::Stage);
  EXPECT_EQ(Take({0, 1, 2, 3, 4, 9}), "OFFER_UPGRADE;Home_Screen;K;OT;robot;Stage");
  Build(1);
  UserData::Instance().SetPlayerRobotName("custom_robot_1_1");
  SendContextualOfferUpgradeQVA(*offer, PlayerWalletUpgradeType::Stage);
  EXPECT_EQ(Take({4, 5, 7, 9}),
            "part_head;legend_hexley;playerbot_1;Grade\n"
            "part_torso;legend_hexley;playerbot_1;Grade\n"
            "part_r_hands;legend_hexley;playerbot_1;Grade\n"
            "part_l_hands;legend_hexley;playerbot_1;Grade\n"
            "part_r_legs;legend_hexley;playerbot_1;Grade\n"
            "part_l_legs;legend_hexley;playerbot_1;Grade");
}

}  // namespace
