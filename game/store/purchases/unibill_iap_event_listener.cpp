#include "game/store/purchases/unibill_iap_event_listener.h"

#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/arena/in_game_controller.h"
#include "game/menu/game_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/upper_menu.h"
#include "game/online/my_face_book.h"
#include "game/plugins/billing/billing_log.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/upper_game.h"
#include "game/store/purchases/inapp_purchase_listener.h"
#include "game/store/purchases/product_delivery.h"
#include "game/store/purchases/purchase_orders.h"
#include "game/store/purchases/upper_purchases.h"
#include "game/store/upper_store.h"

static const RegisterComponent<Unibill_IAP_EventListener> s_class;

namespace {

bool s_isMenuOpen = false;

bool IsForGood(const std::string& productId) {
  return IAPController::GetQVPurchaseType(productId) == QVPurchaseType::NON_CONSUMABLE;
}

const bool s_answers = [] {
  UpperMenu::OnMenuOpened.Add([] { s_isMenuOpen = true; });
  UpperStore::IsNonConsumable = [](const std::string& productId) -> std::optional<bool> {
    return Globals::IsBillingAvailable ? std::optional(IsForGood(productId)) : std::nullopt;
  };
  return true;
}();

PurchaseOrders& Orders() { return PurchaseOrders::Instance(); }

}  // namespace

InappPurchaseListener& Unibill_IAP_EventListener::Messages() const {
  const Object& place = object->Need("inapp_purchase_listener");
  for (Component* component : place.Components()) {
    auto* listener = dynamic_cast<InappPurchaseListener*>(component);
    if (listener && listener->IsEnabled()) return *listener;
  }
  return place.Need<InappPurchaseListener>();
}

bool Unibill_IAP_EventListener::IsAwaited(const std::string& productId) {
  return InAppData::Instance().m_ProductAttemptedToBuy == productId;
}

void Unibill_IAP_EventListener::TellFailure(const std::string& productId) const {
  if (!IsAwaited(productId)) return;
  InAppData::Instance().m_ProductAttemptedToBuy.clear();
  Messages().PurchaseFailed();
}

void Unibill_IAP_EventListener::Start() {
  using Self = Unibill_IAP_EventListener;
  IAPController::onInitializationFinish.Add(this, &Self::OnBillerReady);
  IAPController::onPurchaseComplete.Add(this, &Self::OnPurchased);
  IAPController::onRestoreComplete.Add(this, &Self::OnTransactionsRestored);
  IAPController::onOpenPurchasesSent.Add(this, &Self::OnOpenPurchasesSent);
  IAPController::notePaidPurchase = [self = Ref(this)](const PurchaseDetails& purchase) {
    return self && self->NotePaid(purchase);
  };
  QVIAPManager::Initialize();
}

// ---- Prices ----

void Unibill_IAP_EventListener::OnBillerReady(const std::vector<SKUDetails>& products, QVIAPErrorCodes code) {
  BillingLog::Log("ItemCount:{0}, ErrorCode:{1}", products.size(), NameOf(code));
  hasBillerAnswered = true;
  Globals::IsBillingAvailable = !products.empty();
  if (products.empty()) return;
  InAppData& store = InAppData::Instance();
  for (const SKUDetails& product : products) {
    store.m_OnlinePrice[product.productId] = product.priceWithLocalCurrencySymbol;
    store.m_OnlinePriceInDecimal[product.productId] = product.price;
  }
  currencySymbol = products.front().priceWithLocalCurrencySymbol;
  const std::string digits = GetdigitFromString(currencySymbol);
  if (const size_t at = currencySymbol.find(digits); !digits.empty() && at != std::string::npos) {
    currencySymbol.erase(at, digits.size());
  }
}

std::string Unibill_IAP_EventListener::GetdigitFromString(std::string_view price) {
  std::string digits;
  for (const char letter : price) {
    const bool isDigit = letter >= '0' && letter <= '9';
    if (isDigit || letter == ',' || (letter == '.' && !digits.empty())) digits += letter;
  }
  return digits;
}

// ---- The store's answers ----

bool Unibill_IAP_EventListener::NotePaid(const PurchaseDetails& purchase) {
  if (Orders().IsDelivered(purchase.purchaseToken)) {
    // The store never heard that it was used up, and would not sell the product again.
    if (!IsForGood(purchase.productId)) IAPController::Consume(purchase);
    return false;
  }
  const PurchaseOrder* known = Orders().FindByToken(purchase.purchaseToken);
  if (known && known->isReady) return false;
  if (Orders().NotePaid(purchase.productId, purchase.purchaseToken)) return true;
  // The store keeps it, and sends it again at the next start.
  TellFailure(purchase.productId);
  return false;
}

void Unibill_IAP_EventListener::OnPurchased(const PurchaseDetails& purchase) {
  if (purchase.isPurchased) {
    PurchaseOrder* order = Orders().FindByToken(purchase.purchaseToken);
    if (!order) return;  // its goods were given meanwhile
    return DeliverWhenPossible(*order);
  }
  if (purchase.errCode == QVIAPErrorCodes::ITEM_ALREADY_OWNED) return OnAlreadyOwned(purchase);
  const PurchaseOrder* order = Orders().FindUnpaid(purchase.productId);
  const bool isRefused = purchase.errCode != QVIAPErrorCodes::PURCHASE_DETAILS_ARE_NOT_VALID;
  if (order && isRefused && purchase.purchaseToken.empty()) Orders().Strike(*order);
  TellFailure(purchase.productId);
}

