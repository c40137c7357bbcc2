#pragma once
#include <memory>
#include <string>

#include "engine/core/object.h"
#include "game/fight/fight_states.h"
#include "game/fight/game_camera.h"
#include "game/fight/move_tables.h"
#include "game/fight/stamina.h"

class AnimationControllerObserver;
class AnimationEvents;
class BattleGauge;
class CapsuleCollider;
class ClipPlayer;
class ClipState;
class CollisionController;
class FightScreens;
class GameEventsScreen;
class NewAIController;
class RobotAbilitySystem;
class RobotConfig;
class RobotHealthSystem;
class RobotInfo;
class RootMotionComputer;
class SpecialCamera;
class TagTeamController;
enum class eSpCameraState : int;

/// The robot's lamps.
NAMED_ENUM(Light_State, Light_Glow, Light_On, Light_Off)

/// The fight actor of one robot: owns its state, plays the state's clip, moves the robot, finds the moments at which
/// its blows land, and knocks it out. Buttons, the computer's opponent and the rules ask it for states; it decides.
///
/// Each topic has a source file of its own: animation_controller_*.cpp.
class AnimationController final : public Component {
 public:
  // ---- Set by the fight scene, before the first frame ----
  ePlayerType m_ePlayerType = ePlayerType::USER_ROBOT;
  std::shared_ptr<RobotConfig> robotConfiguration;
  Ref<Object> opponent;
  Ref<AnimationController> opponentAnimController;
  Ref<RobotHealthSystem> m_objHealthSystem;
  Ref<BattleGauge> battleGauge;
  Ref<AnimationEvents> animevent;
  Ref<SpecialCamera> m_objSpecialCamera;
  Ref<NewAIController> m_objAIComponent;      ///< none for whom the player leads
  Ref<AnimationControllerObserver> observer;  ///< the same for both robots
  Ref<Object> InitialTransform;               ///< where the robot stands when the fight starts
  RobotHitReachType m_hitReachType = RobotHitReachType::Short;
  /// Beside the health system.
  RobotAbilitySystem& Abilities() const;
  /// Finds what stands on this robot and the opponent; after the references above.
  void InitOtherCompObject();
  /// Start for a robot of a team, which comes into the ring later.
  void Tag_Setup();

  // ---- Factors of challenges, abilities and difficulty ----
  float CHIncreasedHealth = 1;
  float CHHealthRegenFactor = 0;
  float CHDamageFactor = 1;        ///< of the damage that this robot takes
  float CH_Easy_DamageFactor = 1;  ///< the same
  float CHSPDamageFactor = 1;      ///< the same for special moves
  float CHBGFactor = 1;            ///< of what this robot's gauge gains
  float AnimFactor = 1;            ///< speed of its reactions to two of the right arm's light blows
  float m_fATTACK_Buff_Multiplier = 1;
  float increaseInPower = 0;

  // ---- Found by itself ----
  Ref<FightScreens> hIGM;
  Ref<GameCamera> m_objGameCamera;
  Ref<Object> myPivot;  ///< its first child, which its clips carry around
  Stamina staminaRef;
  /// The robot's pose at the intro, to which staged moves return.
  glm::vec3 myPos{0};
  glm::quat myRot{1, 0, 0, 0};

  // ---- State ----
  /// The only way to change the state. It may refuse, or choose another state: who must know asks `GetState`
  /// afterwards. It may change both robots, and call itself.
  void SetState(CharacterState value, float fadeLength = 0.1f);
  CharacterState GetState() const { return state; }
  CharacterState GetLastState() const { return lastState; }
  /// The current move has come far enough for the next one.
  bool IsReadyToAct() const { return bIsReadyToAct; }
  void SetReadyToAct(bool isReady) { bIsReadyToAct = isReady; }
  /// The current move has come far enough for a blow to interrupt it.
  bool IsReadyToReactState() const;
  /// For half a second the robot tries to do this next, when the opponent reels.
  void SetBufferedState(CharacterState value);
  CharacterState BufferedState() const { return bufferedState; }
  /// Of the current clip, in seconds.
  float ClipTime() const;

