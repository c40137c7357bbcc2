#pragma once
#include "engine/core/enum_names.h"
#include "engine/core/object.h"

class Control;

/// What the player can make louder by itself.
NAMED_ENUM(eVolume, Music, Effects, Crowd)

/// Lets the player set one of the game's volumes with the slider on its object, in a pause and in the options. Music
/// and sounds follow at once, and the save keeps it.
class VolumeSlider final : public Component {
 public:
  eVolume volume = eVolume::Music;

  void Describe(Members& m) override;
  void Created() override;
  void Enabled() override;

 private:
  void Keep(Control& slider);
  void LetHear(Control& slider);
};
