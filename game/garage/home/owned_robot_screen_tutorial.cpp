// What the garage explains: its places at the info button, and the steps of the first tutorial that belong to it. Their
// states are saved, so a restart goes on with the current one.
#include "engine/ui/widget.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/career/tournament.h"
#include "game/garage/home/owned_robot_screen_ugui.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/user_data.h"

namespace {

using enum eTutorialStates;

/// Where the narrator stands: beside the button to the fights, or below that to the notes.
constexpr Anchor kAtMap{Align::Center, Align::End, {0, 34}}, kAtInfo{Align::End, Align::Start, {24, 166}};

void Send(const char* event, const char* details) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details);
}

/// NONE for a player who is through the tutorials.
eTutorialStates Step() { return Globals::BYORTutorialModeActive ? eTutorialStates(Globals::CurrTutorialState) : NONE; }

}  // namespace

// ---- What everything is for ----

void OwnedRobotScreen_UGUI::SetInfoSection(bool isOpen) {
  cm_InfoSection_overlay->object->SetActive(isOpen);
  m_btnInfo_on->object->SetActive(isOpen);
  m_btnInfo_off->object->SetActive(!isOpen);
}

void OwnedRobotScreen_UGUI::InfoOnOffClicked(Control& button) {
  ScreenCalls::PlayTap();
  const bool isOpening = &button == m_btnInfo_off;
  if (isOpening) Send("Info_Button_Tapped", ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  SetInfoSection(isOpening);
  const eTutorialStates step = Step();
  if (step == NEWOWN_INFO_INTRO) {
    Globals::CurrTutorialState = NEWOWN_INFO_END;
    ShowTutorial();
    Send("FTUE", "Tap_Information_Enter");
  } else if (step == NEWOWN_INFO_END) {
    Globals::CurrTutorialState = NEWOWN_FIRST_CHAMP_FIGHT;
    Globals::OnFirstFTUEComplete();
    ShowTutorial();
    if (Globals::isFirstFTUECompleted() && Globals::DisableFTUE) Globals::DISABLEDFTUE();
    Send("FTUE", "Tap_Information_Exit");
  }
}

void OwnedRobotScreen_UGUI::CallbackOverlayBGClicked(Control&) {
  if (Step() != NEWOWN_INFO_END) SetInfoSection(false);
}

// ---- The tutorial ----

void OwnedRobotScreen_UGUI::ShowTutorial() {
  const bool isOn = Globals::BYORTutorialModeActive;
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  const bool isBuilt = robot && robot->m_bIsCustomRobot;
  eTutorialStates step = Step();
  if (step == NEWOWN_CREATE_ROBOT) step = NEWOWN_FIRST_FIGHT;
  if (step == NEWOWN_EDIT_ROBOT || step == NEWOWN_PERSONALIZE_NAV) step = NEWOWN_INFO_INTRO;
  if (step != Step()) Globals::CurrTutorialState = step;

  for (const Ref<Object> raised : {MapButton->object, m_infoButtons.Get()}) ModeTutorial::PutBack(raised);
  for (const Ref<Object> part :
       {m_TutOverlay.Get(), m_transNarrator.Get(), m_transInfoArrow.Get(), m_newown_nav_map_arrow.Get()}) {
    part->SetActive(false);
  }
  CraftRobotButton->object->SetActive(!isOn);
  m_btnCraftingLock->SetActive(Tournament::Instance().CurrentProgressedTier() == 0);
  const bool isUpgradeKnown =
      (step >= UPGRADE_INTRO && step <= MODESEL_ALLMODES_UNLOCK) || step == NEWOWN_UPGRADE_ROBOT;
  UpgradeButton->object->SetActive(!isOn || isUpgradeKnown);
  EditRobotButton->object->SetActive(true);
  m_RecordEditNameButton->object->SetActive(isBuilt);
  m_infoButtons->SetActive(!isOn || CustomPlayerPref::HasKey(NameOf(NEWOWN_INFO_END)));
  ScreenCalls::Menu().UserDataScreenObject()->ShowAddCashCoinButton();

  if (step == NEWOWN_FIRST_FIGHT) {
    ShowTutorialScene(MapButton->object, m_newown_nav_map_arrow, "newown_nav_map");
  } else if (step == NEWOWN_INFO_INTRO) {
    SetInfoSection(false);
    ShowTutorialScene(m_infoButtons, m_transInfoArrow, "newown_info_intro");
  } else if (step == NEWOWN_INFO_END) {
    SetInfoSection(true);
    ShowTutorialScene(m_infoButtons, m_transInfoArrow, nullptr);
  } else if (step == NEWOWN_FIRST_CHAMP_FIGHT) {
    ShowTutorialScene(MapButton->object, m_newown_nav_map_arrow, "newown_first_champ_fight");
  }
  m_PeronalisationBadge->SetActive(Globals::bIsPersonalizeTutorialActive && isBuilt &&
                                   Globals::CurrTutorialState > NEWOWN_EDIT_ROBOT);
}

void OwnedRobotScreen_UGUI::ShowTutorialScene(Object* button, Object* arrow, const char* text) {
  for (const Ref<Button> other : {UpgradeButton.Get(), EditRobotButton.Get(), m_RecordEditNameButton.Get()}) {
    other->object->SetActive(false);
  }
  button->SetActive(true);
  arrow->SetActive(true);
  ScreenCalls::Menu().UserDataScreenObject()->DisableAddCashCoinButton();
  if (!text) return;
  ModeTutorial::Raise(button);
  m_TutOverlay->SetActive(true);
  m_transNarrator->SetActive(true);
  m_transNarrator->Need<Widget>().SetAnchor(arrow == m_transInfoArrow.Get() ? kAtInfo : kAtMap);
  m_TutorialText->SetText(Utility::ConvertUGUIColorTag(BaseScreen::GetValueText(text)));
}
