#pragma once
#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"
#include "game/menu/widgets/spark_burst.h"

/// What the popup tells: a mode is still locked, or is open from now on.
NAMED_ENUM(eModeUnlockType, TAG_LOCK, PVP_LOCK, TAG_PVP_UNLOCK, CHALLENGE_LOCK, CHALLENGE_UNLOCK, LIVEEVENT_LOCK,
           LIVEEVENT_UNLOCK, TAG_UNLOCK, PVP_UNLOCK)

/// Tells the player that a mode of the hub is locked, and what opens it; or breaks the lock before his eyes.
class TagModeUnlockPopup_UGUI final : public PopUpBase, public IScreen {
 public:
  /// In place of the message that it may be showing. On the home screen the popups of the queue come after it.
  static void Open(eModeUnlockType type);
  /// What it tells.
  static inline eModeUnlockType m_ePopupType = eModeUnlockType::TAG_LOCK;
  /// The player has closed a message.
  static inline Event<> OnPopupClose;

  void ShowPopup(ePopupType, int, int) override { ShowScreen(0, 0); }
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  void HandleBackKey();

  void Start() override;

 private:
  Routine BreakLock();

  Child<Label> m_txtModeUnlockHeader{this, "m_txtModeUnlockHeader"};
  Child<Object> m_transTagOrPvP{this, "m_transTagOrPvP"};
  Child<Object> m_pictures{this, "lstImages"};
  Child<Object> m_lock{this, "lock"};
  Child<Object> m_locksection{this, "m_locksection"};
  Child<Label> m_txtModeLockHeader{this, "m_txtModeLockHeader"};
  Child<Label> m_txtModeLock{this, "m_txtModeLock"};
  Child<Label> m_txtCongrats{this, "m_txtCongrats"};
  Child<Label> m_txtModeReward{this, "m_txtModeReward"};
  Child<Object> m_transTagAndPvP{this, "m_transTagAndPvP"};
  Child<SparkBurst> VFXObject{this, "VFXObject"};
  Child<Button> m_btnClose{this, "m_btnClose"};
};
