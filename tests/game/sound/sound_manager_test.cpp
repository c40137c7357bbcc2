#include "game/sound/sound_manager.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "game/state/globals.h"

namespace {

std::shared_ptr<Sound> Silence(std::string name, double seconds) {
  return std::make_shared<Sound>(std::move(name), std::vector<float>(static_cast<size_t>(seconds * 8000)), 1, 8000);
}

struct SoundManagerTest : testing::Test {
  SoundManagerTest() {
    Frames(1);
    for (const SoundEffect effect : {SoundEffect::Block, SoundEffect::Pop_up, SoundEffect::Button_Tap}) {
      sounds->PlaySound(effect, Silence(NameOf(effect), 0.5));
    }
    sounds->StopAll();
    Frames(1);
  }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
  static AudioState StateOf(Object* sound) { return Ref<AudioSource>(sound->Get<AudioSource>())->State(); }
  /// Objects for sounds: in use, and idle.
  static std::pair<int, int> Objects() {
    std::pair<int, int> counts{0, 0};
    for (const Object* root : RootObjects()) {
      if (root->Name().starts_with("SoundGO_")) (root->IsActive() ? counts.first : counts.second)++;
    }
    return counts;
  }

  SoundManager* sounds = Object::Make("SoundManager")->Add<SoundManager>();
};

TEST_F(SoundManagerTest, UsesItsObjectsAgainWhenTheirSoundsHaveEnded) {
  EXPECT_EQ(Objects(), std::pair(0, 5));
  for (int i = 0; i < 6; ++i) EXPECT_EQ(sounds->PlaySound(SoundEffect::Block)->Name(), "SoundGO_Block");
  EXPECT_EQ(Objects(), std::pair(6, 0));
  Frames(18);
  EXPECT_EQ(Objects(), std::pair(0, 6));

  sounds->PlaySound(SoundEffect::Block, 0.25f);
  sounds->PlaySound(SoundEffect::Pop_up);
  Frames(3);
  sounds->StopAll();
  Frames(1);
  EXPECT_EQ(Objects(), std::pair(0, 6));
}

TEST_F(SoundManagerTest, KeepsPausedAndDelayedSoundsWhileOthersEnd) {
  Object* paused = sounds->PlaySound(SoundEffect::Block);
  Frames(3);
  sounds->Pause(SoundEffect::Block);
  Object* ending = sounds->PlaySound(SoundEffect::Button_Tap);
  Object* delayed = sounds->PlaySound(SoundEffect::Pop_up, 0.75f);
  Frames(18);
  EXPECT_FALSE(ending->IsActive());
  EXPECT_EQ(StateOf(paused), AudioState::Paused);
  EXPECT_EQ(StateOf(delayed), AudioState::Waiting);
  Frames(6);
  EXPECT_EQ(StateOf(delayed), AudioState::Playing);
  sounds->Resume(SoundEffect::Block);
  Frames(3);
  EXPECT_EQ(StateOf(paused), AudioState::Playing);
  Frames(18);
  EXPECT_EQ(Objects(), std::pair(0, 5));
}

TEST_F(SoundManagerTest, DoesNotPlayASoundOverItselfThatMustNot) {
  sounds->GetSoundSpecs(SoundEffect::Block)->multiplePlay = false;
  Object* first = sounds->PlaySound(SoundEffect::Block);
  Frames(3);
  EXPECT_EQ(sounds->PlaySound(SoundEffect::Block), first);
  EXPECT_GT(Ref<AudioSource>(first->Get<AudioSource>())->Position(), 0.05) << "it goes on";
  EXPECT_EQ(sounds->IsAlreadyPlaying(SoundEffect::Block), first);
  sounds->Stop(SoundEffect::Block);
  EXPECT_EQ(sounds->IsAlreadyPlaying(SoundEffect::Block), nullptr);
}

struct Listener : SoundManagerObserver {
  std::vector<std::pair<float, float>> heard;
  void SoundManagerVolumeChanged(float oldVol, float newVol) override { heard.emplace_back(oldVol, newVol); }
};

TEST_F(SoundManagerTest, FollowsThePlayersVolume) {
  auto* listener = Object::Make("listener")->Add<Listener>();
  sounds->AddObserver(listener);
  sounds->GetSoundSpecs(SoundEffect::Block)->sound_volume = 0.8f;
  const Ref<AudioSource> source = sounds->PlaySound(SoundEffect::Block)->Get<AudioSource>();
  EXPECT_FLOAT_EQ(source->volume, 0.6f);
  Globals::gSFXVol = 0.5f;
  Frames(1);
  EXPECT_FLOAT_EQ(source->volume, 0.4f);
  EXPECT_EQ(listener->heard, (std::vector{std::pair(0.75f, 0.5f)}));
  Globals::gSFXVol = 0;
  Frames(1);
  Globals::gSFXVol = 0.5f;
  Frames(1);
  EXPECT_FLOAT_EQ(source->volume, 0.4f) << "and comes back from silence";
  const Ref<AudioSource> preview = sounds->PlaySoundwithVolume(SoundEffect::Block, 1)->Get<AudioSource>();
  EXPECT_FLOAT_EQ(preview->volume, 0.8f);
}

TEST_F(SoundManagerTest, IsSilentWithoutAClip) {
  EXPECT_EQ(sounds->PlaySound(SoundEffect::NoSound), nullptr);
  EXPECT_EQ(sounds->PlaySound(static_cast<SoundEffect>(117)), nullptr);
  EXPECT_EQ(sounds->PlaySound(SoundEffect::Player_RipOff), nullptr);
  sounds->LoadSFX(SoundEffect::Player_RipOff, "sound/sfx/hlx_sfx_block");
  EXPECT_NE(sounds->PlaySound(SoundEffect::Player_RipOff), nullptr) << "it needs no settings in the scene";
  EXPECT_EQ(sounds->PlaySound(SoundEffect::Player_RipOff, "sound/sfx/none"), nullptr);
  EXPECT_NE(sounds->PlaySound(SoundEffect::Player_RipOff), nullptr) << "it keeps its clip";
  sounds->Release(SoundEffect::Player_RipOff);
  EXPECT_EQ(sounds->PlaySound(SoundEffect::Player_RipOff), nullptr);
  sounds->LoadSFX(SoundEffect::Block, "sound/sfx/none");
  EXPECT_EQ(sounds->PlaySound(SoundEffect::Block), nullptr);
}

/// Which effects a list of the content gives a clip.
std::set<size_t> Served(const char* list) {
  Object* holder = MakeFromTemplate(list);
  auto* sounds = holder->Get<SoundManager>();
  std::set<size_t> served;
  for (size_t i = 0; i < kSoundCount; ++i) {
    if (sounds->GetSoundSpecs(static_cast<SoundEffect>(i))) served.insert(i);
  }
  holder->DestroyNow();
  return served;
}

TEST(SoundLists, TogetherServeEveryEffect) {
  std::set<size_t> served = Served("sound/fight_sounds");
  served.merge(Served("sound/menu_sounds"));
  for (size_t i = 0; i < kSoundCount; ++i) EXPECT_TRUE(served.contains(i)) << NameOf(static_cast<SoundEffect>(i));
}

}  // namespace
