#include "game/earlier/challenges_mode_selection.h"

#include "game/challenges/challenges_info.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"

namespace {

const RegisterComponent<ChallengesModeSelection> s_class;

const ChCategory& Zone(int index) { return ChallengesInfo::Instance().GetChCategories()[static_cast<size_t>(index)]; }

}  // namespace

void ChallengesModeSelection::UpdateScreen() {
  ChallengesModeSelection_UGUI::UpdateScreen();
  for (const auto& [zone, card] : mode_container) {
    const bool isNew = std::ranges::any_of(Zone(zone).GetAllChallenges(), &ChChallenge::m_bShowNewTag,
                                           [](const auto& each) -> const ChChallenge& { return *each; });
    card->object->Need("new_tag").SetActive(isNew);
  }
  ShowTimes();
}

void ChallengesModeSelection::Update() {
  ChallengesModeSelection_UGUI::Update();
  ShowTimes();
}

/// A card stays when its zone closes meanwhile.
void ChallengesModeSelection::ShowTimes() {
  for (const auto& [index, card] : mode_container) {
    const ChCategory& zone = Zone(index);
    const bool isOver = zone.IsCategoryTimeBased() && zone.IsTimeOver();
    Object& sign = card->object->Need("zone_time");
    sign.SetActive(isOver || (zone.IsCategoryTimeBased() && zone.IsOpen()));
    if (!sign.IsActive()) continue;
    sign.Need<Label>("zone_time_left")
        .SetText(isOver ? BaseScreen::GetValueText("time_zone_expired_text") : zone.GetRemainingTimeInString());
  }
}

void ChallengesModeSelection::OpenZone() { ScreenCalls::Open(ScreenNames::CHALLENGE_SCREEN); }

std::string ChallengesModeSelection::TextOf(const TimeSpan& left) const {
  return fmt::format("{:02}H:{:02}M:{:02}S", left.Hours(), left.Minutes(), left.Seconds());
}
