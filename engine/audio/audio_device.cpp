#include "engine/audio/audio_device.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <fcntl.h>
#include <unistd.h>

#include "engine/core/log.h"

namespace {

constexpr int kRate = 44100;

template <class Function>
Function FunctionOf(const char* name) {
  return reinterpret_cast<Function>(alcGetProcAddress(nullptr, name));
}

/// The sound library knows one and two channels; of more the first two are heard.
std::vector<int16_t> ForDevice(const Sound& sound) {
  std::vector<int16_t> all = To16Bits(sound.Samples());
  const auto channels = static_cast<size_t>(sound.Channels());
  if (channels <= 2) return all;
  std::vector<int16_t> two;
  for (size_t i = 0; i + channels <= all.size(); i += channels) two.insert(two.end(), {all[i], all[i + 1]});
  return two;
}

/// While it lives, nothing reaches the terminal: a PC without speakers makes the system's sound libraries talk at
/// length, and the game says it in one line.
class QuietTerminal {
 public:
  QuietTerminal() {
    const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
    if (nowhere < 0) return;
    m_terminal = fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0);
    if (m_terminal >= 0) dup2(nowhere, STDERR_FILENO);
    close(nowhere);
  }
  ~QuietTerminal() {
    if (m_terminal < 0) return;
    dup2(m_terminal, STDERR_FILENO);
    close(m_terminal);
  }
  QuietTerminal(const QuietTerminal&) = delete;
  QuietTerminal& operator=(const QuietTerminal&) = delete;

 private:
  int m_terminal = -1;
};

}  // namespace

std::unique_ptr<AudioDevice> AudioDevice::Open(Kind kind) {
  std::unique_ptr<AudioDevice> device(new AudioDevice);
  device->m_kind = kind;
  // Sides are worked out by the mixer, so there is nothing for headphone filters to do.
  std::vector<ALCint> wishes{ALC_HRTF_SOFT, ALC_FALSE};
  ALCdevice* opened = nullptr;
  if (kind == Kind::Silent) {
    const auto open = FunctionOf<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT");
    opened = open ? open(nullptr) : nullptr;
    wishes.insert(wishes.end(), {ALC_FREQUENCY, kRate, ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT});
  } else {
    const QuietTerminal quiet;
    opened = alcOpenDevice(nullptr);
  }
  if (!opened) return nullptr;
  wishes.push_back(0);
  device->m_device = opened;
  device->m_context = alcCreateContext(opened, wishes.data());
  if (!device->m_context || !alcMakeContextCurrent(static_cast<ALCcontext*>(device->m_context))) return nullptr;
  alDistanceModel(AL_NONE);
  return device;
}

AudioDevice::~AudioDevice() {
  m_loaded.clear();
  alcMakeContextCurrent(nullptr);
  if (m_context) alcDestroyContext(static_cast<ALCcontext*>(m_context));
  if (m_device) alcCloseDevice(static_cast<ALCdevice*>(m_device));
}

std::shared_ptr<const unsigned> AudioDevice::BufferOf(const std::shared_ptr<Sound>& sound) {
  std::erase_if(m_loaded, [](const Loaded& loaded) { return loaded.sound.expired(); });
  auto found = std::find_if(m_loaded.begin(), m_loaded.end(),
                            [&](const Loaded& loaded) { return loaded.sound.lock() == sound; });
  if (found != m_loaded.end() && found->version == sound->Version()) return found->buffer;

  const std::vector<int16_t> samples = ForDevice(*sound);
  unsigned name = 0;
  alGenBuffers(1, &name);
  alBufferData(name, sound->Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
               static_cast<ALsizei>(samples.size() * sizeof(samples[0])), sound->Rate());
  if (alGetError() != AL_NO_ERROR) LogError("{}: the sound device does not take it", sound->name);
  std::shared_ptr<const unsigned> buffer(new unsigned(name), [](const unsigned* old) {
    alDeleteBuffers(1, old);
    delete old;
  });
  if (found == m_loaded.end()) found = m_loaded.insert(found, Loaded{});
  *found = {sound, sound->Version(), buffer};
  return buffer;
}

std::unique_ptr<AudioDevice::Voice> AudioDevice::Play(const std::shared_ptr<Sound>& sound, double position, float gain,
                                                      float pitch, bool loop) {
  alGetError();
  unsigned source = 0;
  alGenSources(1, &source);
  if (alGetError() != AL_NO_ERROR) return nullptr;
  std::unique_ptr<Voice> voice(new Voice);
  voice->m_source = source;
  voice->m_buffer = BufferOf(sound);
  alSourcei(source, AL_BUFFER, static_cast<ALint>(*voice->m_buffer));
  alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
  voice->SetSound(gain, pitch, loop);
  alSourcef(source, AL_SEC_OFFSET, static_cast<float>(position));
  alSourcePlay(source);
  return voice;
}

AudioDevice::Voice::~Voice() { alDeleteSources(1, &m_source); }

bool AudioDevice::Voice::IsPlaying() const {
  ALint state = AL_STOPPED;
  alGetSourcei(m_source, AL_SOURCE_STATE, &state);
  return state == AL_PLAYING;
}
double AudioDevice::Voice::Position() const {
  float seconds = 0;
  alGetSourcef(m_source, AL_SEC_OFFSET, &seconds);
  return seconds;
}
float AudioDevice::Voice::Gain() const {
  float gain = 0;
  alGetSourcef(m_source, AL_GAIN, &gain);
  return gain;
}
void AudioDevice::Voice::SetGain(float gain) { alSourcef(m_source, AL_GAIN, gain); }
void AudioDevice::Voice::SetSound(float gain, float pitch, bool loop) {
  SetGain(gain);
  alSourcef(m_source, AL_PITCH, pitch);
  alSourcei(m_source, AL_LOOPING, loop ? AL_TRUE : AL_FALSE);
}
void AudioDevice::Voice::SetSide(float side) {
  alSource3f(m_source, AL_POSITION, side, 0, -std::sqrt(1 - side * side));
}

bool AudioDevice::IsConnected() const {
  ALCint connected = ALC_TRUE;
  if (m_kind == Kind::Speakers) alcGetIntegerv(static_cast<ALCdevice*>(m_device), ALC_CONNECTED, 1, &connected);
  return connected == ALC_TRUE;
}

void AudioDevice::Hold(bool held) {
  m_isHeld = held;
  const auto call = FunctionOf<LPALCDEVICEPAUSESOFT>(held ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT");
  if (call && m_kind == Kind::Speakers) call(static_cast<ALCdevice*>(m_device));
}

void AudioDevice::Advance(double seconds) {
  if (m_kind != Kind::Silent) return;
  if (m_isHeld) return m_played.clear();
  static const auto render = FunctionOf<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
  m_framesDue += seconds * kRate;
  const double frames = std::floor(m_framesDue);
  m_framesDue -= frames;
  m_played.resize(static_cast<size_t>(frames) * 2);
  render(static_cast<ALCdevice*>(m_device), m_played.data(), static_cast<ALCsizei>(frames));
}
