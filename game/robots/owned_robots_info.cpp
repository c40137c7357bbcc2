#include "game/robots/owned_robots_info.h"

#include "game/robots/owned_records.h"
#include "game/robots/robots_info.h"
#include "game/state/game_debug.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"

namespace {

const CRobot& InCatalogue(std::string_view name, eLeague league) {
  if (const CRobot* robot = CRobotsInfo::Instance().GetRobotInfo(name, league)) return *robot;
  throw std::out_of_range(fmt::format("the catalogue has no {}", CRobot::Key(name, league)));
}

}  // namespace

COwnedRobotsInfo& COwnedRobotsInfo::Instance() {
  static COwnedRobotsInfo instance;
  return UpToDate(instance, &COwnedRobotsInfo::ReadDataFromPrefs);
}

// ---- The save: "hexley,2,0,1" is hexley at stage 2 of the second league with nothing on its way ----

void COwnedRobotsInfo::ReadDataFromPrefs() {
  m_dictOwnedRobots = {};
  m_unreadRecords.clear();
  const std::string data = CustomPlayerPref::GetString(Key_OwnedRobotsData);
  if (data.empty()) return;
  QV::Debug::Debug::LogWarning("READ OWNED DATA : {0}", data);
  m_unreadRecords = ReadOwnedRecords(data, "robot", [this](const std::string& record) { ReadRecord(record); });
  SaveDataToPrefs();
}

void COwnedRobotsInfo::ReadRecord(const std::string& record) {
  const TableLine line(record);
  const auto robot = std::make_shared<COwnedRobot>();
  robot->m_sRobotName = Globals::ToLower(line.Text(0));
  const int64_t deliveryTime = line.Long(2);
  const auto league = static_cast<eLeague>(line.Int(3));
  const CRobot& inCatalogue = InCatalogue(robot->m_sRobotName, league);
  robot->MoveTo(line.Int(1), league, inCatalogue);
  robot->m_lDeliveryTime = deliveryTime;
  robot->m_eStatus = deliveryTime != 0 ? eDeliveryStatus::PENDING : eDeliveryStatus::DELIVERED;
  // The tutorial shows the player how to skip the wait, so there must be something left to wait for.
  if (Globals::CurrTutorialState != eTutorialStates::UPGRADE_SKIP_WAIT_TIME) robot->FinishDelivery(inCatalogue);
  robot->m_iInstantCashDelivery = inCatalogue.GetUpgradeStageInfo(robot->m_iUpgradeStage).m_iCashForInstDelivery;

  std::shared_ptr<COwnedRobot>& owned = m_dictOwnedRobots[robot->m_sRobotName];
  if (!owned || owned->GetUpgradeCount() < robot->GetUpgradeCount()) owned = robot;
}

void COwnedRobotsInfo::SaveDataToPrefs() const {
  if (m_dictOwnedRobots.IsEmpty()) return;
  std::vector<std::string> records;
  for (const auto& [name, robot] : m_dictOwnedRobots) {
    records.push_back(fmt::format("{},{},{},{}", name, robot->m_iUpgradeStage, robot->m_lDeliveryTime,
                                  static_cast<int>(robot->m_eCurrLeague)));
  }
  records.insert(records.end(), m_unreadRecords.begin(), m_unreadRecords.end());
  CustomPlayerPref::SetString(Key_OwnedRobotsData, fmt::format("{}", fmt::join(records, "|||")), true);
}

// ---- Questions ----

std::shared_ptr<COwnedRobot> COwnedRobotsInfo::GetOwnedRobotInfo(std::string_view name) const {
  if (const auto* robot = m_dictOwnedRobots.Find(Globals::ToLower(name))) return *robot;
  throw std::out_of_range(fmt::format("the player does not own {}", name));
}

bool COwnedRobotsInfo::IsRobotOwned(std::string_view name) const {
  return m_dictOwnedRobots.Has(Globals::ToLower(name));
}

bool COwnedRobotsInfo::IsStageRobotOwned(std::string_view name, eLeague league) const {
  return IsRobotOwned(name) && GetOwnedRobotInfo(name)->m_eCurrLeague >= league;
}

// ---- Changes ----

void COwnedRobotsInfo::AddRobotInOwnedList(std::string_view name, eLeague league) {
  if (IsRobotOwned(name)) return;
  const auto robot = std::make_shared<COwnedRobot>();
  const CRobot& inCatalogue = InCatalogue(name, league);
  robot->m_sRobotName = Globals::ToLower(name);
  robot->MoveTo(0, league, inCatalogue);
  robot->m_iInstantCashDelivery = inCatalogue.GetUpgradeStageInfo(0).m_iCashForInstDelivery;
  m_dictOwnedRobots[robot->m_sRobotName] = robot;
  SaveDataToPrefs();
}

void COwnedRobotsInfo::UpgradeRobot(std::string_view name, int64_t lDeliveryDuration) {
  const auto robot = GetOwnedRobotInfo(name);
  robot->Upgrade(lDeliveryDuration, InCatalogue(name, robot->m_eCurrLeague));
  SaveDataToPrefs();
}

void COwnedRobotsInfo::UpdateRobotDeliveryTime(std::string_view name, int64_t lDeliveryTime) {
  GetOwnedRobotInfo(name)->m_lDeliveryTime = std::max<int64_t>(lDeliveryTime, 0);
  SaveDataToPrefs();
}

void COwnedRobotsInfo::UpgradeRobotToStage(std::string_view name, int upgradeStage, eLeague league) {
  const auto robot = GetOwnedRobotInfo(name);
  if (league == eLeague::NONE) league = robot->m_eCurrLeague;
  if (league < robot->m_eCurrLeague) return QV::Debug::Debug::LogError("ROBOT IS DOWNGRADING");
  robot->MoveTo(upgradeStage, league, InCatalogue(name, league));
  SaveDataToPrefs();
}

void COwnedRobotsInfo::FullUpgradeRobot(std::string_view name) { UpgradeRobotToStage(name, kLastStage); }

void COwnedRobotsInfo::TransformRobot(std::string_view name) {
  const auto robot = GetOwnedRobotInfo(name);
  const auto next = static_cast<eLeague>(static_cast<int>(robot->m_eCurrLeague) + 1);
  robot->MoveTo(0, next, InCatalogue(name, next));
  SaveDataToPrefs();
}

bool COwnedRobotsInfo::CheckForExpiedUpgradeTimers() {
  bool isAnyDelivered = false;
  for (const auto& [name, robot] : m_dictOwnedRobots) {
    isAnyDelivered |= robot->FinishDelivery(InCatalogue(name, robot->m_eCurrLeague));
  }
  if (isAnyDelivered) SaveDataToPrefs();
  return isAnyDelivered;
}
