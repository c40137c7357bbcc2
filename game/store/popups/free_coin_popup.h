#pragma once
#include "engine/ui/controls/button.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/store/free_currency.h"

/// Lists the ways to coins and cash without paying: a visit to the maker's videos, an advertisement, offers of others.
/// The gift in the top bar opens it.
class FreeCoinPopup final : public PopupMessageScreen, public IScreen {
 public:
  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  std::string GetBackScreenName() override { return "title_screen"; }

  /// The cross and the back key.
  void CloseFreeCoinScreen();

  void Start() override;

 private:
  void AddEntry(const FreeCurrency::Source& source);
  void LikeButtonPressed(const FreeCurrency::Source& source);

  Child<Button> m_objCloseBtn{this, "free_coin_popup_close_btn"};
  Child<Object> m_objFreeCoinList{this, "free_coin_list"};
};
