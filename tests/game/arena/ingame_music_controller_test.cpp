#include "game/arena/ingame_music_controller.h"

#include <gtest/gtest.h>

#include "engine/audio/audio_source.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "game/fight/game_state_machine.h"
#include "game/state/globals.h"

using enum eIngameMusicType;

namespace {

struct IngameMusicTest : testing::Test {
  IngameMusicTest() { Frames(1); }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
  std::string Playing() const {
    std::string names;
    for (const auto& [name, type] : NamesOf(NONE).All()) {
      if (music->IsPlaying(static_cast<eIngameMusicType>(type))) names += std::string(name) + " ";
    }
    return names;
  }

  Object* holder = MakeFromTemplate("sound/fight_music");
  IngameMusicController* music = holder->Get<IngameMusicController>();
};

TEST_F(IngameMusicTest, LeavesOnlyThePieceThatWasAskedForLast) {
  music->Play(INTRO_MUSIC);
  Frames(1);
  music->Play(THEME_MUSIC);
  Frames(3);
  const auto* theme = holder->FindChild("Fight")->Get<AudioSource>();
  EXPECT_EQ(theme->volume, Globals::gMusicVol) << "at once";
  music->Play(SPECIAL_MOVE_MUSIC);
  Frames(3);
  music->Play(RIPOFF_MUSIC);
  Frames(16);
  EXPECT_EQ(Playing(), "RIPOFF_MUSIC ");

  // Back to a piece that is fading away.
  music->Play(THEME_MUSIC);
  Frames(5);
  music->Play(RIPOFF_MUSIC);
  Frames(16);
  EXPECT_EQ(Playing(), "RIPOFF_MUSIC ");
}

TEST_F(IngameMusicTest, GoesOnWithTheRequestedPieceAfterAPauseInAFade) {
  music->Play(INTRO_MUSIC);
  Frames(3);
  music->Play(THEME_MUSIC);
  Frames(3);
  music->StopImmediately();
  Frames(3);
  EXPECT_EQ(Playing(), "");
  music->Resume();
  Frames(16);
  EXPECT_EQ(Playing(), "THEME_MUSIC ");
}

TEST_F(IngameMusicTest, FadesWhileTheClockOfTheFightStands) {
  music->Play(THEME_MUSIC);
  Frames(3);
  GameStateMachine::SetState(GameState::GameOver);
  music->Play(YOU_WIN_MUSIC);
  Frames(16);
  EXPECT_EQ(Playing(), "YOU_WIN_MUSIC ");
  music->FadeOutToStop();
  Frames(16);
  EXPECT_EQ(Playing(), "");
}

}  // namespace
