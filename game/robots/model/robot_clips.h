#pragma once
#include <string>

class ClipPlayer;
class ClipState;

/// How the robots of menus and fights get their moves.
namespace RobotClips {

/// Adds the clip from "FOLDER/FIGURE@name", where `path` goes up to the "@", or the one that `RobotBones::ClipFor` has
/// in its place. Null when there is none: then the robot lacks that move.
ClipState* Add(ClipPlayer& player, const std::string& path, const std::string& name);
/// The path for heavy moves. "common" and "ruvuzod" own those of all robots.
std::string HeavyMovePath(const std::string& owner);

}  // namespace RobotClips
