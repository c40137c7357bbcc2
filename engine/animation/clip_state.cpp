/*
 * Moves one clip's time forward for a player and collects the events that it passes. Advance works
 * on a raw frame count, while comparisons use Frame, which snaps to whole frames. Each stretch of
 * time leaves out its start and includes its end, so that following calls neither skip an event
 * nor give it twice.
 */
#include "engine/animation/clip_state.h"

// The clip must not be null. wrap is declared before m_clip, so it reads the clip before that is
// moved away.
ClipState::ClipState(std::string stateName, std::shared_ptr<Clip> clip)
    : name(std::move(stateName)), wrap(clip->loops ? ClipWrap::Loop : ClipWrap::Once), m_clip(std::move(clip)) {}

double ClipState::Frame() const {
  // Frame times are rounded numbers, so a whole frame may be missed by a hair.
  const double whole = std::round(m_frame);
  return std::abs(m_frame - whole) < 0.01 ? whole : m_frame;
}

bool ClipState::HasEnded() const {
  // A state that has yet to show its first frame has not ended, even if it starts at its end.
  if (wrap == ClipWrap::Loop || m_begins) return false;
  return speed < 0 ? Frame() <= 0 : Frame() >= m_clip->frames;
}

void ClipState::RemovePositionKeys(std::string_view path) {
  m_still.emplace_back(path);
  // A binding made earlier does not know the new path, so it no longer stands.
  m_binding.stands = false;
}

// Copies all but the clip. The frame and the binding's indices refer to the other state's clip, so
// this one must play the same.
void ClipState::TakeOver(const ClipState& other) {
  name = other.name;
  speed = other.speed;
  weight = other.weight;
  layer = other.layer;
  blend = other.blend;
  wrap = other.wrap;
  enabled = other.enabled;
  m_frame = other.m_frame;
  m_step = other.m_step;
  m_begins = other.m_begins;
  m_still = other.m_still;
  m_binding = other.m_binding;
  m_isEcho = true;
}

void ClipState::Advance(float seconds, std::vector<ClipEvent>& due) {
  const double from = Frame();
  if (std::exchange(m_begins, false)) {
    m_step = 0;
    AddEventsBetween(from, from, true, due);
    return;
  }
  // Adds to the raw frame, as steps below 0.01 would vanish if each began from the snapped one.
  double to = m_frame + static_cast<double>(seconds) * speed * Clip::kFrameRate;
  // The limits widen to include the present frame, so a time set outside of the clip does not jump
  // back.
  if (wrap == ClipWrap::Once) to = std::clamp(to, std::min(0.0, from), std::max<double>(m_clip->frames, from));
  m_frame = to;
  to = Frame();
  m_step = static_cast<float>(to - from) / Clip::kFrameRate;
  // Standing still or running backwards gives no events.
  if (to <= from) return;
  if (wrap == ClipWrap::Once || m_clip->frames == 0) {
    AddEventsBetween(from, to, false, due);
    return;
  }
  // Each round ends with the events at the clip's end and begins with those at 0.
  const double length = m_clip->frames;
  // With a length of 30, going from 28 to 33 covers 28 to 30 and then 0 to 3, this time including
  // 0.
  double begin = std::floor(from / length) * length;
  AddEventsBetween(from - begin, std::min(to - begin, length), false, due);
  for (begin += length; begin <= to; begin += length) AddEventsBetween(0, std::min(to - begin, length), true, due);
}

void ClipState::AddEventsBetween(double from, double to, bool withFrom, std::vector<ClipEvent>& due) const {
  const size_t first = due.size();
  for (const ClipEvent& event : m_clip->Events()) {
    const double frame = std::min<double>(static_cast<double>(event.time) * Clip::kFrameRate, m_clip->frames);
    // A time of n / 30 seconds is frame n, whatever the rounding.
    const double at = std::abs(frame - std::round(frame)) < 0.01 ? std::round(frame) : frame;
    if (at <= to && (at > from || (withFrom && at == from))) due.push_back(event);
  }
  // Sorts only what this call added; events at the same time keep the clip's order.
  std::stable_sort(due.begin() + static_cast<std::ptrdiff_t>(first), due.end(),
                   [](const ClipEvent& a, const ClipEvent& b) { return a.time < b.time; });
}
