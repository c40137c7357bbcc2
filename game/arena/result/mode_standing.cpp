#include "game/arena/result/mode_standing.h"

#include "engine/content/content_check.h"
#include "game/menu/base_screen.h"

static const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"all_milestones_achieved", "milestone_text"}) check.Wants("text", text);
});

float ModeStanding::Numbers::Way() const {
  return milestoneScore > 0 ? static_cast<float>(score) / static_cast<float>(milestoneScore) : 0;
}

void ModeStanding::ShowNumbers(const Numbers& numbers) {
  const auto& [winStreak, multiplier, score, milestone, milestoneScore] = numbers;
  winsteak_value->SetText(std::to_string(winStreak));
  multiplier_value->SetText(fmt::format("X {:.2f}", multiplier));
  total_league_score->SetText(std::to_string(score));
  milestone_bar->SetActive(milestoneScore >= 0);
  progress_bar->SetValue(numbers.Way());
  progress_text->SetText(fmt::format("{}%", static_cast<int>(numbers.Way() * 100)));
  cur_milestone_text->SetText(
      milestoneScore < 0
          ? BaseScreen::GetValueText("all_milestones_achieved")
          : fmt::format("{} {} : {}/{}", BaseScreen::GetValueText("milestone_text"), milestone, score, milestoneScore));
}
