#pragma once
#include "engine/core/object.h"

/// Stands first in a scene that is also started alone (`./run --scene Menu3Dscene`), and does then what the game's
/// first scenes have done otherwise: it starts the plugins, reads the save, and loads the robots and the letters of all
/// languages. A player without a robot gets one.
class LoneStart final : public Component {
 public:
  void Created() override;
};
