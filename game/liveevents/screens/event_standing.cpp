#include "game/liveevents/screens/event_standing.h"

#include "engine/tween/tween.h"
#include "game/liveevents/live_event.h"

static const RegisterComponent<EventStanding> s_class;

/// Green when a value has risen, red when it has fallen.
static void Highlight(Panel& panel, float change) {
  panel.object->SetActive(change != 0);
  panel.tint = *ColorOf(change > 0 ? "good" : "bad");
}

ModeStanding::Numbers EventStanding::NumbersOf(const LiveEvent& event) {
  return {.winStreak = event.winsteak,
          .multiplier = event.GetMultiplier(),
          .score = event.TotalScorePoints,
          .milestone = event.GetCurrentMileStoneNumber(),
          .milestoneScore = event.GetCurrentAchivableMileStonePoints()};
}

void EventStanding::Show(const LiveEvent& event) {
  ShowNumbers(NumbersOf(event));
  Highlight(*winstreak_bg, 0);
  Highlight(*multiplier_bg, 0);
}

void EventStanding::ShowResult(const LiveEvent& event, const EventResult::Outcome& fight, bool isNew) {
  constexpr float kFills = 1;  // seconds
  Show(event);
  if (isNew) {
    Highlight(*winstreak_bg, static_cast<float>(event.winsteak - fight.winStreak));
    Highlight(*multiplier_bg, event.GetMultiplier() - fight.multiplier);
  }
  const int bonus = event.currFightBonusScore;
  if (bonus > 0) total_league_score->SetText(fmt::format("{}[#4c7da6] +{}", event.TotalScorePoints - bonus, bonus));
  Tweens::Number(this, 0, NumbersOf(event).Way(), {kFills}, [this](float share) { progress_bar->SetValue(share); });
}
