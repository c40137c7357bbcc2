#include "engine/ui/controls/sprite_animation.h"

#include "engine/core/clock.h"

static const RegisterComponent<SpriteAnimation> s_class;

void SpriteAnimation::Describe(Members& m) {
  m("animations", m_animations)("fps", m_framesPerSecond)("loop", m_isEndless)("playsatstart", m_playsAtStart);
}

void SpriteAnimation::Start() {
  if (m_playsAtStart && !m_isPlaying && m_frames.empty()) Play(0);
}

void SpriteAnimation::Play(int animation, int fromFrame) {
  if (animation < 0 || animation >= AnimationCount()) return;
  std::istringstream frames(m_animations.names[static_cast<size_t>(animation)]);
  m_frames.assign(std::istream_iterator<std::string>(frames), {});
  if (m_frames.empty()) return;
  m_animation = animation;
  m_frame = std::clamp(fromFrame, 0, static_cast<int>(m_frames.size()) - 1);
  m_time = 0;
  m_isPlaying = true;
  Show();
}

void SpriteAnimation::Show() { m_worn.Wear(*object, m_frames[static_cast<size_t>(m_frame)]); }

void SpriteAnimation::Update() {
  if (!m_isPlaying || m_framesPerSecond <= 0) return;
  m_time += Time::Frame();
  const float length = 1 / m_framesPerSecond;
  const int frame = m_frame;
  while (m_isPlaying && m_time >= length) {
    m_time -= length;
    if (m_frame + 1 < static_cast<int>(m_frames.size())) {
      ++m_frame;
    } else if (m_isEndless) {
      m_frame = 0;
    } else {
      m_isPlaying = false;
    }
  }
  if (m_frame != frame) Show();
  if (!m_isPlaying) ended();
}
