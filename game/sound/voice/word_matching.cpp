#include "game/sound/voice/word_matching.h"

#include "engine/audio/sound.h"

namespace {

constexpr double kUsualRate = 44100;
// At that rate.
constexpr double kBlock = 1000;
constexpr double kWindow = 2500;

double CalcDistance(const std::vector<double>& a, const std::vector<double>& b, size_t CoeffPerFrame) {
  double sum = 0;
  for (size_t k = 0; k < CoeffPerFrame; ++k) sum += (a[k] - b[k]) * (a[k] - b[k]);
  return std::sqrt(sum / static_cast<double>(CoeffPerFrame));
}

}  // namespace

std::vector<float> WordMatching::TrimSilence(const Sound& clip, double SampFreq, float SilThresh) {
  const auto length = static_cast<int64_t>(clip.FrameCount());
  const int64_t channels = clip.Channels();
  const auto block = std::max<int64_t>(static_cast<int64_t>(SampFreq * kBlock / kUsualRate), 1);
  const auto window = static_cast<int64_t>(SampFreq * kWindow / kUsualRate);
  const int64_t blocks = length / block + 1;
  const auto isSound = [&](int64_t first, int64_t lowest) {
    double sum = 0;
    const int64_t end = std::min(first + window, length);
    for (int64_t i = std::max(first, lowest) * channels; i < end * channels; ++i) {
      sum += std::abs(clip.Samples()[static_cast<size_t>(i)]);
    }
    return sum / static_cast<double>(channels * window) > SilThresh;
  };

  int64_t start = 0, end = 0;
  for (int64_t j = 0; j < blocks; ++j) {
    if (!isSound(j * block, 0)) continue;
    start = (j >= 3 ? j - 2 : j) * block;
    break;
  }
  for (int64_t b = blocks; b > 0; --b) {
    if (!isSound(b * block - window + 1, 1)) continue;
    end = (b + 2 < blocks ? b + 2 : b) * block;
    break;
  }
  std::vector<float> samples;
  for (int64_t i = start * channels; i < end * channels; ++i) {
    samples.push_back(i < length * channels ? clip.Samples()[static_cast<size_t>(i)] : 0);
  }
  return samples;
}

Matrix WordMatching::InitTestToRefDistanceMatrix(const Matrix& TestMatrix, const Matrix& RefMatrix,
                                                 size_t CoeffPerFrame) {
  Matrix distances;
  for (const auto& test : TestMatrix) {
    std::vector<double>& row = distances.emplace_back();
    for (const auto& reference : RefMatrix) row.push_back(CalcDistance(test, reference, CoeffPerFrame));
  }
  return distances;
}

double WordMatching::DynTimeWarp(Matrix distances) {
  for (size_t r = 0; r < distances.size(); ++r) {
    for (size_t q = 0; q < distances[r].size(); ++q) {
      double& cost = distances[r][q];
      if (r > 0 && q > 0) {
        cost += std::min({distances[r - 1][q], distances[r][q - 1], distances[r - 1][q - 1]});
      } else if (r > 0) {
        cost += distances[r - 1][q];
      } else if (q > 0) {
        cost += distances[r][q - 1];
      }
    }
  }
  return distances.back().back();
}

double WordMatching::GetMatrixNorm(const Matrix& matrix) {
  double sum = 0;
  for (const auto& row : matrix) {
    for (const double value : row) sum += value * value;
  }
  return std::sqrt(sum);
}
