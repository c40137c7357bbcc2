#include "game/challenges/screens/daily_challenge_milestone_popup_ugui.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/challenges/daily_challenge.h"
#include "game/challenges/screens/daily_milestone_row.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
#include "game/state/labels/player_text.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/user_level.h"

namespace {

const auto s_class = RegisterComponent<DailyChallengeMilestonePopup_UGUI>().Operation(
    "HandleBackKey", &DailyChallengeMilestonePopup_UGUI::HandleBackKey);

std::string TextOf(eScoringCnd what) {
  const std::string key = "DC_" + NameOf(what) + "_TEXT";
  if (what != eScoringCnd::CHALLENGE_MODE_BONUS) return PlayerText::InCapitals(BaseScreen::GetValueText(key));
  const std::string zone = fmt::format("rc{}_name", DailyChallenge::Instance().m_iCurrChallengeCat);
  return PlayerText::InCapitals(BaseScreen::GetValueText(key, BaseScreen::GetValueText(zone)));
}

}  // namespace

void DailyChallengeMilestonePopup_UGUI::Start() {
  m_CloseBtn->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    HandleBackKey();
  });
  const auto bind = [this](Button& button, eSection section) {
    button.clicked.Add([this, section](Control&) {
      ScreenCalls::PlayTap();
      SelectSection(section);
    });
  };
  bind(*Milestone_Section_btnObjective, eSection::SCORING_GUIDE);
  bind(*Objective_Section_btnObjective, eSection::MILESTONE);
  object->SetActive(false);
}

void DailyChallengeMilestonePopup_UGUI::ShowScreen(int, int) {
  DailyChallenge::Instance().CheckAndUpdateTheChallenge();
  object->SetActive(true);
  SelectSection(eSection::MILESTONE);
  UpdateScreen();
  GameController::Instance().UGUIScreenManagerHandle()->SetUGUIBlockInput(false);
}

void DailyChallengeMilestonePopup_UGUI::HideScreen() {
  if (!object->IsActive()) return;
  object->SetActive(false);
}

void DailyChallengeMilestonePopup_UGUI::HandleBackKey() {
  ScreenCalls::Menu().HideCustomPopUp(ePopupType::DAILY_CHALLENGE_POPUP);
}

void DailyChallengeMilestonePopup_UGUI::SelectSection(eSection section) {
  const bool isGuide = section == eSection::SCORING_GUIDE;
  Milestone_Section->SetActive(!isGuide);
  Objective_Section->SetActive(isGuide);
  Milestone_Section_btnObjective->object->SetActive(!isGuide);
  if (!Globals::gQVAEnable) return;
  TolmarMobileAnalyticsManager::getInstance().SendEvent(
      "Daily_Challenges", fmt::format("{};{};;;;;{}", isGuide ? "Scoring_Guide" : "Milestone",
                                      ScreenCalls::Menu().CurrentScreenName(), UserLevel::Instance().CurrentLevel()));
}

void DailyChallengeMilestonePopup_UGUI::UpdateScreen() {
  if (const auto* objective = DailyChallenge::Instance().Objective()) {
    m_objective_header_text->SetText(fmt::format(
        "<color=#E8CF18>{}</color>  {}", BaseScreen::GetValueText("DC_objective_header_text"), objective->GetText()));
  }
  m_milestones->DestroyChildren();
  for (int i = 0; i < static_cast<int>(DailyChallengeSO::kMilestones); ++i) {
    Object::Copy(*m_milestoneTemplate, m_milestones)->Need<DailyChallenge_MilestoneContainer_ugui>().Show(i);
  }
  ShowScoringGuide();
  BaseScreen::ChangSpriteTextObject(object);
}

void DailyChallengeMilestonePopup_UGUI::ShowScoringGuide() {
  m_objectives->DestroyChildren();
  const auto& points = DailyChallenge::Instance().m_objDailyChallengeSO.m_listScore;
  for (size_t i = 0; i < points.size(); ++i) {
    Object* row = Object::Copy(*m_objectiveTemplate, m_objectives);
    row->SetActive(true);
    row->Need<Label>("objective_text").SetText(TextOf(static_cast<eScoringCnd>(i)));
    row->Need<Label>("score_value_text").SetText(std::to_string(points.at(i)));
  }
}

/// When the day ends, what is shown stays until the popup opens again.
void DailyChallengeMilestonePopup_UGUI::Update() {
  DailyChallenge& daily = DailyChallenge::Instance();
  const TimeSpan left = daily.m_objDayEndTimer - Globals::GetDateTime();
  m_Timer_text->SetText(Utility::GetTimeRemainingText(std::max(left.TotalSeconds(), 0.0)));
  daily.CheckAndUpdateTheChallenge();
}
