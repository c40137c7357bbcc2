#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/clip.h"
#include "engine/core/enum_names.h"
#include "engine/core/ref.h"

NAMED_ENUM(ClipWrap, Once, Loop)
/// Normal states share the pose by their weights, higher layers first. Additive ones put what they differ from their
/// first frame on top.
NAMED_ENUM(ClipBlend, Normal, Additive)

/// How one player plays one clip. All of it can be read and set at any time; a set time fires no events.
class ClipState : public Target {
 public:
  ClipState(std::string name, std::shared_ptr<Clip> clip);

  std::string name;
  float speed = 1;
  float weight = 0;
  int layer = 0;
  ClipBlend blend = ClipBlend::Normal;
  ClipWrap wrap;
  /// Takes part in the pose. One that has ended still does: it holds its last frame until another clip plays.
  bool enabled = false;

  const std::shared_ptr<Clip>& GetClip() const { return m_clip; }
  float Length() const { return m_clip->Length(); }
  /// Seconds. A looping clip's time keeps growing, a finished one stays at its end.
  float Time() const { return static_cast<float>(Frame()) / Clip::kFrameRate; }
  void SetTime(float seconds) { m_frame = static_cast<double>(seconds) * Clip::kFrameRate; }
  /// 1 is the clip's end; 2.5 is the middle of the third round.
  float NormalizedTime() const { return m_clip->frames ? static_cast<float>(Frame() / m_clip->frames) : 0; }
  void SetNormalizedTime(float time) { m_frame = static_cast<double>(time) * m_clip->frames; }
  /// The clip's seconds that passed in this frame, 0 for a clip that has just begun or had ended before.
  float Step() const { return m_step; }

  bool HasEnded() const;
  bool IsPlaying() const { return enabled && !HasEnded(); }

  /// The clip moves that node no longer, but still turns it: for this player alone. An empty path is the player's
  /// object.
  void RemovePositionKeys(std::string_view path);

 private:
  friend class ClipPlayer;
  friend class ClipMixer;

  double Frame() const;
  void TakeOver(const ClipState& other);
  /// Goes on by so many seconds of the player and adds the events on the way.
  void Advance(float seconds, std::vector<ClipEvent>& due);
  void AddEventsBetween(double from, double to, bool withFrom, std::vector<ClipEvent>& due) const;

  std::shared_ptr<Clip> m_clip;
  // Time is kept in frames: summed seconds fall short of the moments that events and the fight's rules wait for.
  double m_frame = 0;
  float m_step = 0;
  bool m_begins = false;             // shows its first frame before it moves on
  bool m_isEcho = false;             // only fades out what the state of the same name did
  std::vector<std::string> m_still;  // nodes without position keys

  /// Where the clip's nodes and limbs stand in the player's mixer; -1 for those that the model lacks.
  struct Binding {
    bool stands = false;
    std::vector<int> nodes;
    std::vector<char> still;  // nodes whose position keys were removed
    std::vector<int> limbs;
    std::vector<glm::vec3> limbOffsets;  // for the model's build
    std::vector<float> limbWidths;       // how much further from the middle than in the clip, as a part
    int hips = -1;                       // among the clip's nodes
    float height = 1;                    // of the model's hips, 1 as the clip has it
  } m_binding;
};
