#pragma once
#include <memory>

#include "engine/core/component.h"
#include "game/sound/voice/cepstral.h"

/// A trial of the Fourier transform: Space writes a sound's spectrum into the log, and from then on the log tells how
/// long each frame takes. Any scene can carry it.
class GetSampleFFT final : public Component {
 public:
  std::shared_ptr<Sound> AudioSample;

  /// Empty before Space was pressed.
  const std::vector<Complex>& Spectrum() const { return m_spectrum; }

  void Describe(Members& m) override;
  void Update() override;

 private:
  std::vector<Complex> m_spectrum;
};
