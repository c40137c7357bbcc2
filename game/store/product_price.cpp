#include "game/store/product_price.h"

#include "engine/core/text.h"
#include "game/menu/base_screen.h"
#include "game/state/catalogue/in_app_data.h"

std::string PriceOfProduct(const std::string& productId, size_t fewestPrices) {
  const InAppData& store = InAppData::Instance();
  const std::string price = store.getPrice(productId);
  const std::string_view shown = store.m_OnlinePrice.size() < fewestPrices ? "" : Trimmed(price);
  return shown.empty() ? BaseScreen::GetValueText("buy_text") : std::string(shown);
}
