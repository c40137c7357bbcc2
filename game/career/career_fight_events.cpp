#include "game/career/career_fight_events.h"

#include "game/career/career_notes.h"
#include "game/career/fight_event_words.h"
#include "game/career/reward_stats.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/reports/fight_reports.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

namespace {

using enum eGameModes;
using Globals::GetFightDetailsForQVA;
using namespace FightEventWords;

constexpr const char* kCoins = "1";
constexpr const char* kCash = "3";

const FightAnalysisData& CurrentFight() { return FightAnalysisData::Instance(); }
int Coins() { return UserData::Instance().m_objBalance.Coins(); }
int Cash() { return UserData::Instance().m_objBalance.Cash(); }

/// Without one there is nothing to tell.
const char* Prefix() {
  const eGameModes mode = CurrentFight().m_eFightModePlayed;
  return mode == FREESPARRING ? "FS" : mode == TOURNAMENT ? "Ch" : mode == LADDER ? "TA" : nullptr;
}
bool IsToldOf() { return Globals::gQVAEnable && Prefix() && Globals::playerRobot && Globals::opponentRobot; }

template <class... Fields>
std::string Join(const Fields&... fields) {
  std::string all;
  ((all += fmt::format("{};", fields)), ...);
  all.pop_back();
  return all;
}

void Send(const std::string& event, const std::string& details) { UpperGame::SendEvent(event, details, "", "", ""); }
void SendMoney(const std::string& event, const std::string& details, const char* currency, int amount, int balance) {
  UpperGame::SendEvent(event, details, currency, std::to_string(amount), std::to_string(balance));
}

/// In the tutorial's first fight against a robot of one's own the events belong to the tutorial.
void SendOrTutorial(const std::string& event, const std::string& details, eTutorialStates tutorial) {
  const bool isTutorial = Globals::BYORTutorialModeActive && Globals::CurrTutorialState == tutorial &&
                          CurrentFight().m_eFightModePlayed == FREESPARRING;
  Send(isTutorial ? "FTUE" : event, isTutorial ? Join(event, details) : details);
}

std::string PlayerId() { return IdOf(*Globals::playerRobot); }
std::string AbilityOf(const RobotInfo& robot) { return NameOf(robot.m_eRobotAbility); }

/// What most events begin with.
std::string Common() {
  return Join(GetFightDetailsForQVA(), PlayerId(), OpponentName(), PlayerBoost(),
              NameOfBoost(CurrentFight().m_OpponentBuff), RankOf(*Globals::playerRobot),
              RankOf(*Globals::opponentRobot));
}

// ---- The result's events ----

void SendBody(const RobotInfo& robot, const char* whose) {
  if (!robot.CustomRobotData) return;
  Send(fmt::format("{}_Fight_Result_{}_Body", Prefix(), whose),
       Join(GetFightDetailsForQVA(), PartsOf(*robot.CustomRobotData), Outcome(), "", AbilityOf(robot)));
}

void SendBuild(const RobotInfo& robot) {
  if (!robot.CustomRobotData) return;
  const auto& parts = robot.CustomRobotData->m_custom_robot_part_info;
  const auto& moves = robot.CustomRobotData->m_custom_robot_anim_info;
  Send(
      fmt::format("{}_Fight_Result_Custom", Prefix()),
      Join(GetFightDetailsForQVA(), fmt::format("{}", fmt::join(parts, ";")), moves[1], moves[2], moves[3], Outcome()));
}

void SendCollection() {
  using Globals::NoOfCustomRobotsOwned;
  Send(fmt::format("{}_Fight_Robots_Owned", Prefix()),
       Join(GetFightDetailsForQVA(), NoOfCustomRobotsOwned(eTier::UW1), NoOfCustomRobotsOwned(eTier::UW2),
            NoOfCustomRobotsOwned(eTier::HLX1), NoOfCustomRobotsOwned(eTier::HLX2),
            COwnedRobotsInfo::Instance().GetOwnedRobotsList().Size()));
}

/// Those that the player has used, once.
void SendBoosts() {
  const eGameModes mode = CurrentFight().m_eFightModePlayed;
  Globals::SendBuffQVA(GetFightDetailsForQVA() + (mode == LADDER       ? "|Ladder"
                                                  : mode == TOURNAMENT ? "|Tournament"
                                                                       : ""));
}

void SendStatistics() {
  const RobotFightAnalysis& player = CurrentFight().m_objUserRobotAnalysisData;
  Send(fmt::format("{}_Fight_Result_GameplayStat", Prefix()),
       Join(GetFightDetailsForQVA(), PlayerId(), RankOf(*Globals::playerRobot), player.m_iTotalBlocked, "",
            player.m_iSuccessfulCombosPerformed, player.m_iSuccessfulSPPerformed, Outcome(),
            player.m_iSpecialMovesMissed, player.m_bRipOffPerformed ? "True" : "False"));
}

// ---- Videos ----

constexpr const char* kVideo = "Ad_Rewards_Popup";

std::string DescribeVideo(eZoneId zone, const AdMonetizationInfo& rule, const char* answer = "Watch_Video") {
  const Tournament& tournament = Tournament::Instance();
  const FightAnalysisData& fight = CurrentFight();
  const int number =
      fight.m_eFightModePlayed == TOURNAMENT ? fight.m_iTournamentFightNo : fight.m_iCurrentLadderFightNo;
  return Join(
      zone == eZoneId::PREFIGHT ? "Pre_Fight" : "Post_Fight",
      fmt::format("R{}_Fight_{}", tournament.CurrentProgressedTier() + 1, tournament.PlayerProgressionFightIndex()),
      NameOf(fight.m_eFightModePlayed), fmt::format("R{}_Fight_{}", fight.m_FightTier + 1, number),
      NameOf(rule.eRewardType), rule.sSubType, rule.iQuantity, rule.iAttempts,
      Globals::UserSpentMoney() > 0 ? "Paid" : "Grind", answer);
}

}  // namespace

