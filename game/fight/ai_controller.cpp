#include "game/fight/ai_controller.h"

#include "engine/core/clock.h"
#include "game/fight/console.h"
#include "game/fight/game_state_machine.h"
#include "game/state/game_debug.h"

using namespace FightStates;

namespace {

const auto s_class = RegisterComponent<AIController>();

constexpr float kFade = 0.15f;           // seconds
constexpr float kReach = 2;              // metres, of all its blows
constexpr float kRestAfterChain = 2.5f;  // seconds
constexpr int kLongestChain = 4;

/// The columns of the table of decisions. Evading and taunting are left to better fighters.
enum Decision { Punch, Guard, Evade, WalkIn, WalkBack };

bool IsLucky(float share) { return share > 0 && Random::Value() <= share; }

CharacterState AttackOf(size_t column) {
  return static_cast<CharacterState>(static_cast<int>(LeftPunch) + static_cast<int>(column));
}

}  // namespace

// ---- Set-up ----

void AISettings::ReadSheet() {
  if (!aiDataFile) return;
  AISheetReader sheet(aiDataFile->path, aiDataFile->Text());
  sheet.Read(probabilities);
  sheet.Skip(8);
  sheet.Read(AIUpdateStepSecsInOutRange);
  sheet.Read(ExecutionDelay);
  sheet.Read(HoldTimeBlockMinMax);
  sheet.Skip(1);
  sheet.ReadHundredths(ProbSmartDecision);
  sheet.ReadHundredths(ProbCorrectBlock);
  sheet.Read(MoveAwayHoldMinMax);
  sheet.Read(MoveAwayRangePercent);
  sheet.Skip(1);
  sheet.Read(Attack1ChoicesSH);
  sheet.Read(Attack1ChoicesSL);
  for (auto& table : AttackChoices) {
    for (size_t row = 0; row < 18; ++row) sheet.Read(table[row]);
  }
}

void AIController::Describe(Members& m) {
  m("opponent", opponent)("settingsArray", settingsArray)("settingsIndex", settingsIndex);
}

void AIController::Start() {
  myAnimController = object->Get<AnimationController>();
  if (opponent) oppAnimController = opponent->Get<AnimationController>();
  for (AnimationController* robot : {myAnimController.Get(), oppAnimController.Get()}) {
    if (robot && !robot->observer) robot->observer = this;
  }
  for (AISettings& settings : settingsArray) settings.ReadSheet();
  SetDiffculty(settingsIndex);
  GameStateMachine::SetState(GameState::Fight_With_AI);
}

void AIController::SetDiffculty(int index) {
  if (settingsArray.empty()) settingsArray.emplace_back();
  settingsIndex = std::clamp(index, 0, static_cast<int>(settingsArray.size()) - 1);
}

// ---- Each frame ----

void AIController::Update() {
  if (!MayDecide()) return;
  EndMovement();
  timeSinceLastUpdate += Time::Frame();
  if (IsHolding()) return;
  const MinMax steps = Settings().AIUpdateStepSecsInOutRange;
  if (timeSinceLastUpdate < (IsInRange() ? steps.x : steps.y)) return;
  timeSinceLastUpdate = 0;
  if (m_delayed) {
    DoDelayed();
  } else {
    Decide();
  }
}

bool AIController::MayDecide() const {
  if (!myAnimController || !oppAnimController || Console::bConsoleOpened) return false;
  const CharacterState own = myAnimController->GetState();
  return myAnimController->IsReadyToAct() && !IsReaction(own) && !IsSpecialMoveReaction(own) &&
         !IsOneOf(own, None, FallDown, Win) && !IsOneOf(oppAnimController->GetState(), FallDown, Corpse);
}

bool AIController::IsInRange() const {
  return glm::distance(object->Position(), oppAnimController->object->Position()) <= kReach;
}

/// It has come near enough, or gone far enough away.
void AIController::EndMovement() {
  const float distance = glm::distance(object->Position(), oppAnimController->object->Position());
  const bool isAway = distance > kReach * Settings().MoveAwayRangePercent / 100 || bCollidedWithRing;
  if (myAnimController->IsInBackward() && isAway) {
    bCollidedWithRing = false;
  } else if (!myAnimController->IsInForward() || (!IsInRange() && !bOpponentAttacking)) {
    return;
  }
  holdTime = 0;
  SetState(Stance);
}

void AIController::Hold(float seconds) { holdTime = seconds; }

bool AIController::IsHolding() {
  if (holdTime <= 0) return false;
  holdTime -= Time::Frame();
  if (holdTime <= 0) SetState(Stance);
  return true;
}

