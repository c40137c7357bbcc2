#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/daily/nodes/zoza_event.h"
#include "game/menu/widgets/spark_burst.h"

/// The card of a node in `ZozaEventPopup`: what it pays, and the button that opens it.
class ZozaNodeContainer final : public Component {
 public:
  void EnableNode(const ZozaEvent& event, int position);
  int Position() const { return m_position; }
  /// The text of its button: videos or price.
  void UpdateNode(const ZozaEvent& event);
  void SetLocked(bool isLocked);

  // ---- Played by the popup ----
  /// Its rewards rise, and it vanishes.
  Routine ShowClaim();
  /// The player has come to it.
  Routine Unlock();

  void Created() override;

 private:
  void CreateRewardItems(const std::vector<RewardItem>& rewards);
  void OnButton_Free();
  void OnButton_WATCHAD();
  void OnButton_IAP();
  void OnLockClick();

  int m_position = 0;
  std::string m_productId;
  Child<Object> rwdPos{this, "rwd_pos"};                               // of a single reward
  Child<Object> rwd1Pos{this, "rwd1_pos"}, rwd2Pos{this, "rwd2_pos"};  // of the first one of several, and the others
  Child<Object> Button_Section{this, "button_section"};
  Child<Button> Button_Free{this, "button_free"}, Button_WatchAD{this, "button_watch_ad"};
  Child<Button> Button_IAP{this, "button_iap"};
  Child<Object> ClaimSection{this, "claim_section"};
  Child<Button> transLockSection{this, "lock_section"};
  Child<Object> lockClosed{this, "lock_closed"}, lockOpen{this, "lock_open"};
  Child<Object> transSelectionGlow{this, "selection_glow"};
  Child<SparkBurst> VFXObj{this, "effect"};
};
