#include "game/career/career_result.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/career/career_screen.h"
#include "game/career/free_sparring.h"
#include "game/career/free_sparring_rewards.h"
#include "game/career/ladder.h"
#include "game/career/reward_stats.h"
#include "game/career/tournament.h"
#include "game/menu/upper_menu.h"
#include "game/robots/notification.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"

using enum eGameModes;

namespace {

constexpr const char* kKey = "CareerFightResult";

/// The ladder's losses in a row; the last tier has no such counter.
SavedValue<int>* LadderLosses(int tier) {
  UserData& user = UserData::Instance();
  SavedValue<int>* const counters[] = {&user.Region1_ConsecutiveFightLost, &user.Region2_ConsecutiveFightLost,
                                       &user.Region3_ConsecutiveFightLost, &user.Region4_ConsecutiveFightLost};
  return tier >= 0 && tier < std::ssize(counters) ? counters[tier] : nullptr;
}

/// What the player gets for a prize.
int WithCoinDoubler(int prize) { return UserData::Instance().InappRewardCoinDoubler() == 2 ? 2 * prize : prize; }

int TournamentLosses() {
  const std::string losses = CustomPlayerPref::GetString(PlayerPrefData::Key_Consecutive_loss_in_TOU);
  return losses.empty() ? 0 : Globals::ConvertToInt(losses);
}

/// Of the tournament or the ladder, from 1; 0 in other modes.
int FightNumber(const FightAnalysisData& fight) {
  return std::max({fight.m_iTournamentFightNo, fight.m_iCurrentLadderFightNo, 0});
}

std::optional<UserLevel::eXPCategory> Experience(eGameModes mode, bool isWon) {
  using enum UserLevel::eXPCategory;
  switch (mode) {
    case FREESPARRING:
      return isWon ? FREESPARRING_FIGHT_WON : FREESPARRING_FIGHT_LOSE;
    case DAILYBATTLE:
      return isWon ? DAILYBATTLE_FIGHT_WON : DAILYBATTLE_FIGHT_LOSE;
    case LADDER:
      return isWon ? LADDER_FIGHT_WON : LADDER_FIGHT_LOSE;
    case TOURNAMENT:
      return isWon ? STORYMODE_FIGHT_WON : STORYMODE_FIGHT_LOSE;
    default:
      return {};
  }
}

}  // namespace

CareerResult& CareerResult::Instance() {
  static CareerResult instance;
  return UpToDate(instance, &CareerResult::Load);
}

// The menu's first start after the game ended too early.
static const bool s_finishes = [] {
  UpperMenu::OnStarted.Add([] { CareerResult::Instance().FinishInterrupted(); });
  return true;
}();

// ---- What is still to be done lies in the save ----

void CareerResult::Load() {
  m_due = {};
  m_isInterrupted = false;
  ReadTable("The saved result of a fight", CustomPlayerPref::GetString(kKey), [this](const TableLine& line) {
    m_due = {.mode = line.Enum<eGameModes>(0),
             .tier = line.Int(1),
             .fightNo = line.Int(2),
             .isWon = line.Flag(3),
             .isUncounted = line.Flag(4),
             .isExperience = line.Flag(5),
             .prize = line.Int(6)};
    m_isInterrupted = true;
  });
}

void CareerResult::Save() const {
  const auto flag = [](bool value) { return value ? 'Y' : 'N'; };
  const bool isDone = !m_due.isUncounted && !m_due.isExperience && m_due.prize == 0;
  const std::string record =
      fmt::format("{},{},{},{},{},{},{}", NameOf(m_due.mode), m_due.tier, m_due.fightNo, flag(m_due.isWon),
                  flag(m_due.isUncounted), flag(m_due.isExperience), m_due.prize);
  CustomPlayerPref::SetString(kKey, isDone ? "" : record, true);
}

void CareerResult::FightEnded() {
  const Preferences::Hold together(Preferences::Shared());
  Finish();  // of the fight before, if the player never came to the end of its result
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  RewardStats& stats = RewardStats::Instance();
  stats.m_coinDoublerBouns = stats.Total();
  m_due = {.mode = fight.m_eFightModePlayed,
           .tier = fight.m_FightTier,
           .fightNo = FightNumber(fight),
           .isWon = stats.bIsWinFight,
           .isUncounted = true,
           .isExperience = true,
           .prize = std::max(stats.Total(), 0)};
  m_isInterrupted = m_isVideoRewarded = false;
  m_paidPrize = 0;
  m_RewardBox = {};
  Save();
}

void CareerResult::Finish() {
  const Preferences::Hold together(Preferences::Shared());
  CountFight();
  GiveExperience([](UserLevel::eXPCategory category) { UserLevel::Instance().UpdateXP(category); });
  PayPrize();
}

void CareerResult::FinishInterrupted() {
  if (!std::exchange(m_isInterrupted, false)) return;
  LogInfo("The game ended before the last fight was paid. That is made up for now");
  Finish();
}

// ---- The steps ----

void CareerResult::CountFight() {
  if (!std::exchange(m_due.isUncounted, false)) return;
  const Preferences::Hold together(Preferences::Shared());
  CountLosses();
  if (m_due.isWon) ClaimBox();
  MoveProgress();
  Save();
}

