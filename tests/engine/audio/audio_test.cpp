#include "engine/audio/audio.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"
#include "engine/audio/microphone.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/world.h"

namespace {

void Frames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

std::shared_ptr<Sound> Hum(double seconds, int channels = 1, float level = 0.5f) {
  std::vector<float> samples(static_cast<size_t>(seconds * 44100) * static_cast<size_t>(channels));
  for (size_t i = 0; i < samples.size(); ++i) {
    samples[i] = level * std::sin(static_cast<float>(i / static_cast<size_t>(channels)) * 0.1f);
  }
  return std::make_shared<Sound>("hum", std::move(samples), channels, 44100);
}

AudioSource* MakeSource(std::shared_ptr<Sound> clip) {
  auto* source = Object::Make("source")->Add<AudioSource>();
  source->SetClip(std::move(clip));
  return source;
}

/// How loud the last frame was, left and right.
std::pair<float, float> Heard() {
  std::pair<float, float> peak{0, 0};
  const auto played = Audio::LastPlayed();
  for (size_t i = 0; i + 1 < played.size(); i += 2) {
    peak = {std::max(peak.first, std::abs(played[i])), std::max(peak.second, std::abs(played[i + 1]))};
  }
  return peak;
}

TEST(AudioSource, CanBePausedDelayedAndEnds) {
  Audio::UseSilentDevice();
  AudioSource* source = MakeSource(Hum(0.5));
  EXPECT_EQ(source->State(), AudioState::Ended);
  source->PlayDelayed(0.25);
  Frames(6);
  EXPECT_EQ(source->State(), AudioState::Waiting);
  EXPECT_EQ(Heard().first, 0);
  Time::SetScale(0);
  Frames(6);
  EXPECT_TRUE(source->IsPlaying()) << "a stopped game does not stop sounds";
  EXPECT_GT(Heard().first, 0.1f);
  source->Pause();
  const double position = source->Position();
  EXPECT_NEAR(position, 0.1, 0.05);
  Frames(30);
  EXPECT_EQ(source->State(), AudioState::Paused);
  EXPECT_EQ(Heard().first, 0);
  source->Play();
  Frames(3);
  EXPECT_NEAR(source->Position(), position + 0.07, 0.04) << "goes on where it was";
  Frames(15);
  EXPECT_EQ(source->State(), AudioState::Ended);
  EXPECT_DOUBLE_EQ(source->Position(), 0.5);
  source->Play();
  Frames(3);
  EXPECT_LT(source->Position(), 0.15) << "and from its beginning";
  source->loop = true;
  Frames(60);
  EXPECT_TRUE(source->IsPlaying());
  source->Stop();
  EXPECT_EQ(source->State(), AudioState::Ended);
}

TEST(AudioSource, FadesOutWhenItsSceneEnds) {
  Audio::UseSilentDevice();
  AudioSource* source = MakeSource(Hum(10));
  Object* scene = Object::Make("scene");
  source->object->SetParent(scene);
  source->Play();
  Frames(3);
  const float before = Heard().first;
  scene->DestroyNow();
  Frames(8);
  EXPECT_GT(Heard().first, before / 4);
  EXPECT_LT(Heard().first, before * 3 / 4);
  Frames(10);
  EXPECT_EQ(Heard().first, 0);
}

TEST(AudioSource, IsHeardFromWhereItIs) {
  Audio::UseSilentDevice();
  Object* ears = Object::Make("camera");
  ears->Add<AudioListener>();
  ears->SetPosition({0, 0, -10});
  AudioSource* source = MakeSource(Hum(10));
  source->Play();
  const auto heardAt = [&](const glm::vec3& place, float nearest) {
    source->object->SetPosition(place);
    source->minDistance = nearest;
    Frames(3);
    return Heard();
  };
  const auto [left, right] = heardAt({0, 0, -5}, 5);
  EXPECT_GT(left, 0.2f);
  EXPECT_NEAR(left, right, 0.01f);
  EXPECT_NEAR(heardAt({0, 0, 0}, 5).first, left / 2, 0.02f) << "twice as far, half as loud";
  const auto atRight = heardAt({10, 0, -10}, 10);
  EXPECT_GT(atRight.second, 4 * atRight.first);
  const auto around = heardAt({10, 0, -10}, 1000);
  EXPECT_NEAR(around.first, around.second, 0.05f);
}

TEST(AudioSource, OfTooManyTheImportantOnesAreHeard) {
  Audio::UseSilentDevice();
  const auto silence = Hum(2, 1, 0);
  for (int i = 0; i < 40; ++i) MakeSource(silence)->Play();
  AudioSource* bell = MakeSource(Hum(2));
  bell->priority = 200;
  bell->Play();
  Frames(30);
  EXPECT_EQ(Heard().first, 0);
  EXPECT_NEAR(bell->Position(), 1, 0.05) << "runs on unheard";
  bell->priority = 0;
  Frames(3);
  EXPECT_GT(Heard().first, 0.1f);
  EXPECT_NEAR(bell->Position(), 1.1, 0.05);
}

TEST(AudioSource, PlaysOnWithoutADevice) {
  setenv("ALSOFT_DRIVERS", "none", 1);
  Audio::UseSpeakers();
  AudioSource* source = MakeSource(Hum(0.5));
  source->Play();
  Frames(10);
  EXPECT_NEAR(source->Position(), 0.33, 0.05);
  Frames(10);
  EXPECT_EQ(source->State(), AudioState::Ended);
  EXPECT_FALSE(Microphone::Record("", false, 1, 44100));
}

TEST(Sound, GoesThroughAWavFile) {
  const Sound sound("voice", {0, 1, -0.5f, 2, -3, 0.25f}, 2, 22050);
  const std::string bytes = sound.ToWav();
  ASSERT_EQ(bytes.size(), 44u + 12);
  int16_t numbers[6];
  std::memcpy(numbers, bytes.data() + 44, sizeof(numbers));
  EXPECT_EQ(std::vector<int>(numbers, numbers + 6), (std::vector<int>{0, 32767, -16383, 32767, -32767, 8191}));

  const auto back = Sound::Decode({"records/Voice.wav", bytes});
  ASSERT_TRUE(back);
  EXPECT_EQ(back->name, "Voice");
  EXPECT_EQ(back->Channels(), 2);
  EXPECT_EQ(back->Rate(), 22050);
  EXPECT_EQ(back->FrameCount(), 3u);
  EXPECT_NEAR(back->Samples()[2], -0.5f, 1e-4f);
  EXPECT_FALSE(Sound::Decode({"notes.wav", "no sound at all"}));
  std::string fast = bytes;
  fast.replace(24, 4, "\xff\xff\xff\x7f");  // its rate
  EXPECT_TRUE(Sound::Decode({"fast.wav", fast}));
}

TEST(Microphone, AFileCanStandInForIt) {
  EXPECT_TRUE(Microphone::Devices().empty());
  EXPECT_FALSE(Microphone::Record("", true, 1, 44100));
  const auto file = std::filesystem::temp_directory_path() / fmt::format("voice-{}.wav", getpid());
  std::ofstream(file, std::ios::binary) << Hum(1, 1, 0.8f)->ToWav();
  ASSERT_TRUE(Microphone::UseFile(file));
  std::filesystem::remove(file);
  ASSERT_EQ(Microphone::Devices().size(), 1u);

  const auto sound = Microphone::Record(Microphone::Devices()[0], false, 0.5, 22050);
  ASSERT_TRUE(sound);
  EXPECT_EQ(sound->FrameCount(), 11025u);
  Frames(7);
  EXPECT_TRUE(Microphone::IsRecording());
  EXPECT_EQ(sound->Samples().back(), 0);
  Frames(10);
  EXPECT_FALSE(Microphone::IsRecording());
  EXPECT_NEAR(sound->Samples()[8000], 0.8f * std::sin(16000 * 0.1f), 0.01f);
}

}  // namespace
