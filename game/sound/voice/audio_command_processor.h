#pragma once
#include <memory>
#include <string>

#include "game/sound/voice/cepstral.h"

/// Records commands, and writes them and their numbers as text files into the player's data folder.
namespace AudioCommandProcessor {

/// Five seconds from the first microphone; nothing without one.
std::shared_ptr<Sound> RecordNewSound();
// False after an error, which is logged.
bool SaveAudioClip(const Sound& clip, const std::string& fileName);
bool SaveAudioCoeffFile(const Matrix& matrix, const std::string& fileName);

}  // namespace AudioCommandProcessor
