#pragma once
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

struct Reward;

/// A reward for consecutive days, as `DailyRewardScreen` shows that of today, the next ones and the milestone.
class DailyRewardCard final : public Component {
 public:
  void Show(const Reward& reward, int day);
  void MarkAsToday();
  void Fade(float alpha) { img_bg->widget.alpha = alpha; }

 private:
  Child<Label> day_text{this, "day_text"};
  Child<Image> img_bg{this, "img_bg"};
  Child<Label> right_info_text{this, "right_info_text"};
  Child<RadioButton> card_bg{this, "card_bg"};
};
