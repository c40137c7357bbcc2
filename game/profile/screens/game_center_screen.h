#pragma once
#include "device/games_account.h"
#include "engine/ui/controls/button.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// Leads from the home screen to the pages of the phone's games service, which learn first what the player has reached.
/// Each of its buttons leads back home.
class GameCenterScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }

  void Start() override;

 private:
  static void OpenPage(GamesAccount::Page page, const char* event);

  static inline int m_iIndex = 0, m_iSubIndex = 0;  // 0 leaves them

  Child<Button> m_objleaderboard{this, "gc_leaderbd_button"};
  Child<Button> m_objachievement{this, "gc_achivement_button"};
  Child<Button> m_objCloseButton{this, "gamecenter_close_btn"};
};
