#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/audio/microphone.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/sound/voice/audio_command_processor.h"
#include "game/sound/voice/audio_compare_by_cepstral.h"
#include "game/sound/voice/word_matching.h"

namespace {

std::shared_ptr<Sound> Loud(size_t length, size_t from, size_t to) {
  std::vector<float> samples(length);
  for (size_t i = from; i < to; ++i) samples[i] = 0.5f * std::sin(static_cast<float>(i) * 0.1f);
  return std::make_shared<Sound>("word", std::move(samples), 1, 44100);
}

TEST(FFT, GivesTheSpectrum) {
  EXPECT_EQ(FFT::DITFFT({{3, 1}}), (std::vector<Complex>{{3, 1}}));
  EXPECT_EQ(FFT::DITFFT({5, 2}), (std::vector<Complex>{7, 3}));
  std::vector<Complex> wave;
  for (int i = 0; i < 1000; ++i) wave.emplace_back(i < 64 ? std::cos(i * 3.14159265358979 / 8) : 0);
  EXPECT_EQ(FFT::DITFFT(wave).size(), 1024u);
  wave.resize(64);
  const auto spectrum = FFT::DITFFT(wave);
  for (size_t k = 0; k < 64; ++k) EXPECT_NEAR(std::abs(spectrum[k]), k == 4 || k == 60 ? 32 : 0, 1e-9);
}

TEST(MelCepstral, DescribesEachFrame) {
  const Matrix rows = MelCepstral::GetMelCepstralCoeff(*Loud(44100, 0, 44100), 1024, 384, 12, 44100, 32);
  ASSERT_EQ(rows.size(), 115u);
  ASSERT_EQ(rows[0].size(), 39u);
  EXPECT_NEAR(rows[50][0], 1023 * 0.125, 2) << "energy";
  for (size_t column = 13; column < 39; ++column) EXPECT_EQ(rows[2][column], 0);
  EXPECT_NE(rows[111][13], 0);
  EXPECT_EQ(rows[112][13], 0);
  EXPECT_EQ(CepstralOverlapWindow::GetCepstralCoeff(*Loud(4410, 0, 4410), 1024, 512, 5)[0].size(), 5u);
}

TEST(WordMatching, CutsSilenceOffAndAllowsForSpeed) {
  // Heard from block 20 to block 30.
  const size_t kept = WordMatching::TrimSilence(*Loud(44100, 22000, 28000), 44100, 0.03f).size();
  EXPECT_EQ(kept, 32000u - 18000u);
  EXPECT_TRUE(WordMatching::TrimSilence(*Loud(44100, 0, 0), 44100, 0.03f).empty());
  EXPECT_EQ(WordMatching::DynTimeWarp({{1, 2, 3, 4, 5}}), 15);
  EXPECT_EQ(WordMatching::DynTimeWarp({{0, 9, 9}, {0, 9, 9}, {9, 0, 9}, {9, 9, 1}}), 1);
}

TEST(AudioCommandProcessor, WritesTextFiles) {
  const Sound clip("word", {0.5f, -0.25f}, 2, 8000);
  EXPECT_TRUE(AudioCommandProcessor::SaveAudioClip(clip, "word.txt"));
  EXPECT_EQ(ReadFile(DataFolder() / "StoredAudioFiles/word.txt"),
            "#Header\nsamples;1\nchannels;2\nfrequency;8000\nlength;0.000125\n#Data\n0.5\n-0.25\n#EOF\n");
  EXPECT_TRUE(AudioCommandProcessor::SaveAudioCoeffFile({{1, 2.5}, {0, 4}}, "word.txt"));
  EXPECT_EQ(ReadFile(DataFolder() / "StoredCoeffFiles/word.txt"), "1;2.5\n0;4\nEOF\n");
}

TEST(AudioCompareByCepstral, KnowsAWordAgain) {
  const auto frames = [](int count) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  };
  const auto press = [&](const char* key) {
    QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = key});
    QueueInputEvent({.kind = InputEvent::Kind::KeyUp, .text = key});
    frames(2);
  };
  Scenes::Load("voice_commands");
  frames(2);
  const auto* matcher = FindComponent<AudioCompareByCepstral>();
  press("Return");
  EXPECT_EQ(matcher->MinTesttoRefDistArray()[0], std::nullopt) << "nothing was said";
  WriteFile(DataFolder() / "two.wav", LoadAsset<Sound>("sound/vo/hlx_vo_countdown_2")->ToWav());
  Microphone::UseFile(DataFolder() / "two.wav");
  press("Space");
  frames(62);
  press("Return");
  const auto& distances = matcher->MinTesttoRefDistArray();
  ASSERT_EQ(distances.size(), 4u);
  EXPECT_EQ(std::min_element(distances.begin(), distances.end()) - distances.begin(), 1);
}

}  // namespace
