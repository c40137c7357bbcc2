#include "game/liveevents/event_reports.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/liveevents/live_events_controller.h"
#include "game/reports/fight_reports.h"
#include "game/reports/spending_reports.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/purse/user_data.h"

namespace {

const LiveEvent& Selected() { return *LiveEventsController::Instance().selectedEvent; }

std::string NameAndRank(const std::shared_ptr<const RobotInfo>& robot) {
  return robot ? fmt::format("{}.{}", robot->m_strRobotName, robot->MyAPS().Rank()) : "";
}

/// What both events begin with.
Globals::QVAParameters AboutFight() {
  return {std::to_string(Selected().GetCurrentMileStoneNumber()),
          NameOf(Selected().selectedDifficulty),
          NameAndRank(Globals::playerRobot),
          NameAndRank(Globals::opponentRobot),
          NameOf(UserData::Instance().CurrentTappableBuff()),
          fmt::format("{}.{}", Selected().GetEligibleRobots().size(),
                      static_cast<int>(LiveEventsController::Instance().selectedRobot->healthPercent))};
}

}  // namespace

void EventReports::SendStart() {
  if (Globals::gQVAEnable) Globals::SendQVA("Live_Event_Fight_Start", Selected().eventName, AboutFight());
}

void EventReports::SendResult(const EventResult::Outcome& outcome) {
  if (!Globals::gQVAEnable) return;
  const LiveEvent& event = Selected();
  Globals::QVAParameters parameters = AboutFight();
  parameters[6] = outcome.isWon ? "Win" : "Loss";
  parameters[7] = fmt::format("{}.{:.2f}", event.winsteak, event.GetMultiplier());
  parameters[8] = std::to_string(event.TotalScorePoints);
  Globals::SendQVA("Live_Event_Fight_Result", event.eventName, parameters);
  if (!outcome.box) return;
  Globals::SendQVA("Milestone_achieved", event.eventName,
                   {std::to_string(outcome.milestone), std::to_string(event.fightsPlayed)});
  for (const RewardItem& item : outcome.box->m_rewardItems) {
    const RewardDiscription money = item.GetRewadDiscription();
    TolmarMobileAnalyticsManager::getInstance().SendEvent(
        "Live_Event",
        fmt::format("{0};{0};{1};{2};{3};{4};{5};;;Claim;Source", event.eventName, outcome.milestone,
                    event.fightsPlayed, NameOf(item.m_type), item.m_name, item.m_quantity),
        money.qvaId, money.qty, money.balance);
  }
}

void EventReports::SendHealing(eHealMeans means, int price) {
  if (!Globals::gQVAEnable) return;
  const LiveEvent& event = Selected();
  // Heals for points have always named the difficulty, the others number it.
  const std::string difficulty = means == eHealMeans::Score
                                     ? NameOf(event.selectedDifficulty)
                                     : std::to_string(static_cast<int>(event.selectedDifficulty));
  Globals::QVAParameters parameters = {std::to_string(event.GetCurrentMileStoneNumber()),
                                       difficulty,
                                       NameAndRank(LiveEventsController::Instance().selectedRobot->r_playerRobotInfo),
                                       "Heal",
                                       NameOf(means),
                                       "",
                                       "",
                                       "",
                                       std::to_string(event.TotalScorePoints)};
  if (means != eHealMeans::Gold) {
    Globals::SendQVA("Robot_Healing", event.eventName, parameters);
    return PlayerWalletQVA::SendHealthkitQVA(means == eHealMeans::Score ? PlayerWalletQVA::Milestone_red
                                                                        : PlayerWalletQVA::Ad);
  }
  const Payment paid = Payment::Cash(price);
  parameters[9] = PlayerWalletQVA::Sink;
  Globals::SendQVA("Robot_Healing", event.eventName, parameters, paid.currency, std::to_string(paid.amount),
                   std::to_string(paid.balance));
  PlayerWalletQVA::SendHealthkitQVA(PlayerWalletQVA::Gold_sink, paid);
}

void EventReports::SendLEModeFightEndQVA(bool isFightEnd) {
  PlayerWalletQVA::FightEndEvent(isFightEnd)
      .SetParameter(7, PlayerWalletQVA::NameOfBuff(UserData::Instance().CurrentTappableBuff()))
      .SetParameters(19, {PlayerWalletQVA::GetMileStoneString(), std::to_string(Selected().winsteak)})
      .SendEvent();
}
