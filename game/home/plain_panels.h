#pragma once
#include "engine/core/object.h"
#include "game/menu/i_ugui_screen.h"

/// A panel of the menus that is only shown and hidden: what lies behind the widgets of other screens.
template <eUGUIScreenPanels kName>
class PlainPanel : public Component, public IUGUIScreen {
 public:
  eUGUIScreenPanels PanelName() const override { return kName; }
  void ShowPanel() override { object->SetActive(true); }
  void HidePanel() override { object->SetActive(false); }
  bool IsActive() const override { return object->IsActive(); }
  bool OnBackButtonPressed() override {
    const bool wasActive = IsActive();
    HidePanel();
    return wasActive;
  }
};

/// A shade over the arena, behind the home and garage screens.
class BackgroundPanel_UGUI final : public PlainPanel<eUGUIScreenPanels::BackgroundPanel> {};
/// Covers the arena behind lists and settings.
class GenericBg_Panel_UGUI final : public PlainPanel<eUGUIScreenPanels::GenericBGPanel> {};
/// Shades at the sides of the home and garage screens, on which their widgets stand.
class InnerWindowPanel_UGUI final : public PlainPanel<eUGUIScreenPanels::InnerWindowPanel> {};
/// Behind the two robots before and after a fight.
class PrefightBg_Panel_UGUI final : public PlainPanel<eUGUIScreenPanels::PrefightBGPanel> {};

/// The garage's view of the robot: while it is shown, the showroom camera goes round. It is a square, as high as the
/// two marks in it stand apart.
class HomeScreen3DRobot_UGUI final : public PlainPanel<eUGUIScreenPanels::HomeScreen3DRobot> {
 public:
  void Start() override;
  void ShowPanel() override;
  void HidePanel() override;

 private:
  Child<Object> upperpoint{this, "upperpoint"};
  Child<Object> bottompoint{this, "bottompoint"};
};
