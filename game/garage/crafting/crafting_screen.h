#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/garage/crafting/crafting_preview.h"
#include "game/garage/parts/part_key.h"
#include "game/garage/parts/ugui_part_container.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// The player makes a part of a robot from its cores and steel: he chooses the robot, the part of the body and the
/// grade, and sees what he has of each. The part goes to his own ones, for the parts store.
class CraftingScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  std::string GetBackScreenName() override;
  int GetIndex() override { return -1; }
  int GetSubIndex() override { return -1; }

  void Start() override;

 private:
  void CreateRobotCoresScrollList();
  void OnChosen(Control& button, const PartKey& choice);
  void UpdatePartDetails();
  void ShowPrices();
  void CallbackBuyBtnClicked();
  void PlaySuccess();

  PartKey m_selected;

  Child<ScrollList> robot_core_scrollist{this, "robot_core_scrollist"};
  Child<CraftingPreview> m_preview{this, "Crafting"};
  Child<Label> part_name{this, "part_name"};
  Child<Object> details{this, "details"};
  Child<Ugui_PartContainer> part_league{this, "part_league"};  // it gets the name of what it shows
  Child<Label> star_val{this, "star_val"};
  Child<Label> max_val{this, "max_val"};
  Child<Toggle> info_button{this, "info_button"};
  Child<Label> metal_grade_heading{this, "metal_grade_heading"};
  Child<Label> elemental_grade_heading{this, "elemental_grade_heading"};
  Child<Label> gather_text{this, "gather_text"};
  Child<Label> cost_in_cores{this, "cost_in_cores"};
  Child<Label> cost_in_steel{this, "cost_in_steel"};
  Child<Button> buy_btn{this, "buy_btn"};
  Child<Object> purchase_success{this, "purchase_success"};
};
