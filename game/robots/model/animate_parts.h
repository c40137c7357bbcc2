#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/sound/sound_pool.h"

/// Lets a robot put on its armour when it enters the ring: it comes as a bare skeleton, and its parts fly in one after
/// the other and snap on. They fly in real time, while the intro is slowed down until all have landed. The robot's
/// model fills the lists, which are in the same order; the fight's set-up starts the show with the intro and always
/// ends it.
class AnimateParts final : public Component {
 public:
  // ---- Set-up ----
  std::vector<Ref<Object>> oldParts;  ///< the pieces of the skeleton
  std::vector<Ref<Object>> newParts;  ///< the robot's own, which take their places
  /// The holder of the flying copies, then these copies: one more than in the other lists.
  std::vector<Ref<Object>> tempParts;
  void AddPart(Object& skeletonPiece, Object& robotPiece);
  /// Out of sight. Call it when the robot is painted.
  void MakeFlyingParts();

  // ---- The intro ----
  /// When the robot has begun its intro. `animName` is the clip, "vantor_intro"; IntroFrameData.txt tells in which of
  /// its frames the parts fly.
  void StartAnimation(const std::string& animName);
  /// Ends the show however far it got, also if it never began: the robot wears all its parts, and the skeleton is gone.
  void SkipAnimation();
  /// The sound of the intro slows down with it.
  Ref<AudioSource> introSFXgo;

  void Update() override;
  void Destroyed() override { AnimationDone(); }

 private:
  Routine CheckAnimation(std::string animName);
  Routine AnimatedSwap(Ref<Object> flying, Ref<Object> own, Ref<Object> skeletons, float delay);
  void AnimationDone();
  void LoadSounds();
  void PlaySoundForPart(const Object& part);

  std::vector<std::vector<std::shared_ptr<Sound>>> m_sounds;  // by kind of part
  SoundPool m_playing;
  std::optional<float> oldtimeScale;  // while the intro is slowed down
};
