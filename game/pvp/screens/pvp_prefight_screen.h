#pragma once
#include <array>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// The last screen before a series in the leagues: who meets whom, and how hard each fight will be. Before several
/// fights the player can change the order of his robots; when he is content, he sees what each victory brings, and the
/// next tap leads into the arena.
class PVPPrefightScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  void HandleBackKey();

  void Start() override;
  void LateUpdate() override;

 private:
  /// The part with the fights: one, or several.
  Object& Section() const;
  void ShowFights();
  void ShowValues();
  void CallbackRobotClicked(size_t place);
  void CallbackContinueBtnClicked();

  static constexpr size_t kNobody = static_cast<size_t>(-1);
  size_t m_iSelIndex = kNobody;  // place of the robot that is to change with another
  bool m_bIsSwapingOver = false;
  std::array<TapBlock, 2> m_untouchable;  // while the arena loads

  Child<Object> duel{this, "duel"};
  Child<Object> series{this, "series"};
  Child<Label> m_txtSeriesMatchup{this, "series_matchup_txt"};
  Child<Label> m_txtSwapInfo{this, "swap_robots_txt"};
  Child<Button> m_btnContinue{this, "continue_btn"};
};
