#include "game/earlier/new_mode_selection_screen.h"

#include "game/career/screens/tag_mode_unlock_popup_ugui.h"
#include "game/challenges/challenges_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"

static const RegisterComponent<NewModeSelectionScreen> s_class;

void NewModeSelectionScreen::Start() {
  m_objCareerModeRewardBtn->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    CareerRewardPoup->Open();
  });
  CareerRewardPoup->Close();
  NewModeSelectionScreen_UGUI::Start();
}

void NewModeSelectionScreen::ShowScreen(int index, int subIndex) {
  CareerRewardPoup->Close();
  NewModeSelectionScreen_UGUI::ShowScreen(index, subIndex);
  m_objCareerModeRewardBtn->object->SetActive(Globals::SHOW_CAREER_REWARDS);
}

void NewModeSelectionScreen::UpdateScreen() {
  NewModeSelectionScreen_UGUI::UpdateScreen();
  m_objCareerModeRewardBtn->SetInteractable(!m_objcareer_arrow->IsActive());  // the tutorial leads into the career
  ShowNewTag();
}

void NewModeSelectionScreen::HandleBackKey() {
  if (!CareerRewardPoup->object->IsActive()) return NewModeSelectionScreen_UGUI::HandleBackKey();
  CareerRewardPoup->Close();
}

/// Only the first of the timed zones counts.
void NewModeSelectionScreen::ShowNewTag() {
  const auto& zones = ChallengesInfo::Instance().GetChCategories();
  const auto timed = std::ranges::find_if(zones, &ChCategory::IsCategoryTimeBased);
  m_transNew_Tag->SetActive(timed != zones.end() && timed->IsCategoryTimeValid());
}

void NewModeSelectionScreen::AnnounceTeamsAndLeagues() {
  const bool opensBoth = Globals::IsTagModeUnlocked == Earned && InternetCheker::bInternetAvailable();
  if (!opensBoth) return NewModeSelectionScreen_UGUI::AnnounceTeamsAndLeagues();
  Globals::IsTagModeUnlocked = Announced;
  TagModeUnlockPopup_UGUI::Open(eModeUnlockType::TAG_PVP_UNLOCK);
}
