#include "game/garage/moves/robot_moves.h"

#include "engine/storage/preferences.h"
#include "game/robots/custom_robot_handler.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/owned_anims.h"

bool RobotMoves::IsCommon(const std::string& move) { return Globals::Equals(move, kCommon); }

std::string& RobotMoves::At(Type type) const { return m_robot->m_custom_robot_anim_info.at(static_cast<size_t>(type)); }

bool RobotMoves::Has(Type type, const std::string& move) const { return Globals::Equals(At(type), move); }

void RobotMoves::Equip(Type type, const std::string& move) {
  const OwnedAnimData* owned = OwnedAnims::Instance().GetOwnedAnim(move, type);
  if (Has(type, move) || (!IsCommon(move) && (!owned || owned->m_iRemCnt <= 0))) return;
  Put(type, move);
  Save();
}

void RobotMoves::AddBought(Type type, const std::string& move) {
  OwnedAnims::Instance().AddAnimInOwnedList(type, move, 1);
  if (!Has(type, move)) Put(type, move);
  Save();
}

void RobotMoves::Release(Type type) {
  OwnedAnims::Instance().UnequipAnim(type, At(type));
  At(type).clear();
  Save();
}

void RobotMoves::Put(Type type, const std::string& move) {
  OwnedAnims::Instance().EquipAnim(type, move);
  OwnedAnims::Instance().UnequipAnim(type, At(type));
  At(type) = Globals::ToLower(move);
}

void RobotMoves::Save() const {
  using enum eCustomRobotAnimTypes;
  const Preferences::Hold together(Preferences::Shared());
  m_robot->FillMoves(kCommon);
  At(SPECIAL_MOVE_2) = At(SPECIAL_MOVE_3) = At(SPECIAL_MOVE_1);
  OwnedAnims::Instance().SaveAnimDataToPrefs();
  CustomRobotHandler::Instance().SaveCustomRobot(m_robot);
}