  // ---- State tests ----
  bool IsInGetInGetOut() const { return FightStates::IsGetInGetOut(state); }
  bool IsInAction() const { return FightStates::IsAction(state); }
  bool IsInReaction() const { return FightStates::IsReaction(state); }
  bool IsInBlock() const { return FightStates::IsBlock(state); }
  bool IsLastStateBlock() const { return FightStates::IsBlock(lastState); }
  bool IsInLPAttack() const { return FightStates::IsLightAttack(state); }
  bool IsInHPAttack() const { return FightStates::IsHeavyAttack(state); }
  bool IsInLPMidAttack() const {
    return Is(CharacterState::LeftPunch, CharacterState::RightPunch, CharacterState::LowerLeftHook);
  }
  bool IsInLPFarAttack() const { return Is(CharacterState::RightHook, CharacterState::RightLowercut); }
  bool IsInHPMidAttack() const { return Is(CharacterState::LeftUppercut, CharacterState::AggressiveRightPunch); }
  bool IsInHPFarAttack() const { return IsInHPAttack() && !IsInHPMidAttack(); }
  bool IsInMovement() const { return FightStates::IsStep(state) && !IsInDash() && !IsInDodge(); }
  bool IsInDash() const { return Is(CharacterState::DashForward, CharacterState::DashBackward); }
  bool IsInDodge() const { return FightStates::IsDodge(state); }
  bool IsInForward() const { return Is(CharacterState::Forward); }
  bool IsInBackward() const { return Is(CharacterState::Backward); }
  bool IsInForwardBlock() const { return Is(CharacterState::ForwardBlock); }
  bool IsInBackwardBlock() const { return Is(CharacterState::BackwardBlock); }
  bool IsInUpperBlock() const { return Is(CharacterState::UpperBlock); }
  bool IsInGetUp() const { return Is(CharacterState::GetUp); }
  bool IsInBlockReaction() const { return FightStates::IsBlockReaction(state); }
  bool IsInLPReaction() const {
    return FightStates::IsBetween(state, CharacterState::LeftPunchReaction, CharacterState::RightLowercutReaction);
  }
  /// The reactions to heavy blows, with the last one of the light blows. Despite its name, none to a blocked blow.
  bool IsInHPBlockReaction() const {
    return FightStates::IsBetween(state, CharacterState::RightLowercutReaction, CharacterState::PowerfulTurboReaction);
  }
  // The next two also note that the opponent's robot has used a special move, see `bBUFF_IsSPExecutedOnce`.
  bool IsInSpecialMoveSuccess();
  bool IsInSpecialMoveFail();
  bool IsInSpecialMoveReaction() const { return FightStates::IsSpecialMoveReaction(state); }
  bool IsInSpecialMoveBlockReaction() const { return FightStates::IsSpecialMoveBlockReaction(state); }
  bool IsInRipOffAction() const { return Is(CharacterState::RipOff); }
  bool IsInRipOffReaction() const { return Is(CharacterState::RipOffReaction); }
  bool IsStaminaLow() const { return staminaRef.IsStaminaLow(); }
  /// The other robot was near enough for the current move when it began.
  bool IsAttackAbleToHit() const { return dist_between_on_state_change <= Move(state).hitRange; }

  bool IsThisReaction(CharacterState s) const { return FightStates::IsReaction(s) || FightStates::IsStagedReaction(s); }
  bool IsThisGetInGetOut(CharacterState s) const { return FightStates::IsGetInGetOut(s); }
  bool IsThisGetIn(CharacterState s) const { return s == CharacterState::GetIn; }
  bool IsThisGetOut(CharacterState s) const { return FightStates::IsGetOut(s); }
  /// All attacks but the strongest one, which `IsInAction` counts.
  bool IsThisAction(CharacterState s) const { return FightStates::IsAction(s) && s != CharacterState::PowerfulTurbo; }
  CharacterState GetReactionState(CharacterState action) const { return FightStates::GetReactionState(action); }

