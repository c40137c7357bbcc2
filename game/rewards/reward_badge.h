#pragma once
#include "engine/core/object.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/state/purse/reward_box.h"

/// A reward as a picture on a ground in the colour of its league or element, with the rank of robots and parts. All
/// popups, calendars and lists of rewards show it: the component stands on any widget above a <rewardpicture>.
class RewardBadge final : public Component {
 public:
  void Show(const RewardItem& item);
  /// For what is no single item, like a box of several: a picture on the plain ground.
  void ShowPicture(const std::string& path);

 private:
  Child<Image> item_img{this, "item_img"};
  Child<Image> item_img_bg{this, "item_img_bg"};
  Child<Object> part_rank{this, "part_rank"};
  Child<Label> rank{this, "rank"};
};
