// The stick and the buttons of a fight: where they lie, which are shown, which work.
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/tint.h"
#include "game/arena/hud/control_config_info.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/controls/action_button.h"
#include "game/fight/controls/dpad_joystick.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/robot_ability_system.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"

namespace {

void Place(Component* control, glm::vec2 place, bool isMirrored) {
  if (!control) return;
  Object& object = *control->object;
  object.SetLocalPosition({isMirrored ? -place.x : place.x, place.y, object.LocalPosition().z});
}

void Show(Component* control, bool isShown) {
  if (control) control->object->SetActive(isShown);
}

void Enable(ActionButton* button, bool isEnabled) {
  if (button) button->bIsControlEnabled = isEnabled;
}

}  // namespace

void InGameController::MakeControls() {
  m_transControls = MakeFromTemplate("ingame_menuprefabs/controls/controls", object);
  if (!m_transControls) return;
  m_transControls->SetName("controls");
  m_objAnalogControl = m_transControls->GetBelow<DpadJoystick>(true);
  for (const auto& [name, button] : {std::pair("LeftPunchButton", &m_objLPButton),
                                     {"RightPunchButton", &m_objHPButton},
                                     {"BlockButton", &m_objBlockButton},
                                     {"SpecialButton", &m_objSPButton}}) {
    *button = m_transControls->FindDescendant<ActionButton>(name);
  }
}

// ---- Place ----

void InGameController::SetButtonLayout(eButtonConfig layout) {
  const bool isMirrored = ControlConfigInfo::IsMirrored(layout);
  const float inward = Globals::IsIPhoneX ? Globals::fIPhoneXOffsetX * kPointsPerWorldUnit : 0;
  for (const char* group : {"LB", "RB"}) {
    const bool isLeft = (std::string_view(group) == "LB") != isMirrored;
    if (auto* widget = m_transControls->FindDescendant<Widget>(group)) {
      widget->SetAnchor({isLeft ? Align::Start : Align::End, Align::End, {inward, 0}});
    }
  }
  const ControlConfigInfo::ControlConfigData& places = ControlConfigInfo::Instance().Get(layout);
  Place(m_objAnalogControl, places.AnalogControlPos, isMirrored);
  Place(m_objLPButton, places.LPControlPos, isMirrored);
  Place(m_objHPButton, places.HPControlPos, isMirrored);
  Place(m_objBlockButton, places.BlockControlPos, isMirrored);
  Place(m_objSPButton, places.SPControlPos, isMirrored);
}

// ---- Shown or hidden ----

void InGameController::ShowControls() {
  if (!m_transControls) return;
  m_transControls->SetActive(true);
  SetButtonLayout(Globals::gButtoConfigSelected);
  if (m_acPlayer && !m_acPlayer->battleGauge->IsInSpecial()) HideSPButtons();
}

void InGameController::HideControls() {
  if (m_transControls) m_transControls->SetActive(false);
}

void InGameController::ShowNavigationControl() { Show(m_objAnalogControl, true); }
void InGameController::HideNavigationControl() { Show(m_objAnalogControl, false); }
void InGameController::ShowLPButtons() { Show(m_objLPButton, true); }
void InGameController::HideLPButtons() { Show(m_objLPButton, false); }
void InGameController::ShowHPButtons() { Show(m_objHPButton, true); }
void InGameController::HideHPButtons() { Show(m_objHPButton, false); }
void InGameController::ShowBlockButton() { Show(m_objBlockButton, true); }
void InGameController::HideBlockButtons() { Show(m_objBlockButton, false); }

void InGameController::HideAllControls() {
  HideNavigationControl();
  HideLPButtons();
  HideHPButtons();
  HideBlockButtons();
  HideSPButtons();
}

/// A special move runs by itself; the buttons come back after it.
bool InGameController::IsInSpecialMove() const {
  return m_acPlayer && (m_acPlayer->IsInSpecialMoveSuccess() || m_acPlayer->IsInSpecialMoveReaction());
}

