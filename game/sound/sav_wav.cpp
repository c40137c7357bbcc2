/*
 * Turns names into .wav paths in the data folder, the same way for saving, checking and loading.
 */
#include "game/sound/sav_wav.h"

#include "engine/audio/sound.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/state/labels/globals_text.h"

namespace {

std::filesystem::path PathOf(const std::string& filename) {
  // "Hello.WAV" stays as it is, and "hello" becomes "hello.wav".
  return DataFolder() / (Globals::ToLower(filename).ends_with(".wav") ? filename : filename + ".wav");
}

}  // namespace

bool SavWav::Save(const std::string& filename, const Sound& clip) { return WriteFile(PathOf(filename), clip.ToWav()); }

bool SavWav::FileExist(const std::string& filename) {
  std::error_code error;
  // With `error` passed in, a failed lookup answers false instead of throwing.
  return std::filesystem::is_regular_file(PathOf(filename), error);
}

std::shared_ptr<Sound> SavWav::Load(const std::string& filename) {
  const std::filesystem::path path = PathOf(filename);
  const auto bytes = ReadFile(path);
  return bytes ? Sound::Decode({path.string(), *bytes}) : nullptr;
}
