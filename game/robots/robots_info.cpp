#include "game/robots/robots_info.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "game/robots/built_robots.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/game_debug.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_text.h"

namespace {

template <class Record>
const Record* Draw(const std::vector<const Record*>& records) {
  return records.empty() ? nullptr : records[static_cast<size_t>(Random::Range(0, static_cast<int>(records.size())))];
}

APS StrengthAt(const CatalogueRecord* record, eUpgradeStage stage, const std::string& key) {
  if (record && stage >= eUpgradeStage::Base && stage < eUpgradeStage::MAX_STAGE) {
    return record->GetUpgradeStageInfo(stage).m_objStageAps.Renewed();
  }
  LogError("The catalogue has no {} at {}", key, NameOf(stage));
  return {};
}

/// Adds up the stages of each league on the way, and the transforms between them. `recordOf` may answer null.
template <class RecordOf>
std::optional<GameCurrency> CostOfWay(RecordOf recordOf, int stage, eLeague from, int toStage, eLeague to) {
  if (from >= to) {
    QV::Debug::Debug::LogError("Upgragde stage/leage must be greater");
    return std::nullopt;
  }
  GameCurrency cost;
  ++stage;
  for (int number = static_cast<int>(from); number <= static_cast<int>(to); ++number) {
    const auto league = static_cast<eLeague>(number);
    const CatalogueRecord* record = recordOf(league);
    if (!record) continue;
    for (; stage <= kLastStage && !(league == to && stage > toStage); ++stage) {
      const GameCurrency& price = record->GetUpgradeStageInfo(stage).m_objPrice;
      cost.AddCash(price.Cash());
      cost.AddCoins(price.Coins());
    }
    if (league < to) {
      cost.AddCash(Globals::GetGoldValue(record->m_objTransformCost.Coins()));
      cost.AddCoins(record->m_objTransformCost.Coins());
      stage = 1;
    }
  }
  return cost;
}

/// A percentage of an amount, without the fraction.
int Share(int amount, int percent) {
  return static_cast<int>(static_cast<float>(amount) * static_cast<float>(percent) / 100);
}

}  // namespace

CRobotsInfo& CRobotsInfo::Instance() {
  static auto* instance = new CRobotsInfo;  // its loading may still run when the program ends
  return *instance;
}

void CRobotsInfo::Init(std::function<void()> onInitComplete) {
  m_onInitComplete = std::move(onInitComplete);
  m_state = eCatalogueState::LOADING;
  LoadRobotData();
}

void CRobotsInfo::LoadNow() {
  if (m_state == eCatalogueState::CREATED) Init();
  m_state.wait(eCatalogueState::LOADING);
}

// ---- One robot or part ----

const CPart* CRobotsInfo::GetPartInfo(std::string_view robotName, eBodyPartType partType, eLeague league) const {
  const CPart* part = m_dictParts.Find(CPart::Key(robotName, partType, league));
  return part ? part : m_dictParts.Find(CPart::Key("vantor", partType, league));
}

const CRobot* CRobotsInfo::GetRobotInfo(std::string_view robotName, eLeague league) const {
  return m_dictRobots.Find(CRobot::Key(robotName, league));
}

APS CRobotsInfo::GetPartAPS(std::string_view robotName, eBodyPartType partType, eLeague league,
                            eUpgradeStage stage) const {
  const std::string key = CPart::Key(robotName, partType, league);
  return StrengthAt(m_dictParts.Find(key), stage, key);
}
APS CRobotsInfo::GetRobotAPS(std::string_view robotName, eLeague league, eUpgradeStage stage) const {
  const std::string key = CRobot::Key(robotName, league);
  return StrengthAt(m_dictRobots.Find(key), stage, key);
}

bool CRobotsInfo::IsLegendRobot(std::string_view robotName) { return robotName.find("custom") == robotName.npos; }

eTier CRobotsInfo::GetRobotTier(std::string_view robotName) const {
  const RobotCommonInfo* robot = m_robot_info.Find(Globals::ToLower(robotName));
  return robot ? robot->tier : eTier::UW1;
}
eRobotCategory CRobotsInfo::GetRobotCategory(std::string_view robotName) const {
  const RobotCommonInfo* robot = m_robot_info.Find(Globals::ToLower(robotName));
  return robot ? robot->eRoboCategory : eRobotCategory::NONE;
}

std::string CRobotsInfo::GetRobotAbbreviation(std::string_view robotName) const {
  for (const auto& [name, robot] : m_robot_info) {
    if (Globals::Equals(name, robotName)) return robot.robot_name_abbr;
  }
  return "";
}
std::string CRobotsInfo::GetRobotNameForAbbr(std::string_view abbreviation) const {
  if (Globals::Equals(abbreviation, "AP1")) abbreviation = "AP";  // old saves
  for (const auto& [name, robot] : m_robot_info) {
    if (Globals::Equals(robot.robot_name_abbr, abbreviation)) return name;
  }
  return "";
}

std::string CRobotsInfo::GetRobotNameForIAP(std::string_view productId) const {
  std::string found;
  for (const auto& [key, robot] : m_dictRobots) {
    if (!productId.empty() && robot.m_sInAppId == productId) found = key;
  }
  return found;
}

