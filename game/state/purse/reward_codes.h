#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "game/state/game_enums.h"

/// What the codes of rewards say, `RewardItem::m_name`, as a whole or by their fields, which other tables have in
/// another order. Leagues, moves and the like are read by name in any letter case or by number; robots come out in
/// small letters. Nothing for a code that lacks a field or names no such thing. Whether there is such a robot, only the
/// catalogue knows.
namespace RewardCodes {

/// "kordath-GOLD"
struct Robot {
  std::string name;
  eLeague league = eLeague::BRONZE;
};
std::optional<Robot> ReadRobot(std::string_view code);

/// "kordath-HEAD-GOLD", "kordath-HEAD-ELEMENTAL-ICE". An elemental part without an element is of fire.
struct Part {
  std::string robot;
  eBodyPartType part = eBodyPartType::HEAD;
  eLeague league = eLeague::BRONZE;
  eElement element = eElement::NONE;  ///< of elemental parts
};
std::optional<Part> ReadPart(std::string_view code);
std::optional<Part> ReadPart(std::string_view robot, std::string_view part, std::string_view league,
                             std::string_view element = {});
std::string Write(const Part& part);

/// "kordath-HEAVY_MOVE_2"
struct Move {
  std::string robot;
  eCustomRobotAnimTypes move = eCustomRobotAnimTypes::INTRO;
};
std::optional<Move> ReadMove(std::string_view code);

/// "3_1", by their numbers.
struct Mod {
  eMods mod = eMods::INCREASE_LP_DMG;
  ePotency potency = ePotency::POTENCY_1;
};
std::optional<Mod> ReadMod(std::string_view code);
std::optional<Mod> ReadMod(std::string_view mod, std::string_view potency);
std::string Write(const Mod& mod);

/// "FIRE", of modules.
std::optional<eElement> ReadElement(std::string_view code);

}  // namespace RewardCodes
