/*
 * Transforms the whole clip once when Space is held and logs the result. The filled spectrum then
 * marks the work as done, and later updates only log the frame number.
 */
#include "game/sound/voice/get_sample_fft.h"

#include "engine/audio/sound.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/input/input.h"
#include "game/state/game_debug.h"

using QV::Debug::Debug::Log;

static const RegisterComponent<GetSampleFFT> s_class;

void GetSampleFFT::Describe(Members& m) { m("AudioSample", AudioSample); }

void GetSampleFFT::Update() {
  if (!m_spectrum.empty()) return Log("{0}", Time::Frame());
  if (!AudioSample || !Input::IsKeyHeld("Space")) return;
  Log("SpaceBar pressed ----------------------------------------------");
  const std::vector<float>& samples = AudioSample->Samples();
  m_spectrum = FFT::DITFFT({samples.begin(), samples.end()});
  // Logs as many values as there are samples, though the spectrum may be longer: 5 samples are
  // padded to 8.
  for (size_t i = 0; i < samples.size(); ++i) {
    Log("{0} + FrameNo * {1}", m_spectrum[i].real(), m_spectrum[i].imag());
  }
  Log("FFT is computed");
}