bool CRobotsInfo::IsOnlyLegend(std::string_view robotName) {
  return Globals::isNotHaveByorParts(Globals::ToLower(robotName));
}

int CRobotsInfo::GetAbilityUnlockStage(std::string_view robotName, eExclusiveRobotAbility ability) const {
  for (const auto& [key, robot] : m_dictRobots) {
    if (!Globals::Equals(robot.m_sRobotName, robotName)) continue;
    const std::vector<std::string> values = Globals::Split(robot.m_AbilityValue, '|');
    const auto value = [&](size_t place) { return place < values.size() ? Globals::ConvertToInt(values[place]) : -1; };
    const bool isThere = ability == eExclusiveRobotAbility::LAST_STAND    ? value(0) != -1 && value(1) != -1
                         : ability == eExclusiveRobotAbility::SECOND_WIND ? value(2) != -1 && value(3) != -1
                                                                          : value(4) >= 2;
    if (isThere && ability != eExclusiveRobotAbility::NONE) return static_cast<int>(robot.m_eLeague);
  }
  return -1;
}

// ---- Lists ----

std::vector<const CPart*> CRobotsInfo::GetPartsInfoList(eBodyPartType partType, eLeague league) const {
  std::vector<const CPart*> parts;
  for (const auto& [key, part] : m_dictParts) {
    if (part.m_bIsAvailable && part.m_ePartType == partType && part.m_eLeague == league) parts.push_back(&part);
  }
  return parts;
}

std::vector<const CRobot*> CRobotsInfo::GetRobotsList(eLeague league) const {
  std::vector<const CRobot*> robots;
  for (const auto& [key, robot] : m_dictRobots) {
    if (robot.bLegendary && robot.m_bIsAvailableInStore && robot.m_eLeague == league) robots.push_back(&robot);
  }
  return robots;
}

std::vector<const CRobot*> CRobotsInfo::GetNonOwnedRobotsList(eLeague league) const {
  std::vector<const CRobot*> robots = GetRobotsList(league);
  std::erase_if(robots, [](const CRobot* robot) {
    const std::string& name = robot->m_sRobotName;
    return COwnedRobotsInfo::Instance().IsRobotOwned(name) || Globals::IsPromoRobot(name) ||
           Globals::IsExclusiveRobot(name);
  });
  return robots;
}

std::vector<const RobotCommonInfo*> CRobotsInfo::GetRobotsFromCategory(eRobotCategory category) const {
  std::vector<const RobotCommonInfo*> robots;
  for (const auto& [name, robot] : m_robot_info) {
    if (robot.eRoboCategory == category && !IsOnlyLegend(name) && !Globals::IsPromoRobot(name)) {
      robots.push_back(&robot);
    }
  }
  return robots;
}

const RobotCommonInfo* CRobotsInfo::GetRandomRobotPartFromCategory(eRobotCategory category) const {
  return Draw(GetRobotsFromCategory(category));
}

const CRobot* CRobotsInfo::GetRandomRobotFromCategory(eRobotCategory category, eLeague league) const {
  std::vector<const CRobot*> robots;
  for (const auto& [key, robot] : m_dictRobots) {
    const std::string& name = robot.m_sRobotName;
    if (robot.m_eLeague == league && robot.m_bIsAvailableInStore && !Globals::Equals(name, "zozav") &&
        !Globals::IsPromoRobot(name) && GetRobotCategory(name) == category) {
      robots.push_back(&robot);
    }
  }
  return Draw(robots);
}

// ---- Prices ----

int CRobotsInfo::GetConversionCost(eBodyPartType partType, eRobotCategory category) const {
  static constexpr size_t kGroups[] = {0, 1, 2, 2, 3, 3};
  const auto part = static_cast<size_t>(partType);
  const auto row = static_cast<size_t>(category);
  return part < std::size(kGroups) && row < m_arrElCoversionCost.size() ? m_arrElCoversionCost[row][kGroups[part]] : 0;
}

std::optional<GameCurrency> CRobotsInfo::GetLeagueUpgradeCost(std::string_view robotName, int eFromStage,
                                                              eLeague eFromLeague, int eToStage,
                                                              eLeague eToLeague) const {
  std::optional<GameCurrency> cost = CostOfWay([&](eLeague league) { return GetRobotInfo(robotName, league); },
                                               eFromStage, eFromLeague, eToStage, eToLeague);
  if (const CRobot* robot = GetRobotInfo(robotName, eToLeague); cost && robot) {
    cost->SubtractCash(Share(cost->Cash(), robot->m_iLeagueWiseUpgradeDisc));
    cost->SubtractCoins(Share(cost->Coins(), robot->m_iLeagueWiseUpgradeDisc));
  }
  return cost;
}

std::optional<GameCurrency> CRobotsInfo::GetPartLeagueUpgradeCost(std::string_view robotName, eBodyPartType partType,
                                                                  int eFromStage, eLeague eFromLeague, int eToStage,
                                                                  eLeague eToLeague) const {
  return CostOfWay([&](eLeague league) { return GetPartInfo(robotName, partType, league); }, eFromStage, eFromLeague,
                   eToStage, eToLeague);
}
