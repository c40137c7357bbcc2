#include "game/challenges/screens/challenges_mode_selection_ugui.h"

#include "game/career/screens/mode_tutorial.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/challenges_qva.h"
#include "game/challenges/daily_challenge.h"
#include "game/challenges/old_progress.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_player.h"
#include "game/state/labels/utility_text.h"

namespace {

const RegisterComponent<ChallengesModeSelection_UGUI> s_class;

constexpr int NoOfModes = 6;  // there is no room for more cards

}  // namespace

void ChallengesModeSelection_UGUI::Start() {
  m_BtnDailyChallengeMode->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::DAILY_CHALLENGE_POPUP);
  });
  HideScreen();
}

void ChallengesModeSelection_UGUI::ShowScreen(int, int) {
  const bool isOldProgressRewarded = OldProgress::Settle();
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel, eUGUIScreenPanels::UserDataPanel});
  object->SetActive(true);
  UpdateScreen();
  SetupTutorial();
  if (isOldProgressRewarded) ScreenCalls::Tell("grand_reward_txt", "ch_prev_prog_rwds_text");
}

void ChallengesModeSelection_UGUI::UpdateScreen() {
  ShowDailyChallenge();
  m_ObjChModeList->DestroyChildren();
  mode_container.clear();
  std::vector<ChCategory>& zones = ChallengesInfo::Instance().GetChCategories();
  std::vector<int> shown;
  for (int i = 0; i < std::min<int>(NoOfModes, static_cast<int>(zones.size())); ++i) {
    const ChCategory& zone = zones[static_cast<size_t>(i)];
    const bool isOver = zone.IsCategoryTimeBased() && zone.IsTimeOver();
    if (!isOver && !zone.GetAllChallenges().empty()) shown.push_back(i);
  }
  Arrange(shown);
  for (const int i : shown) {
    Object* card = Object::Copy(*refModeContainer->object, m_ObjChModeList);
    card->SetName(fmt::format("mode_container_{}", i));
    mode_container[i] = card->Get<Ugui_ChallengeModeContainer>();
    mode_container[i]->EnableChallengeMode(zones[static_cast<size_t>(i)], i);
    mode_container[i]->OnChosen.Add(this, &ChallengesModeSelection_UGUI::OpenZone);
  }
  BaseScreen::ChangSpriteTextObject(object);
}

/// The newest zone comes second.
void ChallengesModeSelection_UGUI::Arrange(std::vector<int>& zones) const {
  if (zones.size() > 2) std::rotate(zones.begin() + 1, zones.end() - 1, zones.end());
}

void ChallengesModeSelection_UGUI::OpenZone() {
  ScreenCalls::Open(ScreenNames::CHALLENGE_SELECTION_SCREEN);
  ChallengesQVA::SendQVA(ChallengesQVA::CH_ZONE_SELECTION);
}

// ---- The challenge of the day ----

void ChallengesModeSelection_UGUI::ShowDailyChallenge() {
  DailyChallenge& daily = DailyChallenge::Instance();
  daily.CheckAndUpdateTheChallenge();
  m_BtnDailyChallengeMode->object->SetActive(daily.IsDailyChallengeStarted());
  const bool isAllDone = ChallengesInfo::Instance().IsChallengeModeCompleted();
  m_BtnDailyChallengeMode->SetTouchArea(!isAllDone);
  if (isAllDone || daily.AllMilestonesAchieved()) {
    m_DC_progress_text->SetText(
        BaseScreen::GetValueText(isAllDone ? "DC_challenge_mode_complete_text" : "DC_all_milestone_achieved_text"));
  } else {
    m_DC_progress_text->SetText(fmt::format("{} {} : {}", BaseScreen::GetValueText("milestone_text"),
                                            daily.m_iCurrMilestone + 1, daily.GetProgressText()));
  }
}

void ChallengesModeSelection_UGUI::Update() {
  const DailyChallenge& daily = DailyChallenge::Instance();
  if (Globals::GetDateTime() >= daily.m_objDayEndTimer) ShowDailyChallenge();
  m_timer_text->SetText(TextOf(daily.m_objDayEndTimer - Globals::GetDateTime()));
}

std::string ChallengesModeSelection_UGUI::TextOf(const TimeSpan& left) const {
  return Utility::GetTimeRemainingText(left.TotalSeconds());
}

/// It goes on until the player has chosen his first fight.
void ChallengesModeSelection_UGUI::SetupTutorial() {
  const ChTutorial::eTUTORIAL_STEPS step = ChTutorial::Step;
  const bool isBeginning = step == ChTutorial::eTUTORIAL_STEPS::eCONGRATS;
  for (const auto& [zone, card] : mode_container) card->ShowInfoBtn(step >= ChTutorial::eTUTORIAL_STEPS::eOVER);
  t_tut_congrats->SetActive(isBeginning && mode_container.contains(0));
  if (!t_tut_congrats->IsActive()) return;
  tav_text->SetText(Utility::ConvertUGUIColorTag(BaseScreen::GetValueText("ch_tut_congrats")));
  mode_container[0]->ShowArrow(true);
  ModeTutorial::Raise(mode_container[0]->object);
  ScreenCalls::Menu().UserDataScreenObject()->HideBackButton();
}
