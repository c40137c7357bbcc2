#include "engine/audio/microphone.h"

#include <AL/al.h>
#include <AL/alc.h>

#include "engine/audio/audio.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/storage/files.h"

namespace {

/// Where a recording's samples come from.
class Input {
 public:
  virtual ~Input() = default;
  /// All that was heard since the last call.
  virtual std::vector<float> Read() = 0;
};

class DeviceInput : public Input {
 public:
  DeviceInput(const std::string& name, int rate)
      : m_device(alcCaptureOpenDevice(name.empty() ? nullptr : name.c_str(), static_cast<ALCuint>(rate),
                                      AL_FORMAT_MONO16, rate)) {
    if (m_device) alcCaptureStart(m_device);
  }
  ~DeviceInput() override {
    if (m_device) alcCaptureCloseDevice(m_device);
  }
  bool IsOpen() const { return m_device; }
  std::vector<float> Read() override {
    ALCint count = 0;
    alcGetIntegerv(m_device, ALC_CAPTURE_SAMPLES, 1, &count);
    std::vector<int16_t> numbers(static_cast<size_t>(std::max(count, 0)));
    if (!numbers.empty()) alcCaptureSamples(m_device, numbers.data(), count);
    std::vector<float> samples;
    for (int16_t number : numbers) samples.push_back(static_cast<float>(number) / 32768);
    return samples;
  }

 private:
  ALCdevice* m_device;
};

/// Plays a sound into the microphone in real time.
class FileInput : public Input {
 public:
  FileInput(std::shared_ptr<Sound> sound, int rate) : m_sound(std::move(sound)), m_rate(rate), m_start(Time::Real()) {}
  std::vector<float> Read() override {
    const auto until = static_cast<size_t>((Time::Real() - m_start) * m_rate + 0.5);
    const auto channels = static_cast<size_t>(m_sound->Channels());
    std::vector<float> samples;
    for (; m_done < until; ++m_done) {
      const double place = static_cast<double>(m_done) * m_sound->Rate() / m_rate;
      const size_t frame = static_cast<size_t>(place) % m_sound->FrameCount();
      const size_t next = (frame + 1) % m_sound->FrameCount();
      const auto part = static_cast<float>(place - std::floor(place));
      samples.push_back(std::lerp(m_sound->Samples()[frame * channels], m_sound->Samples()[next * channels], part));
    }
    return samples;
  }

 private:
  std::shared_ptr<Sound> m_sound;
  int m_rate;
  double m_start;
  size_t m_done = 0;
};

struct Recording {
  std::unique_ptr<Input> input;
  std::shared_ptr<Sound> sound;
  bool loop = false;
  size_t at = 0;
};
Recording s_recording;
std::shared_ptr<Sound> s_standIn;

void Continue() {
  if (!s_recording.input) return;
  Sound& sound = *s_recording.sound;
  const std::vector<float> heard = s_recording.input->Read();
  for (std::span<const float> rest(heard); !rest.empty();) {
    const size_t count = std::min(rest.size(), sound.FrameCount() - s_recording.at);
    sound.Write(s_recording.at, rest.first(count));
    rest = rest.subspan(count);
    s_recording.at += count;
    if (s_recording.at < sound.FrameCount()) continue;
    if (!s_recording.loop) return Microphone::Stop();
    s_recording.at = 0;
  }
}

const auto s_step = [] {
  AddFrameStep(FrameStage::Input, -90, &Continue);
  return true;
}();

}  // namespace

std::vector<std::string> Microphone::Devices() {
  if (s_standIn) return {s_standIn->name};
  std::vector<std::string> names;
  if (!Audio::UsesSpeakers()) return names;
  // The library lists them one after the other, and ends with an empty one.
  const char* list = alcGetString(nullptr, ALC_CAPTURE_DEVICE_SPECIFIER);
  for (const char* name = list; name && *name; name += names.back().size() + 1) names.emplace_back(name);
  return names;
}

Microphone::RateRange Microphone::RatesOf(const std::string&) { return {}; }

std::shared_ptr<Sound> Microphone::Record(const std::string& device, bool loop, double seconds, int rate) {
  Stop();
  const auto length = static_cast<size_t>(seconds * rate + 0.5);
  if (Devices().empty() || length == 0) return nullptr;
  std::unique_ptr<Input> input;
  if (s_standIn) {
    input = std::make_unique<FileInput>(s_standIn, rate);
  } else {
    auto opened = std::make_unique<DeviceInput>(device, rate);
    if (!opened->IsOpen()) {
      LogWarning("The microphone {} can't be used; another program may hold it", device);
      return nullptr;
    }
    input = std::move(opened);
  }
  auto sound = std::make_shared<Sound>("microphone", std::vector<float>(length), 1, rate);
  s_recording = {std::move(input), sound, loop, 0};
  return sound;
}

bool Microphone::IsRecording() { return s_recording.input != nullptr; }

void Microphone::Stop() { s_recording = {}; }

bool Microphone::UseFile(const std::filesystem::path& path) {
  auto sound = Sound::Decode({path.string(), ReadFile(path).value_or("")});
  if (!sound || sound->FrameCount() == 0) {
    LogError("{} can't stand in for the microphone: it is no sound file", path.string());
    return false;
  }
  s_standIn = std::move(sound);
  return true;
}
