#pragma once
#include <string_view>

class CPart;
class CRobot;

/// What the tables of offers name by the codes of rewards, in the catalogue. Null when there is no such thing; the
/// catalogue itself would lend parts of another robot.
namespace OfferedGoods {

/// "kordath-GOLD"
const CRobot* FindRobot(std::string_view code);
/// "kordath-HEAD-GOLD", with or without an element.
const CPart* FindPart(std::string_view code);

}  // namespace OfferedGoods
