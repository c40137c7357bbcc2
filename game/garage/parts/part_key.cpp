#include "game/garage/parts/part_key.h"

#include "game/robots/custom_robot_data.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"

std::string PartKey::ToString() const {
  const std::string name = fmt::format("{}-{}-{}-{}", robot, NameOf(part), NameOf(league), NameOf(element));
  return copy < 0 ? name : fmt::format("{}-{}", name, copy);
}

std::optional<PartKey> PartKey::Read(std::string_view name) {
  const auto part = RewardCodes::ReadPart(name);
  if (!part) return {};
  const std::vector<std::string> fields = Globals::Split(name, '-');
  return PartKey{part->robot, part->part, part->league, part->element,
                 fields.size() > 4 ? Globals::ConvertToInt(fields[4]) : -1};
}

PartKey PartKey::In(const CustomRobotData& robot, eBodyPartType part) {
  const auto place = static_cast<size_t>(part);
  return {robot.m_custom_robot_part_info[place], part, robot.m_custom_robot_part_league[place],
          robot.m_custom_robot_part_element[place], robot.m_custom_robot_part_index[place]};
}

void PartKey::PutInto(CustomRobotData& data) const {
  const auto place = static_cast<size_t>(part);
  data.m_custom_robot_part_info[place] = robot;
  data.m_custom_robot_part_league[place] = league;
  data.m_custom_robot_part_element[place] = element;
  data.m_custom_robot_part_index[place] = copy;
}

const CPart* PartKey::InCatalogue() const {
  const CPart* found = robot.empty() ? nullptr : CRobotsInfo::Instance().GetPartInfo(robot, part, league);
  return found && Globals::Equals(found->m_sRobotName, robot) ? found : nullptr;
}

const COwnedPartUpgrade* PartKey::Owned() const {
  const auto owned = robot.empty() || copy < 0 ? nullptr : COwnedPartsInfo::Instance().GetPartInfo(robot, part);
  return owned && copy < owned->m_iCount ? &owned->m_lOwnedPartUpgradesInfo[static_cast<size_t>(copy)] : nullptr;
}

int PartKey::Rank() const {
  if (const COwnedPartUpgrade* owned = Owned()) return owned->m_objCurrAPS.Rank();
  const CPart* offered = InCatalogue();
  return offered ? offered->GetPartStageAPS(eUpgradeStage::Base).Rank() : 0;
}
