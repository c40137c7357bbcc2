#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

struct CardUse;
struct GachaCard;

/// The cards that the player holds. He chooses one and uses it here, or reads where it is of use. The top bar opens it.
class GachaInventoryScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  std::string GetBackScreenName() override { return m_objPrevScreen; }

  void Start() override;

 private:
  void CreateInventoryScrollList();
  void LoadInventoryCard(Object& place, int index);
  void CallBackCardSelected(int index);
  void ShowUseButton();
  void UseBtnClicked();
  void Report(const GachaCard& card, const CardUse& use) const;
  std::shared_ptr<GachaCard> Selected() const;

  int m_ValidSelectedIndex = -1;
  static inline std::string m_objPrevScreen;  // outlasts the way to a store in a scene of its own

  Child<ScrollList> inventory_scrolllist{this, "inventory_scrolllist"};
  Child<Button> use_button{this, "use_button"};
  Child<Label> use_txt{this, "use_txt"};
  Child<Label> inventory_hint_text{this, "inventory_hint_text"};
};
