#pragma once
#include <array>

#include "game/fight/controls/control_mapping.h"

/// What the player can do with stick and buttons.
NAMED_ENUM(InputControl, None, Left, Right, Up, Down, LeftUp, LeftDown, RightUp, RightDown, LeftPunch, RightPunch,
           Turbo, Block, Special)

/// Remembers the player's last six inputs for half a second, and finds the move that a quick sequence of them means.
/// The player's robot has one, see UserInputController. Beside that it counts swipes during special moves.
class InputBuffer {
 public:
  /// The newest first; `None` is an empty place.
  using Inputs = std::array<InputControl, 6>;

  void ReadBufferControlMappingFile();
  void PushInputBuffer(InputControl val);
  /// Once a frame: forgets what is too old.
  void UpdateInputBuffer();
  void ClearInputBuffer();
  const Inputs& GetInputBuffer() const { return inputBuffer; }
  /// The move of the longest sequence that ends with the newest input, or `None`. One input alone is no sequence.
  CharacterState CheckInputBufferMove() const;

  // ---- Swipes: the player's part in the duel of a special move ----
  /// One counted, and the duel has not taken it yet.
  static inline bool bIsSpecialMoveSwipeActive = false;
  /// `Right` counts during the second special move, `Up` during the third.
  static void AddInputToBuffer(InputControl gestureDirection, bool isSwipe);
  static void ResetSpecialMoveSwipeData();

 private:
  Inputs inputBuffer{};
  std::array<double, 6> inputBufferTime{};  // game time
  ControlMapping controlMappingList;
};
