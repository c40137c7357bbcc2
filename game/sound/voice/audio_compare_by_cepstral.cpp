/*
 * Compares a recorded command with a list of known ones when keys are pressed. Record keeps the
 * clip, and Compare turns it and each reference into rows of coefficients, whose distance it gets
 * by time warping. Both sides pass through LoadCoefficientsArray with the same settings, for
 * otherwise their rows could not be set against each other.
 */
#include "game/sound/voice/audio_compare_by_cepstral.h"

#include "engine/audio/microphone.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/input/input.h"
#include "game/sound/voice/word_matching.h"

static const RegisterComponent<AudioCompareByCepstral> s_class;

void AudioCompareByCepstral::Describe(Members& m) {
  m("MelCutOffValue", MelCutOffValue)("AudioSamplesPerFrame", AudioSamplesPerFrame);
  m("WindowAdvanceinSamples", WindowAdvanceinSamples)("SamplingFreq", SamplingFreq)("NumMelFilters", NumMelFilters);
  m("SilenceThreshold", SilenceThreshold)("maxCommandDuration", maxCommandDuration)("refSoundFiles", RefSoundFiles);
}

void AudioCompareByCepstral::Update() {
  if (Input::IsKeyPressed("Space")) Record();
  if (Input::IsKeyPressed("Return")) Compare();
}

void AudioCompareByCepstral::Record() {
  for (const std::string& device : Microphone::Devices()) {
    const auto rates = Microphone::RatesOf(device);
    LogInfo("Device Name = {}", device);
    LogInfo("Min Freq = {} Max Freq = {}", rates.lowest, rates.highest);
  }
  // May yield nothing without a microphone; Compare checks for that.
  TestSoundFile = Microphone::Record("", false, maxCommandDuration, static_cast<int>(SamplingFreq));
}

Matrix AudioCompareByCepstral::LoadCoefficientsArray(const Sound& clip) const {
  std::vector<float> samples = WordMatching::TrimSilence(clip, SamplingFreq, SilenceThreshold);
  // Without this exit silence would be matched like a word, since even an empty signal is cut into
  // one frame and gives one row.
  if (samples.empty()) {
    LogWarning("{} holds no sound to compare", clip.name);
    return {};
  }
  const Sound trimmed(clip.name + "_Trimmed", std::move(samples), clip.Channels(), static_cast<int>(SamplingFreq));
  return MelCepstral::GetMelCepstralCoeff(trimmed, AudioSamplesPerFrame, WindowAdvanceinSamples, MelCutOffValue,
                                          SamplingFreq, NumMelFilters);
}

void AudioCompareByCepstral::Compare() {
  // Done before the early returns, so that a failed comparison leaves no distances from the one
  // before. The length equals that of the reference list, and a skipped reference keeps an empty
  // place at its own index.
  m_distances.assign(RefSoundFiles.size(), std::nullopt);
  if (!TestSoundFile) return LogWarning("No command was recorded");
  const Matrix test = LoadCoefficientsArray(*TestSoundFile);
  if (test.empty()) return;
  LogInfo("test sound file coeff Matrix norm = {}", WordMatching::GetMatrixNorm(test));
  for (size_t i = 0; i < RefSoundFiles.size(); ++i) {
    const Matrix reference = RefSoundFiles[i] ? LoadCoefficientsArray(*RefSoundFiles[i]) : Matrix();
    if (reference.empty()) continue;
    // The last argument is the number of columns, 39 with the default cut-off: 3 * (12 + 1).
    // Taking it from the first row needs the check for an empty matrix above.
    m_distances[i] =
        WordMatching::DynTimeWarp(WordMatching::InitTestToRefDistanceMatrix(test, reference, reference.front().size()));
    LogInfo("Ref File No = {} Distance = {}", i, *m_distances[i]);
  }
}
