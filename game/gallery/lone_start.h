#pragma once
#include "engine/core/object.h"

/// Does for a scene that is started alone what the game's first scenes do otherwise: it starts the plugins, reads the
/// save and loads the robots. A player without a robot gets one. Shows that need that begin with it as a component; for
/// the game's own scenes `./run --scene Menu3Dscene` and the tests call it.
class LoneStart final : public Component {
 public:
  /// Nothing, once the game has started.
  static void Run();
  /// For the game's own scenes; shows see to themselves.
  static void RunFor(const std::string& scene);

  void Created() override { Run(); }
};
