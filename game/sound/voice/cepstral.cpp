/*
 * Turns a sound into one row of numbers per frame. Both ways average the channels, cut frames,
 * weigh them with a Hamming window and transform them. The simple way takes logarithms of the
 * magnitudes and transforms once more; the mel way sums energy in bands, applies a cosine sum to
 * their logarithms and appends columns of change. Shifts must be above 0 and frames longer than
 * one sample. The mel way counts bins by the frame size, so that size has to be a power of two.
 */
#include "game/sound/voice/cepstral.h"

#include <numbers>

#include "engine/audio/sound.h"

namespace {

constexpr double kPi = std::numbers::pi;
constexpr double PrecissionValue = 1e-17;  // keeps logarithms of silence finite

std::vector<double> SignalOf(const Sound& clip) {
  const auto channels = static_cast<size_t>(clip.Channels());
  std::vector<double> signal(clip.FrameCount());
  // Samples of the channels alternate, so the division finds the frame: in stereo, samples 6 and 7
  // both add to frame 3.
  for (size_t i = 0; i < clip.Samples().size(); ++i) signal[i / channels] += clip.Samples()[i];
  for (double& value : signal) value /= static_cast<double>(channels);
  return signal;
}

/// Calls `use` with the samples of each frame; behind the end of the sound they are 0.
template <class Use>
void ForEachFrame(const Sound& clip, int size, int shift, Use use) {
  const std::vector<double> signal = SignalOf(clip);
  // 1000 samples with a shift of 384 give 1000 / 384 + 1 = 3 frames, starting at 0, 384 and 768.
  // There is at least one, even for an empty sound.
  const size_t count = signal.size() / static_cast<size_t>(shift) + 1;
  std::vector<double> frame(static_cast<size_t>(size));
  for (size_t t = 0; t < count; ++t) {
    for (size_t j = 0; j < frame.size(); ++j) {
      const size_t at = t * static_cast<size_t>(shift) + j;
      frame[j] = at < signal.size() ? signal[at] : 0;
    }
    use(frame);
  }
}

double EnergyOf(const std::vector<double>& frame, size_t first) {
  double energy = 0;
  for (size_t j = first; j < frame.size(); ++j) energy += frame[j] * frame[j];
  return energy;
}

std::vector<Complex> SpectrumOf(const std::vector<double>& frame) {
  std::vector<Complex> windowed;
  const int size = static_cast<int>(frame.size());
  for (int j = 0; j < size; ++j) {
    windowed.emplace_back(frame[static_cast<size_t>(j)] * Cepstral::HammingCoefficient(j, size));
  }
  return FFT::DITFFT(std::move(windowed));
}

/// One of the filters that weigh the spectrum: a triangle over some of its bins.
struct MelFilter {
  int start, centre, end;

  // Rises from 0 at start to 1 at the centre and falls to 0 at end. With 2, 4 and 8, bin 3 weighs
  // 0.5, bin 4 weighs 1 and bin 6 weighs 0.5. If two corners coincide, no bin meets the condition
  // of that side, so nothing is divided by 0.
  double Weight(int bin) const {
    if (bin > start && bin <= centre) return static_cast<double>(bin - start) / (centre - start);
    if (bin > centre && bin < end) return static_cast<double>(end - bin) / (end - centre);
    return 0;
  }
};

std::vector<MelFilter> MakeFilters(int count, int frameSize, double rate) {
  // Half the sampling rate on the mel scale, about 3923 for 44100. Centres spaced evenly on it lie
  // further apart in hertz the higher they are.
  const double top = 2595 * std::log10(1 + rate / 2 / 700);
  std::vector<MelFilter> filters;
  for (int i = 0; i < count; ++i) {
    const double mel = top * (i + 1) / (count + 1);
    const double hertz = 700 * (std::pow(10, mel / 2595) - 1);
    // At 44100 and 1024 samples a bin is about 43 hertz wide, so 1000 hertz falls to 23 + 1 = 24.
    const int centre = static_cast<int>(hertz / (rate / frameSize)) + 1;
    // Each triangle starts at the centre of the one before and ends at that of the next. The end
    // is set provisionally to half the frame and corrected here in the next round; only the last
    // filter keeps it.
    if (i > 0) filters.back().end = centre;
    filters.push_back({i > 0 ? filters.back().centre : 0, centre, frameSize / 2});
  }
  return filters;
}

double BandEnergy(const MelFilter& filter, const std::vector<Complex>& spectrum, double hertzPerBin) {
  double energy = 0;
  for (int bin = filter.start + 1; bin < filter.end; ++bin) {
    // The weight is applied before squaring, so a bin at weight 0.5 adds a quarter of its energy.
    energy += std::norm(filter.Weight(bin) * spectrum[static_cast<size_t>(bin)]);
  }
  // Dividing by the width in hertz keeps wide bands from outweighing narrow ones; the lower limit
  // of 1 avoids a division by 0.
  return 2 * energy / (hertzPerBin * std::max(filter.end - filter.start, 1));
}

/// Writes how the columns from `source` on change, into those from `target` on. The ends have too few neighbours.
void AddDifferences(Matrix& rows, size_t source, size_t target, size_t count, double divisor) {
  // Needs three rows on either side, so the first and last three keep their zeros, as do all rows
  // when there are fewer than seven. The bound adds to t because subtracting from a small unsigned
  // size would wrap. A column growing by 1 per row gives 1 * 2 + 2 * 4 + 3 * 6 = 28, hence 1 with
  // a divisor of 28.
  for (size_t t = 3; t + 3 < rows.size(); ++t) {
    for (size_t column = 0; column < count; ++column) {
      double sum = 0;
      for (size_t n = 1; n <= 3; ++n) {
        sum += static_cast<double>(n) * (rows[t + n][source + column] - rows[t - n][source + column]);
      }
      rows[t][target + column] = sum / divisor;
    }
  }
}

}  // namespace

