#pragma once
#include <memory>
#include <vector>

#include "engine/core/object.h"

class Template;

/// Glowing orbs that circle around their object. Each has a calm trail called "Green" and an aggressive one, "Red".
class ChargeOrbs : public Component {
 public:
  std::shared_ptr<Template> orb;
  int numOfcharges = 3;
  float rotationRad = 3;  ///< metres
  // How fast they circle along each axis: a factor of all orbs, drawn anew in each frame, times one of each orb.
  glm::vec3 rotValsMin{1};
  glm::vec3 rotValsMax{1};
  glm::vec3 minOffsets{1};
  glm::vec3 maxOffsets{1};
  float rotTrackerSpeed = 1;
  // How closely they follow their way: the share of the distance that they make up in a second.
  float rotSpeed = 5;
  float lerpSpeed = 1;

  void EnableDisableAggressiveTrail(bool isAggressive);

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 protected:
  /// Moves them in this frame.
  virtual void MoveOrbs() { Circle(); }
  void Circle();
  static void Follow(Object& orb, const glm::vec3& target, float speed);

  std::vector<Ref<Object>> charges;

 private:
  std::vector<glm::vec3> offsets;
  float rotTracker = 0;
};

/// The silent ones around a robot that stands in the garage.
class QuantumChargeGarageVfx final : public ChargeOrbs {
 public:
  void Start() override;
};
