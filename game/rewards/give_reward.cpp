#include "game/rewards/give_reward.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/career/smart_reward_system.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/owned_anims.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_data.h"

using enum eRewardType;

namespace {

bool GiveRobot(const std::string& code) {
  const auto robot = RewardCodes::ReadRobot(code);
  if (!robot || !CRobotsInfo::IsLegendRobot(robot->name) ||
      !CRobotsInfo::Instance().GetRobotInfo(robot->name, robot->league)) {
    return false;
  }
  COwnedRobotsInfo& owned = COwnedRobotsInfo::Instance();
  if (!owned.IsRobotOwned(robot->name)) {
    owned.AddRobotInOwnedList(robot->name, robot->league);
    return true;
  }
  owned.UpgradeRobotDuplicationToStage(robot->name, robot->league, eRobotPurchaseType::NONE);
  const UserData& user = UserData::Instance();
  if (user.m_objSelectedRobot && user.PlayerRobotName() == robot->name) user.m_objSelectedRobot->UpdateAps();
  return true;
}

bool GivePart(const std::string& code) {
  const auto part = RewardCodes::ReadPart(code);
  if (!part || !CRobotsInfo::Instance().m_dictParts.Find(CPart::Key(part->robot, part->part, part->league)))
    return false;
  COwnedPartsInfo& owned = COwnedPartsInfo::Instance();
  owned.AddPartInOwnedList(part->robot, part->part, part->league, part->element);
  owned.SaveDataToPrefs();
  return true;
}

bool GiveMoves(const std::string& code, int quantity) {
  const auto move = RewardCodes::ReadMove(code);
  if (!move || !CRobotsInfo::Instance().m_robot_info.Find(move->robot)) return false;
  OwnedAnims& owned = OwnedAnims::Instance();
  owned.AddAnimInOwnedList(move->move, move->robot, quantity);
  owned.SaveAnimDataToPrefs();
  return true;
}

bool GiveCurrency(const std::string& code, int quantity) {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (Globals::Contains(code, "coin")) {
    purse.AddCoins(quantity);
  } else if (Globals::Contains(code, "cash")) {
    purse.AddCash(quantity);
  } else {
    return false;
  }
  return true;
}

bool GiveModules(const std::string& code, int quantity) {
  const auto element = RewardCodes::ReadElement(code);
  if (element) UserData::Instance().m_objBalance.AddElementalCurrency(*element, quantity);
  return element.has_value();
}

/// `robot` is a placeholder when it is to be chosen now.
bool GiveCores(std::string& robot, int quantity) {
  if (Globals::Equals(robot, "core")) robot = SmartRewardSystem::Instance().GetRobotCoreName();
  if (!CRobotsInfo::Instance().m_robot_info.Find(Globals::ToLower(robot))) return false;
  UserData::Instance().m_objBalance.AddRobotCores(robot, quantity);
  return true;
}

bool GiveCard(eCardType type, const std::string& item, const std::string& subItem, int quantity) {
  GachaInventoryData::Instance().AddGachaCard({.cardType = type, .item = item, .subItem = subItem, .qty = quantity});
  return true;
}

bool GiveBoost(const std::string& code, int quantity) {
  const std::string boost = Globals::GetRewardItemString(Globals::GetBoostOfReward(code));
  return !boost.empty() && GiveCard(eCardType::Booster, boost, "", quantity);
}

bool GiveMod(const std::string& code, int quantity) {
  const auto mod = RewardCodes::ReadMod(code);
  return mod && GiveCard(eCardType::Mod, std::to_string(static_cast<int>(mod->mod)),
                         std::to_string(static_cast<int>(mod->potency)), quantity);
}

bool Give(RewardItem& item) {
  const std::string& code = item.m_name;
  const int quantity = item.m_quantity;
  switch (item.m_type) {
    case Legend:
      return GiveRobot(code);
    case Parts:
      return GivePart(code);
    case Boost:
      return GiveBoost(code, quantity);
    case Currency:
      return GiveCurrency(code, quantity);
    case Energycore:
      return GiveCard(eCardType::EnergyCore, "energycore", "", quantity);
    case Modules:
      return GiveModules(code, quantity);
    case Moves:
      return GiveMoves(code, quantity);
    case Shards:
      return GiveCard(eCardType::Shards, "shards", "", quantity);
    case PvPEnergycore:
      return GiveCard(eCardType::PvPEnergyCore, "pvpenergycore", "", quantity);
    case Steel:
      UserData::Instance().m_objBalance.AddSteel(quantity);
      return true;
    case Mod:
      return GiveMod(code, quantity);
    case Core:
      return GiveCores(item.m_name, quantity);
    default:
      return false;
  }
}

}  // namespace

std::optional<RewardItem> GiveReward(const RewardItem& item) {
  const bool comesAlone = item.m_type == Legend || item.m_type == Parts;
  if ((item.m_quantity < 1 && !comesAlone) || item.m_type == Box || item.m_type == Byor) return {};
  const Preferences::Hold together(Preferences::Shared());
  RewardItem given = item;
  if (Give(given)) return given;
  LogError("A reward is left out, as its code names nothing that there is: {}", item.ToString());
  return {};
}

GivenRewards GiveRewards(const std::vector<RewardItem>& rewards) {
  const Preferences::Hold together(Preferences::Shared());
  const bool wasDuplicated = Globals::bIsRobotDuplicated;  // and the player is still to be told
  GivenRewards given;
  for (RewardItem item : rewards) {
    const bool isPart = item.m_type == Parts;
    if (isPart && std::ranges::count(item.m_name, '-') == 1) item.m_name += "-BRONZE";
    for (int copy = 0; copy < (isPart ? item.m_quantity : 1); ++copy) {
      Globals::bIsRobotDuplicated = false;
      if (const auto received = GiveReward(item)) given.items.push_back(*received);
      given.duplicatedRobots += Globals::bIsRobotDuplicated;
    }
  }
  Globals::bIsRobotDuplicated = wasDuplicated || given.duplicatedRobots > 0;
  return given;
}
