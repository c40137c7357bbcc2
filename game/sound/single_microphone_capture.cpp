/*
 * Records into a clip on the object's own audio source, and plays, replaces or saves clips. The
 * two routines hold local guards that change shared state when made and restore it when destroyed,
 * however the routine ends. `m_quietCount` lets overlapping routines share one silence, and
 * `m_recording` tells which recording has the microphone now.
 */
#include "game/sound/single_microphone_capture.h"

#include "engine/audio/microphone.h"
#include "engine/core/object.h"
#include "game/sound/sav_wav.h"
#include "game/state/game_debug.h"

namespace {

const RegisterComponent<SingleMicrophoneCapture> s_class;

constexpr int kUsualRate = 44100;

}  // namespace

// Both stand in the routines, so that a routine that is stopped early leaves the menu as it found it.

/// Silences the menu's music.
class SingleMicrophoneCapture::Quiet {
 public:
  explicit Quiet(SingleMicrophoneCapture& capture) : m_capture(capture) {
    // Only the first guard notes the volume. A second one would note the 0 set by the first, and
    // the music would stay silent afterwards.
    if (m_capture.m_quietCount++ > 0 || !m_capture.menuAudio) return;
    m_capture.menuVolume = m_capture.menuAudio->volume;
    m_capture.menuAudio->volume = 0;
  }
  ~Quiet() {
    if (--m_capture.m_quietCount == 0 && m_capture.menuAudio) m_capture.menuAudio->volume = m_capture.menuVolume;
  }
  Quiet(const Quiet&) = delete;
  Quiet& operator=(const Quiet&) = delete;

 private:
  SingleMicrophoneCapture& m_capture;
};

/// Holds the microphone, unless a newer recording has taken it over.
class SingleMicrophoneCapture::Recording {
 public:
  explicit Recording(SingleMicrophoneCapture& capture) : m_capture(capture) {
    const int highest = Microphone::RatesOf("").highest;
    m_clip = Microphone::Record("", false, capture.maxSecRecording, highest > 0 ? highest : kUsualRate);
    // From here an older recording no longer matches, so its `Release` answers false and leaves
    // the microphone to this one.
    m_capture.m_recording = m_clip;
    m_capture.goAudioSource->SetClip(m_clip);
  }
  ~Recording() {
    if (!Release()) return;
    // Reached when the routine ended before `Finish`: the unfinished clip is taken off the source,
    // unless another has been set there since.
    if (m_capture.GetCurrentClip() == m_clip) m_capture.ResetSound();
  }
  Recording(const Recording&) = delete;
  Recording& operator=(const Recording&) = delete;

  void Finish(const std::string& name) {
    // Releasing here makes the destructor's `Release` answer false, so the finished clip stays on
    // the source.
    if (Release()) m_clip->name = name;
  }

 private:
  bool Release() {
    if (!m_clip || m_capture.m_recording != m_clip) return false;
    Microphone::Stop();
    m_capture.m_recording = nullptr;
    return true;
  }

  SingleMicrophoneCapture& m_capture;
  std::shared_ptr<Sound> m_clip;
};

void SingleMicrophoneCapture::Describe(Members& m) { m("menuAudio", menuAudio)("maxSecRecording", maxSecRecording); }

void SingleMicrophoneCapture::Created() { goAudioSource = object->GetOrAdd<AudioSource>(); }

Routine SingleMicrophoneCapture::StartRecording(std::string name) {
  if (Microphone::Devices().empty()) co_return;
  const Quiet quiet(*this);
  // Made after `quiet` and so destroyed before it: a recording that is cut short stops the
  // microphone before the music returns.
  Recording recording(*this);
  co_await Seconds(maxSecRecording);
  recording.Finish(name);
}

Routine SingleMicrophoneCapture::PlayCurrentSound() {
  if (!isSoundLoaded()) co_return;
  const Quiet quiet(*this);
  goAudioSource->volume = 1;
  goAudioSource->Play();
  // Waits the full recording time even for a shorter clip, and the music stays silent that long
  // unless `StopSound` ends the routine.
  co_await Seconds(maxSecRecording);
}

void SingleMicrophoneCapture::StopSound() {
  // Stopping the routine also destroys its `Quiet`, which brings the music back.
  StopRoutine<&SingleMicrophoneCapture::PlayCurrentSound>();
  if (goAudioSource) goAudioSource->Stop();
}

void SingleMicrophoneCapture::PlayStopCurrentSound() {
  if (!isSoundLoaded()) return;
  goAudioSource->Play();
  goAudioSource->Stop();
}

std::shared_ptr<Sound> SingleMicrophoneCapture::GetCurrentClip() const {
  return goAudioSource ? goAudioSource->Clip() : nullptr;
}

void SingleMicrophoneCapture::AssignCurrentSound(std::shared_ptr<Sound> clip) {
  StopSound();
  if (clip) {
    goAudioSource->SetClip(std::move(clip));
  } else {
    QV::Debug::Debug::LogError("clip is null");
  }
}

void SingleMicrophoneCapture::ResetSound() {
  if (goAudioSource) goAudioSource->SetClip(nullptr);
}

bool SingleMicrophoneCapture::SaveFile(const std::string& name, const std::shared_ptr<Sound>& clip) {
  if (!clip) QV::Debug::Debug::LogError("clip is null");
  return clip && SavWav::Save(name, *clip);
}

bool SingleMicrophoneCapture::IsFileExist(const std::string& name) const { return SavWav::FileExist(name); }
