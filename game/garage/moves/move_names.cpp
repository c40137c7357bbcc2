#include "game/garage/moves/move_names.h"

#include "game/garage/moves/robot_moves.h"
#include "game/menu/base_screen.h"
#include "game/robots/robot_anims.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"

namespace {

using enum eCustomRobotAnimTypes;

std::string Text(const std::string& key) { return BaseScreen::GetValueText(key); }

/// The player sees four of the five heavy moves, and counts them from 1.
int HeavyNumber(eCustomRobotAnimTypes type) { return static_cast<int>(type) - static_cast<int>(HEAVY_MOVE_1); }

}  // namespace

eCustomRobotAnimCategory MoveNames::GetAnimCategory(eCustomRobotAnimTypes type) {
  if (type >= SPECIAL_MOVE_1 && type <= SPECIAL_MOVE_3) return eCustomRobotAnimCategory::SPECIAL;
  if (type >= HEAVY_MOVE_1 && type <= HEAVY_MOVE_5) return eCustomRobotAnimCategory::HEAVY;
  return eCustomRobotAnimCategory::BASIC;
}

std::string MoveNames::GetHeaderName(eCustomRobotAnimTypes type) {
  switch (type) {
    case INTRO:
      return Text("intro_btn_txt");
    case SPECIAL_MOVE_1:
    case SPECIAL_MOVE_2:
    case SPECIAL_MOVE_3:
      return Text("special_header_txt");
    case RIPOFF:
    case WIN:
      return Text(Globals::ToLower(NameOf(type)) + "_header_txt");
    case HEAVY_MOVE_1:
    case HEAVY_MOVE_2:
    case HEAVY_MOVE_3:
    case HEAVY_MOVE_4:
    case HEAVY_MOVE_5:
      return fmt::format("{} - {} {}", Text(fmt::format("heavy{}_btn_text", HeavyNumber(type) + 1)),
                         Text("heavy_move_text"), HeavyNumber(type));
    default:
      return {};
  }
}

std::string MoveNames::InList(const RobotAnimData& move) {
  const eCustomRobotAnimCategory category = GetAnimCategory(move.m_eAnimType);
  const bool isHeavy = category == eCustomRobotAnimCategory::HEAVY;
  if (RobotMoves::IsCommon(move.m_sRobotName)) {
    return Text("default_text") +
           (isHeavy ? fmt::format(" H{}", HeavyNumber(move.m_eAnimType)) : " " + GetHeaderName(move.m_eAnimType));
  }
  const std::string robot = Globals::ToLower(move.m_sRobotName);
  if (isHeavy) return PlayerText::InCapitals(Text(fmt::format("{}_h{}_move", robot, HeavyNumber(move.m_eAnimType))));
  if (category == eCustomRobotAnimCategory::SPECIAL) return Text(robot + "_special_name_text");
  return Globals::ToUpper(robot);
}

std::string MoveNames::InShop(const RobotAnimData& move) {
  const bool isBasic = GetAnimCategory(move.m_eAnimType) == eCustomRobotAnimCategory::BASIC;
  return isBasic ? InList(move) + " " + GetHeaderName(move.m_eAnimType) : InList(move);
}
