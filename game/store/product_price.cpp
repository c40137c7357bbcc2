/*
 * Finds the text for a product's price and can keep a label up to date with it. ShowPriceOfProduct
 * puts a ProductPrice on the button's label, which writes the price at once and again when the
 * billing controller reports that it has finished initializing. PriceOfProduct alone gives the
 * text of the moment.
 */
#include "game/store/product_price.h"

#include "engine/core/text.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/state/catalogue/in_app_data.h"

namespace {

/// On a label that shows a price.
class ProductPrice final : public Component {
 public:
  void Show(const std::string& productId, size_t fewestPrices) {
    m_productId = productId;
    m_fewestPrices = fewestPrices;
    Write();
  }

  // Listens only while enabled; Disabled has to take back exactly this subscription.
  void Enabled() override { IAPController::onInitializationFinish.Add(this, &ProductPrice::OnPrices); }
  void Disabled() override { IAPController::onInitializationFinish.Remove(this, &ProductPrice::OnPrices); }

 private:
  void Write() {
    // Remembered so that OnPrices can tell whether the label still shows what was written here.
    m_text = PriceOfProduct(m_productId, m_fewestPrices);
    object->Need<Label>().SetText(m_text);
  }
  void OnPrices(const std::vector<SKUDetails>&, QVIAPErrorCodes) {
    if (object->Need<Label>().Text() == m_text) Write();  // else it says something else by now, as "Purchased"
  }

  std::string m_productId, m_text;
  size_t m_fewestPrices = 0;
};

const RegisterComponent<ProductPrice> s_class;

}  // namespace

std::string PriceOfProduct(const std::string& productId, size_t fewestPrices) {
  const InAppData& store = InAppData::Instance();
  const std::string price = store.getPrice(productId);
  // With fewer online prices than asked for, the price counts as missing: 2 loaded and 3 wanted
  // give "buy_text". The view points into `price`, so the result is copied before returning.
  const std::string_view shown = store.m_OnlinePrice.size() < fewestPrices ? "" : Trimmed(price);
  return shown.empty() ? BaseScreen::GetValueText("buy_text") : std::string(shown);
}

void ShowPriceOfProduct(const Object& button, const std::string& productId, size_t fewestPrices) {
  if (const Label* label = button.GetBelow<Label>(true)) {
    // GetOrAdd reuses the component, so a second call for the same button replaces the product
    // instead of adding another listener.
    label->object->GetOrAdd<ProductPrice>()->Show(productId, fewestPrices);
  }
}
