#pragma once
#include "game/menu/ugui_panels.h"

/// A panel of the menus on the canvas. Its component stands in the panel's layout, at the top or below. Panels that
/// open by name are an IScreen too.
class IUGUIScreen {
 public:
  virtual ~IUGUIScreen() = default;

  virtual eUGUIScreenPanels PanelName() const = 0;
  virtual void ShowPanel() = 0;
  virtual void HidePanel() = 0;
  /// The player pressed back. True: the panel has seen to it.
  virtual bool OnBackButtonPressed() { return false; }
  virtual bool IsActive() const = 0;
};
