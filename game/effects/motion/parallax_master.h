#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/component.h"

/// One layer of a picture with depth.
struct ParallaxObj {
  Ref<Object> objectTransform;
  // How far it turns and moves, and which way.
  float rotMult = 0, posMult = 0;
  glm::vec2 rotDir{0}, posDir{0};
  // Its local place at rest.
  glm::quat startRot{1, 0, 0, 0};
  glm::vec3 startPos{0};

  void Describe(Members& m);
};

/// Tilts and shifts the layers of a picture when the player moves the pointer or turns the phone, and lets them come to
/// rest again.
class ParallaxMaster final : public Component {
 public:
  void Describe(Members& m) override;
  void Enabled() override { Init(); }
  void Disabled() override;
  void Start() override;
  void Update() override;
  void LateUpdate() override;

 private:
  void Init();
  void MoveLayer(const ParallaxObj& layer) const;

  std::vector<ParallaxObj> parallaxObjs;
  glm::vec2 maxXY{0};
  glm::vec2 gyroMult{1}, touchMult{1};
  float mouseSensitivity = 1;
  float gyroSensitivity = 2;
  float lerpMult = 2;    // how fast the layers follow
  float returnRate = 1;  // how fast they come to rest
  glm::vec2 m_turn{0};   // about x and y
};
