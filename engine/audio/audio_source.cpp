#include "engine/audio/audio_source.h"

#include "engine/audio/audio_mixer.h"
#include "engine/core/object.h"

namespace {

const RegisterComponent<AudioSource> s_source;

bool IsLeaving(const Object* object) { return object && (object->IsBeingDestroyed() || IsLeaving(object->Parent())); }

}  // namespace

void AudioSource::Describe(Members& members) {
  members("clip", m_clip)("volume", volume)("pitch", pitch)("loop", loop)("priority", priority);
  members("rolloff", rolloff)("minDistance", minDistance)("maxDistance", maxDistance);
}

void AudioSource::Enabled() { AudioMixer::Get().Add(*this); }
void AudioSource::Disabled() {
  // A change of scene would else break off the music, and the tap that led there.
  if (m_voice && IsLeaving(object)) AudioMixer::Get().FadeOut(std::move(m_voice));
  Stop();
  AudioMixer::Get().Remove(*this);
}

void AudioSource::SetClip(std::shared_ptr<Sound> clip) {
  if (clip == m_clip) return;
  Stop();
  m_clip = std::move(clip);
}

void AudioSource::Play() {
  if (m_state != AudioState::Paused) return PlayDelayed(0);
  m_state = m_delay > 0 ? AudioState::Waiting : AudioState::Playing;
}

void AudioSource::PlayDelayed(double seconds) {
  if (!m_clip || !IsRunning()) return;
  const bool isSetTo = m_state == AudioState::Ended && m_position < m_clip->Seconds();
  if (!isSetTo) m_position = 0;
  m_voice.reset();
  m_delay = seconds;
  m_state = seconds > 0 ? AudioState::Waiting : AudioState::Playing;
  m_turn = AudioMixer::Get().NextTurn();
}

void AudioSource::Pause() {
  if (m_state == AudioState::Ended) return;
  if (m_voice) m_position = m_voice->Position();
  m_voice.reset();
  m_state = AudioState::Paused;
}

void AudioSource::Stop() {
  m_voice.reset();
  m_state = AudioState::Ended;
  m_position = 0;
}

void AudioSource::SetPosition(double seconds) {
  m_voice.reset();  // the next one begins there
  m_position = std::clamp(seconds, 0.0, m_clip ? m_clip->Seconds() : 0.0);
}
