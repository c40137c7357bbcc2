#pragma once
#include <glm/gtc/quaternion.hpp>

#include "engine/core/enum_names.h"
#include "engine/core/object.h"

class ClipPlayer;
class ClipState;

/// Which way the clips may carry a robot: only forward and back, anywhere on the ground, or that with turns.
NAMED_ENUM(RootMotionComputationMode, ZTranslation, XZTranslation, TranslationAndRotation)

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
  const glm::vec3& deltaPosition() const { return m_way.place; }
  /// How far it turned about the upright axis, if the mode has turns.
  glm::quat deltaRotation() const { return glm::angleAxis(m_way.turn, glm::vec3(0, 1, 0)); }
  /// Only for those who manage it themselves.
  void ComputeRootMotion();
  /// For who must know where the bones are before this frame's step, like events of clips: the clip alone may have
  /// carried them far away.
  void StandOverRoot() {
    if (IsRunning() && pelvis) PutPelvisBack();
  }

  // Left empty, these are the component's own object, the clip player there or below, and that one's first child.
  Ref<Object> rootNode;
  Ref<ClipPlayer> anim;
  Ref<Object> pelvis;
  RootMotionComputationMode computationMode = RootMotionComputationMode::XZTranslation;
  glm::vec3 pelvisRightAxis{1, 0, 0};  ///< the pelvis' own direction that points to the robot's right
  bool applyMotion = false;            ///< moves the root itself
  bool isManagedExternally = false;    ///< works only when it is called
  bool isDebugMode = false;            ///< draws where pelvis and root look

  void Describe(Members& m) override;
  void LateUpdate() override;

 private:
  /// A place on the ground, as the root sees it, and the direction in which somebody there looks. As a way it leads
  /// from one to another.
  struct Stand {
    glm::vec3 place{0};
    float turn = 0;  // radians to the left

    Stand WayTo(const Stand& other) const;
    Stand Then(const Stand& way) const;
  };
  bool FindNodes();
  Stand PelvisOnGround() const;
  Stand Travel(const ClipState& state) const;
  void PutPelvisBack();
  void DrawDebug() const;

  Stand m_way;  // in this frame
  bool m_isFirstFrame = true;
};
