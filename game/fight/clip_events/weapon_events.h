#pragma once
#include <string>

#include "engine/core/object.h"

class AnimationEvents;

/// Brings out the weapons and spikes of a robot's model. The texts of its events are places of the body by
/// eWeaponBodyPart, with "~" between them: "R_Hand~L_Hand".
class WeaponEvents final : public Component {
 public:
  // Each change of state puts weapons away or leaves them, see AnimationController.
  void ShowWeapon(const std::string& parts);
  void HideWeapon(const std::string& parts);
  // These go with the clip.
  void ShowSpike(const std::string& parts);
  void HideSpike(const std::string& parts);

  void Created() override;

 private:
  Ref<AnimationEvents> m_events;
};
