#include "game/robots/custom_robot_data.h"

#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"

namespace {

/// The copy that the robot wears, or null. Old saves don't tell which one it is: then it is the one in the robot's
/// slot.
const COwnedPartUpgrade* WornCopy(const CustomRobotData& robot, size_t part) {
  const std::string& source = robot.m_custom_robot_part_info[part];
  const auto owned =
      source.empty() ? nullptr : COwnedPartsInfo::Instance().GetPartInfo(source, static_cast<eBodyPartType>(part));
  if (!owned) return nullptr;
  const auto& copies = owned->m_lOwnedPartUpgradesInfo;
  const int index = robot.m_custom_robot_part_index[part];
  if (index >= 0) return index < std::ssize(copies) ? &copies[static_cast<size_t>(index)] : nullptr;
  const auto isWorn = [&](const COwnedPartUpgrade& copy) { return copy.m_iSlotsUsed == robot.m_custom_robot_slot; };
  const auto worn = std::find_if(copies.begin(), copies.end(), isWorn);
  return worn == copies.end() ? nullptr : &*worn;
}

}  // namespace

std::string CustomRobotData::CustomRobotName() const {
  return fmt::format("custom_robot_{}_{}", static_cast<int>(m_custom_robot_tier) + 1, m_custom_robot_slot);
}

void CustomRobotData::CalculateAPSnLeague() {
  m_custom_robot_HPS = APS();
  for (size_t part = 0; part < kParts; ++part) {
    const COwnedPartUpgrade* copy = WornCopy(*this, part);
    if (!copy) continue;
    m_custom_robot_HPS = m_custom_robot_HPS + copy->m_objCurrAPS;
    m_custom_robot_part_league[part] = copy->m_eCurrLeague;
    m_custom_robot_part_element[part] = copy->m_eCurrLeague == eLeague::ELEMENTAL ? copy->m_eElement : eElement::NONE;
  }
}

void CustomRobotData::FillMoves(const std::string& move) {
  for (size_t i = 0; i < kMoves; ++i) {
    if (m_custom_robot_anim_info[i].empty() && m_unknownMoves[i].empty()) m_custom_robot_anim_info[i] = move;
  }
}

const APS& CustomRobotData::CustomRobotHPS() {
  CalculateAPSnLeague();
  return m_custom_robot_HPS;
}

int CustomRobotData::GetTotalPartCount() const {
  return static_cast<int>(std::count_if(m_custom_robot_part_info.begin(), m_custom_robot_part_info.end(),
                                        [](const std::string& robot) { return !robot.empty(); }));
}

int CustomRobotData::GetUpgradeCount() const {
  int count = 0;
  for (size_t part = 0; part < kParts; ++part) {
    if (const COwnedPartUpgrade* copy = WornCopy(*this, part)) {
      count += copy->m_iUpgradeStage + 7 * static_cast<int>(copy->m_eCurrLeague);
    }
  }
  return count;
}

int CustomRobotData::CountOf(eLeague league) const {
  int count = 0;
  for (size_t part = 0; part < kParts; ++part) {
    count += !m_custom_robot_part_info[part].empty() && m_custom_robot_part_league[part] == league;
  }
  return count;
}
int CustomRobotData::GetElementCount(eElement element) const {
  int count = 0;
  for (size_t part = 0; part < kParts; ++part) {
    count += !m_custom_robot_part_info[part].empty() && m_custom_robot_part_element[part] == element;
  }
  return count;
}

eElement CustomRobotData::IsAnyPartElement() const {
  for (size_t part = 0; part < kParts; ++part) {
    if (!m_custom_robot_part_info[part].empty() && m_custom_robot_part_element[part] != eElement::NONE) {
      return m_custom_robot_part_element[part];
    }
  }
  return eElement::NONE;
}

eLeague CustomRobotData::GetFullyUpgradedLeague() const {
  const COwnedPartUpgrade* head = WornCopy(*this, 0);
  for (size_t part = 0; part < kParts; ++part) {
    const COwnedPartUpgrade* copy = WornCopy(*this, part);
    if (!copy || copy->m_eCurrLeague != head->m_eCurrLeague || copy->m_iUpgradeStage != kLastStage) {
      return eLeague::NONE;
    }
  }
  return head->m_eCurrLeague;
}

int CustomRobotData::GetConversionCost() const {
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  int modules = 0;
  for (size_t part = 0; part < kParts && IsRobotCreationComplete(); ++part) {
    if (m_custom_robot_part_element[part] == eElement::NONE) continue;
    modules += catalogue.GetConversionCost(static_cast<eBodyPartType>(part),
                                           catalogue.GetRobotCategory(m_custom_robot_part_info[part]));
  }
  return modules;
}
