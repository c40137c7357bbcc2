#pragma once
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// The tiers by their names, as the earlier generation of screens asks for one before a robot is built. The choice
/// changes nothing.
class RobotTierSelectionScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void BackButtonPress();
  std::string GetBackScreenName() override;
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }

  void Start() override;

 private:
  static inline int m_iIndex = 0, m_iSubIndex = 0;
};
