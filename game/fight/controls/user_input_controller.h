#pragma once
#include "engine/core/object.h"
#include "game/fight/controls/input_buffer.h"

class ActionButton;
class AnimationController;
class DpadJoystick;
class FightScreens;
enum class ANALOG_STATE : int;

/// Makes moves of the player's robot out of stick and buttons. The fight's set-up adds it to the robot. Which blow a
/// punch becomes stands in the tables of data/input_control.
class UserInputController final : public Component {
 public:
  /// The display's own button for special moves was pressed.
  bool bSPMoveCommand = false;

  /// Takes the robot of that name.
  void InitController(const std::string& playerName, const std::string& opponentName);
  /// In a fight of teams.
  void Tag_InitController(AnimationController* ac) { playerAnimController = ac; }
  void ClearInputBuffer() { inputBuffer.ClearInputBuffer(); }

  static InputControl ConvertJoystickState(ANALOG_STATE state);
  /// The blow of a button with the stick held in a direction, or `None`.
  CharacterState CheckBasicCombo(InputControl actionKey, InputControl supportKey) const;
  /// The blow with which a button goes on from what the robot is doing, or `None`.
  CharacterState CheckCurrentStateBasedMove(InputControl actionKey, CharacterState currentState) const;

  void Start() override;
  void Update() override;

 private:
  void ProcessInput();
  void ProcessInputForBuffer();
  void CheckForBufferedState();
  bool StartSpecialMove();
  CharacterState Step() const;
  CharacterState Punch(InputControl button, CharacterState usual) const;
  /// Where the stick is held.
  ANALOG_STATE Direction() const;

  Ref<DpadJoystick> Analog;
  Ref<ActionButton> leftPunch, rightPunch, block, special;
  Ref<AnimationController> playerAnimController;
  Ref<FightScreens> m_objInGameControllerHandle;
  InputBuffer inputBuffer;
  ControlMapping basicControlMappingList;
  ControlMapping currentStateBasedControlMappingList;
  ControlMapping bufferedStateMapping;
};
