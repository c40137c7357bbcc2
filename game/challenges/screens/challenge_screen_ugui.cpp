#include "game/challenges/screens/challenge_screen_ugui.h"

#include "game/analytics/player_wallet_qva.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/career/upper_offers.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/challenges_qva.h"
#include "game/challenges/screens/time_expired.h"
#include "game/garage/elements/instant_conversion_popup_ugui.h"
#include "game/home/tool_tip_ugui.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/state/globals.h"
#include "game/state/labels/utility_text.h"
#include "game/state/screen_return.h"

static const auto s_class =
    RegisterComponent<ChallengeScreen_UGUI>().Operation("RefreshCondition", &ChallengeScreen_UGUI::RefreshCondition);

using enum ChTutorial::eTUTORIAL_STEPS;

void ChallengeScreen_UGUI::Start() {
  ChallengeContainer->SetChallengeBtnIntractable(false);  // it would lead here
  m_objGoBtn->clicked.Add([this](Control&) { ClickedGoButton(); });
  m_objEquip->clicked.Add([this](Control&) { ClickedEquipButton(); });
  m_objInstant->clicked.Add([this](Control&) { ClickedInstantButton(); });
  m_objHelp->clicked.Add([this](Control&) { ClickedHelpButton(); });
  m_PricingPanel->bought.Add(this, &ChallengeScreen_UGUI::UpdateChallengeInfoSection);
  InstantConversionPopup_UGUI::OnConverted.Add(this, &ChallengeScreen_UGUI::RefreshCondition);
  btnFightSymbol->clicked.Add(
      [this](Control&) { OnFightNodeSelect(ChPrefs::FightIndexNeedToWin(selectedChallenge->m_Key)); });
  overlaybg1->clicked.Add([this](Control&) {
    if (eTutorialStatus != eGRAND_REWARD) return;
    eTutorialStatus = eCH_INTRO_GREEN;
    SetupTutorial();
  });
  HideScreen();
}

void ChallengeScreen_UGUI::ShowScreen(int, int) {
  PlayerWalletQVA::FightModePlayed = eGameModes::CHALLENGE;
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom.clear();
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel, eUGUIScreenPanels::UserDataPanel});
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  if (!ShowSelectedChallenge()) {
    HideScreen();
    // The menu has to be through with this screen before it opens another one.
    return In<&ChallengeScreen_UGUI::OpenList>(0);
  }
  eTutorialStatus = std::max<ChTutorial::eTUTORIAL_STEPS>(ChTutorial::Step, eGRAND_REWARD);
  if (SetupTutorial()) return;
  if (UpperOffers::IsOfferAvailable(ePlacement::CHALLENGE_SELECTION, {})) {
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP);
  }
  ShowProgress();
}

bool ChallengeScreen_UGUI::ShowSelectedChallenge() {
  if (!InitSelectedChallenge()) return false;
  m_PricingPanel->Close();
  UpdateHeader();
  UpdateChallengeInfoSection();
  UpdateChallengeFightProgress();
  return true;
}

bool ChallengeScreen_UGUI::InitSelectedChallenge() {
  ChCategory* zone = ChStaticData::GetSelectedCat();
  if (!zone) return false;
  ChStaticData::m_CHSelectedCatKey = zone->m_Key;
  zone->AddActiveTimeBasedChallenge();
  ChChallenge* challenge = zone->GetChallenge(ChStaticData::m_CHSelectedChKey);
  if (!challenge) return false;
  selectedChallenge = challenge;
  const ChCategory::Challenges& all = zone->GetAllChallenges();
  const auto place = std::ranges::find(all, challenge, &std::shared_ptr<ChChallenge>::get);
  ChallengeContainer->EnableChallenge(*challenge, static_cast<int>(place - all.begin()));
  return true;
}

void ChallengeScreen_UGUI::OpenList() { ScreenCalls::Open(ScreenNames::CHALLENGE_SELECTION_SCREEN); }

void ChallengeScreen_UGUI::UpdateHeader() {
  LabelChallengeName->SetText(selectedChallenge->GetChName());
  RewardEarned_text->SetText(
      fmt::format("<color=#E8CF18>{}  <color=#FFFFFF>{}/{}", BaseScreen::GetValueText("rewards_earned_text"),
                  ChPrefs::TotalRewardsWonFor(selectedChallenge->m_Key), selectedChallenge->GetTotalRewardsCount()));
}

