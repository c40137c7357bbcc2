#include "game/sound/music_controller.h"

#include <gtest/gtest.h>

#include "engine/audio/audio_source.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "game/state/globals.h"

namespace {

void Frames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(MusicController, FadesFromOnePieceToTheNext) {
  Object* holder = MakeFromTemplate("sound/menu_music");
  auto* music = holder->Get<MusicController>();
  const Ref<AudioSource> theme = holder->FindChild("Theme")->Get<AudioSource>();
  const Ref<AudioSource> robots = holder->FindChild("Robot Theme")->Get<AudioSource>();
  Frames(1);
  music->Play(eMusicType::THEME_MUSIC);
  Frames(7);
  EXPECT_NEAR(theme->volume, 0.25f, 0.04f);
  Frames(9);
  EXPECT_EQ(theme->volume, 0.5f);
  music->Pause();
  const double position = theme->Position();
  Frames(3);
  music->Resume();
  EXPECT_DOUBLE_EQ(theme->Position(), position);

  music->Play(eMusicType::ROBOT_THEME_MUSIC);
  Frames(7);
  EXPECT_NEAR(theme->volume, 0.25f, 0.04f);
  EXPECT_FALSE(robots->IsPlaying()) << "one after the other";
  Frames(9);
  EXPECT_FALSE(theme->IsPlaying());
  EXPECT_TRUE(robots->IsPlaying());
  Frames(16);
  EXPECT_EQ(robots->volume, 0.5f);

  Globals::gMusicVol = 0.8f;
  Frames(1);
  EXPECT_EQ(robots->volume, 0.8f);
  music->FadeOutToStop();
  Frames(26);
  EXPECT_FALSE(robots->IsPlaying());

  music->Play(eMusicType::THEME_MUSIC);
  Frames(3);
  music->FadeOutToStop();
  Frames(10);
  EXPECT_FALSE(theme->IsPlaying()) << "also while it was still fading in";
}

}  // namespace
