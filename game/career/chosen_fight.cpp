#include "game/career/chosen_fight.h"

#include "game/analytics/player_wallet_qva.h"
#include "game/career/career_notes.h"
#include "game/career/free_sparring.h"
#include "game/career/ladder.h"
#include "game/career/tournament.h"
#include "game/fight/critical_damage_system.h"
#include "game/menu/earlier_menu.h"
#include "game/robots/equal_terms.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_name_info_in_all_tiers.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/fight_details.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/saved_enum.h"

namespace {

constexpr const char* kTier = "PlayerSelectedTier";
constexpr const char* kMode = "PlayerSelectedMode";

using Difficulty = eFreeSparringDifficulty;

/// What the three modes have to say about a fight.
struct Choice {
  std::shared_ptr<RobotInfo> opponent;
  eRipOffLevel ripOffLevel = eRipOffLevel::Low;
  std::string criticalDamageFile;
};

Choice ChooseSparring(int tier, FightAnalysisData& fight) {
  const FreeSparring sparring(tier);
  const bool isPractice = CareerNotes::eSelDifficulty == Difficulty::PRACTICE;
  const Difficulty difficulty = isPractice ? Difficulty::EASY : CareerNotes::eSelDifficulty;
  if (!isPractice) {
    fight.m_iFightPrize = sparring.GetFightRewards(difficulty);
    fight.m_iFightPrizeOnLose = std::min(sparring.GetFightRewards(Difficulty::EASY), fight.m_iFightPrize / 4);
  }
  return {sparring.GetOpponentRobot(tier, ChosenFight::SparringOpponent(tier), difficulty),
          sparring.GetAIRipOffLevel(difficulty), sparring.GetCriticalDamageFileName(difficulty)};
}

/// Seconds that the player has bought for fights against the clock.
float ExtraTime() {
  const int level = UserData::Instance().MatchTimeLimitLevel;
  return level == 1 ? 10 : level == 2 ? 20 : 0;
}

Choice ChooseLadderFight(int tier, FightAnalysisData& fight) {
  const Ladder& ladder = LadderHandler::Instance().Of(tier);
  fight.m_iFightPrize = ladder.GetFightRewards();
  fight.m_OpponentBuff = ladder.GetAITappableBuff();
  fight.m_iCurrentLadderFightNo = ladder.GetLadderFightNo();
  fight.m_bIsCurrentTierLadderLastFight = ladder.GetLadderFightNo() == ladder.GetMaxLadderFights();
  return {ladder.GetOpponentRobot(), ladder.GetAIRipOffLevel(), ladder.GetCriticalDamageFileName()};
}

Choice ChooseTournamentFight(int tier, FightAnalysisData& fight) {
  Tournament& tournament = Tournament::Instance();
  tournament.m_eSelectedTier = tier;
  ChosenFight::ChooseNextTournamentFight();
  fight.m_iFightPrize = tournament.GetCurrentFightRewards();
  fight.m_OpponentBuff = tournament.GetCurrentFightAITappableBuff();
  fight.m_iTournamentFightNo = tournament.m_iSelectedTournamentFight + 1;
  fight.m_bIsCurrentTierTournamentLastFight = fight.m_iTournamentFightNo == tournament.GetTotalFights(tier);
  return {tournament.GetOpponentRobot(), tournament.GetCurrentFightAIRipOffLevel(),
          tournament.GetCriticalDamageFileName()};
}

}  // namespace

// ---- Tier and mode ----

static int LastOpenTier() {
  const Tournament& tournament = Tournament::Instance();
  return std::min(tournament.CurrentProgressedTier(), tournament.UnLockedTier());
}

int ChosenFight::SelectedTier() {
  const int last = EarlierMenu::isOn ? Globals::TOTAL_TIERS - 1 : LastOpenTier();
  return std::clamp(CustomPlayerPref::GetInt(kTier), 0, last);
}
void ChosenFight::SetSelectedTier(int tier) { CustomPlayerPref::SetInt(kTier, tier, true); }
void ChosenFight::GoOnToNewestTier() {
  const Tournament& tournament = Tournament::Instance();
  const int newest = tournament.CurrentProgressedTier();
  if (!tournament.IsAllTournamentFightComplete() && newest >= SelectedTier()) SetSelectedTier(newest);
}

