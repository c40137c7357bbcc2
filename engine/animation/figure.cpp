#include "engine/animation/figure.h"

#include "engine/animation/limb.h"
#include "engine/core/angles.h"

namespace {

constexpr std::array<std::string_view, kPoseChannels> kNames{"travel", "pelvis", "turn",   "spine",  "chest", "head",
                                                             "fistL",  "fistR",  "elbowL", "elbowR", "handL", "handR",
                                                             "footL",  "footR",  "toeL",   "toeR",   "kneeL", "kneeR"};

constexpr float kSole = 0.08f;  // below the ankle
constexpr float kHeel = 0.2f;   // behind it
constexpr float kNearestFist = 0.48f;
constexpr float kElbowSwing = glm::radians(40.0f);  // about the arm's own line, in a frame
constexpr float kArmSwing = glm::radians(55.0f);    // of that line, in a frame

PoseChannel At(PoseChannel left, int side) { return static_cast<PoseChannel>(static_cast<int>(left) + side); }
/// Sideways numbers of limbs count outwards.
glm::vec3 Outwards(const glm::vec3& value, int side) { return {side == 0 ? -value.x : value.x, value.y, value.z}; }

/// The turn of a bone that hangs along `down` and swings about `hinge`.
glm::quat Hanging(const glm::vec3& down, const glm::vec3& hinge) {
  return glm::quat_cast(glm::mat3(hinge, -down, glm::cross(hinge, -down)));
}

/// Turns about `axis` from one side towards another, by no more than so many radians.
glm::vec3 SwingTowards(const glm::vec3& from, const glm::vec3& to, const glm::vec3& axis, float most) {
  const glm::vec3 side = from - axis * glm::dot(from, axis);
  if (glm::length(side) < 0.1f) return to;
  const float angle = std::atan2(glm::dot(glm::cross(side, to), axis), glm::dot(side, to));
  return glm::angleAxis(std::clamp(angle, -most, most), axis) * side;
}

/// The direction `to`, or as far towards it as so many radians allow.
glm::vec3 TurnTowards(const glm::vec3& from, const glm::vec3& to, float most) {
  const glm::vec3 axis = glm::cross(from, to);
  const float angle = std::atan2(glm::length(axis), glm::dot(from, to));
  return angle <= most || glm::length(axis) < 1e-4f ? to : glm::angleAxis(most, glm::normalize(axis)) * from;
}

/// Arms are thick: a fist that comes too near to its own shoulder goes around it, by way of the front.
glm::vec3 KeepOff(const glm::vec3& shoulder, const glm::vec3& fist, const glm::vec3& forward) {
  const glm::vec3 way = fist - shoulder;
  const float missing = kNearestFist - glm::length(way);
  return missing <= 0 ? fist : shoulder + kNearestFist * glm::normalize(way + forward * missing);
}

float SmoothStep(float from, float to, float value) {
  const float t = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
  return t * t * (3 - 2 * t);
}

}  // namespace

std::optional<PoseChannel> PoseChannelOf(std::string_view name) {
  const auto found = std::find(kNames.begin(), kNames.end(), name);
  if (found == kNames.end()) return std::nullopt;
  return static_cast<PoseChannel>(found - kNames.begin());
}

Pose Pose::Usual() {
  Pose pose{};
  pose[PoseChannel::ElbowL] = pose[PoseChannel::ElbowR] = {0.5f, -1, -0.3f};
  return pose;
}

Figure::Figure(std::shared_ptr<const Skeleton> skeleton, Bones bones)
    : m_skeleton(std::move(skeleton)), m_bones(std::move(bones)) {}

glm::vec3 Figure::RestBelowHips(int bone) const {
  glm::vec3 place{0};
  for (; bone >= 0 && bone != m_bones.hips; bone = m_skeleton->bones[static_cast<size_t>(bone)].parent) {
    place += Offset(bone);
  }
  return place;
}

