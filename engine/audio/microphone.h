#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/sound.h"

/// Records the player's voice. Without speakers (in tests and runs without a display) there is no microphone either,
/// unless a file stands in for it.
namespace Microphone {

/// Names of all microphones; the first one is the default.
std::vector<std::string> Devices();
struct RateRange {
  int lowest = 0, highest = 0;
};
/// The samples a second that a device can do. 0 to 0, the answer of all known ones, means any.
RateRange RatesOf(const std::string& device);

/// Starts to record one channel. The sound has its whole length at once and fills as time goes on; then the recording
/// stops, or with `loop` begins anew over the old samples. An empty name is the default device. Nothing without one.
std::shared_ptr<Sound> Record(const std::string& device, bool loop, double seconds, int rate);
bool IsRecording();
void Stop();

/// From now on this .wav file is the only microphone: each recording hears it from its beginning, over and over.
/// False: it can't be read.
bool UseFile(const std::filesystem::path& file);

}  // namespace Microphone
