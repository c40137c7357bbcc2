#include "game/state/fight_analysis_data.h"

#include <algorithm>

#include "game/state/purse/user_data.h"

namespace {

using Side = RobotFightAnalysis;

struct Punch {
  CharacterState state;
  int Side::*landed;
  bool isHeavy;
};
constexpr Punch kPunches[] = {
    {CharacterState::LeftPunch, &Side::m_iLeftPunches, false},
    {CharacterState::RightPunch, &Side::m_iRightPunches, false},
    {CharacterState::LeftUppercut, &Side::m_iLeftUppercuts, true},
    {CharacterState::RightHook, &Side::m_iRightHooks, false},
    {CharacterState::LowerLeftHook, &Side::m_iLowerLeftHooks, false},
    {CharacterState::RightLowercut, &Side::m_iRightLowercuts, false},
    {CharacterState::DoubleUppercut, &Side::m_iDoubleUppercuts, true},
    {CharacterState::AggressiveRightPunch, &Side::m_iAggressiveRightPunches, true},
    {CharacterState::PowerfulRightHook, &Side::m_iPowerfulRightHooks, true},
    {CharacterState::PowerfulTurbo, &Side::m_iPowerfulTurbos, true},
};

const Punch* FindPunch(CharacterState state) {
  const Punch* found = std::ranges::find(kPunches, state, &Punch::state);
  return found == std::end(kPunches) ? nullptr : found;
}

int Landed(const Side& side, bool heavy) {
  int sum = 0;
  for (const Punch& punch : kPunches) {
    if (punch.isHeavy == heavy) sum += side.*punch.landed;
  }
  return sum;
}

Side::SPData& SpecialMove(Side& side, CharacterState state) {
  const size_t slot = state == CharacterState::SpecialMove2 ? 1 : state == CharacterState::SpecialMove3 ? 2 : 0;
  return side.SPDataList[slot];
}

}  // namespace

// ---- One side ----

float RobotFightAnalysis::GetOffensePercentage() const {
  return m_iTotalHits ? 100.0f * static_cast<float>(m_iTotalHitsLanded) / static_cast<float>(m_iTotalHits) : 0;
}

float RobotFightAnalysis::GetDefensePercentage() const {
  const int all = m_iTotalHitsBlocked + m_iTotalHitsTaken;
  return all ? 100.0f * static_cast<float>(m_iTotalHitsBlocked) / static_cast<float>(all) : 0;
}

float RobotFightAnalysis::GetHealthRemainingPercenatge() const {
  return m_iHealthRemaining / (m_iMaxHealth > 0 ? m_iMaxHealth : 100) * 100;
}

int RobotFightAnalysis::TotalSPPerformed() const {
  int sum = 0;
  for (const SPData& move : SPDataList) sum += move.m_iSPPerformed;
  return sum;
}

// ---- The fight ----

FightAnalysisData& FightAnalysisData::Instance() {
  static FightAnalysisData data;
  return data;
}

void FightAnalysisData::ResetAnalysisData() {
  FightAnalysisData fresh;
  fresh.m_eFightModePlayed = m_eFightModePlayed;
  fresh.m_FightTier = m_FightTier;
  fresh.m_fightDifficulty = m_fightDifficulty;
  fresh.m_iCurrentLadderFightNo = fresh.m_iTournamentFightNo = -1;
  fresh.m_ePlayerWon = ePlayerType::NONE;
  fresh.playerRobotFightTime = playerRobotFightTime;
  fresh.TagBuffArr = UserData::Instance().m_BoostSystem.m_PlayerBoosts;
  *this = fresh;
}

void FightAnalysisData::IncrementPlayerFirghtTime(size_t playerIndex, float fightTime) {
  if (playerIndex < playerRobotFightTime.size()) playerRobotFightTime[playerIndex] += fightTime;
}

float FightAnalysisData::GetPlayerFightTime(size_t playerIndex) const {
  return playerIndex < playerRobotFightTime.size() ? playerRobotFightTime[playerIndex] : 0;
}

