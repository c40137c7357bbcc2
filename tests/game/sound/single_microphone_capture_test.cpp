#include "game/sound/single_microphone_capture.h"

#include <gtest/gtest.h>

#include "engine/audio/microphone.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/sound/sav_wav.h"

namespace {

struct SingleMicrophoneCaptureTest : testing::Test {
  SingleMicrophoneCaptureTest() {
    std::vector<float> words(44100, 0.5f);
    WriteFile(DataFolder() / "words.wav", Sound("words", std::move(words), 1, 44100).ToWav());
    Microphone::UseFile(DataFolder() / "words.wav");
    music = Object::Make("music")->Add<AudioSource>();
    music->volume = 0.5f;
    capture->menuAudio = music;
  }
  static void Seconds(double seconds) {
    for (int i = 0; i < seconds * 30; ++i) World::Get().RunFrame(1.0 / 30);
  }

  SingleMicrophoneCapture* capture = Object::Make("microphoneCapture")->Add<SingleMicrophoneCapture>();
  AudioSource* music = nullptr;
};

TEST_F(SingleMicrophoneCaptureTest, RecordsAndSavesAVoice) {
  EXPECT_FALSE(capture->SaveFile("Robot_IntroVO_2")) << "there is none yet";
  capture->StartRoutine(capture->StartRecording("TempRecording"));
  Seconds(2.9);
  EXPECT_EQ(music->volume, 0);
  Seconds(0.2);
  EXPECT_EQ(music->volume, 0.5f);
  EXPECT_FALSE(Microphone::IsRecording());
  EXPECT_EQ(capture->GetCurrentClip()->name, "TempRecording");

  EXPECT_TRUE(capture->SaveFile("Robot_IntroVO_2"));
  EXPECT_TRUE(capture->IsFileExist("Robot_IntroVO_2"));
  EXPECT_EQ(std::filesystem::file_size(DataFolder() / "Robot_IntroVO_2.wav"), 44u + 264600u);
  const auto saved = SavWav::Load("Robot_IntroVO_2.WAV");
  EXPECT_EQ(saved, nullptr) << "a name with its extension is used as it is";
  capture->AssignCurrentSound(SavWav::Load("Robot_IntroVO_2"));
  EXPECT_NEAR(capture->GetCurrentClip()->Samples().back(), 0.5f, 0.001f);
}

TEST_F(SingleMicrophoneCaptureTest, LeavesTheMenuAsItWasWhenItIsStopped) {
  capture->StartRoutine(capture->StartRecording("TempRecording"));
  Seconds(1);
  capture->StopRecording();
  EXPECT_FALSE(Microphone::IsRecording());
  EXPECT_FALSE(capture->isSoundLoaded());
  EXPECT_EQ(music->volume, 0.5f);

  capture->StartRoutine(capture->StartRecording("TempRecording"));
  Seconds(1);
  capture->StartRoutine(capture->PlayCurrentSound());
  Seconds(2.1);
  EXPECT_EQ(music->volume, 0) << "the other one goes on";
  Seconds(1);
  EXPECT_EQ(music->volume, 0.5f);
  capture->StartRoutine(capture->PlayCurrentSound());
  capture->StopSound();
  EXPECT_EQ(music->volume, 0.5f);

  capture->StartRoutine(capture->StartRecording("TempRecording"));
  capture->object->SetActive(false);
  EXPECT_FALSE(Microphone::IsRecording());
  EXPECT_EQ(music->volume, 0.5f);
}

}  // namespace
