/*
 * Builds a fighter from the limbs of stock robots. The constructor finds the robot's line in the
 * table of parts, loads the torso's donor as the base, moves one limb after another over from
 * further donors and hands the result to `SetUp`. The torso's name and the text of the moves are
 * stored before that call, for the overrides that name clips. Without a line or a torso model it
 * returns early and `SetUp` isn't called.
 */
#include "game/robots/model/custom_robot_config.h"

#include "game/robots/model/custom_robot.h"
#include "game/robots/model/robot_bones.h"
#include "game/robots/robot_info.h"
#include "game/state/table_lines.h"

using enum CharacterState;

namespace {

/// In the order of the table of parts, after the torso.
constexpr const char* kLimbs[] = {"Neck", "L Clavicle", "R Clavicle", "L Thigh", "R Thigh"};

/// The fields of this robot's line; the last one counts.
std::vector<std::string> LineOf(const std::string& robot, const char* table, const std::string& text, size_t count) {
  // Ends up either empty or with exactly `count` fields, so callers check for empty and can then
  // use fixed indices.
  std::vector<std::string> fields;
  ReadTable(table, text, [&](const TableLine& line) {
    if (line.Text(0) != robot) return;
    fields.clear();
    for (size_t i = 0; i < count; ++i) fields.push_back(line.Text(i));
  });
  return fields;
}

/// All that hangs on the bone comes from the other robot.
void ReplacePart(const Object& robot, const Object& donor, const char* bone) {
  Object* old = RobotBones::Find(robot, bone);
  Object* part = RobotBones::Find(donor, bone);
  if (!old || !part) return;
  // The limb leaves the donor here, and so survives when the caller destroys the donor. It takes
  // over the old limb's local pose, which must be read before `old` goes.
  part->SetParent(old->Parent(), false);
  part->SetLocalPosition(old->LocalPosition());
  part->SetLocalRotation(old->LocalRotation());
  part->SetLocalScale(old->LocalScale());
  old->DestroyNow();
}

}  // namespace

CustomRobotConfig::CustomRobotConfig(const std::string& RobotPartDataFile, std::string RobotUniqueMovesDataFile,
                                     std::shared_ptr<RobotInfo> RobInfo, const std::string& CubeMapName)
    : RobotConfig(std::move(RobInfo), eRobotPaintKind::STOCK_FIGHTER),
      m_uniqueMoves(std::move(RobotUniqueMovesDataFile)) {
  // Seven fields: the robot itself, the torso's donor at 1 and the donors of the five limbs at 2
  // to 6, so that `kLimbs[i]` belongs to `donors[2 + i]`.
  const auto donors = LineOf(Robot_Name, "parts of robots", RobotPartDataFile, 2 + std::size(kLimbs));
  if (donors.empty()) return;
  Torso_RobotName = donors[1];
  const auto make = [&](const std::string& robot) {
    return CustomRobot(robot, CubeMapName, eElement::NONE, {}, false);
  };
  // `model` ends with the constructor, but the object lives on, since `CustomRobot` doesn't own
  // it.
  CustomRobot model = make(Torso_RobotName);
  Object* robot = model.GetRobotTransform();
  if (!robot) return;
  for (size_t i = 0; i < std::size(kLimbs); ++i) {
    CustomRobot donor = make(donors[2 + i]);
    if (!donor.GetRobotTransform()) continue;
    ReplacePart(*robot, *donor.GetRobotTransform(), kLimbs[i]);
    donor.DestroyRobot();
  }
  // Until here the object bears the name of the torso's donor.
  model.SetName(Robot_Name);
  SetUp(robot,
        CubeMapName == "hlx_garage" ? eGameAnimationCategoryMode::GARAGE : eGameAnimationCategoryMode::NORMAL_GAMEPLAY);
}

std::map<CharacterState, std::string> CustomRobotConfig::NameUniqueAnims() const {
  const auto moves = LineOf(Robot_Name, "unique moves of robots", m_uniqueMoves, 9);
  if (moves.empty()) return {};
  return {{Intro, moves[1]},  {Win, moves[2]},       {SpecialMove1, moves[3]}, {SpecialMove1Fail, moves[4]},
          {RipOff, moves[7]}, {RipOffFail, moves[8]}};
}
