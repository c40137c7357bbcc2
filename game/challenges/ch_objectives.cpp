#include "game/challenges/ch_objectives.h"

#include "engine/core/log.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

using enum Ch_FtRw_Const;

namespace {

using SpecialMove = RobotFightAnalysis::SPData;

/// What an objective is judged by. Only some ask for a victory.
struct Question {
  const FightAnalysisData& fight;
  const TableLine value;

  const RobotFightAnalysis& Player() const { return fight.m_objUserRobotAnalysisData; }
  const RobotFightAnalysis& Opponent() const { return fight.m_objOpponentRobotAnalysisData; }
  bool IsWon() const { return fight.m_ePlayerWon == ePlayerType::USER_ROBOT; }
  int X() const { return value.Int(0); }
  int Y() const { return value.Int(1); }
  /// The special move X.
  const SpecialMove& Special() const { return Player().SPDataList.at(static_cast<size_t>(X()) - 1); }
  /// So many percent of the health that the player's robot can have.
  float Health(int percent) const { return std::trunc(Player().m_iMaxHealth * static_cast<float>(percent) / 100); }
  bool IsLast(CharacterState first, int step) const {
    return static_cast<int>(Player().m_LastAction) == static_cast<int>(first) + step;
  }
};

bool IsMet(Ch_FtRw_Const objective, const Question& is) {
  switch (objective) {
    case RW_WIN_FIGHT:
      return is.IsWon();
    case RW_DEFEAT_OPPO_IN_TIME:
      return is.IsWon() && is.fight.m_iFightTime <= static_cast<float>(is.X());
    case RW_DEFEAT_OPPO_X_HP_REMAIN:
      return is.IsWon() && is.Player().m_iHealthRemaining >= is.Health(is.X());
    case RW_SURVIVE:
      return is.fight.m_iFightTime >= static_cast<float>(is.X());
    case RW_TAKE_NO_DAMAGE:
      return is.Player().m_iHealthRemaining >= is.Player().m_iMaxHealth;

    case RW_USE_SP_X_OPPO_HP_Y:
      return is.Special().m_iSPPerformed > 0 && is.Special().m_iOppoHPWhenSPPerformed < is.Health(is.Y());
    case RW_USE_SP_X_Y_TIMES:
      return is.Special().m_iSPPerformed >= is.Y();
    case RW_USE_SP_X_MISS_Y_TIMES:
      return is.Special().m_iSPMissed >= is.Y();
    case RW_USE_SP_X_TO_FINISH:  // each has a state for its failure behind its own
      return is.IsWon() && is.IsLast(CharacterState::SpecialMove1, 2 * (is.X() - 1));
    case RW_NO_SPECIAL_USED:
      return is.Player().m_iSuccessfulSPPerformed <= 0;

    case RW_BLOCK_X_TIMES:
      return is.Player().m_iTotalBlocked >= is.X();
    case RW_BLOCK_X_SUCCESSFULLY_TIMES:
      return is.Player().m_iTotalHitsBlocked >= is.X();
    case RW_BLOCK_SPECIAL_X_TIMES:
      return is.Player().m_iSpecialMovesBlocked >= is.X();
    case RW_DODGE_OPPO_SP_X_TIMES:
      return is.Opponent().m_iSpecialMovesMissed - is.Opponent().m_iSpecialMovesBlocked >= is.X();
    case RW_COUNTER_OPPO_X_TIMES:
      return is.fight.PlCounterCount() >= is.X();

    case RW_HATK_TO_FINISH:
      return is.IsWon() && is.fight.HasPlayerFinishedGameWithHP();
    case RW_HATK_MAX_X_TIMES:
      return is.fight.PlHPCount() <= is.X();
    case RW_HATK_MIN_X_TIMES:
      return is.fight.PlHPCount() >= is.X();
    case RW_MISS_HATK_X_TIMES:
      return is.Player().m_iMissedHPCount >= is.X();
    case RW_LATK_TO_FINISH:
      return is.IsWon() && is.fight.HasPlayerFinishedGameWithLP();
    case RW_LATK_MAX_X_TIMES:
      return is.fight.PlLPCount() <= is.X();
    case RW_LATK_MIN_X_TIMES:
      return is.fight.PlLPCount() >= is.X();
    case RW_MISS_LATK_X_TIMES:
      return is.Player().m_iMissedLPCount >= is.X();
  }
  return false;
}

}  // namespace

bool ChObjectives::DoesPlayerFulfillRewardCond(Ch_FtRw_Const objective, const std::string& value,
                                               const FightAnalysisData& fight) {
  try {
    return IsMet(objective, {fight, TableLine(value, 0, '-')});
  } catch (const std::exception& error) {
    LogError("Nobody can meet the objective {} with \"{}\": {}", NameOf(objective), value, error.what());
    return false;
  }
}

const ChFight::ModifierData* ChObjectives::FindLostCause(const ChFight& rules, const FightAnalysisData& fight) {
  const ChFight::ModifierData* cause = nullptr;
  for (const ChFight::ModifierData& rule : rules.m_Modifiers) {
    const bool isBroken =
        (rule.m_Mod == Ch_FtMod_Const::FM_DEFEAT_OPPO_IN_TIME &&
         fight.m_iFightTime > Globals::ConvertToFloat(rule.m_Val)) ||
        (rule.m_Mod == Ch_FtMod_Const::FM_PL_SP_DIS && fight.m_objUserRobotAnalysisData.m_iSuccessfulSPPerformed > 0);
    if (isBroken) cause = &rule;
  }
  return cause;
}
