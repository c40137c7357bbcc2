#include "engine/audio/audio_mixer.h"

#include "engine/audio/audio.h"
#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/world.h"

namespace {

constexpr size_t kVoices = 32;              // more at once is noise
constexpr double kSecondsBetweenLooks = 5;  // for a lost device
constexpr double kFadeSeconds = 0.5;
constexpr double kLongestStep = 0.05;  // of a fade: a scene that is being loaded holds up the frames

const RegisterComponent<AudioListener> s_listener;
// The mixer joins the frame at the start, or the first sound would begin a frame late.
const auto& s_mixer = AudioMixer::Get();

}  // namespace

AudioMixer& AudioMixer::Get() {
  static auto* mixer = new AudioMixer;  // sources may leave it until the process ends
  return *mixer;
}

AudioMixer::AudioMixer() {
  AddFrameStep(FrameStage::Input, -100, [this] { Advance(); });
  AddFrameStep(FrameStage::Draw, -100, [this] { Mix(); });
}

void AudioMixer::Hold(bool held) {
  if (m_device) m_device->Hold(held);
}
std::span<const float> AudioMixer::LastPlayed() const {
  return m_device ? m_device->LastPlayed() : std::span<const float>();
}

void AudioMixer::Advance() {
  const double frame = Time::RealFrame();
  if (m_device) m_device->Advance(frame);
  WeakenFading(frame);
  for (AudioSource* source : m_sources) {
    if (source->m_state == AudioState::Waiting) {
      source->m_delay -= frame;
      if (source->m_delay <= 0) source->m_state = AudioState::Playing;
    } else if (source->m_state == AudioState::Playing) {
      const double length = source->m_clip->Seconds();
      bool hasEnded = false;
      if (source->m_voice) {
        hasEnded = !source->m_voice->IsPlaying();
        source->m_position = source->m_voice->Position();
      } else {
        source->m_position += frame * source->pitch;
        if (source->loop && length > 0) source->m_position = std::fmod(source->m_position, length);
        hasEnded = source->m_position >= length;
      }
      if (!hasEnded) continue;
      source->m_voice.reset();
      source->m_state = AudioState::Ended;
      source->m_position = length;
    }
  }
}

void AudioMixer::FadeOut(std::unique_ptr<AudioDevice::Voice> voice) {
  const float gain = voice->Gain();
  m_fading.push_back({std::move(voice), gain});
}
void AudioMixer::WeakenFading(double frame) {
  std::erase_if(m_fading, [step = static_cast<float>(std::min(frame, kLongestStep) / kFadeSeconds)](Fading& fading) {
    fading.share -= step;
    if (fading.share <= 0 || !fading.voice->IsPlaying()) return true;
    fading.voice->SetGain(fading.gain * fading.share);
    return false;
  });
}

void AudioMixer::CloseDevice() {
  for (AudioSource* source : m_sources) source->m_voice.reset();
  m_fading.clear();
  m_device.reset();
}

void AudioMixer::LookForDevice() {
  if (m_device && !m_device->IsConnected()) {
    LogWarning("The sound device is gone; the game goes on in silence until there is one again");
    CloseDevice();
    m_nextLook = Time::Real() + kSecondsBetweenLooks;
  } else if (!m_device && (!m_isDeviceKnown || (m_nextLook > 0 && Time::Real() >= m_nextLook))) {
    m_device = AudioDevice::Open(*m_kind);
    if (!m_isDeviceKnown) {
      if (!m_device) LogWarning("There is no sound device; the game is silent");
      std::atexit([] { Get().CloseDevice(); });  // the sound library complains about open ones
    }
    m_isDeviceKnown = true;
    m_nextLook = m_nextLook > 0 ? Time::Real() + kSecondsBetweenLooks : 0;
  }
}

float AudioMixer::GainOf(const AudioSource& source, float distance) const {
  const float nearest = std::max(source.minDistance, 0.01f);
  const float furthest = std::max(source.maxDistance, nearest);
  distance = std::clamp(distance, nearest, furthest);
  float weakened = nearest / distance;
  if (source.rolloff == AudioRolloff::Linear) {
    weakened = furthest > nearest ? (furthest - distance) / (furthest - nearest) : 1;
  }
  return std::clamp(source.volume, 0.0f, 1.0f) * weakened;
}

void AudioMixer::Play(AudioSource& source) {
  const Object* ears = m_listeners.empty() ? nullptr : m_listeners.back()->object;
  const glm::vec3 way = source.object->Position() - (ears ? ears->Position() : glm::vec3(0));
  const float distance = glm::length(way);
  const float gain = GainOf(source, distance);
  if (source.m_voice) {
    source.m_voice->SetSound(gain, source.pitch, source.loop);
  } else {
    source.m_voice = m_device->Play(source.m_clip, source.m_position, gain, source.pitch, source.loop);
    if (!source.m_voice) return;
  }
  // Inside its minimum distance a sound is all around.
  const float reach = std::max({distance, source.minDistance, 0.01f});
  source.m_voice->SetSide(glm::dot(way, ears ? ears->Right() : glm::vec3(1, 0, 0)) / reach);
}

void AudioMixer::Mix() {
  std::vector<AudioSource*> playing;
  for (AudioSource* source : m_sources) {
    if (source->m_state == AudioState::Playing && source->pitch > 0) {
      playing.push_back(source);
    } else {
      source->m_voice.reset();
    }
  }
  if (m_kind && (!playing.empty() || m_device)) LookForDevice();
  if (!m_device) return;
  std::sort(playing.begin(), playing.end(), [](const AudioSource* a, const AudioSource* b) {
    return std::pair(a->priority, b->m_turn) < std::pair(b->priority, a->m_turn);
  });
  for (size_t i = kVoices; i < playing.size(); ++i) playing[i]->m_voice.reset();
  playing.resize(std::min(playing.size(), kVoices));
  for (AudioSource* source : playing) Play(*source);
}

// ---- What others see of it ----

void AudioListener::Enabled() { AudioMixer::Get().Add(*this); }
void AudioListener::Disabled() { AudioMixer::Get().Remove(*this); }

void Audio::UseSpeakers() { AudioMixer::Get().Use(AudioDevice::Kind::Speakers); }
void Audio::UseSilentDevice() { AudioMixer::Get().Use(AudioDevice::Kind::Silent); }
void Audio::Hold(bool held) { AudioMixer::Get().Hold(held); }
bool Audio::IsHeard() { return AudioMixer::Get().IsHeard(); }
bool Audio::UsesSpeakers() { return AudioMixer::Get().UsesSpeakers(); }
std::span<const float> Audio::LastPlayed() { return AudioMixer::Get().LastPlayed(); }
