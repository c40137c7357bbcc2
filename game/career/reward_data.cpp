#include "game/career/reward_data.h"

#include "game/career/career_notes.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/table_lines.h"

namespace {

const FightAnalysisData& Fight() { return FightAnalysisData::Instance(); }
const RobotFightAnalysis& Player() { return Fight().m_objUserRobotAnalysisData; }

/// It costs no energy and goes on as long as the player likes: paid special moves would fill any purse.
bool IsPractice() {
  return Fight().m_eFightModePlayed == eGameModes::FREESPARRING &&
         CareerNotes::eSelDifficulty == eFreeSparringDifficulty::PRACTICE;
}

int Share(float percent, int bonus) { return static_cast<int>(percent * (static_cast<float>(bonus) / 100)); }

}  // namespace

const RewardData& RewardData::Instance() {
  static const RewardData instance;
  return instance;
}

RewardData::RewardData() {
  constexpr const char* kTable = "reward_data/reward_bonus.txt";
  size_t tier = 0;
  ReadTable(kTable, [&](const TableLine& line) {
    if (tier == m_objRewardBonusData.size()) throw std::runtime_error("there are no more tiers");
    RewardBonusData& place = m_objRewardBonusData[tier++];  // without bonuses when the line is broken
    place = {.m_iOffenceBonus = line.Short(1),
             .m_iDefenceBonus = line.Short(2),
             .m_iPerfectBonus = line.Short(3),
             .m_iHealthBonus = line.Short(4),
             .m_iSpecialMoveBonus = line.Short(5),
             .m_RipOffBonus = line.Short(6),
             .m_iTimeBonus = line.Short(7)};
  });
}

const RewardData::RewardBonusData& RewardData::Tier() const {
  static constexpr RewardBonusData kNone;
  if (IsPractice()) return kNone;
  return m_objRewardBonusData[static_cast<size_t>(std::clamp(Fight().m_FightTier, 0, Globals::TOTAL_TIERS - 1))];
}

int RewardData::GetFightPrize() const {
  return Fight().m_ePlayerWon == ePlayerType::USER_ROBOT ? Fight().m_iFightPrize : 0;
}
int RewardData::GetOffenceBonus() const { return Share(Player().GetOffensePercentage(), Tier().m_iOffenceBonus); }
int RewardData::GetDefenseBonus() const { return Share(Player().GetDefensePercentage(), Tier().m_iDefenceBonus); }
int RewardData::GetHealthBonus() const { return Share(Player().GetHealthRemainingPercenatge(), Tier().m_iHealthBonus); }
int RewardData::GetPerfectBonus() const {
  return Player().m_iHealthRemaining == Player().m_iMaxHealth ? Tier().m_iPerfectBonus : 0;
}
int RewardData::GetSpecialMoveBonus() const { return Player().m_iSuccessfulSPPerformed * Tier().m_iSpecialMoveBonus; }
int RewardData::GetRipOffBonus() const { return Player().m_bRipOffPerformed ? Tier().m_RipOffBonus : 0; }

int RewardData::GetTimeBonus() const {
  const float seconds = Fight().m_iFightTime;
  const int all = Tier().m_iTimeBonus;
  if (seconds <= 20) return all;
  if (seconds > 45) return static_cast<int>(static_cast<float>(all) * 0.2f);
  return all - static_cast<int>((seconds - 20) * 0.032f * static_cast<float>(all));
}
