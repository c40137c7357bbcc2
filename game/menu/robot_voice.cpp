// The words with which the player introduces a built robot; game/sound/single_microphone_capture.h records them.
#include "game/menu/main_controller.h"
#include "game/sound/sav_wav.h"
#include "game/sound/single_microphone_capture.h"

Routine MainController::LoadVOSound(int slot) {
  tempVOClip = nullptr;
  if (!microphoneCapture) co_return;
  microphoneCapture->ResetSound();
  const std::string name = fmt::format("Robot_IntroVO_{}", slot);
  const std::shared_ptr<Sound> voice = SavWav::Load(name);
  co_await NextFrame();
  if (!voice || !microphoneCapture) co_return;
  voice->name = name;
  microphoneCapture->AssignCurrentSound(voice);
  microphoneCapture->StartRoutine(microphoneCapture->PlayCurrentSound());
  tempVOClip = voice;
}
