#include "game/sound/volume_slider.h"

#include "engine/ui/controls/slider.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"

namespace {

const RegisterComponent<VolumeSlider> s_class;

struct Setting {
  float& volume;
  const char* key;
};
/// By eVolume.
constexpr Setting kSettings[] = {
    {Globals::gMusicVol, PlayerPrefData::Key_Music_Volume},
    {Globals::gSFXVol, PlayerPrefData::Key_Sfx_Volume},
    {Globals::gCrowdVol, PlayerPrefData::Key_Crowd_Volume},
};
const Setting& Of(eVolume volume) { return kSettings[static_cast<size_t>(volume)]; }

/// Silence, since a 0 in the save says that the player has never chosen.
constexpr float kSilence = 0.001f;

}  // namespace

void VolumeSlider::Describe(Members& m) { m("volume", volume); }

void VolumeSlider::Created() {
  auto& slider = object->Need<Slider>();
  slider.changed.Add(this, &VolumeSlider::Keep);
  slider.released.Add(this, &VolumeSlider::LetHear);
}

/// Another slider may have changed it.
void VolumeSlider::Enabled() { object->Need<Slider>().SetValueSilently(Of(volume).volume); }

void VolumeSlider::Keep(Control& slider) {
  const Setting& setting = Of(volume);
  setting.volume = std::max(object->Need<Slider>().Value(), kSilence);
  CustomPlayerPref::SetFloat(setting.key, setting.volume, true);
  if (volume != eVolume::Music) LetHear(slider);  // music is heard anyway
}

void VolumeSlider::LetHear(Control&) {
  if (SoundManager* sounds = SoundManager::Find()) {
    sounds->PlaySoundwithVolume(SoundEffect::Button_Tap_Slider, Of(volume).volume);
  }
}
