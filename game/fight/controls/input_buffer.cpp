#include "game/fight/controls/input_buffer.h"

#include "engine/core/clock.h"
#include "game/state/globals.h"

using enum CharacterState;

namespace {

constexpr double bufferClearTime = 0.5;  // seconds

}  // namespace

void InputBuffer::ReadBufferControlMappingFile() {
  controlMappingList.Read("data/input_control/buffer_controls_mapping");
}

void InputBuffer::PushInputBuffer(InputControl val) {
  std::shift_right(inputBuffer.begin(), inputBuffer.end(), 1);
  std::shift_right(inputBufferTime.begin(), inputBufferTime.end(), 1);
  inputBuffer[0] = val;
  inputBufferTime[0] = Time::Game();
}

void InputBuffer::UpdateInputBuffer() {
  for (size_t i = 0; i < inputBuffer.size(); ++i) {
    if (Time::Game() - inputBufferTime[i] > bufferClearTime) inputBuffer[i] = InputControl::None;
  }
}

void InputBuffer::ClearInputBuffer() { inputBuffer.fill(InputControl::None); }

CharacterState InputBuffer::CheckInputBufferMove() const {
  for (size_t length = inputBuffer.size(); length > 1; --length) {
    std::string key;
    for (size_t i = length; i-- > 0;) key += NameOf(inputBuffer[i]) + (i ? "," : "");
    if (const CharacterState move = controlMappingList.Find(key); move != None) return move;
  }
  return None;
}

void InputBuffer::AddInputToBuffer(InputControl gestureDirection, bool isSwipe) {
  const CharacterState move = Globals::currSpecialMoveState;
  const bool counts = gestureDirection == InputControl::Right ? move == SpecialMove2 || move == SpecialMove2Reaction
                                                              : move == SpecialMove3 || move == SpecialMove3Reaction;
  if (!counts) return;
  bIsSpecialMoveSwipeActive = isSwipe;
  ++Globals::m_swipeCount;
}

void InputBuffer::ResetSpecialMoveSwipeData() {
  Globals::bIsSwipeEnable = false;
  Globals::currSpecialMoveState = None;
  Globals::m_swipeCount = 0;
  bIsSpecialMoveSwipeActive = false;
}
