#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/name_list.h"
#include "engine/ui/skins.h"
#include "engine/ui/widget_part.h"

/// Shows the frames of an animation one after another: the states of the fight's buttons, sparkles on a reward. Each
/// frame is a skin, so it can change the picture, its part, colours or the shape: "idle | press1 press2 press3" are two
/// animations, with one frame and with three.
class SpriteAnimation final : public WidgetPart {
 public:
  /// The last frame has had its time; not raised by endless ones.
  Event<> ended;

  int AnimationCount() const { return static_cast<int>(m_animations.Count()); }
  /// The one that was played last.
  int Animation() const { return m_animation; }
  int Frame() const { return m_frame; }
  bool IsPlaying() const { return m_isPlaying; }
  /// Unknown numbers are ignored.
  void Play(int animation, int fromFrame = 0);
  /// The frame stays.
  void Stop() { m_isPlaying = false; }

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  void Show();

  NameList m_animations;
  float m_framesPerSecond = 15;
  bool m_isEndless = false;
  bool m_playsAtStart = true;
  int m_animation = 0;
  int m_frame = 0;
  bool m_isPlaying = false;
  float m_time = 0;  // that the frame has been there
  std::vector<std::string> m_frames;
  WornSkin m_worn;
};