  // ---- Moves ----
  /// Fills the records of all states from the tables. Needs the model, the health system and the reach.
  void AnimationInfoLoader();
  /// The reactions to the opponent's own moves; in a fight of teams again for each new opponent.
  void UniqueReactionInfoLoader();
  const AnimationInfo& Move(CharacterState s) const { return animInfoList[static_cast<size_t>(s)]; }
  AnimationInfo& Move(CharacterState s) { return animInfoList[static_cast<size_t>(s)]; }

  // ---- Hits ----
  bool IsOpponentInRange(CharacterState s) const;
  bool IsOpponentSufficientlyAligned();
  /// One blow more in the running combo, for events of clips.
  void IncrementMyComboCount();
  /// The blows with which the player's robot found its opponent; for the opponent's robot those that the player took.
  int TotalHits() const;
  static bool HasMeetRequiredHitCondition(int hitsRequired, int numOfHits) {
    return hitsRequired >= 1 && numOfHits >= hitsRequired && numOfHits % hitsRequired == 0;
  }

  // ---- Special moves, finisher, victory ----
  /// Tries `SpecialMove1`, `SpecialMove2` or `SpecialMove3`, which may succeed, miss or be blocked, and pays for it.
  void PerformSpecialMove(CharacterState value);
  /// Tears the other robot apart.
  void PerformRipOffOnQTESuccess();
  /// The player has missed the chance to do so: the dazed opponent just falls.
  void PerformWinOnRipOffQTEFail();
  /// It dies where it stands, and the other robot wins. For events of clips.
  void SetToDead();
  /// The opponent's robot has tried a special move at least once; its buffs depend on it.
  bool bBUFF_IsSPExecutedOnce = false;
  /// How the fight camera stood before the finisher's small game changed it.
  GameCameraView BeforeRipOffQTE;

  // ---- Place in the ring ----
  /// Both robots go back to where the fight started.
  void ResetPosition();
  /// Nearer to the other robot than 1.5 metres on the ground; `way` leads here from there.
  bool InDistance(glm::vec3& way) const;
  /// The player's robot makes room when it is nearer than that. `place` is where it stands if the other one has to go.
  void EnsureMPDistance(const glm::vec3& place);
  /// Goes to where a special move or finisher hits from, unless the ropes are there.
  void SnapMe(CharacterState s);
  /// The ropes are too near behind for a robot that is placed anew.
  bool WillCollideRing() const;
  /// Stands before the other robot again, both free of the ropes.
  void RePositionForRingCollision();
  void EnableRootMotionComputer();
  void DisableRootMotionComputer();
  /// Moves the robot by what the table has for it. The scene calls it when it has placed the robot.
  static void InitRobotVerticalPosition(Object* robot);
  /// From now on the robot's clips turn its bones, but no longer carry it away.
  static void ClearPositionCurves(Object* robot);

  // ---- Intro, lamps, clock ----
  bool HasDoneIntro() const;
  /// The player wants to see no more of the intro.
  bool CheckForSkipIntro() const;
  void SetLightState(Light_State value);
  /// The fight goes on in 0.6 seconds.
  void InvokeTimeScale();

  void Created() override;
  void Start() override;
  void Update() override;
  /// The robot's step, after all robots have updated.
  void LateUpdate() override;

 private:
  template <class... States>
  bool Is(States... states) const {
    return FightStates::IsOneOf(state, states...);
  }
  ePlayerType OtherSide() const {
    return m_ePlayerType == ePlayerType::USER_ROBOT ? ePlayerType::OPPONENT_ROBOT : ePlayerType::USER_ROBOT;
  }

