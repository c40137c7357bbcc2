#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"
#include "game/menu/popup_manager.h"

/// Announces something on the home screen: what is new, an event, an offer of the store. Which one, the
/// `PromotionEventManager` knows; the popup's index in the queue is its kind. It leads to what it tells of.
class PromotionEventPopup final : public PopUpBase, public IScreen {
 public:
  void ShowPopup(ePopupType type, int index, int subIndex) override;
  /// The next one of that kind. It counts as shown from now on.
  void ShowScreen(int kind, int subIndex) override;
  void HideScreen() override;
  /// Closes it; the next one of its kind follows.
  void HandleBackKey();

  void Start() override;

 private:
  void ParseAndAddPromoDescText(const std::string& text);
  Object* AddToList(const char* layout);
  void OnContinueBtn();
  void GoToStore() const;

  ePromotionPopup m_CurrentPromotionType = ePromotionPopup::WHATS_NEW_UPDATE;
  std::string m_storePlace;  ///< "NAV_GOLD" and the like

  Child<Label> m_objHeaderText{this, "header"};
  Child<Button> m_objContinueBtn{this, "continue_btn"};
  Child<Label> m_objConitnueText{this, "continue_label"};
  Child<Button> m_objCloseBtn{this, "popup_close_btn"};
  Child<ScrollList> m_objScrollList{this, "scroll_list"};
};
