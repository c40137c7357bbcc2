#include "game/daily/event/calendar_event_qva.h"

#include "game/analytics/qva_event.h"
#include "game/career/tournament.h"
#include "game/daily/event/calendar_event.h"
#include "game/reports/fight_reports.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_data.h"

using enum CalendarEventQVAEvents;

namespace {

constexpr int kSlots = 25;

QVAEvent Make(const CalendarEvent& event, CalendarEventQVAEvents what) {
  return QVAEvent("Daily_Calendar", kSlots)
      .SetParameter(0, NameOf(what))
      .SetParameter(1, event.eventId)
      .SetParameter(2, NameOf(event.eventType))
      .SetParameter(14, std::to_string(UserLevel::Instance().CurrentLevel()))
      .SetParameter(21, NameOf(static_cast<eTier>(Tournament::Instance().CurrentProgressedTier())))
      .SetParameter(22, fmt::format("{:g}", Globals::InstallDays()))
      .SetParameter(23, NameOf(Globals::m_eUserType));
}

QVAEvent Make(const CalendarEvent& event, CalendarEventQVAEvents what, int day) {
  return Make(event, what).SetParameter(5, std::to_string(event.CurrentDay())).SetParameter(6, std::to_string(day));
}

}  // namespace

void CalendarEventQVA::SendUserLogInQVA(const CalendarEvent& event) {
  Make(event, USER_LOGGED_IN).SetParameter(5, std::to_string(event.CurrentDay())).SendEvent();
}

void CalendarEventQVA::SendFTUEQVA(const CalendarEvent& event, CalendarEventQVAEvents step) {
  Make(event, step).SendEvent();
}

/// With the last fight, whatever has fulfilled the objective.
void CalendarEventQVA::SendObjectiveAchievedQVA(const CalendarEvent& event, int day) {
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const char* result = fight.m_eFightModePlayed == eGameModes::NONE    ? ""
                       : fight.m_ePlayerWon == ePlayerType::USER_ROBOT ? "Won"
                                                                       : "Lost";
  using namespace PlayerWalletQVA;
  Make(event, OBJECTIVE_COMPLETE, day)
      .SetParameters(8, {GetGameMode(), GetSubGameMode(), GetFightName(), result})
      .SendEvent();
}

void CalendarEventQVA::SendRewardClaimedQVA(const CalendarEvent& event, int day) {
  Make(event, REWARD_CLAIMED, day).SetParameter(3, event.GetRewardDataForDay(day)->reward.m_name).SendEvent();
}

void CalendarEventQVA::SendObjectiveUnlockedQVA(const CalendarEvent& event, int day, const std::string& unlockedBy) {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const std::string price = std::to_string(event.GetRewardDataForDay(day)->priceValue);
  QVAEvent report = Make(event, UNLOCKED_OBJECTIVE, day).SetParameter(3, unlockedBy).SetParameter(15, "Sink");
  if (unlockedBy == "Watch_Ads") {
    report.SetParameter(16, "21").SetParameter(18, "None");
  } else {
    const bool isCash = unlockedBy == "Gold";
    report.SetParameter(16, isCash ? "3" : "1").SetParameter(17, price);
    report.SetParameter(18, std::to_string(isCash ? purse.Cash() : purse.Coins()));
  }
  report.SendEvent();
}
