#pragma once
#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/clip.h"
#include "engine/animation/skeleton.h"

/// What a pose says of a figure. content/robots/animation/robot.poses tells what the three numbers of each mean.
enum class PoseChannel {
  Travel,
  Pelvis,
  Turn,
  Spine,
  Chest,
  Head,
  FistL,
  FistR,
  ElbowL,
  ElbowR,
  HandL,
  HandR,
  FootL,
  FootR,
  ToeL,
  ToeR,
  KneeL,
  KneeR,
  Count
};
constexpr size_t kPoseChannels = static_cast<size_t>(PoseChannel::Count);
std::optional<PoseChannel> PoseChannelOf(std::string_view name);

struct Pose : std::array<glm::vec3, kPoseChannels> {
  /// Upright, with all numbers 0, but for the elbows.
  static Pose Usual();
  glm::vec3& operator[](PoseChannel channel) { return data()[static_cast<size_t>(channel)]; }
  const glm::vec3& operator[](PoseChannel channel) const { return data()[static_cast<size_t>(channel)]; }
};

/// A body on two legs: turns poses, which say where fists and feet are, into turns of a skeleton's bones.
class Figure {
 public:
  /// The bones that the channels move, as indices of the skeleton.
  struct Limb {
    int collar = -1;  // of arms only
    int upper = -1;
    int lower = -1;
    int end = -1;
    int toe = -1;  // of legs only
  };
  struct Bones {
    int hips = -1;  // carries the travel
    int pelvis = -1;
    std::vector<int> spine;
    int chest = -1;
    int neck = -1;
    int head = -1;
    std::array<Limb, 2> arms;  // left, right
    std::array<Limb, 2> legs;
  };

  Figure(std::shared_ptr<const Skeleton> skeleton, Bones bones);

  /// Fills the clip with one pose for each frame.
  void Perform(Clip& clip, const std::vector<Pose>& poses) const;

 private:
  struct Place {
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
  };
  /// Where the bones are in one frame, as seen from the figure's own object.
  struct Body {
    std::vector<Place> bones;
    std::vector<glm::quat> turns;  // as seen from the parent
    std::array<Place, 4> ends;     // of the limbs, as the clip has them
    Place& operator[](int bone) { return bones[static_cast<size_t>(bone)]; }
  };
  /// Where an arm pointed in the frame before, from the shoulder: to its fist, and away from that line to its elbow.
  struct Reach {
    glm::vec3 fist{0};
    glm::vec3 elbow{0};
  };
  using Reaches = std::array<Reach, 2>;

  const glm::vec3& Offset(int bone) const { return m_skeleton->bones[static_cast<size_t>(bone)].position; }
  glm::vec3 RestBelowHips(int bone) const;
  void AddTracks(Clip& clip) const;
  Body Stand(const Pose& pose, Reaches& last) const;
  void BendArm(Body& body, const Pose& pose, int side, Reach& last) const;
  void BendLeg(Body& body, const Pose& pose, int side) const;

  std::shared_ptr<const Skeleton> m_skeleton;
  Bones m_bones;
};