void InGameController::ShowControlsOfFight() {
  if (IsInSpecialMove()) {
    Tell(m_objGameEventsScreen.Get(), &GameEventsScreen::ShowRunningDuel, true);
  } else {
    ShowControls();
    EnableControls();
  }
  OfferSpecialMove();
}

void InGameController::ShowControlsOfTutorial() {
  const eIGTutorilScreen step = TutorialStep();
  const bool isExplaining =
      step == eIGTutorilScreen::MAX_DAMAGE_TUTORIAL || step == eIGTutorilScreen::MAX_DEFENSE_TUTORIAL;
  if (isExplaining || IsInSpecialMove()) {
    Tell(m_objGameEventsScreen.Get(), &GameEventsScreen::ShowRunningDuel, true);
  } else {
    ShowControls();
    HideSPButtons();
  }
  OfferSpecialMove();
}

void InGameController::OfferSpecialMove() {
  const bool isReady = m_acPlayer && m_acPlayer->battleGauge->CheckSpecailMoveAvailable();
  if (!isReady || TutorialStep() == eIGTutorilScreen::FILL_SP3_BAR_TUTORIAL) return DisableSPButton();
  ShowSPButtons();
  EnableSPButton();
}

// ---- Working or not ----

void InGameController::EnableControls() {
  if (m_objHUDScreen) m_objHUDScreen->EnablePauseButton();
  if (m_objAnalogControl) m_objAnalogControl->bIsControlEnabled = true;
  for (ActionButton* button : {m_objLPButton.Get(), m_objHPButton.Get(), m_objBlockButton.Get(), m_objSPButton.Get()}) {
    Enable(button, true);
  }
  // What the opponent has locked stays locked over a pause.
  if (!m_acOpponent) return;
  if (m_acOpponent->Abilities().m_bSystemScrambleAbilityActive) Enable(m_objLPButton, false);
  if (m_acOpponent->Abilities().m_bShatterShockAbilityActive) Enable(m_objBlockButton, false);
}

void InGameController::DisableControls() {
  if (m_objHUDScreen) m_objHUDScreen->DisablePauseButton();
  if (m_objAnalogControl) m_objAnalogControl->bIsControlEnabled = false;
  for (ActionButton* button : {m_objLPButton.Get(), m_objHPButton.Get(), m_objBlockButton.Get(), m_objSPButton.Get()}) {
    Enable(button, false);
  }
}

void InGameController::EnableBlockButton() { Enable(m_objBlockButton, true); }
void InGameController::DisableBlockButton() { Enable(m_objBlockButton, false); }

void InGameController::EnableMultiTouch(bool isOn) { Input::SetMultiTouch(isOn); }

void InGameController::OnAbilityStatusChange(ePlayerType side, bool isActive, eRobotAbility ability) {
  if (side != ePlayerType::OPPONENT_ROBOT) return;
  if (ability == eRobotAbility::SystemScramble) Enable(m_objLPButton, !isActive);
  if (ability == eRobotAbility::ShatterShock) Enable(m_objBlockButton, !isActive);
}

// ---- The button of special moves. It stays in sight when it is disabled ----

void InGameController::ShowSPButtons() {
  if (!m_objSPButton || !m_acPlayer) return;
  SetTint(*m_objSPButton->object, m_acPlayer->battleGauge->mSp_Color);
  m_objSPButton->object->SetActive(true);
}

void InGameController::HideSPButtons() {
  if (!m_objSPButton) return;
  m_objSPButton->ResetActionButtonStates();
  m_objSPButton->object->SetActive(false);
}

void InGameController::EnableSPButton() {
  Enable(m_objSPButton, true);
  EnableBattleGuageAnim(ePlayerType::USER_ROBOT);
}

void InGameController::DisableSPButton() {
  Enable(m_objSPButton, false);
  DisableBattleGuageAnim(ePlayerType::USER_ROBOT);
}
