#pragma once
#include "engine/ui/image.h"

/// An image whose picture holds many frames in rows, the first one at the upper left: sparks, glows, spectators.
class AnimatedImage final : public Image {
 public:
  struct Animation {
    int first = 0;
    int last = 0;
    float speed = 12;  // frames a second
    bool loops = true;
    void Describe(Members& m) { m("first", first)("last", last)("speed", speed)("loops", loops); }
  };
  int columns = 1;
  int rows = 1;
  std::vector<Animation> animations;
  int playsAtStart = -1;

  void Play(int animation) { PlayFrom(animation, 0); }
  /// `frame` counts from the animation's first one.
  void PlayFrom(int animation, int frame);
  /// The frame that is seen stays.
  void Stop() { m_playing = -1; }
  bool IsPlaying() const { return m_playing >= 0; }
  void ShowFrame(int frameOfPicture);

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  int m_playing = -1;
  float m_at = 0;  // frames since the animation's first one
};
