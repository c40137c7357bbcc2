#pragma once
#include <memory>
#include <string>

class RobotInfo;

/// A robot for the gallery's scenes, which name it in a few words: "vantor", or "kordath vantor grimbolt" for one that
/// is built from parts of these in turn, beginning with its head. Its moves are those of the first. These parts can be
/// of a league or an element: "hexley marrowick GOLD" or "hexley marrowick ICE". A colour pack can follow, and a
/// finish: "hexley PREMIUM_COLOR_PACK_3 MATTE". A number is its rank, and a word with AI in front the sheet by which
/// the computer leads it: "grimbolt 50 AIHard". "able" gives a stock robot its ability, with the numbers of the league
/// that is named: "grimbolt 100 GOLD able". "fight5.4" is the opponent of that fight of the career, as it comes there.
std::shared_ptr<RobotInfo> DescribeRobot(const std::string& words);
