#include "engine/core/clock.h"

#include <algorithm>
#include <atomic>

namespace {

constexpr double kLongestFrame = 1.0 / 3;  // after a slow load robots must not leap through each other
double s_game;
std::atomic<double> s_real;  // worker threads measure by it
float s_frame, s_realFrame;
float s_scale = 1;
uint64_t s_count = 0;

}  // namespace

double Time::Game() { return s_game; }
float Time::Frame() { return s_frame; }
double Time::Real() { return s_real; }
float Time::RealFrame() { return s_realFrame; }
float Time::Scale() { return s_scale; }
void Time::SetScale(float scale) { s_scale = std::max(scale, 0.0f); }
uint64_t Time::FrameCount() { return s_count; }

void Time::Advance(double realSeconds) {
  ++s_count;
  const double frame = std::min(realSeconds, kLongestFrame) * s_scale;
  s_frame = static_cast<float>(frame);
  s_realFrame = static_cast<float>(realSeconds);
  s_game += frame;
  s_real = s_real + realSeconds;
}
