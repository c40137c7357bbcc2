#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/component.h"
#include "game/sound/voice/cepstral.h"

/// A trial of spoken commands: Space records one, Return logs how far it is from each known one. Nothing else in the
/// game uses it. The scene is `./run --scene voice_commands`.
class AudioCompareByCepstral final : public Component {
 public:
  /// Of the last comparison, in the order of the known commands. None for one without sound.
  const std::vector<std::optional<double>>& MinTesttoRefDistArray() const { return m_distances; }

  void Describe(Members& m) override;
  void Update() override;

 private:
  void Record();
  void Compare();
  /// Nothing for a silent clip.
  Matrix LoadCoefficientsArray(const Sound& clip) const;

  int MelCutOffValue = 12;
  int AudioSamplesPerFrame = 1024;
  int WindowAdvanceinSamples = 384;
  double SamplingFreq = 44100;
  int NumMelFilters = 32;
  float SilenceThreshold = 0.03f;  // mean loudness
  int maxCommandDuration = 2;      // seconds
  std::vector<std::shared_ptr<Sound>> RefSoundFiles;
  std::shared_ptr<Sound> TestSoundFile;
  std::vector<std::optional<double>> m_distances;
};
