#pragma once
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// The quest of the roster screen: a robot, and the challenge in which the player wins it.
class TagQuestPopup final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 private:
  Child<Image> robot_img{this, "robot_img"};
  Child<Label> rank{this, "rank"};
  Child<Label> robot_name{this, "robot_name"};
  Child<Label> pack_description{this, "pack_description"};
};
