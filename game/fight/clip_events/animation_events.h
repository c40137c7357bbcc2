#pragma once
#include <string>

#include "engine/core/object.h"
#include "game/fight/animation_controller.h"
#include "game/sound/sound_effect.h"

struct ClipEvent;

/// The places of a robot's body at which effects appear. Events of clips name them by these words.
NAMED_ENUM(SparkingPartReactant, Head = 1, Neck, MiddleBody, LeftKnee, RightKnee, LeftHand, RightHand, LeftFoot,
           RightFoot, Root)

/// Makes a fight seen and heard: hangs the events of the tables in data/anim_events on the clips of its robot. What the
/// events do is written in components beside this one, which it adds: sparks and dust in ImpactEvents, slow motion in
/// SlowMotionEvents, torn-off parts in RipOffEvents, weapons in WeaponEvents, the shows of single robots in ShowEvents,
/// the rest in CueEvents. An event calls the operation of its name, so a new component there needs no more than to be
/// added too.
class AnimationEvents final : public Component {
 public:
  // ---- Set-up, when both robots know their moves and each other. Clips belong to all who play them, so it does no
  // harm to do it again; in a fight of teams it must be done for each new pair. ----
  void CreateAnimationEventCommonMoves();
  void CreateAnimationEventsUniqueMoves();

  /// Calls this when the robot leaves the clip that it plays now, also when a player skips it, so that nothing outlives
  /// it. The last clip of a fight, a victory, keeps its things on the scene.
  void WhenClipEnds(std::function<void()> end) { m_ends.push_back(std::move(end)); }
  /// For the robot's fight state, which alone changes clips.
  void EndClip();

  // ---- The robot and its surroundings ----
  AnimationController& Robot() const { return *Ref(object->Get<AnimationController>()); }
  AnimationController& Opponent() const { return *Robot().opponentAnimController; }
  bool IsPlayer() const { return Robot().m_ePlayerType == ePlayerType::USER_ROBOT; }
  /// Finds the parts again, when the model has changed. For events of clips.
  void InitSparkingEffectPartsOfReactant();
  /// None if the model lacks that bone.
  Object* GetTransformForSparkEffect(SparkingPartReactant part) const;
  /// By a name or number in a table. None for other texts, which are logged. From then on, all bones are where this
  /// frame will show them.
  Object* FindPart(const std::string& name) const;
  /// A fifth of the way from there to the camera that films, so that sparks don't hide behind the robot.
  glm::vec3 SparkPoint(const glm::vec3& place) const;

  // ---- Effects. There are none on weak devices, but all sounds ----
  /// From the pool, turned like the robot.
  Object* Spawn(const std::string& effect, const glm::vec3& place) const;
  /// The same, and it moves with the bone.
  Object* SpawnOn(Object* bone, const std::string& effect) const;
  void PlaySound(SoundEffect sound) const;

  // ---- Mods and abilities, also on weak devices. Times are whole seconds ----
  /// Of a mod: in the middle of the body, or with any other part on both hands. Without a time it ends by itself.
  void SpawnAbiltyVfx(SparkingPartReactant bodyPart, int destroyTime, eMods ability);
  /// Of an ability. None for those that show nothing.
  Object* SpawnAbiltyVfx(eRobotAbility ability, int destroyTime);

  void Created() override;

 private:
  void Bind(CharacterState state, const std::vector<ClipEvent>& events) const;

  std::array<Ref<Object>, 11> m_parts;  // by SparkingPartReactant
  std::vector<std::function<void()>> m_ends;
};