std::vector<Complex> FFT::DITFFT(std::vector<Complex> values) {
  const size_t size = std::bit_ceil(std::max<size_t>(values.size(), 1));
  values.resize(size);
  // In the order of their numbers' mirrored bits, the halves of each sum stand side by side.
  for (size_t i = 1, mirrored = 0; i < size; ++i) {
    // Adds 1 to the mirrored number from its top bit downwards: for size 8 it runs through 4, 2,
    // 6, 1, 5, 3, 7.
    size_t bit = size / 2;
    for (; mirrored & bit; bit /= 2) mirrored ^= bit;
    mirrored |= bit;
    // Swaps each pair once; a second swap at the partner's index would undo the first.
    if (i < mirrored) std::swap(values[i], values[mirrored]);
  }
  std::vector<Complex> turns;
  for (size_t k = 0; k < size / 2; ++k) {
    turns.push_back(std::polar(1.0, -2 * kPi * static_cast<double>(k) / static_cast<double>(size)));
  }
  for (size_t half = 1; half < size; half *= 2) {
    for (size_t first = 0; first < size; first += 2 * half) {
      for (size_t k = first; k < first + half; ++k) {
        // Shorter sums use the same table in wider steps: for size 8 and half 2 the step is 2,
        // which picks turns 0 and 2.
        const Complex turned = values[k + half] * turns[(k - first) * (size / 2 / half)];
        // Must come before the next line, since it needs the old values[k].
        values[k + half] = values[k] - turned;
        values[k] += turned;
      }
    }
  }
  return values;
}

double Cepstral::HammingCoefficient(int n, int WinSize) { return 0.54 - 0.46 * std::cos(2 * kPi * n / (WinSize - 1)); }

Matrix Cepstral::GetCepstralCoeff(const Sound& clip, int FFTWinSize, int NCutOff) {
  return CepstralOverlapWindow::GetCepstralCoeff(clip, FFTWinSize, FFTWinSize, NCutOff);
}

Matrix CepstralOverlapWindow::GetCepstralCoeff(const Sound& clip, int FFTWinSize, int WinShiftSamples, int NCutOff) {
  Matrix rows;
  ForEachFrame(clip, FFTWinSize, WinShiftSamples, [&](const std::vector<double>& frame) {
    std::vector<Complex> spectrum = SpectrumOf(frame);
    // Drops the bins that came from padding the frame to a power of two; the second transform pads
    // again with zeros.
    spectrum.resize(frame.size());
    for (Complex& value : spectrum) value = std::log(std::abs(value) + PrecissionValue);
    const std::vector<Complex> cepstrum = FFT::DITFFT(std::move(spectrum));
    std::vector<double>& row = rows.emplace_back();
    for (size_t u = 0; u < static_cast<size_t>(NCutOff); ++u) row.push_back(cepstrum[u].real() / FFTWinSize);
    // Replaces the first coefficient by the energy of the unweighted frame. NCutOff must therefore
    // be at least 1, and no more than the length of the cepstrum.
    row[0] = EnergyOf(frame, 0);
  });
  return rows;
}

Matrix MelCepstral::GetMelCepstralCoeff(const Sound& clip, int FFTWinSize, int WinShiftSamples, int NCutOff,
                                        double SampFreqHz, int NumFilters) {
  const std::vector<MelFilter> filters = MakeFilters(NumFilters, FFTWinSize, SampFreqHz);
  const size_t columns = static_cast<size_t>(NCutOff) + 1;
  Matrix rows;
  ForEachFrame(clip, FFTWinSize, WinShiftSamples, [&](const std::vector<double>& frame) {
    const std::vector<Complex> spectrum = SpectrumOf(frame);
    std::vector<double> bands;
    for (const MelFilter& filter : filters) {
      bands.push_back(std::log(BandEnergy(filter, spectrum, SampFreqHz / FFTWinSize) + PrecissionValue));
    }
    // Starts with zeros, which remain wherever no coefficient or change is written. A cut-off of
    // 12 gives 13 columns, three times over.
    std::vector<double>& row = rows.emplace_back(columns * 3);
    row[0] = EnergyOf(frame, 1);  // without the first sample, unlike the simpler ones
    for (int l = 0; l < std::min(NCutOff, NumFilters); ++l) {
      double sum = 0;
      for (int m = 0; m < NumFilters; ++m) {
        sum += bands[static_cast<size_t>(m)] * std::cos(kPi * l * (2 * m + 1) / (2 * NumFilters));
      }
      // Drops the sign and moves one column on, because column 0 holds the energy.
      row[static_cast<size_t>(l) + 1] = std::abs(sum);
    }
  });
  AddDifferences(rows, 0, columns, columns, 28);
  // Must follow the first pass, whose columns it reads.
  AddDifferences(rows, columns, columns * 2, columns, 56);
  return rows;
}
