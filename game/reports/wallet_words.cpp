#include "game/reports/wallet_words.h"

#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_data.h"

using enum eRewardType;

namespace {

int Slot(const RobotInfo& robot) { return robot.CustomRobotData ? robot.CustomRobotData->m_custom_robot_slot : 0; }
int Rank(const RobotInfo& robot) { return robot.MyAPS().Rank(); }

std::string Lower(const std::string& text) { return Globals::ToLower(text); }

/// Field of an item's code, from 0; empty when there is none.
std::string Field(const RewardItem& item, size_t place) {
  const std::vector<std::string> fields = Globals::Split(item.m_name, '-', true);
  return place < fields.size() ? fields[place] : "";
}

std::string CardsLeft(eCardType type, std::optional<std::string_view> item = {},
                      std::optional<std::string_view> subItem = {}) {
  const auto card = GachaInventoryData::Instance().GetGachaCardInfo(type, item, subItem);
  return std::to_string(card ? card->qty : 0);
}

std::string LeagueAndRank(eLeague league, const CatalogueRecord* record) {
  if (!record) return {};
  const APS strength = record->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps.Renewed();
  return Lower(fmt::format("{}_{}", NameOf(league), strength.Rank()));
}

/// The first of the parts in the highest league.
std::string LeagueOfBuilt(const CustomRobotData& robot) {
  std::string word;
  eLeague best = eLeague::NONE;
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const eLeague league = robot.m_custom_robot_part_league[i];
    if (robot.m_custom_robot_part_info[i].empty() || league <= best) continue;
    best = league;
    word = league == eLeague::ELEMENTAL ? NameOf(robot.m_custom_robot_part_element[i]) : NameOf(league);
  }
  return Lower(word);
}

}  // namespace

// ---- Robots ----

std::string PlayerWalletQVA::GetRobotNameWalletQVA(const RobotInfo* robot) {
  if (!robot) return "playerbot_ftue";
  return robot->m_bIsCustomRobot ? fmt::format("playerbot_{}", Slot(*robot)) : Lower("legend_" + robot->m_strRobotName);
}

std::string PlayerWalletQVA::GetRobotName(std::string_view name) {
  const std::string lower = Globals::ToLower(name);
  return (CRobotsInfo::IsLegendRobot(lower) ? "legend_" : "playerbot_") + lower;
}

std::string PlayerWalletQVA::GetStageRating(const RobotInfo* robot) {
  if (!robot) return {};
  const auto owned = robot->m_bIsCustomRobot ? nullptr : COwnedRobotsInfo::Instance().FindRobot(robot->m_strRobotName);
  if (!owned && !robot->m_bIsCustomRobot) return {};
  return fmt::format("stage{}_{}", owned ? static_cast<int>(owned->m_eCurrLeague) : 0, Rank(*robot));
}

std::string PlayerWalletQVA::GetLeague(const RobotInfo* robot) {
  if (!robot) return {};
  if (robot->m_bIsCustomRobot) return robot->CustomRobotData ? LeagueOfBuilt(*robot->CustomRobotData) : "";
  const auto owned = COwnedRobotsInfo::Instance().FindRobot(robot->m_strRobotName);
  return owned ? Lower(NameOf(owned->m_eCurrLeague)) : "";
}

void PlayerWalletQVA::AddToRoster(RosterWords& words, const RobotInfo& robot) {
  const auto owned = COwnedRobotsInfo::Instance().FindRobot(robot.m_strRobotName);
  const char* separator = words.count++ == 0 ? "" : "|";
  words.robots += separator + (robot.m_bIsCustomRobot ? fmt::format("Playerbot_{}", Slot(robot))
                                                      : "Legend_" + robot.m_strRobotName);
  const std::string stage = robot.m_bIsCustomRobot ? "Stage0" : owned ? NameOf(owned->m_eCurrLeague) : "";
  words.stages += fmt::format("{}{}_{}", separator, stage, Rank(robot));
}

