#pragma once
#include <glm/vec3.hpp>

#include "engine/core/enum_names.h"
#include "engine/core/object.h"

class ClipPlayer;
class ClipState;

/// Which way the clips may carry a robot: only forward and back, or anywhere on the ground.
NAMED_ENUM(RootMotionComputationMode, ZTranslation, XZTranslation)

/// Takes a robot's way over the ground out of its clips. After each step of them it puts the pelvis back over the
/// robot's place and tells how far it went, so that the fight can move the robot as far as ropes and opponent let it.
/// While it is disabled, the clips carry the body away from that place.
class RootMotionComputer final : public Component {
 public:
  /// Before the late updates of those who move robots.
  static constexpr int kOrder = -100;
  /// Fights of teams load their robots while the first ones stand in the ring already. Their controller tells when it
  /// is done, by putting its own answer in this place.
  static inline bool (*IsTagTeamLoaded)() = [] { return false; };

  /// The way in this frame as `rootNode` sees it, with its fades and loops. In the first frame it is the way to where
  /// the pelvis stands then.
  const glm::vec3& deltaPosition() const { return m_dPosition; }
  /// Only for those who manage it themselves.
  void ComputeRootMotion();

  // Left empty, these are the component's own object, the clip player there or below, and that one's first child.
  Ref<Object> rootNode;
  Ref<ClipPlayer> anim;
  Ref<Object> pelvis;
  RootMotionComputationMode computationMode = RootMotionComputationMode::XZTranslation;
  bool applyMotion = false;          ///< moves the root itself
  bool isManagedExternally = false;  ///< works only when it is called

  void Describe(Members& m) override;
  void LateUpdate() override;

 private:
  bool FindNodes();
  glm::vec3 PelvisOnGround() const;
  glm::vec3 Travel(const ClipState& state) const;

  glm::vec3 m_dPosition{0};
  bool m_isFirstFrame = true;
};
