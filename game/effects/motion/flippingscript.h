#pragma once
#include <glm/vec3.hpp>

#include "engine/core/object.h"

/// A card that turns over by itself for ever: the face that is seen shrinks to a line, the other one grows out of it.
/// The faces are its children "front" and "back".
class Flippingscript final : public Component {
 public:
  void ShowFront() { Turn(front_card, back_card); }
  void ShowBack() { Turn(back_card, front_card); }

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  enum class Phase { Resting, Shrinking, Waiting, Growing };
  void Turn(Object* shown, Object* hidden);
  void Begin(Phase phase);

  glm::vec3 m_offScreen{0, 0, 100};  // local places of the faces
  glm::vec3 m_onScreen{0};
  float m_animSpeed = 4;  // a quarter of a second each way
  float WaitTime = 2;     // real seconds between the two halves of a turn, and between turns
  Ref<Object> front_card, back_card;
  Ref<Object> m_decreaseScale, m_IncreaseScale;
  Phase m_phase = Phase::Resting;
  float m_height = 1;  // of the face that changes
  double m_fStartTime = -1e9;
  bool m_isFrontNext = true;
};
