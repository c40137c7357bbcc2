/*
 * Sets up a fighter from the parts and moves that a player chose. `CustomRobot` assembles the
 * model and `SetUp` receives it, while the overrides name the clips by asking `DonorOf` which
 * robot each move comes from. The robot's info must carry `CustomRobotData`, which `DonorOf` reads
 * without a check.
 */
#include "game/robots/model/new_custom_robot_config.h"

#include "game/robots/model/custom_robot.h"
#include "game/robots/robot_info.h"

using enum CharacterState;
using enum eCustomRobotAnimTypes;

NewCustomRobotConfig::NewCustomRobotConfig(std::shared_ptr<RobotInfo> info, const std::string& cubeMap,
                                           eGameAnimationCategoryMode category, const FighterOptions& options)
    : RobotConfig(std::move(info), eRobotPaintKind::BUILT_FIGHTER) {
  // Needed just for building: the object stays in the scene when `model` goes.
  const CustomRobot model(
      m_objRobotInfo->CustomRobotData, cubeMap,
      {.doNotPaint = true, .isAnimatedParts = options.isAnimatedParts, .enableParticle = options.enableParticle});
  SetUp(model.GetRobotTransform(), category);
}

std::map<CharacterState, std::string> NewCustomRobotConfig::NameUniqueAnims() const {
  // All special moves are the first one of their donors.
  return {{Intro, DonorOf(INTRO) + "_intro"},
          {Win, DonorOf(WIN) + "_win"},
          {SpecialMove1, DonorOf(SPECIAL_MOVE_1) + "_specialmove1"},
          {SpecialMove1Fail, DonorOf(SPECIAL_MOVE_1) + "_specialmove1fail"},
          {SpecialMove2, DonorOf(SPECIAL_MOVE_2) + "_specialmove1"},
          {SpecialMove2Fail, DonorOf(SPECIAL_MOVE_2) + "_specialmove1fail"},
          {SpecialMove3, DonorOf(SPECIAL_MOVE_3) + "_specialmove1"},
          {SpecialMove3Fail, DonorOf(SPECIAL_MOVE_3) + "_specialmove1fail"},
          {RipOff, DonorOf(RIPOFF) + "_ripoff"},
          {RipOffFail, DonorOf(RIPOFF) + "_ripofffail"}};
}

// Translates the move's name into its slot first, since donors are stored by slot.
std::string NewCustomRobotConfig::OwnerOfHeavyMove(const std::string& move) const { return DonorOf(GetHPmove(move)); }

const std::string& NewCustomRobotConfig::DonorOf(eCustomRobotAnimTypes move) const {
  // `at` throws for a move beyond the table. The result refers into the robot's data and is valid
  // as long as that entry is.
  return m_objRobotInfo->CustomRobotData->m_custom_robot_anim_info.at(static_cast<size_t>(move));
}
