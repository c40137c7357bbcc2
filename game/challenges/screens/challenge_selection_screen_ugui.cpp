#include "game/challenges/screens/challenge_selection_screen_ugui.h"

#include "game/career/screens/mode_tutorial.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/challenges_qva.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/state/labels/utility_text.h"

static const RegisterComponent<ChallengeSelectionScreen_UGUI> s_class;

void ChallengeSelectionScreen_UGUI::ShowScreen(int, int) {
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel, eUGUIScreenPanels::UserDataPanel});
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScreen();
  SetupTutorial();
}

void ChallengeSelectionScreen_UGUI::UpdateScreen() {
  // Not every way here leads past the zones.
  if (!ChStaticData::GetSelectedCat()) ChStaticData::m_CHCatSelected = 0;
  ChCategory* zone = ChStaticData::GetSelectedCat();
  if (!zone) return LoadChallenges({});
  ChStaticData::m_CHSelectedCatKey = zone->m_Key;
  zone->AddActiveTimeBasedChallenge();
  LabelSelectMode->SetText(
      fmt::format("{}  <color=#93A0B1>{}", zone->GetCatName(), BaseScreen::GetValueText("challenge_text")));
  LoadChallenges(zone->GetAllChallenges());
}

void ChallengeSelectionScreen_UGUI::LoadChallenges(const ChCategory::Challenges& challenges) {
  while (ChallengeObjects.size() < challenges.size()) {
    ChallengeObjects.emplace_back(Ugui_ChallengeContainer::Make(m_ScrollRect->Holder()));
    ChallengeObjects.back()->OnChosen.Add(this, &ChallengeSelectionScreen_UGUI::OpenChallenge);
  }
  for (size_t i = 0; i < ChallengeObjects.size(); ++i) {
    if (i < challenges.size()) {
      ChallengeObjects[i]->EnableChallenge(*challenges[i], static_cast<int>(i));
    } else {
      ChallengeObjects[i]->DisableChallenge();
    }
  }
  UGUIScreenManager::ScrollToItem(m_ScrollRect, 0);
}

void ChallengeSelectionScreen_UGUI::OpenChallenge() {
  ChallengesQVA::SendQVA(ChallengesQVA::CH_EXLPORE);
  ScreenCalls::Open(ScreenNames::CHALLENGE_SCREEN);
}

/// It goes on until the player has chosen his first fight.
void ChallengeSelectionScreen_UGUI::SetupTutorial() {
  if (ChallengeObjects.empty()) return;
  Ugui_ChallengeContainer& first = *ChallengeObjects[0];
  const bool isBeginning = ChTutorial::Step == ChTutorial::eTUTORIAL_STEPS::eCONGRATS;
  t_tut_congrats->SetActive(isBeginning);
  first.ShowArrow(isBeginning);
  if (!isBeginning) return ModeTutorial::PutBack(first.object);
  ModeTutorial::Raise(first.object);
  tav_text->SetText(Utility::ConvertUGUIColorTag(BaseScreen::GetValueText("ch_tut_select")));
}
