#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "game/garage/upgrade/part_card.h"

/// The panel at the right of the upgrade screen: the part or robot in focus, what its next step brings, and a button
/// for each way to pay for that. Without a price there is no button.
class UpgradePanel final : public Component {
 public:
  /// The player wants to pay in this way. FULL only opens the offer for all stages.
  Event<eUpgradeWay> chosen;
  /// He wants to see the elements for the next league again.
  Event<> elementWanted;
  /// A video is to shorten the delivery.
  Event<> videoWanted;

  /// `element` is that of the next league, if it has one.
  void Show(const UpgradeItem& item, eElement element);
  /// The tutorial leaves one button, or none with FULL; the next `Show` brings back the others.
  void LeaveOnly(eUpgradeWay way);
  void ShowTimeLeft(const std::string& time) { time_countdown->SetText(time); }
  /// Where the strength of the part stands.
  const Widget& RankWidget() const { return part_rank->widget; }
  Button* ButtonOf(eUpgradeWay way) const;

  void Created() override;

 private:
  void ShowPrices(const UpgradeItem& item);
  void ShowTransform(const UpgradeItem& item, eElement element);

  Child<Object> part_info{this, "part_info"};
  Child<PartCard> part_card{this, "part_card"};
  Child<Label> robot_name{this, "robot_name"};
  Child<Label> part_name{this, "part_name"};
  Child<Label> part_rank{this, "part_rank"};
  Child<Object> incremented_arrow{this, "incremented_arrow"};
  Child<Label> part_diff_rank{this, "part_diff_rank"};
  Child<Object> part_progress_bar{this, "part_progress_bar"};
  Child<StepBar> stages{this, "stages"};
  Child<Label> stages_from{this, "stages_from"};
  Child<Label> stages_to{this, "stages_to"};
  Child<Label> progress_text{this, "progress_text"};

  Child<Object> transform_info{this, "transform_info"};
  Child<PartCard> curr_card{this, "curr_card"};
  Child<PartCard> next_card{this, "next_card"};
  Child<Button> m_btnShowElement{this, "m_btnShowElement"};
  Child<Label> transform_text{this, "transform_text"};

  Child<Label> max_reached_text{this, "max_reached_text"};
  Child<Object> del_time_section{this, "del_time_section"};
  Child<Object> at_once_text{this, "at_once_text"};
  Child<Label> del_time_text{this, "del_time_text"};
  Child<Object> time_section{this, "time_section"};
  Child<Label> time_countdown{this, "time_countdown"};
  Child<Button> PlayVideoBtn{this, "PlayVideoBtn"};
  Child<Label> fullUpgrade_desc_txt{this, "fullUpgrade_desc_txt"};
};
