#pragma once
#include <glm/vec3.hpp>

#include "engine/core/object.h"

/// From where the camera of a fight looks at the robots. The finisher's small game changes it for a while.
struct GameCameraView {
  float Theta_Deg = 90;  ///< azimuth, from the direction in which the second robot stands from the first
  float Phi_Deg = 45;    ///< elevation
  float yOffset = 1;     ///< height of the point it looks at
  /// The radius is always this one, unless the robots are very near or far.
  bool bIsSpecificRadius = false;
  float m_fSpecificRadius = 2;
};

/// Films a fight from the side: it looks between the robots and goes back as they part. It gives way to the robots' own
/// cameras, which hand the picture back with `Snap`.
class GameCamera final : public Component, public GameCameraView {
 public:
  Ref<Object> Robot1;  ///< the player's
  Ref<Object> Robot2;

  float distFactor = 0.5f;  ///< where it looks between the robots
  // The radius grows from rMin to rMax with the robots' distance from dMin to dMax.
  float dMin = 1;
  float dMax = 9;
  float rMin = 4;
  float rMax = 10;
  // Springs that let the camera and the point it looks at follow smoothly. Their strength is per frame, so a scene
  // tunes them for its frame rate.
  float Rigidity = 100;
  float Damping = 0.7f;
  float OffsetRigidity = 300;
  float OffsetDamping = 0.2f;
  float MaxCamSpeed = 1;
  float MaxOffsetSpeed = 1;

  /// Cuts off again what is usually in front of the ring.
  void Init();
  /// Puts the camera at once where it belongs.
  void Snap();
  const glm::vec3& GetCurrentLookAtPt() const { return LookAtPoint; }
  /// For robots that far apart.
  float Radius(float distance) const;

  void Describe(Members& members) override;
  void Created() override;
  /// After the robots' steps.
  void LateUpdate() override;
  static constexpr int kOrder = 100;

 private:
  glm::vec3 Target() const;
  glm::vec3 PlaceAround(const glm::vec3& point) const;
  void LookFrom(const glm::vec3& place);

  glm::vec3 LookAtPoint{0};
  glm::vec3 vel{0};
  glm::vec3 offVel{0};
};
