#pragma once
#include <string>

#include "engine/core/object.h"

class AnimationEvents;

/// What clips of a fight cue beside their effects: sounds, the robot's lamps, an opponent that taunts, and things that
/// must not be in the picture during a clip.
class CueEvents final : public Component {
 public:
  /// The name of a SoundEffect.
  void PlaySoundEffect(const std::string& sound);
  /// The name without "Player_" or "Opponent_".
  void PlayRobotSpecificSound(const std::string& sound);

  // Lamps that blink or are off burn again after the clip.
  void StartBlinkLights();
  void SwitchOnLights();
  void SwitchOffLights();

  /// Robots of the lowest league taunt whom they have knocked down.
  void PlayTauntAnimOfOpp();
  /// Only the opponent's robot can be hidden.
  void HideOpponetRobot();
  void HideBlobShadow();

  void Created() override;

 private:
  Ref<AnimationEvents> m_events;
};
