#include "game/robots/custom_robot_handler.h"

#include "engine/core/log.h"
#include "game/robots/built_robots.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/saved_enum.h"
#include "game/state/table_lines.h"

// A slot holds five sections with "|||" between them: slot, tier, armor, power, speed; the name; the abbreviations of
// the six robots whose parts it wears, and of the eleven whose moves it has; the six copies of those parts. Old ones
// lack the last.

namespace {

std::string KeyOf(int slot) { return "CUSTOM_ROBOT_" + std::to_string(slot); }

template <size_t Count>
using Names = std::array<std::string, Count>;

template <size_t Count>
void ReadNames(const std::string& section, Names<Count>& robots, Names<Count>& unknown) {
  const TableLine line(section);
  for (size_t i = 0; i < Count; ++i) {
    robots[i] = CRobotsInfo::Instance().GetRobotNameForAbbr(line.Text(i));
    unknown[i] = robots[i].empty() ? line.Text(i) : "";
  }
}

/// Players may call a robot what they like, but not end its section with it.
std::string Harmless(std::string name) {
  std::erase(name, '|');
  return name;
}

template <size_t Count>
std::string Abbreviations(const Names<Count>& robots, const Names<Count>& unknown) {
  Names<Count> all;
  for (size_t i = 0; i < Count; ++i) {
    all[i] = robots[i].empty() ? unknown[i] : CRobotsInfo::Instance().GetRobotAbbreviation(robots[i]);
  }
  return fmt::format("{}", fmt::join(all, ","));
}

/// Old saves don't tell which of the player's copies a robot wears: then they are those in its slot.
void FindWornCopies(CustomRobotData& robot) {
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const std::string& source = robot.m_custom_robot_part_info[i];
    if (source.empty() || robot.m_custom_robot_part_index[i] >= 0) continue;
    const auto owned = COwnedPartsInfo::Instance().GetPartInfo(source, static_cast<eBodyPartType>(i));
    if (!owned) continue;
    const auto& copies = owned->m_lOwnedPartUpgradesInfo;
    const auto worn = std::ranges::find(copies, robot.m_custom_robot_slot, &COwnedPartUpgrade::m_iSlotsUsed);
    if (worn != copies.end()) robot.m_custom_robot_part_index[i] = static_cast<int>(worn - copies.begin());
  }
}

}  // namespace

CustomRobotHandler& CustomRobotHandler::Instance() {
  static CustomRobotHandler instance;
  return instance;
}

std::shared_ptr<CustomRobotData> CustomRobotHandler::Selected() {
  const auto& robot = UserData::Instance().m_objSelectedRobot;
  return robot ? robot->CustomRobotData : nullptr;
}

std::shared_ptr<CustomRobotData> CustomRobotHandler::GetCustomRobotInfo(int slot) const {
  if (!IsBYORRobotExistInSlot(slot)) return nullptr;
  const std::vector<std::string> sections = Globals::Split(CustomPlayerPref::GetString(KeyOf(slot)), "|||");
  try {
    if (sections.size() < 4) throw std::runtime_error("it is not complete");
    const auto robot = std::make_shared<CustomRobotData>();
    const TableLine numbers(sections[0]);
    robot->m_custom_robot_slot = numbers.Int(0);
    robot->m_custom_robot_tier = SavedEnum(numbers.Int(1), eTier::UW1);
    robot->m_custom_robot_display_name = sections[1];
    ReadNames(sections[2], robot->m_custom_robot_part_info, robot->m_unknownParts);
    ReadNames(sections[3], robot->m_custom_robot_anim_info, robot->m_unknownMoves);
    if (sections.size() > 4) {
      const TableLine copies(sections[4]);
      for (size_t i = 0; i < CustomRobotData::kParts; ++i) robot->m_custom_robot_part_index[i] = copies.Int(i);
    }
    FindWornCopies(*robot);
    robot->CalculateAPSnLeague();
    return robot;
  } catch (const std::exception& error) {
    LogError("The built robot in slot {} can't be used: {}", slot, error.what());
    return nullptr;
  }
}

void CustomRobotHandler::SaveCustomRobot(const std::shared_ptr<CustomRobotData>& robot) const {
  if (!robot) return;
  const APS& strength = robot->CustomRobotHPS();
  const auto text = &CustomPlayerPref::FloatText;
  const std::string data =
      fmt::format("{},{},{},{},{}|||{}|||{}|||{}|||{}", robot->m_custom_robot_slot,
                  static_cast<int>(robot->m_custom_robot_tier), text(strength.Armor()), text(strength.Power()),
                  text(strength.Speed()), Harmless(robot->m_custom_robot_display_name),
                  Abbreviations(robot->m_custom_robot_part_info, robot->m_unknownParts),
                  Abbreviations(robot->m_custom_robot_anim_info, robot->m_unknownMoves),
                  fmt::join(robot->m_custom_robot_part_index, ","));
  CustomPlayerPref::SetString(KeyOf(robot->m_custom_robot_slot), data, true);
}

bool CustomRobotHandler::IsBYORRobotExistInSlot(int slot) const { return CustomPlayerPref::HasKey(KeyOf(slot)); }

int CustomRobotHandler::GiveBYOREmptySlot() const {
  for (int slot = 0; slot < Globals::MAX_BYOR_SLOTS(); ++slot) {
    if (!IsBYORRobotExistInSlot(slot)) return slot;
  }
  return -1;
}

bool CustomRobotHandler::IsElementRobotOwned() const {
  for (int slot = 0; slot < Globals::MAX_BYOR_SLOTS(); ++slot) {
    const auto robot = GetCustomRobotInfo(slot);
    if (robot && robot->IsRobotCreationComplete() && robot->GetElementPartsCount() > 0) return true;
  }
  return false;
}
