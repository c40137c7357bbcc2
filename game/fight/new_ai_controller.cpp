#include "game/fight/new_ai_controller.h"

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/console.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/robots/robot_info.h"
#include "game/robots/robots_name_info_in_all_tiers.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/utility_tables.h"

using namespace FightStates;

namespace {

const auto s_class = RegisterComponent<NewAIController>();

/// The columns of the attack tables. Those of counter moves have the block as one more.
constexpr std::array<CharacterState, NewAISettings::MAX_COUNTER_MOVES> kMoves = {
    LeftPunch,         RightPunch,     LowerLeftHook, RightHook, RightLowercut, LeftUppercut, AggressiveRightPunch,
    PowerfulRightHook, DoubleUppercut, PowerfulTurbo, UpperBlock};
constexpr std::array kSpecialMoves = {SpecialMove1, SpecialMove2, SpecialMove3};

/// The columns of the decision tables.
enum Decision {
  LightAttack,
  HeavyAttack,
  FarAttack,
  Counter,
  Special,
  Block,
  LeapIn,
  LeapBack,
  WalkIn,
  WalkBack,
  Stand
};

constexpr float kDecides = 0.1f;  // seconds that a change of moves takes

std::optional<size_t> ColumnOf(CharacterState state) {
  const auto* found = std::ranges::find(kMoves, state);
  if (found == kMoves.end()) return std::nullopt;
  return found - kMoves.begin();
}

float ReachBonus(RobotHitReachType reach) {
  return reach == RobotHitReachType::Long ? 0.36f : reach == RobotHitReachType::Medium ? 0.22f : 0;
}

/// How much a blow into this reaction counts.
int WeightOf(CharacterState reaction) {
  if (IsSpecialMoveReaction(reaction)) return 4;
  if (!IsReaction(reaction)) return 0;
  return IsOneOf(reaction, LeftPunchReaction, RightPunchReaction, LowerLeftHookReaction, RightHookReaction,
                 RightLowercutReaction)
             ? 1
             : 2;
}

}  // namespace

// ---- Set-up ----

std::shared_ptr<NewAISettings> NewAIController::ReadSheetText(const std::string& sheetName) {
  auto settings = std::make_shared<NewAISettings>();
  settings->name = "AIConfig/" + sheetName + ".txt";
  settings->aiDataFile = Utility::GetFileData(settings->name).value_or("");
  return settings;
}

void NewAIController::Start() {
  if (Globals::isTagMode) return;
  auto& robot = object->Need<AnimationController>();
  Tag_Assign(&robot, robot.opponentAnimController);
  PrepareSettings(true);
}

void NewAIController::Tag_Setup(AnimationController* own, AnimationController* other) {
  Tag_Assign(own, other);
  PrepareSettings(false);
}

void NewAIController::Tag_Assign(AnimationController* own, AnimationController* other) {
  myAnimController = own;
  oppAnimController = other;
}

void NewAIController::PrepareSettings(bool withSpecialMoves) {
  const float reach = ReachBonus(myAnimController->m_hitReachType);
  for (const auto& settings : settingsArray) {
    if (!settings || settings->aiDataFile.empty()) continue;
    settings->ReadSheet();
    if (withSpecialMoves) settings->ReadSpecialMoves();
    settings->RangeMid += reach;
    settings->RangeFar += reach;
  }
}

void NewAIController::SetDiffculty(int index) {
  settingsIndex = std::clamp(index, 0, static_cast<int>(settingsArray.size()) - 1);
  bPracticeModeFight = settingsIndex == 1;
}

const NewAISettings& NewAIController::Settings() const {
  static const NewAISettings kNone;
  const auto& settings = settingsArray[static_cast<size_t>(settingsIndex)];
  return settings ? *settings : kNone;
}

// ---- Each frame ----

void NewAIController::Update() {
  if (!MayDecide()) return;
  distBetween = glm::distance(myAnimController->object->Position(), oppAnimController->object->Position());
  EndMovement();
  timeSinceLastUpdate += Time::Frame();
  if (timeSinceLastUpdate < Settings().AIUpdateStepSecs + holdTime) return;
  timeSinceLastUpdate = holdTime = 0;
  Decide();
}

bool NewAIController::MayDecide() const {
  if (!myAnimController || !oppAnimController || Console::bConsoleOpened) return false;
  if (Globals::isTagMode && !RootMotionComputer::IsTagTeamLoaded()) return false;
  if (!myAnimController->IsReadyToAct() || myAnimController->m_objHealthSystem->CurrentHealth() <= 0) return false;
  const CharacterState own = myAnimController->GetState(), other = oppAnimController->GetState();
  if (IsOneOf(own, None, FallDown, Corpse) || IsOneOf(other, FallDown, Corpse)) return false;
  return Globals::isTagMode ? !IsGetInGetOut(own) && !IsGetInGetOut(other) : own != Win;
}

