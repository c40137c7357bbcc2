#pragma once
#include <memory>
#include <string>

#include "engine/audio/audio_source.h"
#include "engine/core/routine.h"

/// Records the few words with which the player introduces a built robot, plays them and saves them. The music of the
/// menus is silent meanwhile. It stands on the scene's object "microphoneCapture" beside the source that plays.
class SingleMicrophoneCapture final : public Component {
 public:
  /// The music that is silenced, if any.
  Ref<AudioSource> menuAudio;

  // ---- Routines, for `StartRoutine`: they take `GetMaxRecordTime` seconds ----
  /// Ends at once without a microphone.
  Routine StartRecording(std::string name);
  Routine PlayCurrentSound();

  /// Before its end. What was recorded so far is gone.
  void StopRecording() { StopRoutine<&SingleMicrophoneCapture::StartRecording>(); }
  void StopSound();
  /// Makes the current clip ready to play, without a sound.
  void PlayStopCurrentSound();

  // ---- The current clip: recorded or assigned ----
  std::shared_ptr<Sound> GetCurrentClip() const;
  bool isSoundLoaded() const { return GetCurrentClip() != nullptr; }
  void AssignCurrentSound(std::shared_ptr<Sound> clip);
  void ResetSound();

  // ---- Files, see SavWav ----
  /// False when no complete file was written.
  bool SaveFile(const std::string& name) { return SaveFile(name, GetCurrentClip()); }
  bool SaveFile(const std::string& name, const std::shared_ptr<Sound>& clip);
  bool IsFileExist(const std::string& name) const;

  float GetMaxRecordTime() const { return static_cast<float>(maxSecRecording); }

  void Describe(Members& m) override;
  void Created() override;

 private:
  class Quiet;
  class Recording;

  Ref<AudioSource> goAudioSource;
  float menuVolume = 0;  // before it was silenced
  int m_quietCount = 0;  // routines that want it silent
  std::shared_ptr<Sound> m_recording;
  int maxSecRecording = 3;
};
