#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/arena/fight_mode.h"
#include "game/arena/result/series_panel.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

class InGameController;

/// The end of a fight: judges who has won, has the fight recorded, and leads on to the rewards, the tier's celebration
/// or the result of its mode. After a lost fight it may offer another try. The fight's controller shows it
/// when a robot has fallen or the time is over; the game's clock stands still then.
class WinScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  std::string GetBackScreenName() override { return ""; }
  /// The game ends before the player has left: what he has fought for counts all the same.
  void SettleAtOnce();

  void Start() override;
  void Update() override;

 private:
  bool IsRetryOffered() const { return m_transPopup && m_transPopup->IsActive(); }
  void OfferRetry();
  void WatchEnergy();
  void ReloadLevel(Control&);
  void Continue(Control&) { Leave(); }
  void ShowScore();
  void FightNext();

  void Record();
  void Settle();
  /// Only the first way out is taken.
  void Leave();

  Ref<InGameController> m_objInGameControllerHandle;
  Child<Object> m_transPopup{this, "window_in"};
  Child<Button> m_objButtonRetry{this, "retry_button"};
  Child<Object> m_TransBattery{this, "user_battery"};
  Child<Label> m_TransRetryVal{this, "retry_value"};
  Child<Label> m_retryLabel{this, "restart_text"};
  Child<Label> m_objReadyForRetryText{this, "reday_for_retry_text"};
  Child<Label> m_objReadyForRematchText{this, "reday_for_rematch_text"};
  Child<Button> m_objButtonContinue{this, "continue_button"};
  Child<SeriesPanel> m_seriesPanel{this, "pvp_result"};
  Child<Button> m_nextRoundButton{this, "next_round_button"};

  bool m_isJudged = false;  // the fight is over, and its winner is known
  bool m_isWon = false;
  FightMode::Next m_next = FightMode::Next::OfMode;
  bool isUpdatedStats = false;    // the fight is recorded
  bool m_isLeaving = false;       // another scene is on its way
  bool batteryExhausted = false;  // the retry waits for energy
};