// ---- Goods ----

std::string PlayerWalletQVA::GetItemType(const RewardItem& item) {
  switch (item.m_type) {
    case Legend:
    case Byor:
      return "robot";
    case Parts: {
      const auto part = RewardCodes::ReadPart(item.m_name);
      return part ? Lower("parts_" + NameOf(part->part)) : "";
    }
    case Moves: {
      const auto move = RewardCodes::ReadMove(item.m_name);
      return move ? Lower("moves_" + NameOf(move->move)) : "";
    }
    case Currency:
      if (Globals::Contains(item.m_name, "coin")) return "currency_silver";
      return Globals::Contains(item.m_name, "cash") ? "currency_gold" : "";
    default:
      return Lower(NameOf(item.m_type));
  }
}

std::string PlayerWalletQVA::GetItemName(const RewardItem& item) {
  switch (item.m_type) {
    case Legend: {
      const auto robot = RewardCodes::ReadRobot(item.m_name);
      return robot ? GetRobotName(robot->name) : "";
    }
    case Parts: {
      const auto part = RewardCodes::ReadPart(item.m_name);
      return part ? GetRobotName(part->robot) : "";
    }
    case Moves: {
      const auto move = RewardCodes::ReadMove(item.m_name);
      return move ? GetRobotName(move->robot) : "";
    }
    case Byor:
      return GetRobotName(Field(item, 0));
    case Core:
      return GetRobotName(item.m_name);
    case Boost:
    case Mod:
      return Lower(item.m_name);
    case Modules: {
      const auto element = RewardCodes::ReadElement(item.m_name);
      return element ? Lower(NameOf(*element)) : "";
    }
    default:
      return {};
  }
}

std::string PlayerWalletQVA::GetItemStageRating(const RewardItem& item) {
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  if (item.m_type == Legend) {
    const auto robot = RewardCodes::ReadRobot(item.m_name);
    return robot ? LeagueAndRank(robot->league, catalogue.GetRobotInfo(robot->name, robot->league)) : "";
  }
  if (item.m_type == Parts) {
    const auto part = RewardCodes::ReadPart(item.m_name);
    return part ? LeagueAndRank(part->league, catalogue.GetPartInfo(part->robot, part->part, part->league)) : "";
  }
  const std::string rank = item.m_type == Byor ? Field(item, 2) : "";
  return rank.empty() ? "" : "stage0_" + rank;
}

std::string PlayerWalletQVA::GetBalance(const RewardItem& item) {
  switch (item.m_type) {
    case Currency:
    case Modules:
    case Steel:
    case Core: {
      const std::string balance = item.GetRewadDiscription().balance;
      return balance.empty() ? "-1" : balance;
    }
    case Boost:
      return CardsLeft(eCardType::Booster, item.m_name);
    case Energycore:
      return CardsLeft(eCardType::EnergyCore);
    case Shards:
      return CardsLeft(eCardType::Shards);
    case PvPEnergycore:
      return CardsLeft(eCardType::PvPEnergyCore);
    case Mod: {
      const std::vector<std::string> fields = Globals::Split(item.m_name, '_');
      return fields.size() > 1 ? CardsLeft(eCardType::Mod, fields[0], fields[1]) : "-1";
    }
    default:
      return "-1";
  }
}

std::string PlayerWalletQVA::GetItemNameOfOwnedRobot(const RewardItem& item) {
  const std::string robot = Field(item, item.m_type == Byor ? 1 : 0);
  if (robot.empty() || (item.m_type != Byor && item.m_type != Legend)) return {};
  return (item.m_type == Byor ? "playerbot_" : "legend_") + robot;
}

std::string PlayerWalletQVA::GetNameRobotByorBuy(const RewardItem& item) {
  const std::string robot = item.m_type == Byor ? Field(item, 2) : "";
  return robot.empty() ? "" : "playerbot_" + robot;
}
