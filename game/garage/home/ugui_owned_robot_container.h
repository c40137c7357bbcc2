#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"

class CustomRobotData;

/// One place in the garage's list of robots. A tap equips the robot: it is then the player's, and stands in the ring.
class Ugui_OwnedRobotContainer final : public Component {
 public:
  static constexpr const char* kLayout = "menuprefabs/byor/owned_robot/Ugui_OwnedRobotContainer";
  /// How the list names the built robot of a slot: "customrobot_2". Stock robots have their own names.
  static std::string EntryOfSlot(int slot);

  /// Without a name it is an empty place.
  void EnableOwnedRobotContainer(const std::string& rName);
  /// His robot is the one that fights for the player, whether the tile is marked already or not.
  bool IsEquipped() const;
  /// Reads the picture of a built robot again.
  void UpdateRobotIcon();

  void Created() override;
  void Start() override;

 private:
  void OnContainerBtnClicked();
  void Photograph();
  void EquipBuiltRobot(const CustomRobotData& robot);
  void EquipStockRobot();

  std::string robotName;

  Child<Button> ContainerBtn{this, "ContainerBtn"};
  Child<Image> Robot_Icon{this, "Robot_Icon"};
  Child<Toggle> SelectionImg{this, "SelectionImg"};
  Child<Button> RefreshBtn{this, "RefreshBtn"};
  Child<Object> EmptyContainer{this, "EmptyContainer"};
};