/// He has paid for it before, and the goods never came.
void Unibill_IAP_EventListener::OnAlreadyOwned(const PurchaseDetails& purchase) {
  const std::string& id = purchase.productId;
  PurchaseOrder* order = Orders().FindUnpaid(id);
  if (IsForGood(id) && order && !InAppData::Instance().IsAlreadyRestored(id)) {
    const auto owned = IAPManager::IsProductAlreadyPurchased(id, QVPurchaseType::NON_CONSUMABLE);
    if (owned) order->token = owned->purchaseToken;
    return DeliverWhenPossible(*order);
  }
  if (order) Orders().Strike(*order);  // this time he did not pay
  if (IsForGood(id)) return TellFailure(id);
  m_productAskedAgain = id;
  IAPController::RequestOpenPurchases();
}

void Unibill_IAP_EventListener::OnOpenPurchasesSent(const std::optional<Purchases>& owned) {
  const std::string askedAgain = std::exchange(m_productAskedAgain, "");
  const bool hasCome = std::ranges::any_of(Orders().All(), [&](const PurchaseOrder& order) {
    return order.productId == askedAgain && !order.token.empty();
  });
  if (!askedAgain.empty() && !hasCome) TellFailure(askedAgain);
  if (!owned) return;

  std::vector<const PurchaseOrder*> unpaid;
  for (PurchaseOrder& order : Orders().All()) {
    if (order.isFromThisStart) continue;
    const auto purchase = owned->find(order.productId);
    const bool isOwned =
        purchase != owned->end() && (order.token.empty() || order.token == purchase->second.purchaseToken);
    if (IsForGood(order.productId)) {
      if (isOwned) order.token = purchase->second.purchaseToken;
      order.isReady = isOwned;
      if (!isOwned) unpaid.push_back(&order);
    } else if (!isOwned) {  // else it comes as if it was just bought
      order.isReady = !order.token.empty();
      if (!order.isReady) unpaid.push_back(&order);
    }
  }
  for (const PurchaseOrder* order : unpaid) Orders().Strike(*order);
  DeliverReady();
}

void Unibill_IAP_EventListener::OnTransactionsRestored(const std::optional<Purchases>& owned) {
  int count = 0;
  bool hasFailed = !owned;
  for (const auto& [id, purchase] : owned.value_or(Purchases())) {
    const bool isForGood = purchase.skuDetails && purchase.skuDetails->purchaseType == QVPurchaseType::NON_CONSUMABLE;
    if (!isForGood || InAppData::Instance().IsAlreadyRestored(id)) continue;
    const bool isNoted = Orders().NotePaid(id, purchase.purchaseToken);
    PurchaseOrder* order = isNoted ? Orders().FindByToken(purchase.purchaseToken) : nullptr;
    if (order && Deliver(*order)) {
      ++count;
    } else {
      hasFailed = true;
    }
  }
  // What did not come this time may come the next time.
  Messages().RestoreEnded(hasFailed && count == 0 ? std::nullopt : std::optional(count));
  bRestorePressed = false;
}

// ---- The goods ----

bool Unibill_IAP_EventListener::CanDeliver() {
  if (PopupMessageScreen::IsAsking()) return false;
  // Until the menu has opened, a login can still bring another save.
  return s_isMenuOpen && PricingPlugin::Instance()->IsInitialized() && UpperMenu::IsDownloadComplete() &&
         !UpperGame::IsSaveToComeBack() && Scenes::CurrentName() != "Loading" && !FindComponent<InGameController>(true);
}

void Unibill_IAP_EventListener::DeliverWhenPossible(PurchaseOrder& order) {
  const std::string id = order.productId;
  order.isReady = true;
  DeliverReady();
  // What it brings, or the save, is still on its way. He need not stand there.
  if (IsAwaited(id) && !PopupMessageScreen::IsAsking()) Messages().PurchaseWaits();
}

void Unibill_IAP_EventListener::DeliverReady() {
  for (;;) {
    const auto next = std::ranges::find_if(Orders().All(), &PurchaseOrder::isReady);
    if (next == Orders().All().end() || !CanDeliver()) return;
    Deliver(*next);
  }
}

bool Unibill_IAP_EventListener::Deliver(PurchaseOrder& order) {
  const std::string id = order.productId;
  ProductDelivery delivery(order, bRestorePressed, {.reportsExtras = Messages().ReportsExtras()});
  Globals::bIsRobotDuplicated = false;
  bool isGiven = false;
  {
    const Preferences::Hold together(Preferences::Shared());
    Guarded("delivering a purchase", [&] { isGiven = delivery.Give(); });
    if (isGiven) {
      Globals::gIsPremiumUser = true;
      Orders().End(order);
      if (IsForGood(id)) {
        InAppData::Instance().UpdateNCPurchases(id);
        Orders().StrikeAll(id);  // tries of which nobody knew whether they were paid: they were this purchase
      }
    }
  }
  if (!isGiven) {
    order.isReady = false;
    if (!bRestorePressed) TellFailure(id);
    return false;
  }
  if (!Preferences::Shared().Save()) LogWarning("The goods of {} can't be saved yet; they will come again", id);
  Globals::gChartboostEnable = false;
  if (IGameController* controller = GameController::Instance().CurrentActiveController()) {
    controller->UpdateBatteryImage();
    controller->UpdateUserDataOnScreen();
  }
  delivery.Report();
  MyFaceBook::LogPurchase(1, id, id, "USD", ProductDelivery::PriceInDollars(id));
  UpperPurchases::OnDelivered(id);
  UpperGame::UploadProgressionData();  // the store has forgotten it, so another device finds it only there
  if (IsAwaited(id)) InAppData::Instance().m_ProductAttemptedToBuy.clear();
  if (!bRestorePressed) Messages().PurchasedSucceeded(id, delivery.DuplicateCount());
  return true;
}
