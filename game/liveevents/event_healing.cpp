#include "game/liveevents/event_healing.h"

#include "engine/storage/preferences.h"
#include "game/liveevents/event_reports.h"
#include "game/liveevents/live_events_controller.h"
#include "game/state/purse/user_data.h"

using enum eHealMeans;

namespace {

LiveEventsController& Events() { return LiveEventsController::Instance(); }

bool Pay(eHealMeans means, int price) {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  LiveEvent& event = *Events().selectedEvent;
  if (means == Gold && purse.Cash() >= price) {
    purse.SubtractCash(price);
  } else if (means == Score && event.TotalScorePoints >= price) {
    event.SubtractScorePoints(price);
  } else {
    return means == Ad;
  }
  return true;
}

}  // namespace

int EventHealing::PercentOf(eHealMeans means) {
  const LiveEvent& event = *Events().selectedEvent;
  return means == Gold ? event.goldHealPercent : means == Score ? event.scorePointsHealPercent : event.adHealPercent;
}

std::optional<int> EventHealing::PriceOf(eHealMeans means) {
  const LiveEvent& event = *Events().selectedEvent;
  return means == Gold ? event.GetHPCostInGold() : means == Score ? event.GetHPCostInMP() : 0;
}

bool EventHealing::Heal(eHealMeans means) {
  if (!Events().selectedEvent || !Events().selectedRobot) return false;
  const std::optional<int> price = PriceOf(means);
  const std::string& robot = Events().selectedRobot->r_playerRobotInfo->m_strRobotName;
  {
    const Preferences::Hold together(Preferences::Shared());
    if (!price || !Pay(means, *price)) return false;
    const float health = Events().GetHealthInPercent(robot) + static_cast<float>(PercentOf(means));
    Events().SetHealthInPercent(robot, std::clamp(health, 0.0f, 100.0f));
  }
  EventReports::SendHealing(means, *price);
  return true;
}
