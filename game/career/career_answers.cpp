// What lower parts of the game ask about the career.
#include "game/career/career_notes.h"
#include "game/career/reward_stats.h"
#include "game/career/tournament.h"
#include "game/menu/upper_menu.h"
#include "game/robots/robots_name_info_in_all_tiers.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/upper_game.h"

namespace {

std::string GetOpponentRobot(int tier, int fight) {
  const Tournament& tournament = Tournament::Instance();
  const bool isThere = fight >= 0 && fight < tournament.GetTotalFights(tier);
  return isThere ? tournament.GetRobotName(tier, fight) : "";
}

const bool s_answers = [] {
  UpperGame::GetProgress = [] {
    const Tournament& tournament = Tournament::Instance();
    return UpperGame::Progress{tournament.CurrentProgressedTier(), tournament.PlayerProgressionFightIndex()};
  };
  UpperGame::GetOpponentRobot = GetOpponentRobot;
  UpperGame::GetFight = [] {
    const FightAnalysisData& fight = FightAnalysisData::Instance();
    return UpperGame::Fight{.mode = fight.m_eFightModePlayed,
                            .tier = fight.m_FightTier,
                            .tournamentFightNo = fight.m_iTournamentFightNo,
                            .ladderFightNo = fight.m_iCurrentLadderFightNo,
                            .sparringDifficulty = CareerNotes::eSelDifficulty,
                            .isWon = RewardStats::Instance().bIsWinFight};
  };
  UpperGame::IsItVorivFight = [] { return Tournament::Instance().IsItVorivFight(); };
  UpperGame::IsItLastBossFight = [] { return Tournament::Instance().IsItLastBossFight(); };
  RobotsNameInfoInAllTiers::GetBossName = [](int tier) {
    return GetOpponentRobot(tier, Tournament::Instance().GetTotalFights(tier) - 1);
  };
  UpperMenu::EndCareerReward = [] { RewardStats::Instance().bIsReWardEnbled = false; };
  return true;
}();

}  // namespace