void FightAnalysisData::HitEvent(ePlayerType playerType, bool hitLanded, bool hitBlocked, bool hitDodge) {
  ++Side(playerType).m_iTotalHits;
  if (hitLanded) {
    ++Side(playerType).m_iTotalHitsLanded;
    ++OtherSide(playerType).m_iTotalHitsTaken;
  } else if (hitBlocked || hitDodge) {
    ++OtherSide(playerType).m_iTotalHitsBlocked;
  }
}

void FightAnalysisData::SuccessfulLPOrHP(ePlayerType playerType, CharacterState state) {
  RobotFightAnalysis& side = Side(playerType);
  if (const Punch* punch = FindPunch(state)) ++(side.*punch->landed);
  side.m_LastAction = state;
}

void FightAnalysisData::UnsuccessfulLPOrHP(ePlayerType playerType, CharacterState state) {
  const Punch* punch = FindPunch(state);
  if (!punch) return;
  RobotFightAnalysis& side = Side(playerType);
  ++(punch->isHeavy ? side.m_iMissedHPCount : side.m_iMissedLPCount);
}

void FightAnalysisData::SuccessfulMaxCombosPerformed(ePlayerType playerType, int maxCount) {
  int& longest = Side(playerType).m_iSuccessfulCombosPerformed;
  longest = std::max(longest, maxCount);
}

void FightAnalysisData::SuccessfulSpecialMovesPerformed(ePlayerType playerType, CharacterState state,
                                                        float aOppoHealth) {
  RobotFightAnalysis& side = Side(playerType);
  ++side.m_iSuccessfulSPPerformed;
  side.m_LastAction = state;
  RobotFightAnalysis::SPData& move = SpecialMove(side, state);
  if (++move.m_iSPPerformed == 1) move.m_iOppoHPWhenSPPerformed = aOppoHealth;
}

void FightAnalysisData::SpecialMovesMissed(ePlayerType playerType, CharacterState state) {
  RobotFightAnalysis& side = Side(playerType);
  ++side.m_iSpecialMovesMissed;
  ++SpecialMove(side, state).m_iSPMissed;
}

void FightAnalysisData::SpecialMovesBlocked(ePlayerType playerType, CharacterState state) {
  SpecialMovesMissed(playerType, state);
  RobotFightAnalysis& other = OtherSide(playerType);
  ++other.m_iSpecialMovesBlocked;
  ++SpecialMove(other, state).m_iSPBlocked;
}

void FightAnalysisData::SetHealthStatus(ePlayerType playerType, float currentHealth, float opponentHealth,
                                        float maxHealth) {
  RobotFightAnalysis &side = Side(playerType), &other = OtherSide(playerType);
  side.m_iHealthRemaining = currentHealth;
  other.m_iHealthRemaining = opponentHealth;
  side.m_iMaxHealth = maxHealth;
  if (other.m_iMaxHealth == 0) other.m_iMaxHealth = maxHealth;  // until it reports its own
}

bool FightAnalysisData::HasPlayerFinishedGameWithLP() const {
  const Punch* last = FindPunch(m_objUserRobotAnalysisData.m_LastAction);
  return last && !last->isHeavy;
}

bool FightAnalysisData::HasPlayerFinishedGameWithHP() const {
  const Punch* last = FindPunch(m_objUserRobotAnalysisData.m_LastAction);
  return last && last->isHeavy;
}

int FightAnalysisData::PlCounterCount() const {
  return m_objUserRobotAnalysisData.m_iCounterAttk + m_objUserRobotAnalysisData.m_iCounterWithSPAttk;
}

int FightAnalysisData::PlLPCount() const { return Landed(m_objUserRobotAnalysisData, false); }
int FightAnalysisData::PlHPCount() const { return Landed(m_objUserRobotAnalysisData, true); }

bool FightAnalysisData::IsSPPerformed(size_t iSPIndex) const {
  const auto& moves = m_objUserRobotAnalysisData.SPDataList;
  return iSPIndex < moves.size() && moves[iSPIndex].m_iSPPerformed > 0;
}
