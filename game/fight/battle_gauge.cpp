#include "game/fight/battle_gauge.h"

#include "game/robots/robot_info.h"

namespace {

const auto s_class = RegisterComponent<BattleGauge>();

}  // namespace

void BattleGauge::InitBattleGuageConstants(const RobotInfo& MyInfo) { MAX_SPLVL_UNLOCKED = MyInfo.eSpLevel; }

void BattleGauge::SetBattleGaugePoints(float points) {
  battleGaugePoints = std::clamp(points, 0.0f, SP_BattleguagePoints(MAX_SPLVL_UNLOCKED));
}

float BattleGauge::IncreamentBGP(float val) {
  SetBattleGaugePoints(battleGaugePoints + val * m_fBGSpeedMultiplier);
  return battleGaugePoints;
}

float BattleGauge::DecreamentBGP(float val) {
  SetBattleGaugePoints(battleGaugePoints - val);
  return battleGaugePoints;
}

bool BattleGauge::CheckSpecailMoveAvailable() {
  for (const eSP_LEVEL level : {eSP_LEVEL::LEVEL_3, eSP_LEVEL::LEVEL_2, eSP_LEVEL::LEVEL_1}) {
    if (battleGaugePoints < SP_BattleguagePoints(level)) continue;
    mCurrentSplevel = level;
    return true;
  }
  return false;
}

CharacterState BattleGauge::GetSpecialmove() const {
  constexpr CharacterState kMoves[] = {CharacterState::SpecialMove1, CharacterState::SpecialMove2,
                                       CharacterState::SpecialMove3};
  return kMoves[static_cast<size_t>(mCurrentSplevel)];
}
