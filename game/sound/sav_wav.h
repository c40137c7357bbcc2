#pragma once
#include <memory>
#include <string>

class Sound;

/// Keeps recorded voices as .wav files in the player's data folder. Names need no extension.
namespace SavWav {

/// False when no complete file was written; then an older one of that name is still there.
bool Save(const std::string& filename, const Sound& clip);
bool FileExist(const std::string& filename);
/// Nothing when there is no such file, or it is broken.
std::shared_ptr<Sound> Load(const std::string& filename);

}  // namespace SavWav
