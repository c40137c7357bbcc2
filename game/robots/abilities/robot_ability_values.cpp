#include "game/robots/abilities/robot_ability_values.h"

#include "game/state/labels/globals_text.h"

namespace {

void Read(const std::string& piece, int& field) { field = Globals::ConvertToInt(piece); }
void Read(const std::string& piece, float& field) { field = Globals::ConvertToFloat(piece); }

}  // namespace

void RobotAbilityValues::LoadValues(std::string_view values, eRobotAbility ability) {
  const std::vector<std::string> pieces = Globals::Split(values, '|');
  size_t next = 0;
  const auto fill = [&](auto&... fields) { ((next < pieces.size() ? Read(pieces[next++], fields) : void()), ...); };
  m_eRobotAbility = ability;
  switch (ability) {
    case eRobotAbility::Invincible:
      return fill(m_iHPLimit, m_iTimeInSecs, m_iOppHitCnt, m_iHPIncreaseFact, m_iPlayCnt);
    case eRobotAbility::ShatterShock:
      return fill(m_iOppHitCnt, m_iTimeInSecs);
    case eRobotAbility::SystemScramble:
      return fill(m_iOppHitCnt, m_iTimeInSecs, m_fProbability);
    case eRobotAbility::EchoStrike:
    case eRobotAbility::SacredRage:
      return fill(m_fProbability, m_factor, m_iTimeInSecs);
    case eRobotAbility::AtomicCollapse:
      m_iOppHitCnt = 3;
      return fill(m_fProbability, m_factor);
    case eRobotAbility::ArmorRip:
    case eRobotAbility::RoyalShockWave:
    case eRobotAbility::VenomousClaw:
      return fill(m_iOppHitCnt, m_fProbability, m_factor, m_iTimeInSecs);
    case eRobotAbility::ThrowBack:
      return fill(m_iOppHitCnt, m_factor, m_iTimeInSecs);
    case eRobotAbility::Combust:
      return fill(m_iPlayerHitCntFactor, m_factor, m_fProbability, m_iPlayerHitCnt, m_iTimeInSecs);
    default:
      if (pieces.size() >= 2) fill(m_primaryVal, m_secondaryVal);
  }
}
