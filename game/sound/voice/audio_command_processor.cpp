/*
 * Records a command through the engine's microphone and turns clips and coefficient rows into
 * text. Each text is built whole in memory and written by one call, whose result is the answer.
 */
#include "game/sound/voice/audio_command_processor.h"

#include "engine/audio/microphone.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"

std::shared_ptr<Sound> AudioCommandProcessor::RecordNewSound() { return Microphone::Record("", false, 5, 44100); }

bool AudioCommandProcessor::SaveAudioClip(const Sound& clip, const std::string& fileName) {
  std::string text = fmt::format("#Header\nsamples;{}\nchannels;{}\nfrequency;{}\nlength;{}\n#Data\n",
                                 clip.FrameCount(), clip.Channels(), clip.Rate(), static_cast<float>(clip.Seconds()));
  // Writes one line per sample of each channel, while the header counts frames: 3 frames in stereo
  // give "samples;3" and six lines.
  for (const float sample : clip.Samples()) text += fmt::format("{}\n", sample);
  return WriteFile(DataFolder() / "StoredAudioFiles" / fileName, text + "#EOF\n");
}

bool AudioCommandProcessor::SaveAudioCoeffFile(const Matrix& matrix, const std::string& fileName) {
  std::string text;
  for (const auto& row : matrix) text += fmt::format("{}\n", fmt::join(row, ";"));
  return WriteFile(DataFolder() / "StoredCoeffFiles" / fileName, text + "EOF\n");
}
