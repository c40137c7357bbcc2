#include "engine/audio/sound.h"

#include <sndfile.h>

#include "engine/audio/audio.h"

namespace {

const RegisterAsset<Sound> s_sounds({".ogg", ".wav"}, &Sound::Decode);

constexpr int kMostSeconds = 600;

/// Lets the library read from memory.
struct MemoryFile {
  std::string_view bytes;
  sf_count_t at = 0;

  static MemoryFile& Of(void* self) { return *static_cast<MemoryFile*>(self); }
  static sf_count_t Size(void* self) { return static_cast<sf_count_t>(Of(self).bytes.size()); }
  static sf_count_t Tell(void* self) { return Of(self).at; }
  static sf_count_t Seek(sf_count_t offset, int whence, void* self) {
    const sf_count_t from = whence == SEEK_CUR ? Of(self).at : whence == SEEK_END ? Size(self) : 0;
    return Of(self).at = std::clamp(from + offset, sf_count_t{0}, Size(self));
  }
  static sf_count_t Read(void* target, sf_count_t count, void* self) {
    count = std::min(count, Size(self) - Of(self).at);
    std::memcpy(target, Of(self).bytes.data() + Of(self).at, static_cast<size_t>(count));
    Of(self).at += count;
    return count;
  }
  static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }
};

/// An encoded sound that is being read.
class Decoder {
 public:
  explicit Decoder(std::string_view bytes)
      : m_memory{bytes}, m_source(sf_open_virtual(&m_io, SFM_READ, &m_info, &m_memory), &sf_close) {}
  bool IsSound() const { return m_source && m_info.channels > 0 && m_info.samplerate > 0; }
  const SF_INFO& Info() const { return m_info; }
  /// The header may promise any length, so only what is really there takes memory.
  std::vector<float> Read(size_t mostFrames) {
    const auto channels = static_cast<size_t>(m_info.channels);
    std::vector<float> samples, block(4096 * channels);
    for (sf_count_t count; (count = sf_readf_float(m_source.get(), block.data(), 4096)) > 0;) {
      samples.insert(samples.end(), block.begin(), block.begin() + count * m_info.channels);
      if (samples.size() > mostFrames * channels) break;
    }
    return samples;
  }

 private:
  MemoryFile m_memory;
  SF_VIRTUAL_IO m_io{&MemoryFile::Size, &MemoryFile::Seek, &MemoryFile::Read, &MemoryFile::Write, &MemoryFile::Tell};
  SF_INFO m_info{};
  std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> m_source;
};

void Append(std::string& bytes, uint32_t number, int count) {
  for (int i = 0; i < count; ++i) bytes += static_cast<char>(number >> (8 * i) & 0xff);
}

}  // namespace

Sound::Sound(std::string soundName, std::vector<float> samples, int channels, int rate)
    : m_samples(std::move(samples)), m_channels(std::max(channels, 1)), m_rate(std::max(rate, 1)) {
  m_frames = m_samples.size() / static_cast<size_t>(m_channels);
  name = std::move(soundName);
}

std::shared_ptr<Sound> Sound::Decode(const AssetFile& file) {
  const Decoder decoder(file.bytes);
  if (!decoder.IsSound()) return nullptr;
  const SF_INFO& info = decoder.Info();
  if (info.frames > sf_count_t{kMostSeconds} * info.samplerate) return nullptr;
  std::shared_ptr<Sound> sound(new Sound);
  sound->name = std::filesystem::path(file.path).stem().string();
  sound->path = file.path;
  sound->m_encoded = file.bytes;
  sound->m_frames = static_cast<size_t>(std::max<sf_count_t>(info.frames, 0));
  sound->m_channels = info.channels;
  sound->m_rate = info.samplerate;
  if (Audio::IsHeard()) sound->Samples();  // now, while things are loaded, and not when it is to be heard
  return sound;
}

const std::vector<float>& Sound::Samples() const {
  if (!m_encoded.empty()) {
    m_samples = Decoder(m_encoded).Read(static_cast<size_t>(kMostSeconds) * static_cast<size_t>(m_rate));
    m_frames = m_samples.size() / static_cast<size_t>(m_channels);
    m_encoded = {};
  }
  return m_samples;
}

std::vector<int16_t> To16Bits(std::span<const float> samples) {
  std::vector<int16_t> numbers;
  numbers.reserve(samples.size());
  for (float sample : samples) numbers.push_back(static_cast<int16_t>(std::clamp(sample, -1.0f, 1.0f) * 32767));
  return numbers;
}

std::string Sound::ToWav() const {
  const std::vector<int16_t> numbers = To16Bits(Samples());
  const auto channels = static_cast<uint32_t>(m_channels), rate = static_cast<uint32_t>(m_rate);
  const auto size = static_cast<uint32_t>(numbers.size() * 2);
  std::string bytes = "RIFF";
  Append(bytes, 36 + size, 4);
  bytes += "WAVEfmt ";
  Append(bytes, 16, 4);
  Append(bytes, 1, 2);  // uncompressed
  Append(bytes, channels, 2);
  Append(bytes, rate, 4);
  Append(bytes, rate * channels * 2, 4);
  Append(bytes, channels * 2, 2);
  Append(bytes, 16, 2);
  bytes += "data";
  Append(bytes, size, 4);
  for (int16_t number : numbers) Append(bytes, static_cast<uint16_t>(number), 2);
  return bytes;
}

void Sound::Write(size_t first, std::span<const float> samples) {
  if (first >= Samples().size()) return;
  const size_t count = std::min(samples.size(), m_samples.size() - first);
  std::copy_n(samples.begin(), count, m_samples.begin() + static_cast<std::ptrdiff_t>(first));
  ++m_version;
}
