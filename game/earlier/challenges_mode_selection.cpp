#include "game/earlier/challenges_mode_selection.h"

#include "game/challenges/challenges_info.h"
#include "game/menu/screen_calls.h"

static const RegisterComponent<ChallengesModeSelection> s_class;

void ChallengesModeSelection::UpdateScreen() {
  ChallengesModeSelection_UGUI::UpdateScreen();
  for (const auto& [zone, card] : mode_container) {
    const auto& challenges = ChallengesInfo::Instance().GetChCategories()[static_cast<size_t>(zone)].GetAllChallenges();
    const bool isNew = std::ranges::any_of(challenges, [](const auto& each) { return each->m_bShowNewTag; });
    card->object->Need("new_tag").SetActive(isNew);
  }
}

void ChallengesModeSelection::OpenZone() { ScreenCalls::Open(ScreenNames::CHALLENGE_SCREEN); }
