#pragma once
#include <memory>

#include "game/fight/animation_controller.h"
#include "game/fight/animation_controller_observer.h"
#include "game/fight/new_ai_settings.h"
#include "game/robots/robot_enums.h"

/// The computer's fighter. It stands on the opponent's robot, watches both state machines and asks its own one for the
/// next state a few times a second, by draws from the tables of its sheet. It grows smarter while it lands blows and
/// duller while it takes them.
class NewAIController final : public AnimationControllerObserver {
 public:
  // ---- Set by the fight scene, before the first frame ----
  /// The robot's own sheet, and the one for practice.
  std::array<std::shared_ptr<NewAISettings>, 2> settingsArray;
  eRipOffLevel ripOffLevel = eRipOffLevel::Low;
  /// Aggressive or defensive, perhaps by its health.
  eRobotBehavior m_eRobotBehavior = eRobotBehavior::AGG;
  /// A sheet of "AIConfig/", by its name without folder and ending.
  static std::shared_ptr<NewAISettings> ReadSheetText(const std::string& sheetName);
  /// 0: the robot's own sheet, 1: practice, in which health comes back.
  void SetDiffculty(int index);
  int GetDifficulty() const { return settingsIndex; }
  static inline bool bPracticeModeFight = false;
  // In a fight of teams: before it, and when the robots change.
  void Tag_Setup(AnimationController* own, AnimationController* other);
  void Tag_Assign(AnimationController* own, AnimationController* other);

  // ---- What it thinks ----
  int SmartLevel() const { return smartLevel; }
  bool IsOpponentAttacking() const { return bOpponentAttacking; }
  bool IsInMinRange() const { return distBetween <= Settings().MinRange; }
  bool IsInFarRange() const { return distBetween > Settings().RangeMid && distBetween <= Settings().RangeFar; }
  bool IsInOutOfRange() const { return distBetween > Settings().RangeFar; }
  bool IsOutOfMoveAwayRange() const { return distBetween > Settings().MinRange * Settings().MoveAwayRangePercent; }
  bool IsInAggressiveMode() const;
  /// The row of the decision tables for what it sees now. May end its patience.
  int GetSituationRow();

  void StateSet(CharacterState state, AnimationController* controller) override;
  void Collided() override { bCollidedWithRing = true; }
  void OnHitFrame(AnimationController* controller) override;
  bool RipCondition() override;

  void Start() override;
  void Update() override;

 private:
  using ComboChances = decltype(NewAISettings::LPComboAttackChoices);
  using AttackChances = ComboChances::value_type;

  const NewAISettings& Settings() const;
  void PrepareSettings(bool withSpecialMoves);
  bool MayDecide() const;
  void EndMovement();
  void Decide();
  void Do(int decision);
  void Hold(MinMax seconds, CharacterState state);
  void Attack(const AttackChances& chances);
  void AttackOrCombo(size_t kind, const ComboChances& combos);
  void CounterMove();
  CharacterState ChooseSpecialMove() const;
  bool IsSpecialMoveAffordable();
  void DoSpecialMove();

  Ref<AnimationController> myAnimController;
  Ref<AnimationController> oppAnimController;
  int settingsIndex = 0;

  float distBetween = 0;
  float timeSinceLastUpdate = 0;
  float holdTime = 0;  // comes on top of the time between decisions
  bool bOpponentAttacking = false;
  bool bCollidedWithRing = false;
  int hitPoints = 0;  // blows given less blows taken, by their weight
  int smartLevel = 2;
  CharacterState previousState = CharacterState::None;
  CharacterState m_objSpstate = CharacterState::SpecialMove1;
  int notAttackedSince = 0;
  int showAggressivenessAfter = 0;
};
