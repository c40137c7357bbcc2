#pragma once
#include "engine/core/enum_names.h"
#include "engine/core/object.h"

class AnimationEvents;

/// What a finisher can tear off.
NAMED_ENUM(eRipOff, Head, LeftHand, RightHand, LeftLeg, RightLeg)

/// Tears the part off its robot that the finisher's clip names. The champions are never torn.
class RipOffEvents final : public Component {
 public:
  void TestRipOff(eRipOff part);

  void Created() override;

  template <eRipOff Part>
  void RipOff() {
    TestRipOff(Part);
  }

 private:
  void ShortCircuit(Object* parent, const glm::vec3& place) const;
  Ref<AnimationEvents> m_events;
};
