#pragma once
#include <vector>

#include "engine/core/object.h"
#include "game/state/purse/reward_box.h"

/// The scrolling list in popups that tell what was in reward boxes, two rewards in a row. It stands on a <list>.
class RewardList final : public Component {
 public:
  /// For the next showing. The same reward from several boxes becomes one.
  void Add(const RewardBox& box);
  /// Shows what was added since the last showing: as it came, or with `isByType` robots and parts first.
  void Show(bool isByType);

 private:
  std::vector<RewardItem> m_items;
};
