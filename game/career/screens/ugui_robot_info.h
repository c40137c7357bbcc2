#pragma once
#include <functional>

#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

class RobotInfo;

/// The card of one of the two robots on the screens before and after a fight: name, rank, element, and what the
/// elements of both do to its blows. `<robotcard name="m_PlayerRobotInfo"/>` puts one into a layout.
class Ugui_RobotInfo final : public Component {
 public:
  /// Shows the card. The button beside the element is there only if it does something.
  void EnableRobotInfo(std::shared_ptr<RobotInfo> robotinfo, std::function<void()> elementBtnCallback = nullptr);
  /// After the robot has changed.
  void UpdateRobotInfo();
  /// `percent`: by how much its element makes its blows stronger, or weaker below 0. There is nothing to compare unless
  /// both robots are built and have elements.
  void SetRPSinfo(float percent, bool isNothingToCompare, bool showElementBtn);
  void DisableRobotInfo() { object->SetActive(false); }

  void Created() override { ElementBtn->clicked.Add(this, &Ugui_RobotInfo::OnElementBtnClicked); }

 private:
  void OnElementBtnClicked(Control&);

  std::shared_ptr<RobotInfo> _robotinfo;
  std::function<void()> _ElementBtnCallback;

  Child<Label> LabelRobotName{this, "LabelRobotName"};
  Child<Label> LabelRank{this, "LabelRank"};
  Child<Label> LabelElement{this, "LabelElement"};
  Child<Object> rpsInfo{this, "rpsInfo"};
  Child<Image> rps_arrow{this, "rps_arrow"};
  Child<Label> rps_desc_text{this, "rps_desc_text"};
  Child<Button> ElementBtn{this, "ElementBtn"};
};
