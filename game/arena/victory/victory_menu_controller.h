#pragma once
#include <string>

#include "engine/core/object.h"
#include "game/menu/i_screen.h"

namespace VictoryScreenNames {
inline constexpr const char* VictoryGUIScreen = "victory_gui_screen";
}

/// The screens over the scene in which the player's robot celebrates a won tier. There is one so far; its object has
/// its name. The scene shows it when the robot has done.
class VictoryMenuController final : public Component {
 public:
  void HideAllVicoryScreens();
  /// An unknown name shows nothing.
  void ShowSpecificVictoryScreen(const std::string& name);

  void Start() override;
  void Update() override;

 private:
  Ref<IScreen> m_objVictoryGUIScreen;
};
