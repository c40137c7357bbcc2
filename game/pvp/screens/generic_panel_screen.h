#pragma once
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// The quiet background behind screens of the leagues, which have no scenery of their own. It is only switched on and
/// off; its layout is all there is to see.
class GenericPanelScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }

 private:
  static inline int m_iIndex = 0, m_iSubIndex = 0;  // the last ones that were not 0
};