void AIController::SetState(CharacterState state) {
  if (!IsOneOf(myAnimController->GetState(), GetUp, FallDown, Corpse)) myAnimController->SetState(state, kFade);
}

void AIController::SetStateAfterDelay(CharacterState state, float holdSeconds) {
  if (m_delayed) return;
  m_delayed = {state, Settings().ExecutionDelay.Draw(), holdSeconds};
  bOpponentAttacking = false;
}

void AIController::DoDelayed() {
  m_delayed->seconds -= Time::Frame();
  if (m_delayed->seconds > 0) return;
  SetState(m_delayed->state);
  Hold(m_delayed->holdSeconds);
  m_delayed.reset();
}

// ---- Decisions ----

void AIController::Decide() {
  if (consecutiveBasicAttackNumber >= 2) return Attack();
  const size_t row = (IsInRange() ? 0 : 4) + (myAnimController->IsStaminaLow() ? 2 : 0) + (bOpponentAttacking ? 0 : 1);
  float left = 0;
  const auto decision = DrawColumn(Settings().probabilities[row], &left);
  if (!decision) return QV::Debug::Debug::LogError("Bad AI probabilities | rVal = {0}", left);
  const bool isFree = !myAnimController->IsInMovement();
  switch (*decision) {
    case Punch:
      return Attack();
    case Guard:
      return Block();
    case WalkIn:
      if (isFree) SetStateAfterDelay(Forward);
      return;
    case WalkBack:
      if (!isFree || myAnimController->GetState() == Stance) {
        SetStateAfterDelay(Backward, Settings().MoveAwayHoldMinMax.Draw());
      }
      return;
    default:  // it waits
      return;
  }
}

void AIController::Attack() {
  if (!IsInRange()) return;
  const int blow = consecutiveBasicAttackNumber;
  if (blow == kLongestChain) {
    consecutiveBasicAttackNumber = 0;
    SetState(Stance);
    return Hold(kRestAfterChain);
  }
  if (blow < 1 || blow > kLongestChain) return FirstAttack();
  const auto last = static_cast<size_t>(static_cast<int>(myAnimController->GetState()) - static_cast<int>(LeftPunch));
  const auto& table = Settings().AttackChoices[static_cast<size_t>(blow - 1)];
  float left = 0;
  const auto column = last < table.size() ? DrawColumn(table[last], &left) : std::nullopt;
  if (!column) QV::Debug::Debug::LogError("Bad AI Action probabilities | rVal = {0}", left);
  m_delayed.reset();
  holdTime = 0;
  SetState(column ? AttackOf(*column) : Stance);
}

void AIController::FirstAttack() {
  const AISettings& settings = Settings();
  const auto column =
      DrawColumn(myAnimController->IsStaminaLow() ? settings.Attack1ChoicesSL : settings.Attack1ChoicesSH);
  CharacterState attack = column ? AttackOf(*column) : Stance;
  const bool isBusy = oppAnimController->IsInAction() || oppAnimController->IsInBlock();
  if (isBusy && IsLucky(settings.ProbSmartDecision)) {
    if (oppAnimController->IsInAction()) attack = LeftPunch;          // the fastest
    if (oppAnimController->IsInUpperBlock()) attack = LowerLeftHook;  // below the guard
  }
  SetStateAfterDelay(attack);
}

void AIController::Block() {
  const AISettings& settings = Settings();
  if (!oppAnimController->IsInAction()) {
    if (IsLucky(settings.ProbSmartDecision)) SetStateAfterDelay(Stance);
    if (Console::bBlockButtonUsed) SetStateAfterDelay(UpperBlock);
  } else if (Console::bBlockButtonUsed) {
    const float seconds = settings.HoldTimeBlockMinMax.Draw();
    if (!IsLucky(settings.ProbCorrectBlock)) return Hold(seconds);  // it misses the moment
    SetStateAfterDelay(UpperBlock, seconds);
  } else if (Console::bBackButtonUsed && (myAnimController->GetState() == Stance || myAnimController->IsInMovement())) {
    SetStateAfterDelay(Backward, settings.MoveAwayHoldMinMax.Draw());
  }
}

// ---- What it sees ----

void AIController::StateSet(CharacterState state, AnimationController* controller) {
  if (controller == oppAnimController) {
    bOpponentAttacking = IsAction(state);
  } else if (controller == myAnimController) {
    if (IsReaction(state) || IsSpecialMoveReaction(state)) holdTime = 0;
    consecutiveBasicAttackNumber = IsAction(state) ? consecutiveBasicAttackNumber + 1 : 0;
  }
}
