#pragma once
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

#include "game/robots/robot_enums.h"
#include "game/state/game_enums.h"

class AnimationController;

/// What a challenge's fight changes, by the numbers in its tables.
NAMED_ENUM(Ch_FtMod_Const, FM_PL_HP_REDU, FM_OPPO_HP_HEAL, FM_PL_DMG_DCR, FM_OPPO_DMG_INCR, FM_PL_SP_REGEN_DCR,
           FM_DEFEAT_OPPO_IN_TIME, FM_OPPO_SP_REGEN_INCR, FM_PL_SP_DIS, FM_ALL_SP_DM_DCR, FM_ALL_SP_DM_ICR)

/// How a fight of the mode differs from others.
struct FightChanges {
  // Factors of the damage that each side takes.
  float easeOfPlayer = 1;
  float easeOfOpponent = 1;
  std::vector<std::pair<Ch_FtMod_Const, float>> modifiers;  ///< in their order: later ones win
};

/// What the mode, the player's parts and his losses change about a fight that is being built: factors of the robots'
/// state machines, and the boosts with which they come.
namespace FightModifiers {

/// The ability of a robot that the player has built. Before the health systems are set up.
void InitCustomRobotAbilities(AnimationController& player, AnimationController& opponent);

// ---- When both robots stand with all that belongs to them, in this order ----
void InitChFightModifiers(AnimationController& player, AnimationController& opponent);
/// Who keeps losing a fight of the career gets an easier one.
void InitDDA(AnimationController& player, AnimationController& opponent);
/// Uses up `m_fDamageFactor`.
void AdmonetizationIncreaseDamageFactor(AnimationController& opponent);

/// What the player has got for watching an advertisement: the opponent of his next fight takes so much more damage, 0.2
/// is a fifth. The screen that grants it sets it.
inline float m_fDamageFactor = 0;

// ---- Boosts to fit, or INVALID. Fights against other players have none ----
eTappableBuff PlayerBoost();
eTappableBuff OpponentBoost();

/// How much easier a fight of the career gets.
struct Relief {
  struct Range {
    float least = 1, most = 1;
  };
  Range playerDamage;  ///< factor of what each robot takes, drawn anew for each fight
  Range opponentDamage;
  std::optional<eRobotBehavior> behavior;  ///< none: as its sheet has it
  float animationSpeed = 1;
};
/// From the table of one fight, for a player's robot of that rank who has lost so often in a row.
std::optional<Relief> FindRelief(const std::string& name, std::string_view table, int rank, int losses);

}  // namespace FightModifiers
