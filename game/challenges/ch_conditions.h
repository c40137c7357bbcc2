#pragma once
#include <memory>

class ChChallenge;

/// Whether the player can enter a challenge with the selected robot, and if not, what he can do about it. Used by the
/// screen of a challenge. Main thread only.
namespace ChConditions {

/// Still locked, whatever his robot is like. Ask this also where a challenge has no other conditions.
bool CheckChallengeLockCondition(const ChChallenge& challenge);

/// The buttons to offer, in this order: with `isFulfilled` Go; without `m_CompatibleRobot`, or with `m_ShowHelpBtn`,
/// Help; else what else is set, which may be both or nothing.
struct Answer {
  bool isFulfilled = false;
  bool m_CompatibleRobot = false;
  bool m_ShowHelpBtn = false;
  bool m_ShowEquipBtn = false;    ///< he owns what is asked for
  bool m_ShowInstantBtn = false;  ///< he can get it here
  bool m_ShowInfoBtn = false;     ///< no, that part can only be won: the Instant button tells him
};
/// Looks at the conditions up to the first that is not met.
Answer DoesPlayerFulfillAllChCond(const ChChallenge& challenge);

/// Selects the robot and puts on the parts that the conditions ask for, as far as the player has them, and shows the
/// robot with them. Ask for the answer again after it.
void Equip(const ChChallenge& challenge);

}  // namespace ChConditions
