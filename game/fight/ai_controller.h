#pragma once
#include "engine/content/text_file.h"
#include "game/fight/ai_sheet_reader.h"
#include "game/fight/animation_controller.h"
#include "game/fight/animation_controller_observer.h"

/// How the simple computer fighter fights. All tables hold percentages, and each row is one draw.
struct AISettings {
  template <size_t kRows, size_t kColumns>
  using Table = std::array<std::array<float, kColumns>, kRows>;
  /// Attacks by their states, from `LeftPunch` on.
  using Attacks = std::array<float, 20>;

  /// Its sheet, which fills everything below. Without one the values stay as they are.
  std::shared_ptr<TextFile> aiDataFile;

  // ---- Seconds ----
  MinMax AIUpdateStepSecsInOutRange{0.03f, 0.8f};  ///< between two decisions: near the opponent, and away from it
  MinMax ExecutionDelay{0.02f, 0.05f};             ///< its reaction time
  MinMax HoldTimeBlockMinMax{0.6f, 1};
  MinMax MoveAwayHoldMinMax{0.5f, 0.7f};

  float MoveAwayRangePercent = 300;  ///< of the reach of its blows: it walks no further away
  // Shares of 1.
  float ProbSmartDecision = 0.5f;
  float ProbCorrectBlock = 1;

  Table<8, 7> probabilities{};  ///< what to do, by the situation
  Attacks Attack1ChoicesSH{};   ///< the first blow, when it is fresh
  Attacks Attack1ChoicesSL{};   ///< the first blow, when it is tired
  /// The second, third and fourth blow, by the one before.
  std::array<Table<20, 20>, 3> AttackChoices{};

  void ReadSheet();
  void Describe(Members& m) { m("aiDataFile", aiDataFile); }
};

/// A simpler fighter of the computer than `NewAIController`: one small table, short chains of blows, and a reaction
/// time before everything. No game mode uses it; a scene for trials may put it on a robot, and it begins the fight by
/// itself.
class AIController final : public AnimationControllerObserver {
 public:
  // ---- Set by the scene ----
  Ref<Object> opponent;
  std::vector<AISettings> settingsArray = std::vector<AISettings>(1);  ///< one for each difficulty
  int settingsIndex = 0;

  void SetDiffculty(int index);
  int GetDifficulty() const { return settingsIndex; }

  void StateSet(CharacterState state, AnimationController* controller) override;
  void Collided() override { bCollidedWithRing = true; }
  void OnHitFrame(AnimationController*) override {}
  /// It tears nobody apart, so the player's robot just falls.
  bool RipCondition() override { return false; }

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  const AISettings& Settings() const { return settingsArray[static_cast<size_t>(settingsIndex)]; }
  bool MayDecide() const;
  bool IsInRange() const;
  void EndMovement();
  void Hold(float seconds);
  bool IsHolding();
  void Decide();
  void Attack();
  void FirstAttack();
  void Block();
  void SetState(CharacterState state);
  /// After its reaction time. While it is about to do something else, it doesn't change its mind.
  void SetStateAfterDelay(CharacterState state, float holdSeconds = 0);
  void DoDelayed();

  Ref<AnimationController> myAnimController;
  Ref<AnimationController> oppAnimController;
  float timeSinceLastUpdate = 0;
  float holdTime = 0;
  bool bOpponentAttacking = false;
  bool bCollidedWithRing = false;
  int consecutiveBasicAttackNumber = 0;
  struct Delayed {
    CharacterState state;
    float seconds;
    float holdSeconds;
  };
  std::optional<Delayed> m_delayed;
};
