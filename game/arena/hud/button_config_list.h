#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

class Control;

/// Lets the player choose how the controls of a fight lie, in a pause and in the options: fills the list on its object
/// with a card for each line of content/data/button_config_items.txt. The controls follow when they are shown again.
class ButtonConfigList final : public Component {
 public:
  void Created() override;
  void Enabled() override;

 private:
  void Choose(Control& card);
  void HighlightSelectedButtonConfig(float seconds);
};

/// The small picture of a layout on its card: moves the objects "stick", "light", "heavy", "block" and "special" below
/// its own to where a fight has them.
class ButtonConfigPicture final : public Component {
 public:
  eButtonConfig layout = eButtonConfig::CONFIG_1;

  void Describe(Members& m) override;
  void Created() override;
};
