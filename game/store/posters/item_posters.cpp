// What is bought for good, boosts, and currency for a visit or a video.
#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/popup_type.h"
#include "game/state/labels/globals_labels.h"
#include "game/store/free_currency.h"
#include "game/store/lasting_goods.h"
#include "game/store/posters/poster_frame.h"
#include "game/store/posters/posters.h"
#include "game/store/product_price.h"
#include "game/store/screen/in_app_screen.h"

namespace {

std::string Text(const std::string& key) { return BaseScreen::GetValueText(key); }

/// Their pictures end in the row's number.
constexpr const char* kBatteries = "battery_posters/battery_poster";
constexpr const char* kBoosts = "extrapack_posters/boostpack_poster";
constexpr const char* kFree = "freecoinscash_poster/freecoinscash_poster";

const ContentQuestions s_questions([](ContentCheck& check) {
  const auto wants = [&check](const std::string& layout) { check.WantsAsset<Template>("menuprefabs/inapp/" + layout); };
  for (const char* layout : {"batterybase_posterbg", "boostpackbase_posterbg", "freecoinscashbase_posterbg",
                             "hot_selling_tag", "new_item_tag"}) {
    wants(layout);
  }
  const InAppData& store = InAppData::Instance();
  for (const auto& item : store.m_BatteryDataList) wants(kBatteries + std::to_string(item.m_index));
  for (const auto& pack : store.m_BoostPackDataList) wants(kBoosts + std::to_string(pack.m_index));
  for (size_t row = 1; row < store.m_FreeCoinsCashData.size(); ++row) wants(kFree + std::to_string(row));
});

template <class Row>
int PlaceIn(const std::vector<Row>& rows, int index) {
  return static_cast<int>(std::ranges::find(rows, index, &Row::m_index) - rows.begin());
}

}  // namespace

Object* Posters::Make(InAppScreen& screen, const InAppData::NonConsumableData& item) {
  PosterFrame frame("batterybase_posterbg", kBatteries + std::to_string(item.m_index));
  if (!frame) return nullptr;
  const std::string& id = item.m_InappID;
  frame.SetTitle(Text(NameOf(item.m_eBatteryItem)));
  frame.SetText("Quantity", LastingGoods::WhatItBrings(item));
  frame.SetInformation(screen, ePopupType::INFORMATION_POPUP,
                       PlaceIn(InAppData::Instance().m_NonConsumbablesDataList, item.m_index));
  frame.SetButton("BatteryBuyButton", item.m_index, PriceOfProduct(id), [&screen, id] { screen.Buy(id); });
  if (LastingGoods::IsOwned(item)) frame.ShowAsBought();
  if (item.m_bIsOnDiscount) frame.AddTag("discount_tag", item.m_strDiscountText);
  if (item.m_bIsHotSelling) frame.AddTag("hot_selling_tag", Text("hot_selling_text"));
  if (item.m_bIsNewItem) frame.AddTag("new_item_tag", Text("new_item_text"));
  return frame.poster;
}

Object* Posters::Make(InAppScreen& screen, const InAppData::BoostPackData& pack) {
  PosterFrame frame("boostpackbase_posterbg", kBoosts + std::to_string(pack.m_index));
  if (!frame) return nullptr;
  const std::string& id = pack.m_InappID;
  frame.SetTitle(Text(NameOf(pack.m_eExtraPackItem)));
  frame.SetText("Quantity", Globals::GetQuantityText(pack.m_iQuantity));
  frame.poster->Need("offer_section").SetActive(pack.m_bIsOnDiscount);
  frame.SetText("more_txt", pack.m_strDiscountText);
  frame.SetInformation(screen, ePopupType::INFO_POPUP_STARTERPACK_STORE, pack.m_index);
  frame.SetButton("ExtraPackBuyButton", pack.m_index, PriceOfProduct(id), [&screen, id] { screen.Buy(id); });
  return frame.poster;
}

Object* Posters::Make(InAppScreen& screen, const InAppData::FreeCoinsCashData& source) {
  using enum eFreeCashCoins;
  PosterFrame frame("freecoinscashbase_posterbg", kFree + std::to_string(source.m_index));
  if (!frame) return nullptr;
  const bool isOfferwall = source.m_eFreeCashCoins == OFFER_WALL;
  frame.SetTitle(Text(source.m_ItemId));
  // How much the offers of others bring is up to them.
  frame.poster->Need("freecoinscash_gradient").SetActive(!isOfferwall);
  const bool isCash = source.m_eRewardType == RewardType::CASH_REWARD;
  frame.Add(std::string("freecoinscash_poster/") + (isCash ? "free_cash_item" : "free_coins_item"), "CoinCashPos");
  frame.SetText("Quantity", std::to_string(source.m_iQuantity));
  frame.SetInformation(screen, ePopupType::INFORMATION_POPUP, source.m_index);
  frame.SetButton("freecoinscashButton", source.m_index, FreeCurrency::WhatToDo(source.m_eFreeCashCoins),
                  [&screen, source] { screen.GetFreeCurrency(source); });
  if (FreeCurrency::IsVisited(source.m_eFreeCashCoins)) frame.CloseButton();
  return frame.poster;
}
