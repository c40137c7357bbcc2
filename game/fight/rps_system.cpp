#include "game/fight/rps_system.h"

#include "game/robots/robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kTable = "parts_info/RPS_Params.txt";

}  // namespace

const RPSsystem& RPSsystem::Instance() {
  static const RPSsystem instance;
  return instance;
}

RPSsystem::RPSsystem() {
  ReadTable(kTable, [this](const TableLine& line) {
    if (line.Count() < arrRPSParams.size()) throw std::runtime_error("there must be a percentage for each category");
    for (size_t i = 0; i < arrRPSParams.size(); ++i) arrRPSParams[i] = line.FloatOrZero(i);
  });
}

eElement RPSsystem::GetNextElement(eElement element) { return ElementAfter(element, 1); }
eElement RPSsystem::GetPrevElement(eElement element) {
  return element == eElement::NONE ? eElement::ICE : ElementAfter(element, -1);
}

float RPSsystem::GetElementDamagePercent(eRobotCategory selfCategory) const {
  return selfCategory == eRobotCategory::NONE ? 0 : arrRPSParams.at(static_cast<size_t>(selfCategory));
}

float RPSsystem::GetDamagePercent(const RobotInfo& roboInfo) const {
  float percent = 0;
  const CustomRobotData& robot = *roboInfo.CustomRobotData;
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    if (robot.m_custom_robot_part_league[i] != eLeague::ELEMENTAL) continue;
    percent += GetElementDamagePercent(CRobotsInfo::Instance().GetRobotCategory(robot.m_custom_robot_part_info[i]));
  }
  return percent;
}

float RPSsystem::GetDamagePercent(int iPartCount, eRobotCategory eCat) const {
  return static_cast<float>(iPartCount) * GetElementDamagePercent(eCat);
}

std::array<float, 2> RPSsystem::GetRPSDamagePercent(const RobotInfo& myInfo, const RobotInfo& oppInfo) const {
  for (const RobotInfo* robot : {&myInfo, &oppInfo}) {
    if (!robot->CustomRobotData) return {};
  }
  const eElement mine = myInfo.CustomRobotData->IsAnyPartElement();
  const eElement other = oppInfo.CustomRobotData->IsAnyPartElement();
  if (mine == eElement::NONE || other == eElement::NONE) return {};
  if (other == GetNextElement(mine)) return {GetDamagePercent(myInfo), -GetDamagePercent(oppInfo)};
  if (other == GetPrevElement(mine)) return {-GetDamagePercent(myInfo), GetDamagePercent(oppInfo)};
  return {};
}
