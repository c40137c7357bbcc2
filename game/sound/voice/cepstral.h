#pragma once
#include <complex>
#include <vector>

class Sound;

// What a spoken word sounds like, as numbers that can be compared: the sound is cut into frames, and each frame becomes
// a row that tells its energy and the shape of its spectrum. Sounds with several channels count as their mean.

using Complex = std::complex<double>;
/// Rows of the same length.
using Matrix = std::vector<std::vector<double>>;

namespace FFT {
/// The spectrum, without scaling. Zeros fill the values up to the next power of two.
std::vector<Complex> DITFFT(std::vector<Complex> values);
}  // namespace FFT

/// Energy and real cepstrum, up to NCutOff columns.
namespace Cepstral {
double HammingCoefficient(int n, int WinSize);
Matrix GetCepstralCoeff(const Sound& clip, int FFTWinSize, int NCutOff);
}  // namespace Cepstral

/// The same for frames that overlap: one begins every WinShiftSamples.
namespace CepstralOverlapWindow {
Matrix GetCepstralCoeff(const Sound& clip, int FFTWinSize, int WinShiftSamples, int NCutOff);
}

/// What matching goes by. Columns: energy and NCutOff coefficients as the ear weighs pitches, then how all of them
/// change, then how the change changes.
namespace MelCepstral {
Matrix GetMelCepstralCoeff(const Sound& clip, int FFTWinSize, int WinShiftSamples, int NCutOff, double SampFreqHz,
                           int NumFilters);
}
