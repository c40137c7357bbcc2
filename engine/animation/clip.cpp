/*
 * Adds events to a clip, by default without doubles, and finds a holder's clip by exact name, the
 * first match winning.
 */
#include "engine/animation/clip.h"

bool Clip::AddEvent(ClipEvent event, bool evenIfThere) {
  if (!evenIfThere && std::find(m_events.begin(), m_events.end(), event) != m_events.end()) return false;
  m_events.push_back(std::move(event));
  return true;
}

std::shared_ptr<Clip> ClipHolder::Find(std::string_view clipName) const {
  for (const auto& clip : clips) {
    if (clip->name == clipName) return clip;
  }
  return nullptr;
}
