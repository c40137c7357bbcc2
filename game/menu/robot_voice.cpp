// The words with which the player introduces a built robot; game/sound/single_microphone_capture.h records them.
#include "game/menu/main_controller.h"
#include "game/sound/sav_wav.h"
#include "game/sound/single_microphone_capture.h"

namespace {

std::string FileOf(int slot) { return fmt::format("Robot_IntroVO_{}", slot); }

}  // namespace

void MainController::SaveVOSound(int slotIndex) {
  if (!std::exchange(bIsVORecorded, false) || !tempVOClip || !microphoneCapture) return;
  if (!microphoneCapture->SaveFile(FileOf(slotIndex), tempVOClip)) LogWarning("the robot's voice was not saved");
}

bool MainController::IsVOSoundExist(int slotIndex) const {
  return microphoneCapture && microphoneCapture->IsFileExist(FileOf(slotIndex));
}

void MainController::ResetVOSound() {
  if (microphoneCapture) microphoneCapture->ResetSound();
}

Routine MainController::LoadVOSound(int slot) {
  tempVOClip = nullptr;
  if (!microphoneCapture) co_return;
  microphoneCapture->ResetSound();
  const std::shared_ptr<Sound> voice = SavWav::Load(FileOf(slot));
  co_await NextFrame();
  if (!voice || !microphoneCapture) co_return;
  voice->name = FileOf(slot);
  microphoneCapture->AssignCurrentSound(voice);
  microphoneCapture->PlayStopCurrentSound();
  tempVOClip = voice;
}
