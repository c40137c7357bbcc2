#include "game/earlier/challenges_screen.h"

#include "game/challenges/ch_category.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/owned_parts.h"
#include "game/robots/robot_parts.h"

namespace {

const auto s_class =
    RegisterComponent<ChallengesScreen>().Operation("RefreshCondition", &ChallengesScreen::RefreshCondition);

constexpr Color kWhite{1, 1, 1, 1}, kWarning{1, 0.2f, 0.15f, 1};
constexpr float kBlink = 1;  // seconds

bool IsInTutorial() { return ChTutorial::Step < ChTutorial::eTUTORIAL_STEPS::eOVER; }

}  // namespace

void ChallengesScreen::Start() {
  m_list->challengeTapped.Add(this, &ChallengesScreen::ShowChosen);
  m_list->groupTapped.Add(this, &ChallengesScreen::ShowChosen);
  btn_close->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    m_HelpPanel->SetActive(false);
  });
  ChallengeScreen_UGUI::Start();
}

void ChallengesScreen::ShowScreen(int index, int subIndex) {
  object->SetActive(true);
  m_HelpPanel->SetActive(false);
  m_list->Show();
  ChallengeScreen_UGUI::ShowScreen(index, subIndex);
  m_transChallengeVFX->Play();
}

void ChallengesScreen::ShowChosen() {
  if (!ShowSelectedChallenge()) return ShowScreen(0, 0);  // its time has run out meanwhile
  m_transChallengeVFX->Play();
}

/// The list alone has nothing to show to a new player.
std::string ChallengesScreen::GetBackScreenName() {
  const bool wasHelpOpen = m_HelpPanel->IsActive();
  m_HelpPanel->SetActive(false);
  const std::string back = ChallengeScreen_UGUI::GetBackScreenName();
  if (wasHelpOpen) return ScreenNames::NONE;
  return back != ScreenNames::NONE && IsInTutorial() ? ScreenNames::CHALLENGE_MODE_SELECTION : back;
}

void ChallengesScreen::UpdateChallengeInfoSection() {
  ChallengeScreen_UGUI::UpdateChallengeInfoSection();
  const bool isLocked = ChConditions::CheckChallengeLockCondition(*selectedChallenge);
  const std::vector<ChChallenge::CondData>& conditions = selectedChallenge->m_CondData;
  size_t place = 1;  // the first one has its label already
  for (Object* row : m_moreConditions->Children()) {
    const bool isThere = !isLocked && place < conditions.size();
    row->SetActive(isThere);
    if (isThere) row->Need<Label>().SetText(conditions[place].GetText());
    ++place;
  }
  const bool isWarning =
      ChStaticData::GetSelectedCat()->m_HasSubCat && !isLocked && !m_answer.isFulfilled && !m_answer.m_ShowEquipBtn;
  ch_about_text->SetColor(isWarning ? kWarning : kWhite);
  isWarning ? m_aboutFade->Blink(kBlink) : m_aboutFade->StopBlink();
}

void ChallengesScreen::UpdateChallengeFightProgress() {
  const int count = static_cast<int>(selectedChallenge->GetAllFights().size());
  const int open = ChPrefs::FightIndexNeedToWin(selectedChallenge->m_Key);
  const int won = open == -1 ? count : open;
  SelectFight(std::max(open, 0));
  sel_fight_text->SetText(fmt::format("{} {} / {}", BaseScreen::GetValueText("fight_text"), won, count));
  selected_challege_progress->DestroyChildren();
  for (int i = 0; i < count; ++i) {
    Object* step = Object::Copy(*challenge_progress_template, selected_challege_progress);
    step->SetActive(true);
    step->Need("tick_mark").SetActive(i < won);
    step->Need("hex_glow").SetActive(i == won);
    step->Need("lock_img").SetActive(i > won);
    step->Need("conneting_line").SetActive(i < count - 1);
    step->Need("line_done").SetActive(i < won);
  }
}

void ChallengesScreen::ShowHelp(const std::string& reason) {
  ScreenCalls::PlayTap();
  info_txt->SetText(reason);
  m_HelpPanel->SetActive(true);
}

bool ChallengesScreen::SetupTutorial() {
  if (!ChallengeScreen_UGUI::SetupTutorial()) return false;
  ScreenCalls::Menu().UserDataScreenObject()->HideBackButton();
  return true;
}

bool ChallengesScreen::TakeInput() const { return !IsInTutorial(); }

int ChallengesScreen::CalculateBYORPartValue(eBodyPartType part, const std::string& robot, int tier) {
  if (OwnedParts::Instance().IsAllreadyOwned(robot, part, static_cast<eTier>(tier))) return 0;
  const RobotPartsData* offer = RobotParts::Instance().GetPartInfo(robot, tier, part);
  return offer ? offer->m_CashValue : 0;
}
