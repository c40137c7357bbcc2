#include "game/robots/model/robot_bones.h"

#include "engine/core/object.h"

namespace {

bool IsTundrel(const Object& robot) {
  const Object* hips = robot.ChildAt(0);
  return hips && hips->Name() == "Tundrel";
}

}  // namespace

std::string RobotBones::Name(const Object& robot, std::string_view bone) {
  return fmt::format("{} {}", IsTundrel(robot) ? "Tundrel" : "Robot", bone);
}

Object* RobotBones::Find(const Object& robot, std::string_view bone) { return robot.FindDescendant(Name(robot, bone)); }

std::string RobotBones::ClipFor(const Object& robot, std::string clip) {
  constexpr std::string_view kFigure = "/robot@";
  const size_t figure = clip.rfind(kFigure);
  if (figure != clip.npos && IsTundrel(robot)) clip.replace(figure, kFigure.size(), "/tundrel@");
  return clip;
}