void Figure::AddTracks(Clip& clip) const {
  clip.hips = m_skeleton->PathOf(m_bones.hips);
  clip.hipHeight = Offset(m_bones.hips).y;
  for (size_t i = 0; i < m_skeleton->bones.size(); ++i) {
    clip.nodes.emplace_back().path = m_skeleton->PathOf(static_cast<int>(i));
  }
  for (const auto* limbs : {&m_bones.arms, &m_bones.legs}) {
    for (const Limb& bones : *limbs) {
      Clip::Limb& limb = clip.limbs.emplace_back();
      limb.end = m_skeleton->PathOf(bones.end);
      limb.onFloor = limbs == &m_bones.legs;
      limb.root = RestBelowHips(bones.upper);
      limb.length = glm::length(Offset(bones.lower)) + glm::length(Offset(bones.end));
    }
  }
}

void Figure::Perform(Clip& clip, const std::vector<Pose>& poses) const {
  AddTracks(clip);
  Reaches last;
  if (clip.loops) {  // it begins where the round before ended
    for (const Pose& pose : poses) Stand(pose, last);
  }
  for (const Pose& pose : poses) {
    const Body body = Stand(pose, last);
    for (size_t i = 0; i < body.turns.size(); ++i) clip.nodes[i].rotations.push_back(body.turns[i]);
    const auto hips = static_cast<size_t>(m_bones.hips);
    clip.nodes[hips].positions.push_back(body.bones[hips].position);
    for (size_t i = 0; i < body.ends.size(); ++i) {
      clip.limbs[i].positions.push_back(body.ends[i].position);
      if (clip.limbs[i].onFloor) clip.limbs[i].rotations.push_back(body.ends[i].rotation);
    }
  }
}

Figure::Body Figure::Stand(const Pose& pose, Reaches& last) const {
  Body body;
  body.bones.resize(m_skeleton->bones.size());
  body.turns.resize(m_skeleton->bones.size(), glm::quat(1, 0, 0, 0));
  const auto turn = [&](int bone, const glm::quat& rotation) { body.turns[static_cast<size_t>(bone)] = rotation; };
  turn(m_bones.pelvis, FromAngles(pose[PoseChannel::Turn]));
  const auto spineBones = static_cast<float>(std::max<size_t>(1, m_bones.spine.size()));
  for (int bone : m_bones.spine) turn(bone, FromAngles(pose[PoseChannel::Spine] / spineBones));
  turn(m_bones.chest, FromAngles(pose[PoseChannel::Chest]));
  turn(m_bones.neck, FromAngles(pose[PoseChannel::Head] * 0.4f));
  turn(m_bones.head, FromAngles(pose[PoseChannel::Head] * 0.6f));
  for (size_t i = 0; i < body.bones.size(); ++i) {
    const int parent = m_skeleton->bones[i].parent;
    const Place above = parent < 0 ? Place() : body[parent];
    body.bones[i] = {above.position + above.rotation * Offset(static_cast<int>(i)), above.rotation * body.turns[i]};
    // All others hang on it, and come later.
    if (static_cast<int>(i) == m_bones.hips) {
      body.bones[i].position += pose[PoseChannel::Pelvis] + pose[PoseChannel::Travel];
    }
  }
  for (int side : {0, 1}) {
    BendArm(body, pose, side, last[static_cast<size_t>(side)]);
    BendLeg(body, pose, side);
  }
  return body;
}

