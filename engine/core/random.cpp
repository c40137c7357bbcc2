#include "engine/core/random.h"

#include <random>
#include <utility>

namespace {

std::mt19937_64& Generator() {
  static std::mt19937_64 generator(std::random_device{}());
  return generator;
}

}  // namespace

void Random::SetSeed(uint64_t seed) { Generator().seed(seed); }

int Random::Range(int low, int high) {
  if (low == high) return low;
  if (low > high) std::swap(low, high);
  return std::uniform_int_distribution<int>(low, high - 1)(Generator());
}

float Random::Range(float low, float high) { return low + (high - low) * Value(); }

float Random::Value() {
  constexpr uint64_t kSteps = 1 << 24;  // every step is exact in a float
  return static_cast<float>(std::uniform_int_distribution<uint64_t>(0, kSteps)(Generator())) /
         static_cast<float>(kSteps);
}
