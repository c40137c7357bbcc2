#include "game/career/career_result.h"

#include "engine/storage/preferences.h"
#include "game/career/career_notes.h"
#include "game/career/free_sparring.h"
#include "game/career/free_sparring_rewards.h"
#include "game/career/ladder.h"
#include "game/career/reward_stats.h"
#include "game/career/tournament.h"
#include "game/reports/reward_reports.h"
#include "game/robots/notification.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

using enum eGameModes;

namespace {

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
  return instance;
}

// Early, so that the menu's first start finds what an earlier run of the game has left to do.
static const bool s_isThere = (CareerResult::Instance(), true);

CareerResult::CareerResult() : m_dues("CareerFightResult", [this] { Finish(); }) {}

void CareerResult::Owe(const RewardStats& stats, bool isOver) {
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  m_dues.Owe({fight.m_eFightModePlayed, fight.m_FightTier, FightNumber(fight), stats.bIsWinFight, {}},
             {{kProgress, 1}, {kExperience, 1}, {kPrize, std::max(stats.Total(), 0)}}, isOver);
}

void CareerResult::Foresee(bool isWon) {
  RewardStats stats;
  stats.TakeFight(isWon);
  Owe(stats, false);
}

void CareerResult::FightEnded() {
  RewardStats& stats = RewardStats::Instance();
  stats.m_coinDoublerBouns = stats.Total();
  Owe(stats, true);
  m_isVideoRewarded = false;
  m_paidPrize = 0;
  m_RewardBox = {};
}

void CareerResult::Finish() {
  const Preferences::Hold together(Preferences::Shared());
  CountFight();
  GiveExperience(UserLevel::Award);
  PayPrize();
}

// ---- The steps ----

void CareerResult::CountFight() {
  m_dues.Pay(kProgress, [this](int) {
    CountLosses();
    if (m_dues.Of().isWon) ClaimBox();
    MoveProgress();
  });
}

void CareerResult::CountLosses() const {
  const FightDues::Fight& fight = m_dues.Of();
  const bool isLost = !fight.isWon;
  UserData& user = UserData::Instance();
  user.iConsecutiveFightLost = isLost ? user.iConsecutiveFightLost + 1 : 0;
  if (SavedValue<int>* losses = fight.mode == LADDER ? LadderLosses(fight.tier) : nullptr) {
    *losses = isLost ? *losses + 1 : 0;
  }
  if (fight.mode != TOURNAMENT) return;
  user.iTA_ConsecutiveFightLost = isLost ? TournamentLosses() + 1 : 0;
  CustomPlayerPref::SetString(PlayerPrefData::Key_Consecutive_loss_in_TOU,
                              std::to_string(user.iTA_ConsecutiveFightLost), true);
  if (!isLost) {
    CareerNotes::TournamentCurrFightLossCount = 0;
  } else if (!Globals::BYORTutorialModeActive &&
             ++CareerNotes::TournamentCurrFightLossCount == CareerNotes::WARNING_LOSSFIGHT_COUNT) {
    CareerNotes::bisShowUpgradeWarningPopup = true;
  }
}

void CareerResult::ClaimBox() {
  const FightDues::Fight& won = m_dues.Of();
  std::string box;
  if (won.mode == TOURNAMENT) {
    box = Tournament::Instance().GetTournamentFightInfo(won.tier, won.number - 1).m_fRewardBox;
  } else if (won.mode == LADDER) {
    box = LadderHandler::Instance().GetRewardBox(won.tier, won.number - 1);
  } else if (won.mode == FREESPARRING) {
    const int count = FreeSparringRewards::GetFreeSparringWonFight() % FreeSparringRewards::MAX_REWARD_FIGHT;
    box = FreeSparringRewards::Instance().GetRewadIDForFight(count, won.tier);
  }
  if (box.empty() || Globals::Equals(box, "none")) return;
  const std::string fight = Globals::GetFightDetailsForQVA({.mode = won.mode,
                                                            .tier = won.tier,
                                                            .tournamentFightNo = won.number,
                                                            .ladderFightNo = won.number,
                                                            .sparringDifficulty = CareerNotes::eSelDifficulty});
  m_RewardBox = UpperGame::ClaimRewardBox(box, NameOf(won.mode), fight);
  PlayerWalletQVA::SendRewardBoxQVA(m_RewardBox);
}

void CareerResult::MoveProgress() const {
  const FightDues::Fight& fight = m_dues.Of();
  Notification::Instance().FightPlayed = true;
  if (fight.mode == FREESPARRING) {
    FreeSparring::IncrementFreeSparringFight(fight.tier);
    if (fight.isWon) FreeSparring::IncrementFreeSparringWonFight(fight.tier);
  } else if (fight.mode == LADDER && fight.isWon) {
    Ladder::IncrementLadderFight(fight.tier);
  } else if (fight.mode == TOURNAMENT && fight.isWon) {
    Tournament::Instance().WinTournamentFight(fight.tier, fight.number - 1);
  }
}

void CareerResult::GiveExperience(const UserLevel::AwardXp& award) {
  m_dues.Pay(kExperience, [&](int) {
    if (const auto category = Experience(m_dues.Of().mode, m_dues.Of().isWon)) award(*category);
    UpperGame::UpdateLeaderboard_OverAllFight();
    UpperGame::UpdateLeaderboard_PrizeMoneyEarned(m_paidPrize + WithCoinDoubler(m_dues.Amount(kPrize)));
    UserData& user = UserData::Instance();
    if (user.bIsBuffLifeOver()) user.SetCurrentTinkerBuff(eBuff::INVALID);
  });
}

bool CareerResult::PayPrize() {
  return m_dues.Pay(kPrize, [this](int prize) {
    m_paidPrize = WithCoinDoubler(prize);
    UserData::Instance().m_objBalance.AddCoins(m_paidPrize);
  });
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