void CareerFightEvents::SendStart() {
  if (!IsToldOf()) return;
  const FightAnalysisData& fight = CurrentFight();
  const RobotInfo& player = *Globals::playerRobot;
  SendOrTutorial(fmt::format("{}_Fight_Start", Prefix()),
                 Join(GetFightDetailsForQVA(), PlayerId(), OpponentName(), NameOfBoost(fight.m_PlayerBuff),
                      NameOfBoost(fight.m_OpponentBuff), RankOf(player), RankOf(*Globals::opponentRobot),
                      player.GetUpgradeCount(), "", AbilityOf(player)),
                 eTutorialStates::MODESEL_FORCE_INTRO);
}

/// "HLX1_Fight_3;vantor;kordath;Restart". What the menu itself does is told as "R3_Fight_3;Custom_1;tin can;Sound".
void CareerFightEvents::SendPause(const std::string& action) {
  constexpr const char* kDifficulties[] = {"_Rookie", "_Amateur", "_Pro", "_Practice"};  // by eFreeSparringDifficulty
  const bool isRestart = action == "Restart";
  if (!isRestart && !IsToldOf()) return;
  const FightAnalysisData& fight = CurrentFight();
  std::string where =
      isRestart ? NameOf(static_cast<eTier>(fight.m_FightTier)) : fmt::format("R{}", fight.m_FightTier + 1);
  if (fight.m_eFightModePlayed == FREESPARRING) {
    where += kDifficulties[static_cast<size_t>(CareerNotes::eSelDifficulty)];
  } else {
    where += "_Fight";
    if (fight.m_eFightModePlayed == TOURNAMENT) where += fmt::format("_{}", fight.m_iTournamentFightNo);
    if (fight.m_eFightModePlayed == LADDER) where += fmt::format("_{}", fight.m_iCurrentLadderFightNo);
  }
  Send(fmt::format("{}_Fight_Pause", Prefix() ? Prefix() : "DE"),
       isRestart ? Join(where, Globals::playerRobot->RobotName(), Globals::opponentRobot->RobotName(), action)
                 : Join(where, PlayerId(), OpponentName(), action));
}

void CareerFightEvents::SendResult() {
  if (!IsToldOf()) return;
  const FightAnalysisData& fight = CurrentFight();
  const RobotInfo& player = *Globals::playerRobot;
  const bool isLadder = fight.m_eFightModePlayed == LADDER;
  const bool isTournament = fight.m_eFightModePlayed == TOURNAMENT;
  SendBoosts();

  const bool isTutorial = Globals::BYORTutorialModeActive && fight.m_eFightModePlayed == FREESPARRING &&
                          Globals::CurrTutorialState == eTutorialStates::NEWOWN_EDIT_ROBOT;
  const std::string event = isTutorial ? "FTUE" : fmt::format("{}_Fight_Result", Prefix());
  std::string details;
  if (isTutorial) {
    details = Join("FS_Fight_Result", Common(), Outcome(), "", "Source");
  } else if (isLadder) {
    const char* reason = IsWon() ? "" : fight.m_bIsTimeUp ? "Timeup" : "Lost";
    details = Join(Common(), Outcome(), player.GetUpgradeCount(), reason, "Source");
  } else {
    details = Join(Common(), Outcome(), player.GetUpgradeCount(), AbilityOf(player), "Source");
  }
  if (isTournament) Globals::LastChampionshipFightPlayedStats = GetFightDetailsForQVA();
  Globals::LastFightPlayedStats = event + "|" + GetFightDetailsForQVA();
  const int prize = RewardStats::Instance().GrandTotal();
  SendMoney(event, details, kCoins, prize, Coins() + prize);

  SendBody(player, "Robot");
  SendBody(*Globals::opponentRobot, "AI");
  if (Globals::CurrTutorialState != eTutorialStates::NEWOWN_EDIT_ROBOT) {
    SendBuild(player);
    SendCollection();
  }
  SendCarrierModeFightEndQVA(true);
}

