#pragma once
#include "engine/core/object.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_ugui_screen.h"

/// A screen on the menu's canvas that the player comes to by its name. The panels' manager only hides it.
template <eUGUIScreenPanels kName>
class NamedPanel : public Component, public IScreen, public IUGUIScreen {
 public:
  void HideScreen() override { object->SetActive(false); }

  eUGUIScreenPanels PanelName() const override { return kName; }
  void ShowPanel() override {}
  void HidePanel() override { HideScreen(); }
  bool IsActive() const override { return object->IsActive(); }
};
