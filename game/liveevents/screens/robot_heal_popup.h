#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"
#include "game/liveevents/event_healing.h"
#include "game/liveevents/screens/event_robot_card.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// Heals the robot that the player has chosen for his next event fight, for cash, for points of the event or for a
/// video, and tells when it would be well by itself. The screen before the fight opens it.
class RobotHealPopup final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  /// For a video that was watched.
  void AddFreeHealth() { Heal(eHealMeans::Ad); }

  void Start() override;
  void LateUpdate() override;

 private:
  /// Its price and button.
  Object& RowOf(eHealMeans means) const { return pricing_section->Need(NameOf(means)); }
  void ShowPrices();
  void ShowTimeLeft();

  void CallbackGoldBtnClicked();
  void CallbackWatchBtnClicked();
  void Heal(eHealMeans means);

  Child<EventRobotCard> player{this, "player"};
  Child<Label> event_score{this, "event_score"};
  Child<Label> heal_time{this, "heal_time"};
  Child<Object> pricing_section{this, "pricing_section"};
  TapBlock m_paid;  // a moment after each healing
};
