#pragma once
#include <string_view>

#include "game/state/game_enums.h"

/// The groups of states that the rules of the fight speak of.
namespace FightStates {

using enum CharacterState;

constexpr bool IsBetween(CharacterState state, CharacterState first, CharacterState last) {
  return state >= first && state <= last;
}
template <class T, class... Values>
constexpr bool IsOneOf(const T& value, const Values&... values) {
  return ((value == values) || ...);
}

// ---- Attacks ----
constexpr bool IsAction(CharacterState s) { return IsBetween(s, LeftPunch, PowerfulTurbo); }
/// The left uppercut stands in the middle of the light ones, but is heavy.
constexpr bool IsLightAttack(CharacterState s) {
  return IsOneOf(s, LeftPunch, RightPunch, RightHook, LowerLeftHook, RightLowercut);
}
constexpr bool IsHeavyAttack(CharacterState s) { return IsAction(s) && !IsLightAttack(s); }

// ---- Defence and movement ----
constexpr bool IsBlock(CharacterState s) { return IsOneOf(s, ForwardBlock, BackwardBlock, UpperBlock); }
constexpr bool IsDodge(CharacterState s) { return IsOneOf(s, DodgeLeft, DodgeRight); }
/// Everything that a robot does with its feet.
constexpr bool IsStep(CharacterState s) { return IsBetween(s, Forward, BackwardBlock); }
constexpr bool IsGetInGetOut(CharacterState s) { return IsBetween(s, GetIn, GetOut); }
constexpr bool IsGetOut(CharacterState s) { return IsBetween(s, GetOutChest, GetOut); }

// ---- Reactions ----
constexpr bool IsBlockReaction(CharacterState s) {
  return IsBetween(s, LeftPunchBlockReaction, PowerfulRightHookBlockReaction);
}
/// To a blow that was not blocked, knock-downs included.
constexpr bool IsReaction(CharacterState s) { return IsBetween(s, LeftPunchReaction, Knockdown); }
/// To a special move or finisher, blocked or not.
constexpr bool IsStagedReaction(CharacterState s) { return IsBetween(s, SpecialMove1Reaction, RipOffReaction); }

// ---- Special moves ----
constexpr bool IsSpecialMove(CharacterState s) { return IsOneOf(s, SpecialMove1, SpecialMove2, SpecialMove3); }
constexpr bool IsSpecialMoveFail(CharacterState s) {
  return IsOneOf(s, SpecialMove1Fail, SpecialMove2Fail, SpecialMove3Fail);
}
constexpr bool IsSpecialMoveReaction(CharacterState s) {
  return IsOneOf(s, SpecialMove1Reaction, SpecialMove2Reaction, SpecialMove3Reaction);
}
constexpr bool IsSpecialMoveBlockReaction(CharacterState s) {
  return IsOneOf(s, SpecialMove1BlockReaction, SpecialMove2BlockReaction, SpecialMove3BlockReaction);
}

/// In these a fight ends, for the winner and for the loser. Nothing but another one follows.
constexpr bool IsEnd(CharacterState s) { return IsOneOf(s, FallDown, Corpse, Win, RipOff, RipOffReaction); }

/// What a robot goes into that this blow, special move or finisher hits; `None` for everything else.
CharacterState GetReactionState(CharacterState action);
/// The clip of a state that all robots do alike; empty for those that each robot does in its own way.
std::string_view CommonClipName(CharacterState state);

}  // namespace FightStates
