#pragma once
#include <cstdint>

/// The clocks of the running program, in seconds. Game time is scaled: it slows down in slow motion and stands still
/// while the scale is 0. Real time goes on. All four move once a frame.
namespace Time {

double Game();
float Frame();
double Real();
float RealFrame();

float Scale();
void SetScale(float scale);
/// Game seconds between two fixed steps.
constexpr float kFixedStep = 0.02f;
/// Counts the frames since the start, from 1.
uint64_t FrameCount();

/// Called by the frame loop alone.
void Advance(double realSeconds);

}  // namespace Time
