#include "game/pvp/screens/league_standing.h"

#include "engine/content/content_check.h"
#include "game/menu/base_screen.h"
#include "game/pvp/pvp_controller.h"

static const RegisterComponent<LeagueStanding> s_class;
static const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"all_milestones_achieved", "milestone_text"}) check.Wants("text", text);
});

void LeagueStanding::Show() {
  const PvPController& rules = PvPController::Instance();
  const int score = rules.GetScore(), next = rules.GetCurrentAchivableMileStonePoints();
  winsteak_value->SetText(std::to_string(rules.GetWinSteak()));
  multiplier_value->SetText(fmt::format("X {:.2f}", rules.GetMultiplier()));
  total_league_score->SetText(std::to_string(score));
  milestone_bar->SetActive(next != -1);
  if (next == -1) return cur_milestone_text->SetText(BaseScreen::GetValueText("all_milestones_achieved"));
  const float way = static_cast<float>(score) / static_cast<float>(next);
  cur_milestone_text->SetText(fmt::format("{} {} : {}/{}", BaseScreen::GetValueText("milestone_text"),
                                          rules.GetCurrentMileStoneNumber(), score, next));
  progress_bar->SetValue(way);
  progress_text->SetText(fmt::format("{}%", static_cast<int>(way * 100)));
}
