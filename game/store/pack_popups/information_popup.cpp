#include "game/store/pack_popups/information_popup.h"

#include "game/store/free_currency.h"
#include "game/store/lasting_goods.h"
#include "game/store/product_price.h"

static const auto s_class =
    RegisterComponent<InformationPopup>().Operation("HandleBackKey", &InformationPopup::HandleBackKey);

void InformationPopup::Created() {
  m_objCloseButton->clicked.Add([this](Control&) { HandleBackKey(); });
}

void InformationPopup::ShowScreen(int place, int section) {
  object->SetActive(true);
  ChangSpriteTextObject();
  const InAppData& store = InAppData::Instance();
  const auto row = static_cast<size_t>(place);
  if (static_cast<eInAppScreen>(section) == eInAppScreen::free_coins_cash_selector) {
    Show(store.m_FreeCoinsCashData.at(row));
  } else {
    Show(store.m_NonConsumbablesDataList.at(row));
  }
}

void InformationPopup::Show(const InAppData::NonConsumableData& item) {
  ShowTexts(GetValueText(NameOf(item.m_eBatteryItem)), LastingGoods::WhatItBrings(item), GetValueText(item.m_info));
  const bool isOwned = LastingGoods::IsOwned(item);
  const std::string& id = item.m_InappID;
  ShowButton(*m_btnGetNow_Battery, *m_txtPriceBattery, GetValueText("items_purchased"),
             [this, id] { Store().Buy(id); });
  if (!isOwned) ShowPriceOfProduct(*m_txtPriceBattery->object, id);
  m_btnGetNow_Battery->SetInteractable(!isOwned);
}

void InformationPopup::Show(const InAppData::FreeCoinsCashData& source) {
  ShowTexts(GetValueText(source.m_ItemId), "", GetValueText(source.m_info));
  ShowButton(*m_btnGetNow_Free, *m_txtPriceFree, FreeCurrency::WhatToDo(source.m_eFreeCashCoins),
             [this, source] { Store().GetFreeCurrency(source); });
  m_btnGetNow_Free->SetInteractable(!FreeCurrency::IsVisited(source.m_eFreeCashCoins));
}

void InformationPopup::ShowTexts(const std::string& title, const std::string& heading, const std::string& text) {
  m_txtPackHeader->SetText(title);
  m_txtPackDescHeader->object->SetActive(!heading.empty());
  m_txtPackDescHeader->SetText(heading);
  m_txtPackDesc->SetText(text);
}

void InformationPopup::ShowButton(Button& button, Label& price, const std::string& text, std::function<void()> onTap) {
  for (Button* other : {&*m_btnGetNow_Free, &*m_btnGetNow_Battery}) other->object->SetActive(other == &button);
  price.SetText(text);
  button.clicked.Assign([this, onTap = std::move(onTap)](Control&) {
    Close();
    onTap();
  });
}
