#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/rewards/reward_badge.h"

/// A reward with its number, in messages of the inbox and on the reward track. A tap tells what it is good for.
class PanelMenuItemObject final : public Component {
 public:
  void SetItem(const RewardItem& item, bool claimed);
  void RefreshClaimed(bool claimed) { m_claimed->SetActive(claimed); }
  void EnableItem() { object->SetActive(true); }
  void DisableItem() { object->SetActive(false); }

  void Created() override;

 private:
  void OnItemClicked();

  Child<RewardBadge> m_badge{this, "badge"};
  Child<Button> m_picture{this, "picture"};
  Child<Label> m_qty{this, "qty"};
  Child<Object> m_claimed{this, "claimed"};
  RewardItem m_item;
};
