#pragma once
#include <string>

#include "engine/core/object.h"

class AnimationEvents;
class ClipState;

/// What single robots bring along for their great moments: weapons and spikes of their models, fire on their hands, and
/// props that move in step with them. All of it goes when the robot leaves the clip in which it came, so nothing stays
/// behind when the player skips an intro.
class PropEvents final : public Component {
 public:
  // Places of the body by eWeaponBodyPart, with "~" between them: "R_Hand~L_Hand".
  void ShowWeapon(const std::string& parts);
  void HideWeapon(const std::string& parts);
  void ShowSpike(const std::string& parts);
  void HideSpike(const std::string& parts);

  void EnableHandFireEffect();
  void DisableHandFireEffect();

  /// "grimbolt_win_bolt" is the template robots_ab/grimbolt/animation/unique/robot@grimbolt_win_bolt, moved by the clip
  /// beside it. That clip is as far as the robot's own, and stands where the robot stands. A new prop replaces the
  /// last.
  void PlayProp(const std::string& name);
  void DestroyProp();

  void Created() override;
  void Update() override;

 private:
  void Begin();

  Ref<AnimationEvents> m_events;
  Ref<ClipState> m_clip;  // the robot's own
  Ref<Object> m_prop;
  Ref<Object> m_rightFire, m_leftFire;
};
