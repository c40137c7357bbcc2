#pragma once
#include "engine/core/object.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_ugui_screen.h"

/// Stands in a layout whose screen or popup is not built yet: it opens and leads back like any other, and shows only
/// the name that the layout gives it. So the whole menu can be walked through at all times. Buttons in it open the
/// screens that they are named after; all others lead back.
class EmptyScreen final : public Component, public IScreen, public IUGUIScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  std::string GetBackScreenName() override { return m_back; }
  int GetIndex() override { return m_index; }
  int GetSubIndex() override { return m_subIndex; }

  eUGUIScreenPanels PanelName() const override;
  void ShowPanel() override { object->SetActive(true); }
  void HidePanel() override { object->SetActive(false); }
  bool IsActive() const override { return object->IsActive(); }

  void Describe(Members& m) override;
  void Start() override;

 private:
  std::string m_back = "title_screen";
  int m_index = 0;
  int m_subIndex = 0;
  bool m_isWanted = false;  // it was opened before it started
};
