#pragma once
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/asset.h"
#include "engine/core/component_class.h"

/// Calls an operation by name on all components of the object that plays the clip.
struct ClipEvent {
  float time = 0;  // seconds; the clip's length is its very end
  std::string operation;
  CallArgument argument;
  bool operator==(const ClipEvent&) const = default;
};

/// A movement, 30 frames a second: keys for nodes that are found by their paths, so that it serves every model with the
/// same skeleton. All who play a clip share it, with its events; speed, time and weight belong to a player's
/// `ClipState`.
class Clip {
 public:
  static constexpr float kFrameRate = 30;

  /// One value for each frame, both ends included; a single one holds for the whole clip, none leaves the node alone.
  template <class T>
  struct Keys : std::vector<T> {
    using std::vector<T>::vector;
    T At(double frame) const;
  };
  struct Node {
    std::string path;  // from the player's object, which has none itself
    Keys<glm::vec3> positions;
    Keys<glm::quat> rotations;
    Keys<glm::vec3> scales;
  };
  /// Where the end of an arm or leg of two bones stands, as seen from the player's object. Bones alone would lift the
  /// soles off the floor or sink them when two clips are blended, or when the model has another build.
  struct Limb {
    std::string end;  // path of the foot or hand; the two nodes above it bend
    bool onFloor = false;
    Keys<glm::vec3> positions;
    Keys<glm::quat> rotations;  // none: it turns with the limb
    // Of the build that the places were made for:
    glm::vec3 root{0};  // the limb's first joint at rest, as seen from the hips
    float length = 0;
  };

  std::string name;
  int frames = 0;
  bool loops = false;
  std::vector<Node> nodes;
  std::vector<Limb> limbs;
  /// For clips with limbs: the node that carries the body and its travel, and that node's height at rest.
  std::string hips;
  float hipHeight = 0;

  float Length() const { return static_cast<float>(frames) / kFrameRate; }

  const std::vector<ClipEvent>& Events() const { return m_events; }
  /// Robots are made again and again from the same clips, so an event that is there already stays single. False: it
  /// was.
  bool AddEvent(ClipEvent event, bool evenIfThere = false);
  /// Replaces all events.
  void SetEvents(std::vector<ClipEvent> events) { m_events = std::move(events); }

 private:
  std::vector<ClipEvent> m_events;
};

/// What the path of a clip's file loads: "robots/animation/action/robot@leftpunch" holds the clip "leftpunch".
class ClipHolder : public Asset {
 public:
  std::vector<std::shared_ptr<Clip>> clips;
  /// The clip of exactly that name, or none.
  std::shared_ptr<Clip> Find(std::string_view clipName) const;
};

template <class T>
T Clip::Keys<T>::At(double frame) const {
  const auto last = static_cast<double>(this->size() - 1);
  const double inside = std::clamp(frame, 0.0, last);
  const auto before = static_cast<size_t>(inside);
  const T& from = (*this)[before];
  const auto part = static_cast<float>(inside - static_cast<double>(before));
  if (part == 0) return from;
  const T& to = (*this)[before + 1];
  if constexpr (std::is_same_v<T, glm::quat>) {
    // Neighbouring frames are so close that turning evenly is not needed.
    return glm::normalize(from * (1 - part) + to * (glm::dot(from, to) < 0 ? -part : part));
  } else {
    return glm::mix(from, to, part);
  }
}
