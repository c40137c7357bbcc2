#pragma once
#include <array>
#include <cstdint>
#include <string>

#include "game/state/purse/boost_system.h"

/// What one side did in a fight.
struct RobotFightAnalysis {
  /// Of one special move.
  struct SPData {
    int m_iSPPerformed = 0;
    int m_iSPMissed = 0;
    int m_iSPBlocked = 0;
    float m_iOppoHPWhenSPPerformed = 0;  ///< the other side's health when it succeeded for the first time
  };

  int m_iTotalHits = 0;  ///< blows that came to their moment, landed or not
  int m_iTotalHitsLanded = 0;
  int m_iTotalHitsBlocked = 0;  ///< blows of the other side that this one blocked or dodged
  int m_iTotalHitsTaken = 0;
  int m_iSuccessfulCombosPerformed = 0;  ///< the longest one
  int m_iSuccessfulSPPerformed = 0;
  int m_iSpecialMovesMissed = 0;   ///< or were blocked
  int m_iSpecialMovesBlocked = 0;  ///< of the other side
  // Punches that landed.
  int m_iLeftPunches = 0;
  int m_iRightPunches = 0;
  int m_iLeftUppercuts = 0;
  int m_iRightHooks = 0;
  int m_iLowerLeftHooks = 0;
  int m_iRightLowercuts = 0;
  int m_iDoubleUppercuts = 0;
  int m_iAggressiveRightPunches = 0;
  int m_iPowerfulRightHooks = 0;
  int m_iPowerfulTurbos = 0;
  int m_iMissedLPCount = 0;
  int m_iMissedHPCount = 0;
  int m_iTotalBlocked = 0;  ///< blocks that were struck
  int m_iCounterAttk = 0;   ///< blows into the other side's attacks
  int m_iCounterWithSPAttk = 0;
  float m_iHealthRemaining = 0;
  float m_iMaxHealth = 0;
  bool m_bRipOffPerformed = false;
  std::array<SPData, 3> SPDataList;
  CharacterState m_LastAction = CharacterState::None;  ///< that succeeded

  void ResetAnalysisData() { *this = {}; }

  // Percent.
  float GetOffensePercentage() const;
  float GetDefensePercentage() const;
  float GetHealthRemainingPercenatge() const;
  int TotalSPPerformed() const;
};

/// The record of the current fight, and of the last one when it is over: every mode fills it before the fight, the
/// fight counts what happens, and results, rewards and achievements read it. It is not saved. Main thread only.
class FightAnalysisData {
 public:
  static FightAnalysisData& Instance();

  // ---- Set by the mode ----
  eGameModes m_eFightModePlayed = eGameModes::NONE;
  std::string m_strPlayerRobotName;
  std::string m_strOpponentRobotName;
  int m_FightTier = 0;
  int m_iCurrentLadderFightNo = 0;  ///< from 1; -1 in other modes
  int m_iTournamentFightNo = 0;     ///< the same
  bool m_bIsCurrentTierLadderLastFight = false;
  bool m_bIsCurrentTierTournamentLastFight = false;
  std::string m_CriticalDamageFileName;  ///< the table of critical hits; "no": there are none
  int m_iFightPrize = 0;
  int m_iFightPrizeOnLose = 0;
  float m_fTimeLimit = 0;  ///< seconds; 0: none
  float m_fightDifficulty = 0;
  eTappableBuff m_PlayerBuff = eTappableBuff::INVALID;
  eTappableBuff m_OpponentBuff = eTappableBuff::INVALID;

  // ---- Result ----
  ePlayerType m_ePlayerWon = ePlayerType::USER_ROBOT;
  float m_iFightTime = 0;  ///< seconds
  bool m_bIsTimeUp = false;
  bool m_bIsLPButtonPress = true;  ///< the player has used neither heavy punches nor blocks
  bool m_bIsHPButtonPress = true;  ///< nor light punches, blocks and special moves
  RobotFightAnalysis m_objUserRobotAnalysisData;
  RobotFightAnalysis m_objOpponentRobotAnalysisData;

  // ---- Fights of teams ----
  int m_iTagPlayerSwapCount = 0;
  int m_iTagPlayerRobotsUsed = 0;
  int m_iTagPlayerBoostUsed = 0;
  BoostSystem::Slots TagBuffArr = BoostSystem::kEmpty;  ///< the player's boosts for this fight
  /// Seconds that each of the player's robots was in the ring. They outlast the reset.
  void ClearPlayerFightTime() { playerRobotFightTime = {}; }
  void IncrementPlayerFirghtTime(size_t playerIndex, float fightTime);
  float GetPlayerFightTime(size_t playerIndex) const;

  /// For the next fight. The mode and its tier stay.
  void ResetAnalysisData();

  // ---- Told by the fight, with the side that acts ----
  void HitEvent(ePlayerType playerType, bool hitLanded, bool hitBlocked, bool hitDodge);
  void BlockEvent(ePlayerType playerType) { ++Side(playerType).m_iTotalBlocked; }
  void SuccessfulLPOrHP(ePlayerType playerType, CharacterState state);
  void UnsuccessfulLPOrHP(ePlayerType playerType, CharacterState state);
  void SuccessfulMaxCombosPerformed(ePlayerType playerType, int maxCount);
  void CounterWithAttk(ePlayerType playerType) { ++Side(playerType).m_iCounterAttk; }
  void CounterWithSPAttk(ePlayerType playerType) { ++Side(playerType).m_iCounterWithSPAttk; }
  void SuccessfulSpecialMovesPerformed(ePlayerType playerType, CharacterState state, float aOppoHealth);
  void SpecialMovesMissed(ePlayerType playerType, CharacterState state);
  void SpecialMovesBlocked(ePlayerType playerType, CharacterState state);
  /// The maximum is that of the side itself; the other one has it only until it reports its own.
  void SetHealthStatus(ePlayerType playerType, float currentHealth, float opponentHealth, float maxHealth);
  void SetRipOffStatus(ePlayerType playerType, bool status) { Side(playerType).m_bRipOffPerformed = status; }

  // ---- Questions about the player's side ----
  bool HasPlayerFinishedGameWithLP() const;
  bool HasPlayerFinishedGameWithHP() const;
  int PlCounterCount() const;
  int PlLPCount() const;
  int PlHPCount() const;
  bool IsSPPerformed(size_t iSPIndex) const;

 private:
  std::array<float, 3> playerRobotFightTime{};

  RobotFightAnalysis& Side(ePlayerType playerType) {
    return playerType == ePlayerType::USER_ROBOT ? m_objUserRobotAnalysisData : m_objOpponentRobotAnalysisData;
  }
  RobotFightAnalysis& OtherSide(ePlayerType playerType) {
    return playerType == ePlayerType::USER_ROBOT ? m_objOpponentRobotAnalysisData : m_objUserRobotAnalysisData;
  }
};
