#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/tagteam/popups/discount_tag.h"
#include "game/tagteam/tag_healing.h"

/// Heals wounded robots of the roster for cash: those that the player chooses, or all of them for less. While it is
/// open nobody heals by himself.
class TagPaidHeathPopup final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  /// Also for the back key.
  void OnCloseButtonClicked();

  void Start() override;

 private:
  void ShowRobots();
  /// Who is chosen, and well robots can't be any more.
  void UpdateTeam();
  void ShowPrices();
  Object& CardOf(size_t robot) const;
  std::vector<std::string> SelectedRobots() const;
  void OnSelectedRobotPurchaseButtonClicked();
  void OnAllRobotPurchaseClicked();
  void Buy(const std::vector<std::string>& robots, int price, bool areAll);

  TagHealing m_healing;
  std::vector<std::string> m_robots;  // in the order of the cards
  Ref<Object> m_pack;                 // the layout for so many

  Child<Object> popup_bg{this, "popup_bg"};
  Child<Button> heal_selected{this, "heal_selected_pricing_section"};
  Child<Label> heal_selected_caption{this, "heal_selected_caption"};
  Child<Label> selected_cost_text{this, "selected_cost_text"};
  Child<Object> heal_all{this, "heal_all_pricing_section"};
  Child<DiscountTag> heal_all_price{this, "heal_all_price"};
  Child<Button> get_now_btn{this, "get_now_btn"};
};
