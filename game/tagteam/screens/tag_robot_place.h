#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

class PlayerRobotInfo;
class RosterSale;

/// A place for a robot on the roster screen: in the team, or in the list of the others. `<robotplace/>` puts one into a
/// layout.
class TagRobotPlace final : public Component {
 public:
  void ShowRobot(const PlayerRobotInfo& robot);
  void ShowNothing();
  /// A robot that the player could get.
  void ShowNewRobot();
  /// One that he can buy here, or win in a challenge.
  void ShowSale(const RosterSale& sale);
  void ShowQuest();
  /// The next robot comes here.
  void Mark(bool isNext) { border->SetActive(isNext); }

  Child<Button> button{this, "place_btn"};

 private:
  void Show(const std::shared_ptr<Texture>& picture, const std::string& text);

  Child<Image> robot_img{this, "robot_img"};
  Child<Label> rank{this, "rank"};
  Child<Object> add_img{this, "add_img"};
  Child<Object> border{this, "border"};
  Child<Object> offer_badge{this, "offer_badge"};
  Child<Label> offer_discount{this, "offer_discount"};
  Child<Object> quest_img{this, "quest_img"};
};