void Figure::BendArm(Body& body, const Pose& pose, int side, Reach& last) const {
  const Limb& arm = m_bones.arms[static_cast<size_t>(side)];
  const glm::quat chest = body[m_bones.chest].rotation;
  const glm::vec3 shoulder = body[arm.upper].position;
  const float chestHeight = Offset(m_bones.hips).y + RestBelowHips(m_bones.chest).y;
  const glm::vec3 wanted =
      pose[PoseChannel::Travel] + Outwards(pose[At(PoseChannel::FistL, side)], side) + glm::vec3(0, chestHeight, 0);
  glm::vec3 fist = KeepOff(shoulder, wanted, chest * glm::vec3(0, 0, 1));
  // One that passes its own shoulder would throw the arm round at once: it takes a longer way.
  const glm::vec3 way = fist - shoulder;
  if (last.fist != glm::vec3(0)) {
    fist = shoulder + TurnTowards(last.fist, glm::normalize(way), kArmSwing) * glm::length(way);
  }
  last.fist = glm::normalize(fist - shoulder);
  const float upperLength = glm::length(Offset(arm.lower));
  const float lowerLength = glm::length(Offset(arm.end));
  LimbBend bend =
      BendLimb(shoulder, fist, upperLength, lowerLength, Outwards(pose[At(PoseChannel::ElbowL, side)], side));
  // So would one that passes where the elbow should point.
  if (last.elbow != glm::vec3(0)) {
    const glm::vec3 near = SwingTowards(last.elbow, bend.side, bend.along, kElbowSwing);
    bend = BendLimb(shoulder, fist, upperLength, lowerLength, near);
  }
  last.elbow = bend.side;
  const glm::vec3 hinge = glm::cross(bend.along, bend.side);
  const glm::vec3 forearm = glm::normalize(bend.end - bend.joint);
  const glm::quat upper = Hanging(glm::normalize(bend.joint - shoulder), hinge);
  const glm::quat lower = Hanging(forearm, hinge);

  // The shoulder plate hangs on the collar bone: it follows a third of the arm's swing, or it would hide the face.
  glm::vec3 swing = glm::inverse(chest) * glm::normalize(bend.joint - shoulder);
  swing += Outwards({0.8f * std::max(0.0f, swing.y), 0, 0}, side);  // up by way of the side, not through the head
  const glm::quat collar = glm::slerp(glm::quat(1, 0, 0, 0), TurnBetween({0, -1, 0}, swing), 0.35f);
  const auto turn = [&](int bone, const glm::quat& rotation) { body.turns[static_cast<size_t>(bone)] = rotation; };
  turn(arm.collar, collar);
  turn(arm.upper, glm::inverse(chest * collar) * upper);
  turn(arm.lower, glm::inverse(upper) * lower);
  // Hanging hands show their backs, a punch lands with the knuckles.
  const glm::vec3 wrist = pose[At(PoseChannel::HandL, side)] * glm::vec3(1, side == 0 ? -1 : 1, side == 0 ? -1 : 1);
  const float punch = 82 * SmoothStep(0.25f, 0.95f, (glm::inverse(body[m_bones.pelvis].rotation) * forearm).z);
  turn(arm.end, FromAngles(wrist + glm::vec3(punch, 0, 0)));
  body.ends[static_cast<size_t>(side)].position = fist;
}

void Figure::BendLeg(Body& body, const Pose& pose, int side) const {
  const Limb& leg = m_bones.legs[static_cast<size_t>(side)];
  const glm::vec3 hip = body[leg.upper].position;
  const glm::vec3 toe = pose[At(PoseChannel::ToeL, side)];  // heel up, toes outwards, sole outwards
  const float outwards = side == 0 ? -1.0f : 1.0f;
  const glm::quat flat = FromAngles({0, toe.y * outwards, 0});
  const glm::quat foot = FromAngles({toe.x, toe.y * outwards, toe.z * outwards});
  // A foot rolls over its toes or its heel, which stays on the floor.
  const glm::vec3 pivot = toe.x > 0 ? Offset(leg.toe) : glm::vec3(0, -kSole, -kHeel);
  const glm::vec3 ankle = pose[PoseChannel::Travel] + Outwards(pose[At(PoseChannel::FootL, side)], side) +
                          glm::vec3(0, kSole, 0) + flat * pivot - foot * pivot;
  // Knees bend between where the body and where the toes point.
  const glm::vec3 knee = flat * glm::vec3(0.12f * outwards, 0, 1) +
                         body[m_bones.pelvis].rotation * glm::vec3(0.12f * outwards, 0, 1) +
                         Outwards(pose[At(PoseChannel::KneeL, side)], side);
  const LimbBend bend = BendLimb(hip, ankle, glm::length(Offset(leg.lower)), glm::length(Offset(leg.end)), knee);
  const glm::vec3 hinge = glm::cross(bend.side, bend.along);
  const glm::quat upper = Hanging(glm::normalize(bend.joint - hip), hinge);
  const glm::quat lower = Hanging(glm::normalize(bend.end - bend.joint), hinge);
  const auto turn = [&](int bone, const glm::quat& rotation) { body.turns[static_cast<size_t>(bone)] = rotation; };
  turn(leg.upper, glm::inverse(body[m_bones.pelvis].rotation) * upper);
  turn(leg.lower, glm::inverse(upper) * lower);
  turn(leg.end, glm::inverse(lower) * foot);
  turn(leg.toe, FromAngles({-std::clamp(toe.x, 0.0f, 50.0f), 0, 0}));
  body.ends[static_cast<size_t>(2 + side)] = {ankle, foot};
}