/// It has come near enough, or gone far enough away.
void NewAIController::EndMovement() {
  if (myAnimController->IsInForward() && (IsInMinRange() || bOpponentAttacking)) {
    myAnimController->SetState(Stance, kDecides);
  } else if (myAnimController->IsInBackward() && (IsOutOfMoveAwayRange() || bCollidedWithRing)) {
    holdTime = 0;
    myAnimController->SetState(Stance, kDecides);
    bCollidedWithRing = false;
  }
}

// ---- Decisions ----

bool NewAIController::IsInAggressiveMode() const {
  const RobotHealthSystem& health = *Ref<RobotHealthSystem>(myAnimController->m_objHealthSystem);
  const bool isFit = health.CurrentHealth() >= health.MaxHealth() / 2;
  switch (m_eRobotBehavior) {
    case eRobotBehavior::DEF:
      return false;
    case eRobotBehavior::AGGDEF:
      return isFit;
    case eRobotBehavior::DEFAGG:
      return !isFit;
    default:
      return true;
  }
}

int NewAIController::GetSituationRow() {
  // Blocks of the table: each has a row for every smart level, and most are there once for each range.
  constexpr int kLevels = NewAISettings::MAX_SMART_LEVEL;
  const int range = IsInOutOfRange() ? 2 * kLevels : IsInFarRange() ? kLevels : 0;
  int row = 0;
  if (bOpponentAttacking) {
    const bool isLight = oppAnimController->IsInLPAttack();
    if (oppAnimController->IsAttackAbleToHit()) {
      row = (isLight ? 0 : 20) + range;
    } else {
      row = (isLight ? 10 : 35) + (IsInOutOfRange() ? kLevels : 0);
    }
  } else {
    row = (oppAnimController->IsInBlock() ? 45 : 60) + range;
  }
  if (myAnimController->battleGauge->IsInSpecial() && IsSpecialMoveAffordable()) row += 75;
  if (notAttackedSince == 0 && showAggressivenessAfter == 0) {
    showAggressivenessAfter = static_cast<int>(Settings().ShowAggressivenessAfterMinMax.Draw());
  }
  if (notAttackedSince >= showAggressivenessAfter) {  // patience is over, until it attacks
    showAggressivenessAfter = 0;
    smartLevel = (IsInFarRange() ? 0 : 1) + (Random::Value() <= 0.5f ? 1 : 0);
  }
  return row + smartLevel;
}

void NewAIController::Decide() {
  const NewAISettings& settings = Settings();
  const auto& table = IsInAggressiveMode() ? settings.AggressiveProbabilities : settings.DefensiveProbabilities;
  float left = 0;
  const std::optional<size_t> decision = DrawColumn(table[static_cast<size_t>(GetSituationRow())], &left);
  if (decision) {
    Do(static_cast<int>(*decision));
  } else {
    QV::Debug::Debug::LogError("Bad AI probabilities | randomChoice = {0}", left);
  }
  previousState = myAnimController->IsInAction() ? myAnimController->GetState() : None;
}

void NewAIController::Do(int decision) {
  const NewAISettings& settings = Settings();
  if (decision <= Special) notAttackedSince = 0;
  if (IsOneOf(decision, Block, LeapBack, WalkBack, Stand)) ++notAttackedSince;
  switch (decision) {
    case LightAttack:
      return AttackOrCombo(0, settings.LPComboAttackChoices);
    case HeavyAttack:
      return AttackOrCombo(1, settings.HPComboAttackChoices);
    case FarAttack:
      return Attack(settings.AttackChoicesLP_HP_HPFar[2]);
    case Counter:
      return CounterMove();
    case Special:
      return DoSpecialMove();
    case Block:
      return Hold(settings.BlockHoldMinMax, UpperBlock);
    case LeapIn:
      return myAnimController->SetState(DashForward, kDecides);
    case LeapBack:
      return myAnimController->SetState(DashBackward, kDecides);
    case WalkIn:
      if (!IsInMinRange()) return myAnimController->SetState(Forward, kDecides);
      return Hold(settings.IdleHoldMinMax, Stance);
    case WalkBack:
      return Hold(settings.MoveAwayHoldMinMax, Backward);
    default:
      return Hold(settings.IdleHoldMinMax, Stance);
  }
}

void NewAIController::Hold(MinMax seconds, CharacterState state) {
  holdTime = seconds.Draw();
  myAnimController->SetState(state, kDecides);
}

void NewAIController::Attack(const AttackChances& chances) {
  if (const auto column = DrawColumn(chances)) myAnimController->SetState(kMoves[*column], kDecides);
}