eGameModes ChosenFight::SelectedMode() {
  const auto mode = SavedEnum(CustomPlayerPref::GetInt(kMode), eGameModes::NONE);
  return mode == eGameModes::NONE ? eGameModes::FREESPARRING : mode;
}
void ChosenFight::SetSelectedMode(eGameModes mode) { CustomPlayerPref::SetInt(kMode, static_cast<int>(mode), true); }

bool ChosenFight::IsTierLocked() { return SelectedTier() > LastOpenTier(); }

// ---- Free sparring ----

std::vector<std::string> ChosenFight::SparringRobots(int tier) {
  const std::string boss = Globals::ToLower(RobotsNameInfoInAllTiers::GetBossName(tier));
  std::vector<std::string> robots = FreeSparring(tier).GetFreesparringRobotlist();
  std::erase_if(robots, [&](const std::string& name) {
    const bool isSpecial = RobotsNameInfoInAllTiers::IsChampionRobot(name) || name == boss;
    return isSpecial && !Tournament::Instance().HasPlayerDefeatedIt(tier, name);
  });
  return robots;
}

std::string ChosenFight::SparringOpponent(int tier) {
  std::vector<std::string> robots = SparringRobots(tier);
  if (robots.empty()) robots = FreeSparring(tier).GetFreesparringRobotlist();
  if (robots.empty()) return {};
  const std::string& own = UserData::Instance().PlayerRobotName();
  const std::string& next = Tournament::Instance().GetTournamentFightInfo().m_strRobotName;
  const auto other = std::ranges::find_if(robots, [&](const auto& name) { return name != own && name != next; });
  return other == robots.end() ? robots.front() : *other;
}

// ---- The fight ----

void ChosenFight::ChooseNextTournamentFight() {
  Tournament& tournament = Tournament::Instance();
  if (SelectedTier() != tournament.CurrentProgressedTier()) return;
  tournament.m_iSelectedTournamentFight = tournament.GetFightIndexAsPerPriority();
}

bool ChosenFight::Prepare() {
  const int tier = SelectedTier();
  const eGameModes mode = SelectedMode();
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  if (!robot || IsTierLocked()) return false;
  if (Globals::gIsEqualizeFromWarningPopup) EqualTerms::End();  // bought for the last fight

  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.ResetAnalysisData();
  fight.m_FightTier = tier;
  fight.m_eFightModePlayed = FightDetails::Instance().m_eGamemodePlayed = PlayerWalletQVA::FightModePlayed = mode;
  TakeHelp();
  const Choice choice = mode == eGameModes::TOURNAMENT ? ChooseTournamentFight(tier, fight)
                        : mode == eGameModes::LADDER   ? ChooseLadderFight(tier, fight)
                                                       : ChooseSparring(tier, fight);
  Globals::playerRobot = robot;
  Globals::opponentRobot = choice.opponent;
  Globals::aiRipOffLevel = choice.ripOffLevel;
  CriticalDamageSystem::Instance().ChooseTable(choice.criticalDamageFile);
  fight.m_strPlayerRobotName = robot->RobotName();
  fight.m_strOpponentRobotName = choice.opponent->RobotName();
  return true;
}

void ChosenFight::TakeHelp() {
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_PlayerBuff = UserData::Instance().CurrentTappableBuff();
  if (fight.m_eFightModePlayed != eGameModes::LADDER) return;
  fight.m_fTimeLimit = LadderHandler::Instance().Of(fight.m_FightTier).GetTimeLimit() + ExtraTime();
}

std::string ChosenFight::GetArenaName(eGameModes mode) {
  const int tier = SelectedTier();
  return mode == eGameModes::LADDER ? LadderHandler::Instance().Of(tier).GetArenaName()
                                    : FreeSparring(tier).GetArenaName();
}