void CareerResult::CountLosses() const {
  const bool isLost = !m_due.isWon;
  UserData& user = UserData::Instance();
  user.iConsecutiveFightLost = isLost ? user.iConsecutiveFightLost + 1 : 0;
  if (SavedValue<int>* losses = m_due.mode == LADDER ? LadderLosses(m_due.tier) : nullptr) {
    *losses = isLost ? *losses + 1 : 0;
  }
  if (m_due.mode != TOURNAMENT) return;
  user.iTA_ConsecutiveFightLost = isLost ? TournamentLosses() + 1 : 0;
  CustomPlayerPref::SetString(PlayerPrefData::Key_Consecutive_loss_in_TOU,
                              std::to_string(user.iTA_ConsecutiveFightLost), true);
  if (!isLost) {
    CareerScreen::TournamentCurrFightLossCount = 0;
  } else if (!Globals::BYORTutorialModeActive &&
             ++CareerScreen::TournamentCurrFightLossCount == CareerScreen::WARNING_LOSSFIGHT_COUNT) {
    CareerScreen::bisShowUpgradeWarningPopup = true;
  }
}

void CareerResult::ClaimBox() {
  std::string box;
  if (m_due.mode == TOURNAMENT) {
    box = Tournament::Instance().GetTournamentFightInfo(m_due.tier, m_due.fightNo - 1).m_fRewardBox;
  } else if (m_due.mode == LADDER) {
    box = LadderHandler::Instance().GetRewardBox(m_due.tier, m_due.fightNo - 1);
  } else if (m_due.mode == FREESPARRING) {
    const int won = FreeSparringRewards::GetFreeSparringWonFight() % FreeSparringRewards::MAX_REWARD_FIGHT;
    box = FreeSparringRewards::Instance().GetRewadIDForFight(won, m_due.tier);
  }
  if (box.empty() || Globals::Equals(box, "none")) return;
  const std::string fight = Globals::GetFightDetailsForQVA({.mode = m_due.mode,
                                                            .tier = m_due.tier,
                                                            .tournamentFightNo = m_due.fightNo,
                                                            .ladderFightNo = m_due.fightNo,
                                                            .sparringDifficulty = CareerScreen::eSelDifficulty});
  m_RewardBox = UpperGame::ClaimRewardBox(box, NameOf(m_due.mode), fight);
}

void CareerResult::MoveProgress() const {
  Notification::Instance().FightPlayed = true;
  if (m_due.mode == FREESPARRING) {
    FreeSparring::IncrementFreeSparringFight(m_due.tier);
    if (m_due.isWon) FreeSparring::IncrementFreeSparringWonFight(m_due.tier);
  } else if (m_due.mode == LADDER && m_due.isWon) {
    Ladder::IncrementLadderFight(m_due.tier);
  } else if (m_due.mode == TOURNAMENT && m_due.isWon) {
    Tournament::Instance().WinTournamentFight(m_due.tier, m_due.fightNo - 1);
  }
}

void CareerResult::GiveExperience(const AwardXp& award) {
  if (!std::exchange(m_due.isExperience, false)) return;
  const Preferences::Hold together(Preferences::Shared());
  Save();
  if (const auto category = Experience(m_due.mode, m_due.isWon)) award(*category);
  UpperGame::UpdateLeaderboard_OverAllFight();
  UpperGame::UpdateLeaderboard_PrizeMoneyEarned(m_paidPrize + WithCoinDoubler(m_due.prize));
  UserData& user = UserData::Instance();
  if (user.bIsBuffLifeOver()) user.SetCurrentTinkerBuff(eBuff::INVALID);
}

bool CareerResult::PayPrize() {
  const int prize = std::exchange(m_due.prize, 0);
  if (prize <= 0) return false;
  const Preferences::Hold together(Preferences::Shared());
  m_paidPrize = WithCoinDoubler(prize);
  UserData::Instance().m_objBalance.AddCoins(m_paidPrize);
  Save();
  return true;
}

// ---- The video after a fight ----

RewardItem CareerResult::GiveReward(const AdMonetizationInfo& rule) {
  if (std::exchange(m_isVideoRewarded, true)) return {};
  const Preferences::Hold together(Preferences::Shared());
  PayPrize();
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (rule.eRewardType == eAdMoneRewardType::CONVERSION) {
    // The player may have spent some of it already.
    purse.SubtractCoins(std::clamp(m_paidPrize, 0, std::max(purse.Coins(), 0)));
    purse.AddCash(rule.iQuantity);
    return {eRewardType::Currency, "cash", rule.iQuantity};
  }
  if (rule.eRewardType == eAdMoneRewardType::REWARD_MULTIPLIER) {
    purse.AddCoins(m_paidPrize);
    return {eRewardType::Currency, "coin", m_paidPrize};
  }
  return GrantAdReward(rule);
}

// ---- Questions about the current fight ----

int CareerResult::GetCurrFightAttemptCounts() {
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  if (fight.m_eFightModePlayed == TOURNAMENT) return TournamentLosses();
  const SavedValue<int>* losses = fight.m_eFightModePlayed == LADDER ? LadderLosses(fight.m_FightTier) : nullptr;
  return losses ? *losses : 0;
}
