/*
 * Plays animations from one picture that holds many frames. Play and PlayFrom choose the animation
 * and its position, Update moves that position on by the frame time, and ShowFrame turns the
 * resulting frame into the part of the picture that is shown.
 */
#include "engine/ui/animated_image.h"

#include "engine/core/clock.h"

static const auto s_class =
    RegisterComponent<AnimatedImage>().Operation("Play", &AnimatedImage::Play).Operation("Stop", &AnimatedImage::Stop);

void AnimatedImage::Describe(Members& m) {
  Image::Describe(m);
  m("framecolumns", columns)("framerows", rows)("animations", animations)("plays", playsAtStart);
}

void AnimatedImage::Start() {
  if (m_playing < 0 && playsAtStart >= 0) Play(playsAtStart);
}

void AnimatedImage::PlayFrom(int animation, int frame) {
  // A wrong index is ignored, so whatever is playing goes on.
  if (animation < 0 || animation >= std::ssize(animations)) return;
  m_playing = animation;
  m_at = static_cast<float>(std::max(frame, 0));
  ShowFrame(animations[static_cast<size_t>(animation)].first + std::max(frame, 0));
}

void AnimatedImage::ShowFrame(int frame) {
  const int count = std::max(1, columns) * std::max(1, rows);
  frame = std::clamp(frame, 0, count - 1);
  const glm::vec2 size(1.0f / static_cast<float>(std::max(1, columns)), 1.0f / static_cast<float>(std::max(1, rows)));
  // Frames run to the right and then down, while y counts from the bottom: with 4 columns and 2
  // rows, frame 5 gets the corner (0.25, 0).
  const glm::vec2 corner(static_cast<float>(frame % std::max(1, columns)) * size.x,
                         1 - static_cast<float>(frame / std::max(1, columns) + 1) * size.y);
  SetPart({corner, corner + size});
}

void AnimatedImage::Update() {
  if (m_playing < 0) return;
  const Animation& animation = animations[static_cast<size_t>(m_playing)];
  const float length = static_cast<float>(std::max(0, animation.last - animation.first) + 1);
  m_at += Time::Frame() * animation.speed;
  if (m_at >= length) {
    if (!animation.loops) m_playing = -1;
    // A loop keeps the remainder so that its rhythm doesn't drift; without loops the last frame
    // stays.
    m_at = animation.loops ? std::fmod(m_at, length) : length - 1;
  }
  ShowFrame(animation.first + static_cast<int>(m_at));
}
