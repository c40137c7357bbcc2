#include "game/fight/collision_controller.h"

#include "engine/core/random.h"
#include "game/fight/animation_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/table_lines.h"

using namespace FightStates;

namespace {

const auto s_class = RegisterComponent<CollisionController>();

constexpr const char* kReactions = "config/reaction/reactiondata.txt";
constexpr const char* kKnockDowns = "AIConfig/KnockdownProbabilities.txt";

/// Percent: a row for each tier of the player's robot, with columns for a weak, a middling and a strong attacker.
using KnockDownChances = std::array<std::array<int, 3>, 4>;

const KnockDownChances& ReadKnockDownChances() {
  static const KnockDownChances chances = [] {
    KnockDownChances read{};
    size_t row = 0;
    ReadTable(kKnockDowns, [&](const TableLine& line) {
      if (row == read.size()) throw std::runtime_error("there are no more tiers");
      auto& tier = read[row++];
      tier = {line.Int(1), line.Int(2), line.Int(3)};
    });
    return read;
  }();
  return chances;
}

}  // namespace

/// A blow can land in the very frame in which a team-mate comes in.
void CollisionController::Created() {
  myAnimController = object->Get<AnimationController>();
  ReadTable(kReactions, [this](const TableLine& line) {
    const auto state = [&line](size_t column) { return line.Enum<CharacterState>(column); };
    reactionStateList.insert_or_assign(state(0), ReactionState{state(1), state(2), state(3), state(4)});
  });
}

const AnimationController& CollisionController::Attacker() const {
  return *Ref<AnimationController>(myAnimController->opponentAnimController);
}

bool CollisionController::CollisionDetection() {
  const CharacterState reaction = GetReactionState(Attacker().GetState(), myAnimController->GetState());
  if (reaction == None) return false;
  myAnimController->SetState(reaction);
  return true;
}

CharacterState CollisionController::GetReactionState(CharacterState attackerState, CharacterState ownState) const {
  const auto found = reactionStateList.find(attackerState);
  if (found == reactionStateList.end() || IsGetInGetOut(ownState)) return None;
  const ReactionState& reaction = found->second;
  if (IsBlock(ownState) || IsBlockReaction(ownState)) return reaction.UpperBlockState;
  if (ownState == DodgeRight) return reaction.DodgeRightState;
  if (ownState == DodgeLeft) return reaction.DodgeLeftState;
  return attackerState == DoubleUppercut ? GetKnockdownProbableState() : reaction.reactionState;
}

CharacterState CollisionController::GetKnockdownProbableState() const {
  // In the tutorial of upgrades this robot must not knock the player down.
  if (Globals::TutorialScreenInfo::bIsUpgradeFTUEActive && Attacker().robotConfiguration->Robot_Name == "kordath") {
    return DoubleUppercutReaction;
  }
  const float health = Attacker().m_objHealthSystem->CurrentHealth();
  const size_t band = health >= 50 ? 2 : health >= 20 ? 1 : 0;
  const KnockDownChances& chances = ReadKnockDownChances();
  const int tier = Globals::playerRobot ? Globals::playerRobot->MyTier() : 0;
  const auto row = static_cast<size_t>(std::clamp(tier, 0, static_cast<int>(chances.size()) - 1));
  return Random::Range(0, 100) < chances[row][band] ? Knockdown : DoubleUppercutReaction;
}