void CareerFightEvents::SendCarrierModeFightEndQVA(bool isFightEnd) {
  if (!isFightEnd) SendBoosts();  // else they would be told of the next fight
  const bool isUsedUp = UserData::Instance().CurrentTappableBuff() == eTappableBuff::INVALID;
  QVAEvent event = PlayerWalletQVA::FightEndEvent(isFightEnd);
  if (isUsedUp) event.SetParameter(7, PlayerWalletQVA::NameOfBuff(CurrentFight().m_PlayerBuff));
  const int prize = RewardStats::Instance().GrandTotal();  // still to be paid
  if (isFightEnd) PlayerWalletQVA::SetPrize(event, prize, Coins() + prize);
  event.SendEvent();
}

void CareerFightEvents::SendNext(bool isShared) {
  if (!IsToldOf()) return;
  const char* way = !IsWon() ? "Next" : isShared ? "Next_FB_Share" : "Next_No_Share";
  SendOrTutorial(fmt::format("{}_Fight_{}", Prefix(), Outcome()),
                 Join(Common(), static_cast<int>(CurrentFight().m_iFightTime), way),
                 eTutorialStates::NEWOWN_INFO_INTRO);
  SendStatistics();
}

void CareerFightEvents::SendRematch() {
  if (!IsToldOf()) return;
  SendOrTutorial(fmt::format("{}_Fight_Lost", Prefix()),
                 Join(Common(), static_cast<int>(CurrentFight().m_iFightTime), "Rematch"),
                 eTutorialStates::NEWOWN_EDIT_ROBOT);
}

void CareerFightEvents::SendRetryAnswer(const std::string& answer) {
  if (!IsToldOf()) return;
  const size_t colon = answer.find(':');
  Send(fmt::format("{}_Fight_Rematch_Popup", Prefix()),
       Join(GetFightDetailsForQVA(), PlayerId(), OpponentName(), NameOfBoost(CurrentFight().m_PlayerBuff),
            NameOfBoost(CurrentFight().m_OpponentBuff), RankOf(*Globals::playerRobot), RankOf(*Globals::opponentRobot),
            answer.substr(0, colon), answer.substr(colon + 1), "", "", ""));
}

void CareerFightEvents::SendPurchase(const std::string& productId) {
  if (!IsToldOf()) return;
  const auto& products = InAppData::Instance().m_BatteryDataList;
  const auto product = std::ranges::find(products, productId, &InAppData::NonConsumableData::m_InappID);
  if (product == products.end()) return;
  if (product->m_eBatteryItem == eNonConsumableItems::COIN_DOUBLER) {
    SendMoney(fmt::format("{}_Fight_Result_RD", Prefix()), Join(Common(), Outcome(), "Yes"), "Coins",
              RewardStats::Instance().m_coinDoublerBouns, Coins());
  } else if (product->m_eBatteryItem != eNonConsumableItems::FAST_RECHARGE) {
    Send(fmt::format("{}_Fight_Time_Ex", Prefix()), Join(Common(), "Yes", productId));
  }
}

void CareerFightEvents::SendDeclinedPurchase(bool isCoinDoubler) {
  if (!IsToldOf()) return;
  if (!isCoinDoubler) return Send(fmt::format("{}_Fight_Time_Ex", Prefix()), Join(Common(), "No"));
  SendMoney(fmt::format("{}_Fight_Result_RD", Prefix()), Join(Common(), Outcome(), "No"), "Coins",
            RewardStats::Instance().GrandTotal(), Coins());
}

void CareerFightEvents::SendVideoOffer(eZoneId zone) {
  if (!Globals::gQVAEnable || !UpperOffers::m_currAdmoneInfo) return;
  Send(kVideo, DescribeVideo(zone, *UpperOffers::m_currAdmoneInfo));
}

void CareerFightEvents::SendVideoDeclined(eZoneId zone) {
  if (!Globals::gQVAEnable || !UpperOffers::m_currAdmoneInfo) return;
  Send(kVideo, DescribeVideo(zone, *UpperOffers::m_currAdmoneInfo, "Skip"));
}

void CareerFightEvents::SendVideoReward(eZoneId zone, const AdMonetizationInfo& rule) {
  using enum eAdMoneRewardType;
  if (!Globals::gQVAEnable) return;
  const std::string video = DescribeVideo(zone, rule);
  const bool isMoney = rule.eRewardType == CURRENCY;
  if (rule.eRewardType == CONVERSION) {
    SendMoney(kVideo, video + ";Sink", kCoins, RewardStats::Instance().GrandTotal(), Coins());
  }
  if (isMoney && Globals::Contains(rule.sSubType, "grind")) {
    SendMoney(kVideo, video + ";Source", kCoins, rule.iQuantity, Coins());
  } else if (rule.eRewardType == CONVERSION || (isMoney && Globals::Contains(rule.sSubType, "premium"))) {
    SendMoney(kVideo, video + ";Source", kCash, rule.iQuantity, Cash());
  } else {
    Send(kVideo, video);
  }
}