  // animation_controller.cpp
  void EnterFight();
  void CheckMoves();
  const RobotInfo& Info() const;
  const std::string& RobotName() const;
  ClipPlayer& Player() const;
  void FaceOpponent();
  bool MayVictoryBeSkipped() const;
  void EnterSuccessorState();
  bool IsBeaten() const;
  void PlayBufferedState();
  void ResetTimeScale();
  static bool IsTutorialFight();
  GameEventsScreen* Events() const;
  /// Tells the player in words what one side has done.
  template <class... Arguments>
  void Announce(ePlayerType side, void (GameEventsScreen::*byPlayer)(Arguments...),
                void (GameEventsScreen::*byOpponent)(Arguments...),
                std::type_identity_t<Arguments>... arguments) const {
    if (GameEventsScreen* events = Events()) {
      (events->*(side == ePlayerType::USER_ROBOT ? byPlayer : byOpponent))(arguments...);
    }
  }

  // animation_controller_set_state.cpp
  bool IsStunnedFor(CharacterState value) const;
  bool IsDisarmedFor(CharacterState value) const;
  CharacterState WithOpponentsAbilities(CharacterState value) const;
  void CountCounterHit(CharacterState value);
  void PlayClip(float fadeLength);
  void BeginVictory();

  // animation_controller_hits.cpp
  void CheckHitFrame();
  void StrikeOpponent(CharacterState blow);
  void CountCombo();
  float DistanceToOpponent() const;
  void UpdateHealthAndBGWhenReactionSet();
  bool TakeBlow(float damage);
  void UpdateBGPNormal();

  // animation_controller_knock_out.cpp
  bool CheckIfHealthIsZeroInSetState(CharacterState& value);
  bool KnockOutPlayer(CharacterState& value, TagTeamController* team);
  bool KnockOutOpponent(CharacterState& value, TagTeamController* team);
  bool LeaveTeam(CharacterState value, TagTeamController& team);
  void GoDown();
  void Triumph();
  void EndFight();

  // animation_controller_special_moves.cpp
  void SuccessfulSpecialMove(CharacterState value);
  void MissedSpecialMove(CharacterState value);
  void BlockedSpecialMove(CharacterState value);
  void ShowSPMissVFX(CharacterState value);
  void UpdateBGPSpecial();
  void EndSpecialMove(CharacterState next);
  void EndSpecialMoveReaction(CharacterState next);
  void NoteSpecialMove();
  void FilmWith(eSpCameraState camera);
  void SetCapsuleRadius(float radius);
  void SetDefaultCapsuleRadius() { SetCapsuleRadius(defaultCapsuleRadius); }
  void NarrowCapsule();
  void EnableColliders(bool areEnabled);
  void DressForState();
  void SetRootMotion(bool isOn);

  // animation_controller_movement.cpp
  glm::vec3 TakeDashBack();
  bool IsStopped(glm::vec3& step);
  bool MayStepTo(const glm::vec3& place) const;
  bool IsWayBackIntoReach(const glm::vec3& place) const;
  float LeastDistance() const;
  float CapsuleRadius() const;
  bool PassesThroughRopes() const;
  bool RunsInto(std::string_view layer, float radius, const glm::vec3& way, float least = 0) const;
  void TakePose(const glm::vec3& position, const glm::quat& rotation);
  void PlaceOpponentAhead(float distance);

  CharacterState state = CharacterState::None;
  CharacterState lastState = CharacterState::None;
  Ref<ClipState> animState;  // of the current state; none if the robot lacks the clip
  MoveTables::Moves animInfoList;
  bool bIsReadyToAct = false;
  bool hitFrameIsDue = false;  // the current state has not come to it
  CharacterState bufferedState = CharacterState::None;
  double bufferFlushTime = 0;
  int comboCounter = 1;
  static inline bool m_isFirstHitDone = false;  // in this fight
  Light_State LState = Light_State::Light_On;
  bool WinScreenCalled = false;

  Ref<RootMotionComputer> rootMotionComputer;
  Ref<CollisionController> opponentCollisionController;
  float dist_between_on_state_change = 0;
  float MAX_DISTANCE_BETWEEN_ROBOTS = 7;
  float defaultCapsuleRadius = 0;
  float dashBackRate = 0;      // metres per second
  glm::vec3 dashBackValue{0};  // a push that the next step takes along
};
