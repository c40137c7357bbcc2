#include "game/liveevents/screens/difficulty_card.h"

#include "engine/content/content_check.h"
#include "game/liveevents/difficulty_mode.h"
#include "game/liveevents/live_event.h"
#include "game/menu/base_screen.h"

namespace {

const RegisterComponent<DifficultyCard> s_class;

constexpr const char* kPoints = "fight_points_text";
constexpr const char* kRating = "rec_rating_txt";
constexpr const char* kLocked = "difficulty_locking_text";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {kPoints, kRating, kLocked}) check.Wants("text", text);
});

}  // namespace

void DifficultyCard::Show(const LiveEvent& event, const DifficultyMode& mode) {
  BaseScreen::ChangSpriteTextObject(object);  // fonts of the language
  const bool isOpen = event.IsDifficultyUnlocked(mode.diffType);
  difficulty_text->SetText(BaseScreen::GetValueText(mode.m_sDiffLangKey));
  difficulty_icon->SetStateName(NameOf(mode.diffType));
  score_reward_text->SetText(
      fmt::format("{} : {}", BaseScreen::GetValueText(kPoints), event.GetDifficultyPoints(mode.diffType)));
  rec_rating_text->SetText(BaseScreen::GetValueText(kRating) + std::to_string(mode.m_iRecRating));
  enter_btn->SetInteractable(isOpen);
  lock_section->SetActive(!isOpen);
  unlock_condition_txt->SetText(BaseScreen::GetValueText(kLocked, event.GetDifficultyUnlockCondition(mode.diffType)));
}