void ChallengeScreen_UGUI::UpdateChallengeInfoSection() {
  m_answer = ChConditions::DoesPlayerFulfillAllChCond(*selectedChallenge);
  const bool isLocked = ChConditions::CheckChallengeLockCondition(*selectedChallenge);
  const bool needsHelp = !m_answer.m_CompatibleRobot || m_answer.m_ShowHelpBtn;
  m_objGoBtn->object->SetActive(!isLocked && m_answer.isFulfilled);
  m_objHelp->object->SetActive(!isLocked && !m_answer.isFulfilled && needsHelp);
  m_objEquip->object->SetActive(!isLocked && !m_answer.isFulfilled && !needsHelp && m_answer.m_ShowEquipBtn);
  m_objInstant->object->SetActive(!isLocked && !m_answer.isFulfilled && !needsHelp && m_answer.m_ShowInstantBtn);
  labelInstant->SetText(m_answer.m_ShowInfoBtn ? "" : BaseScreen::GetValueText("get_now_text"));
  m_objInstantHelp->SetActive(m_answer.m_ShowInfoBtn);

  const std::vector<ChChallenge::CondData>& conditions = selectedChallenge->m_CondData;
  std::string condition;
  if (!conditions.empty()) condition = conditions[0].GetText();
  if (isLocked) condition = selectedChallenge->m_UnCondData.GetText();
  ch_cond_text->object->SetActive(!condition.empty());
  ch_cond_text->SetText(
      fmt::format("{}  <color=#E8CF18>{}", BaseScreen::GetValueText("ch_cond_header_text"), condition));
  ch_about_text->SetText(selectedChallenge->GetChAboutText());
}

// ---- Buttons ----

void ChallengeScreen_UGUI::ClickedGoButton() {
  if (CheckChallengeExpired(WayFromExpired()) || CheckTimeExpiredOnClickEvent()) return;
  ChFight* fight = selectedChallenge->GetFight(SelectedFightIndex);
  if (!fight) return;
  ChTutorial::Step = eOVER;
  ChStaticData::m_CHFtSelected = SelectedFightIndex;
  ChStaticData::m_CHSelectedFtKey = fight->m_Key;
  isReplayFight = CheckReplayFight();
  Globals::InstiatePrefight3dRobots = true;
  ChallengesQVA::SendQVA(ChallengesQVA::CH_SCREEN_ACTION, "Go");
  ScreenCalls::Open(ScreenNames::CH_FIGHTS_SCREEN);
}

void ChallengeScreen_UGUI::ClickedEquipButton() {
  if (CheckTimeExpiredOnClickEvent()) return;
  ChConditions::Equip(*selectedChallenge);
  ChallengesQVA::SendQVA(ChallengesQVA::CH_SCREEN_ACTION, "Equip");
  UpdateChallengeInfoSection();
  SetupTutorial();
}

void ChallengeScreen_UGUI::ClickedHelpButton() {
  if (CheckTimeExpiredOnClickEvent()) return;
  ShowHelp(m_answer.m_CompatibleRobot ? selectedChallenge->GetChAboutText()
                                      : BaseScreen::GetValueText("incompatible_robot_desc_text"));
}

void ChallengeScreen_UGUI::ShowHelp(const std::string& reason) {
  ToolTip_UGUI* toolTip = ToolTip_UGUI::Instance();
  if (!toolTip) return;
  const float offset = UGUIScreenManager::IsDeviceTypeTablet() ? 1.4f : 1.8f;
  toolTip->ShowTooltip(m_objHelp->object, BaseScreen::GetValueText("warning_text"), reason,
                       ToolTip_UGUI::Direction::UPPERCORNERS, offset, 0, 650, 50);
}

// ---- Tutorial ----

bool ChallengeScreen_UGUI::SetupTutorial() {
  HideTutorial();
  // It covers all but the buttons, so one of them must lead on.
  const bool leadsOn = m_objGoBtn->object->IsActive() || m_objEquip->object->IsActive();
  if (eTutorialStatus >= eOVER || !leadsOn) return false;
  const bool isFirst = eTutorialStatus == eGRAND_REWARD;
  if (!isFirst) eTutorialStatus = m_answer.m_ShowEquipBtn ? eCH_INTRO_RED : eCH_INTRO_GREEN;
  const char* text = isFirst                            ? "ch_tut_gd"
                     : eTutorialStatus == eCH_INTRO_RED ? "ch_tut_intro_red"
                                                        : "ch_tut_intro_green";
  m_Tut->SetActive(true);
  Object* step = isFirst ? t_tut_gr : t_tut_intro;
  step->SetActive(true);
  step->Need<Label>("tut_narrator_text").SetText(Utility::ConvertUGUIColorTag(BaseScreen::GetValueText(text)));
  ModeTutorial::Raise(isFirst ? ChallengeContainer->object : ch_InfoSection);
  return true;
}

void ChallengeScreen_UGUI::HideTutorial() {
  m_Tut->SetActive(false);
  t_tut_gr->SetActive(false);
  t_tut_intro->SetActive(false);
  ModeTutorial::PutBack(ChallengeContainer->object);
  ModeTutorial::PutBack(ch_InfoSection);
}
