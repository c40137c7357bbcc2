#include "game/liveevents/screens/event_standing.h"

#include "engine/content/content_check.h"
#include "engine/tween/tween.h"
#include "game/liveevents/live_event.h"
#include "game/menu/base_screen.h"

namespace {

const RegisterComponent<EventStanding> s_class;

constexpr float kFills = 1;  // seconds

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"all_milestones_achieved", "milestone_text"}) check.Wants("text", text);
});

/// To the next milestone, from 0 to 1.
float WayOf(const LiveEvent& event) {
  const int next = event.GetCurrentAchivableMileStonePoints();
  return next > 0 ? static_cast<float>(event.TotalScorePoints) / static_cast<float>(next) : 0;
}

/// Green when a value has risen, red when it has fallen.
void Highlight(Panel& panel, float change) {
  panel.object->SetActive(change != 0);
  panel.tint = *ColorOf(change > 0 ? "good" : "bad");
}

}  // namespace

void EventStanding::Show(const LiveEvent& event) {
  const int next = event.GetCurrentAchivableMileStonePoints();
  milestone_bar->SetActive(next >= 0);
  milestone_fill->SetValue(WayOf(event));
  milestone_percent->SetText(fmt::format("{}%", static_cast<int>(WayOf(event) * 100)));
  milestone_name->SetText(next < 0 ? BaseScreen::GetValueText("all_milestones_achieved")
                                   : fmt::format("{} {} : {}/{}", BaseScreen::GetValueText("milestone_text"),
                                                 event.GetCurrentMileStoneNumber(), event.TotalScorePoints, next));
  winstreak_value->SetText(std::to_string(event.winsteak));
  multiplier_value->SetText(fmt::format("X {:.2f}", event.GetMultiplier()));
  score_value->SetText(std::to_string(event.TotalScorePoints));
  Highlight(*winstreak_bg, 0);
  Highlight(*multiplier_bg, 0);
}

void EventStanding::ShowResult(const LiveEvent& event, const EventResult::Outcome& fight, bool isNew) {
  Show(event);
  if (isNew) {
    Highlight(*winstreak_bg, static_cast<float>(event.winsteak - fight.winStreak));
    Highlight(*multiplier_bg, event.GetMultiplier() - fight.multiplier);
  }
  const int bonus = event.currFightBonusScore;
  if (bonus > 0) score_value->SetText(fmt::format("{}[#4c7da6] +{}", event.TotalScorePoints - bonus, bonus));
  Tweens::Number(this, 0, WayOf(event), {kFills}, [this](float share) { milestone_fill->SetValue(share); });
}
