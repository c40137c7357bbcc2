#pragma once
#include <glm/vec3.hpp>

#include "engine/core/object.h"

/// Films a fight from the side: it looks between the robots and goes back as they part. It gives way to the robots' own
/// cameras, which hand the picture back with `Snap`.
class GameCamera final : public Component {
 public:
  Ref<Object> Robot1;  ///< the player's
  Ref<Object> Robot2;

  float Theta_Deg = 90;     ///< azimuth, from the direction in which the second robot stands from the first
  float Phi_Deg = 45;       ///< elevation
  float distFactor = 0.5f;  ///< where it looks between the robots
  float yOffset = 1;        ///< how far above their feet
  // The radius grows from rMin to rMax with the robots' distance from dMin to dMax.
  float dMin = 1;
  float dMax = 9;
  float rMin = 4;
  float rMax = 10;
  /// Between dMin and dMax the radius is always this one.
  bool bIsSpecificRadius = false;
  float m_fSpecificRadius = 2;
  // Springs that let the camera and the point it looks at follow smoothly. Their strength is per frame, so a scene
  // tunes them for its frame rate.
  float Rigidity = 100;
  float Damping = 0.7f;
  float OffsetRigidity = 300;
  float OffsetDamping = 0.2f;
  float MaxCamSpeed = 1;
  float MaxOffsetSpeed = 1;

  /// Takes over changed settings; the camera does so by itself in each frame.
  void Init();
  /// Puts the camera at once where it belongs.
  void Snap();
  const glm::vec3& GetCurrentLookAtPt() const { return LookAtPoint; }

  void Describe(Members& members) override;
  void Created() override;
  void Update() override;

 private:
  struct View {
    glm::vec3 target;
    float radius;
    float angle;
  };
  View Wanted() const;
  glm::vec3 PlaceAround(const glm::vec3& point, const View& view) const;
  void Show(const glm::vec3& position);

  glm::vec3 LookAtPoint{0};
  glm::vec3 vel{0};
  glm::vec3 offVel{0};
  float Theta = 0;  // radians
  float Phi = 0;
};
