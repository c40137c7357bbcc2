#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/popup_type.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/store/pack_popups/store_popup.h"

/// Tells what something in the store does that is bought for good, or how currency can be had without paying, and
/// sells or gives it.
class InformationPopup final : public StorePopup<ePopupType::INFORMATION_POPUP> {
 public:
  void ShowScreen(int place, int section) override;
  void Created() override;

 private:
  void Show(const InAppData::NonConsumableData& item);
  void Show(const InAppData::FreeCoinsCashData& source);
  void ShowTexts(const std::string& title, const std::string& heading, const std::string& text);
  void ShowButton(Button& button, Label& price, const std::string& text, std::function<void()> onTap);

  Child<Label> m_txtPackHeader{this, "pack_header_text"};
  Child<Label> m_txtPackDescHeader{this, "pack_description_heading"};
  Child<Label> m_txtPackDesc{this, "pack_description"};
  Child<Button> m_btnGetNow_Free{this, "BuyButtonFree"};
  Child<Label> m_txtPriceFree{this, "Price_Free"};
  Child<Button> m_btnGetNow_Battery{this, "BuyButtonBattery"};
  Child<Label> m_txtPriceBattery{this, "Price_Battery"};
  Child<Button> m_objCloseButton{this, "popup_close_btn"};
};