void NewAIController::AttackOrCombo(size_t kind, const ComboChances& combos) {
  const std::optional<size_t> previous = previousState == None ? std::nullopt : ColumnOf(previousState);
  Attack(previous ? combos[*previous] : Settings().AttackChoicesLP_HP_HPFar[kind]);
}

void NewAIController::CounterMove() {
  const std::optional<size_t> move = ColumnOf(oppAnimController->GetState());
  if (!move) return;
  const size_t row = *move * NewAISettings::MAX_SMART_LEVEL + static_cast<size_t>(smartLevel);
  const auto column = DrawColumn(Settings().AttackChoicesCounterMove[row]);
  if (column) myAnimController->SetState(kMoves[*column], kDecides);
}

// ---- Special moves ----

/// `RipOff` stands for none.
CharacterState NewAIController::ChooseSpecialMove() const {
  // By the level that the robot has unlocked.
  constexpr std::array<std::array<float, 3>, 3> kFitChances = {{{50, 50, 0}, {10, 90, 0}, {5, 10, 85}}};
  const RobotHealthSystem& health = *Ref<RobotHealthSystem>(myAnimController->m_objHealthSystem);
  const float half = health.StartHealth() / 2;
  if (health.CurrentHealth() < half / 2 || health.CurrentHealth() == half) return SpecialMove1;
  std::optional<size_t> move;
  if (health.CurrentHealth() > half) {
    move = DrawColumn(kFitChances[static_cast<size_t>(myAnimController->robotConfiguration->m_objRobotInfo->eSpLevel)]);
  } else {
    const auto& chances = Settings().SpMovePobabilities;
    const int tier = RobotsNameInfoInAllTiers::Instance().GetTierofGivenRobot(
        myAnimController->robotConfiguration->m_objRobotInfo->m_strRobotName);
    move = DrawColumn(chances[static_cast<size_t>(std::clamp(tier, 0, static_cast<int>(chances.size()) - 1))]);
  }
  const float gauge = myAnimController->battleGauge->BattleMeterBarValue();
  if (gauge >= 0.75f) return SpecialMove3;
  if (gauge >= 0.5f) return SpecialMove2;
  return move ? kSpecialMoves[*move] : RipOff;
}

bool NewAIController::IsSpecialMoveAffordable() {
  m_objSpstate = ChooseSpecialMove();
  const auto* move = std::ranges::find(kSpecialMoves, m_objSpstate);
  if (move == kSpecialMoves.end()) return false;
  const auto level = static_cast<eSP_LEVEL>(move - kSpecialMoves.begin());
  return myAnimController->battleGauge->BattleGaugePoints() >= BattleGauge::SP_BattleguagePoints(level);
}

/// The gauge decides which one it becomes.
void NewAIController::DoSpecialMove() {
  const BattleGauge& gauge = *Ref<BattleGauge>(myAnimController->battleGauge);
  CharacterState move = m_objSpstate;
  if (!IsSpecialMove(move)) return;
  if (gauge.BattleGaugePoints() == BattleGauge::SP_BattleguagePoints(eSP_LEVEL::LEVEL_3)) {
    move = SpecialMove3;
  } else if (gauge.BattleGaugePoints() >= BattleGauge::SP_BattleguagePoints(eSP_LEVEL::LEVEL_2)) {
    if (move == SpecialMove3) return;
    move = SpecialMove2;
  } else if (move != SpecialMove1 || !gauge.IsInSpecial()) {
    return;
  }
  myAnimController->PerformSpecialMove(move);
}

// ---- What it sees ----

void NewAIController::StateSet(CharacterState state, AnimationController* controller) {
  if (controller == oppAnimController) {
    bOpponentAttacking = IsAction(state);
    if (bOpponentAttacking) holdTime = 0;
    hitPoints += WeightOf(state);
    if (hitPoints < 3 || smartLevel >= NewAISettings::MAX_SMART_LEVEL - 1) return;
    hitPoints -= 3;
    ++smartLevel;
  } else if (controller == myAnimController) {
    if (!IsOneOf(state, Stance, UpperBlock, Backward)) holdTime = 0;
    hitPoints -= WeightOf(state);
    if (hitPoints > -3 || smartLevel < 1) return;
    hitPoints += 3;
    --smartLevel;
  }
}

void NewAIController::OnHitFrame(AnimationController* controller) {
  if (controller == oppAnimController) bOpponentAttacking = false;
}

bool NewAIController::RipCondition() {
  const float percent = Settings().RipOffProbabilities[static_cast<size_t>(ripOffLevel)];
  if (Random::Value() * 100 > percent) return false;
  myAnimController->PerformRipOffOnQTESuccess();
  return true;
}
