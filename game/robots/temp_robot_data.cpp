/*
 * Carries chosen parts from the save to the built robot that they were meant for. `Instance`
 * passes through `UpToDate` with `ReadDataFromPrefs` as the way to read the save.
 * `UpdateCustomRobotDataFromTempData` finds the robot of the waiting slot and leaves the rest to
 * `PutOn`, which fills empty places, saves the robot and then frees the slot.
 */
#include "game/robots/temp_robot_data.h"

#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_parts.h"
#include "game/robots/player_robot_info.h"
#include "game/state/game_debug.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/owned_anims.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/up_to_date.h"

namespace {

/// The selected robot keeps its record, which must not fall behind the save.
std::shared_ptr<CustomRobotData> RobotInSlot(int slot) {
  const auto& selected = UserData::Instance().m_objSelectedRobot;
  const auto record = selected ? selected->CustomRobotData : nullptr;
  return record && record->m_custom_robot_slot == slot ? record
                                                       : CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
}

}  // namespace

TempRobotData& TempRobotData::Instance() {
  static TempRobotData instance;
  return UpToDate(instance, &TempRobotData::ReadDataFromPrefs);
}

// ---- The save: the six robots, each with a "," behind it, and the slot ----

void TempRobotData::ReadDataFromPrefs() {
  const std::vector<std::string> robots = Globals::Split(CustomPlayerPref::GetString(Key_Temp_Parts_Data), ',');
  bool isThere = CustomPlayerPref::HasKey(Key_Temp_Slot_Index);
  // A list that is too short leaves the choices in memory as they were.
  if (robots.size() >= m_objTempPartsInfo.size()) {
    std::copy_n(robots.begin(), m_objTempPartsInfo.size(), m_objTempPartsInfo.begin());
    // Saves have no entry for a 0, so slot 0 shows only by what was chosen for it.
    isThere |= std::ranges::any_of(robots, [](const std::string& robot) { return !robot.empty(); });
  }
  // With a choice but no entry this reads 0, which is slot 0; with neither, the slot is -1.
  m_iSlotIndex = isThere ? CustomPlayerPref::GetInt(Key_Temp_Slot_Index) : -1;
}

void TempRobotData::SaveTempDataToPrefs() const {
  const std::string robots = fmt::format("{},", fmt::join(m_objTempPartsInfo, ","));
  CustomPlayerPref::SetString(Key_Temp_Parts_Data, robots, true);
  CustomPlayerPref::SetInt(Key_Temp_Slot_Index, m_iSlotIndex, true);
  QV::Debug::Debug::Log("------------------ SaveTempDataToPrefs : {0}", robots);
  QV::Debug::Debug::Log("------------------ SaveTempDataToPrefs Slot Index : {0}", m_iSlotIndex);
}

bool TempRobotData::IsDataAvailableInPrefs() {
  ReadDataFromPrefs();
  return m_iSlotIndex != -1;
}

void TempRobotData::ResetTempData() {
  // Only the parts are cleared. The slot is saved as it stands, so a caller that wants it gone
  // sets it to -1 first.
  m_objTempPartsInfo.fill("");
  SaveTempDataToPrefs();
}

void TempRobotData::UpdateCustomRobotDataFromTempData() {
  if (!IsDataAvailableInPrefs()) return;
  if (const auto robot = RobotInSlot(m_iSlotIndex)) {
    PutOn(robot);
  } else {
    m_iSlotIndex = -1;
    ResetTempData();
  }
  OwnedParts::Instance().SaveAllTiersDataToPrefs();
  OwnedAnims::Instance().SaveAnimDataToPrefs();
}

void TempRobotData::PutOn(const std::shared_ptr<CustomRobotData>& robot, CustomRobot* model) {
  if (robot->m_custom_robot_slot != m_iSlotIndex) return;
  const Object* shown = model ? model->GetRobotTransform() : nullptr;
  for (size_t i = 0; i < m_objTempPartsInfo.size(); ++i) {
    std::string& part = robot->m_custom_robot_part_info[i];
    if (!part.empty() || m_objTempPartsInfo[i].empty()) continue;  // it keeps the parts that it has
    // Taking the name out of the list marks the choice as used.
    part = std::exchange(m_objTempPartsInfo[i], "");
    const auto type = static_cast<eBodyPartType>(i);
    OwnedParts::Instance().EquipPart(part, type, robot->m_custom_robot_tier);
    // The model may show another robot; only one whose object bears this robot's name is changed.
    if (shown && shown->Name() == robot->CustomRobotName()) {
      model->ChangeRobotPart(type, part, eLeague::BRONZE, eElement::NONE, false);
    }
  }
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  // Choices for places that were already filled stay in the list, but belong to no robot from here
  // on. The slot is cleared after the loop and before saving, so the save no longer points to this
  // robot.
  m_iSlotIndex = -1;
  SaveTempDataToPrefs();
}
