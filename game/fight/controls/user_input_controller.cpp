#include "game/fight/controls/user_input_controller.h"

#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/console.h"
#include "game/fight/controls/action_button.h"
#include "game/fight/controls/dpad_joystick.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/game_state_machine.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"

using enum CharacterState;

namespace {

const RegisterComponent<UserInputController> s_class;

constexpr float kFade = 0.1f;  // seconds from one clip to the next
constexpr float kFadeToBlock = 0.05f;

bool IsPressed(const Ref<ActionButton>& button) { return button && button->GetPress(); }

}  // namespace

// ---- Set-up ----

void UserInputController::InitController(const std::string& playerName, const std::string& /*opponentName*/) {
  const Object* player = FindObject(playerName);
  playerAnimController = player ? player->Get<AnimationController>() : nullptr;
}

void UserInputController::Start() {
  if (const Object* menu = FindObject("ingame_menu")) {
    m_objInGameControllerHandle = menu->Get<FightScreens>();
    Analog = menu->GetBelow<DpadJoystick>(true);
    for (ActionButton* button : menu->GetAllBelow<ActionButton>(true)) {
      const std::string& name = button->object->Name();
      if (name == "LeftPunchButton") leftPunch = button;
      if (name == "RightPunchButton") rightPunch = button;
      if (name == "BlockButton") block = button;
      if (name == "SpecialButton") special = button;
    }
  }
  inputBuffer.ReadBufferControlMappingFile();
  basicControlMappingList.Read("data/input_control/basic_controls_mapping");
  currentStateBasedControlMappingList.Read("data/input_control/current_state_based_controls_mapping");
  bufferedStateMapping.Read("data/input_control/state_buffer_mapping");
}

// ---- Each frame ----

void UserInputController::Update() {
  const AnimationController* robot = playerAnimController;
  const bool isSwapping = GameStateMachine::GetState() == GameState::GetIn_GetOut;
  if (isSwapping || (robot && robot->opponentAnimController && robot->opponentAnimController->IsInGetInGetOut()))
    return;
  ProcessInput();
  inputBuffer.UpdateInputBuffer();
}

void UserInputController::ProcessInput() {
  if (!playerAnimController) return;
  const GameState fight = GameStateMachine::GetState();
  AnimationController& robot = *playerAnimController;
  if (fight == GameState::GameOver || fight == GameState::Win_Animation) {
    if (robot.IsInMovement() || robot.IsInBlock()) robot.SetState(Stance);
    return ClearInputBuffer();
  }
  ProcessInputForBuffer();
  if (!robot.IsReadyToAct()) return CheckForBufferedState();
  if (robot.IsInSpecialMoveSuccess() || robot.IsInRipOffAction() || robot.IsInSpecialMoveFail()) return;
  if (StartSpecialMove()) return;

  FightAnalysisData& record = FightAnalysisData::Instance();
  CharacterState request = Step();
  float fade = kFade;
  if (Console::bBlockButtonUsed && block && block->GetDown()) {
    record.m_bIsHPButtonPress = record.m_bIsLPButtonPress = false;
    fade = kFadeToBlock;
    request = request == Forward ? ForwardBlock : request == Backward ? BackwardBlock : UpperBlock;
  }
  if (Analog && Analog->GetDoubleTap()) {
    if (Analog->GetAnalogState() == ANALOG_STATE::RIGHT) request = DashForward;
    if (Analog->GetAnalogState() == ANALOG_STATE::LEFT) request = DashBackward;
  }
  if (IsPressed(leftPunch)) {
    record.m_bIsHPButtonPress = false;
    request = Punch(InputControl::LeftPunch, LeftPunch);
  }
  if (IsPressed(rightPunch)) {
    record.m_bIsLPButtonPress = false;
    request = Punch(InputControl::RightPunch, LeftUppercut);
  }
  if (request != None) robot.SetState(request, fade);
}

ANALOG_STATE UserInputController::Direction() const {
  return Analog && Analog->GetDown() ? Analog->GetAnalogState() : ANALOG_STATE::NONE;
}

CharacterState UserInputController::Step() const {
  if (Direction() == ANALOG_STATE::RIGHT) return Forward;
  if (Direction() == ANALOG_STATE::LEFT) return Backward;
  return playerAnimController->IsInMovement() || playerAnimController->IsInBlock() ? Stance : None;
}

/// True: this frame has no time for anything else.
bool UserInputController::StartSpecialMove() {
  const bool isCommanded = std::exchange(bSPMoveCommand, false);
  if (!isCommanded && !IsPressed(special)) return false;
  FightAnalysisData::Instance().m_bIsHPButtonPress = false;
  FightScreens* screens = m_objInGameControllerHandle;
  const GameEventsScreen* events = screens ? screens->EventsScreen() : nullptr;
  if (events && events->RipOffBubblePopQTEventsON()) return false;
  // The gauge may have been drained since the button was shown.
  BattleGauge& gauge = *playerAnimController->battleGauge;
  if (!gauge.CheckSpecailMoveAvailable()) return false;
  const CharacterState last = Globals::currSpecialMoveState;
  if (!isCommanded && last != SpecialMove1 && last != SpecialMove1Reaction) Globals::bIsSwipeEnable = true;
  playerAnimController->PerformSpecialMove(gauge.GetSpecialmove());
  return true;
}

// ---- Which blow a button means ----

CharacterState UserInputController::Punch(InputControl button, CharacterState usual) const {
  CharacterState move = inputBuffer.CheckInputBufferMove();
  if (move == None) move = CheckBasicCombo(button, ConvertJoystickState(Direction()));
  if (move == None) move = CheckCurrentStateBasedMove(button, playerAnimController->GetState());
  return move == None ? usual : move;
}

CharacterState UserInputController::CheckBasicCombo(InputControl actionKey, InputControl supportKey) const {
  return basicControlMappingList.Find(NameOf(supportKey) + "+" + NameOf(actionKey));
}

CharacterState UserInputController::CheckCurrentStateBasedMove(InputControl actionKey,
                                                               CharacterState currentState) const {
  return currentStateBasedControlMappingList.Find(NameOf(currentState) + "+" + NameOf(actionKey));
}

void UserInputController::ProcessInputForBuffer() {
  if (Analog && Analog->StateChange()) inputBuffer.PushInputBuffer(ConvertJoystickState(Analog->GetAnalogState()));
  if (IsPressed(leftPunch)) inputBuffer.PushInputBuffer(InputControl::LeftPunch);
  if (IsPressed(rightPunch)) inputBuffer.PushInputBuffer(InputControl::RightPunch);
  if (IsPressed(block)) inputBuffer.PushInputBuffer(InputControl::Block);
}

/// A blow that is asked for too early follows as soon as it can, see `AnimationController::SetBufferedState`.
void UserInputController::CheckForBufferedState() {
  const CharacterState punch = IsPressed(leftPunch) ? LeftPunch : IsPressed(rightPunch) ? LeftUppercut : None;
  const std::string key = NameOf(playerAnimController->GetState()) + "," + NameOf(punch);
  const CharacterState next = bufferedStateMapping.Find(key);
  if (next != None) playerAnimController->SetBufferedState(next);
}

InputControl UserInputController::ConvertJoystickState(ANALOG_STATE state) {
  using enum InputControl;
  constexpr InputControl kInputs[] = {InputControl::None, Right, RightUp, Up, LeftUp, Left, LeftDown, Down, RightDown};
  return kInputs[static_cast<size_t>(state)];
}
