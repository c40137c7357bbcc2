/*
 * Runs purchases between the game and the billing client and remembers products and lasting
 * purchases across starts. Initialize reads the stored records, hooks up the client's events and
 * starts it; the product list that comes back is stored, announced and followed by a query for
 * open purchases. A purchase passes Begin, goes to the client, and returns through
 * OnPurchasesComplete, which sorts it into success or failure; both normally end in
 * ReportPurchase, which tells the game. The state is global to this code and has no locks, so
 * calls and answers belong on one thread.
 */
#include "game/plugins/billing/iap_manager.h"

#include "game/plugins/billing/billing_log.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/plugins/billing/native_code_impl.h"
#include "game/plugins/billing/qv_billing_client.h"
#include "game/utils/object_storage.h"
#include "game/utils/util.h"

namespace {

/// What the device remembers: the records of all starts, by product.
template <class T>
class Cache {
 public:
  explicit Cache(const char* fileName) : m_fileName(fileName) {}
  void Read() {
    // A file that can't be read, as at the very first start, gives an empty map.
    m_records = Util::ReadObjectFromStorage<T>(Path()).value_or(std::map<std::string, T>());
    BillingLog::Log("Saved {0}:{1}", m_fileName, m_records.size());
  }
  // Merges by product: a newer record replaces the old one and the others stay. The whole map is
  // written each time, so Read must have run before, or the file would keep only the new records.
  void Put(const std::map<std::string, T>& records) {
    for (const auto& [id, record] : records) m_records[id] = record;
    Util::WriteObjectToStorage(m_records, Path());
  }
  std::optional<T> Find(const std::string& productId) const {
    const auto found = m_records.find(productId);
    return found == m_records.end() ? std::nullopt : std::optional(found->second);
  }
  const std::map<std::string, T>& All() const { return m_records; }

 private:
  std::string Path() const { return Util::CombinePersistancePath(std::string("QVBillingData/") + m_fileName); }

  const char* m_fileName;
  std::map<std::string, T> m_records;
};

Cache<SKUDetails> s_purchasableItems("SKUDetails.bin");
Cache<PurchaseDetails> s_purchasedItems("temp.bin");
// Filled by AddQueriedItemToDict alone; Initialize doesn't put its products here.
ProductTypes s_queriedItems;
IAPManager::SubscriptionGroups s_subscriptionGroups;
bool s_isStarted = false;
bool s_hasProducts = false;          // of this start
// Empty when no purchase is waiting. It holds a single product, so a second purchase begun
// meanwhile takes the place of the first.
std::string s_productUnderPurchase;  // whose answer has not come

// ---- The end of a purchase ----

void ReportPurchase(PurchaseDetails purchase) {
  // Cleared before the event, so a handler may start the next purchase at once without having it
  // wiped out here. The comparison keeps a waiting purchase in place when the store reports
  // another product.
  if (purchase.productId == s_productUnderPurchase) s_productUnderPurchase.clear();
  purchase.skuDetails = IAPManager::GetItem(purchase.productId);
  // Only a paid purchase whose price is known adds to the amount spent; a failed one goes straight
  // to the event.
  if (purchase.skuDetails && purchase.isPurchased) {
    IAPController::SetIAPAmountSpent(Util::ConvertStringToDouble(purchase.skuDetails->price),
                                     purchase.skuDetails->priceCurrencyCode);
  }
  IAPController::onPurchaseComplete(purchase);
}

void OnPurchaseFailed(PurchaseDetails purchase, const char* message, QVIAPErrorCodes code) {
  BillingLog::Log("Product Id:{0}, Error Msg:{1}", purchase.productId, message);
  purchase.isPurchased = false;
  purchase.errorMsg = message;
  purchase.errCode = code;
  ReportPurchase(purchase);
}

// Lets the game note a paid purchase first, then either keeps it or consumes it, and reports it
// last.
void OnPurchaseSuccess(const PurchaseDetails& purchase) {
  BillingLog::Log("ItemDetails:{0}", purchase.productId);
  // Comes before consuming, because a consumed purchase isn't sent again by the store. On false
  // nothing is consumed, stored or reported; only the waiting mark goes, if it was for this
  // product.
  if (!IAPController::notePaidPurchase(purchase)) {
    if (purchase.productId == s_productUnderPurchase) s_productUnderPurchase.clear();
    return;
  }
  // Whatever isn't one of these two is consumed, NONE included.
  if (purchase.purchaseType == QVPurchaseType::NON_CONSUMABLE ||
      purchase.purchaseType == QVPurchaseType::SUBSCRIPTION) {
    // Stored before it is reported, so that a handler can already find it with GetPurchaseDetails.
    s_purchasedItems.Put({{purchase.productId, purchase}});
    return ReportPurchase(purchase);
  }
  // The callback keeps its own copy, since the answer may come after this reference has ended. The
  // game is given that copy; the consumed record only serves to check the product.
  QVBillingClient::ConsumeItem(
      purchase.productId, purchase.purchaseToken, [purchase](const PurchaseDetails& consumed, bool isConsumed) {
        if (isConsumed && consumed.productId == purchase.productId) {
          return ReportPurchase(purchase);
        }
        OnPurchaseFailed(purchase, "Failed in Consume Product", QVIAPErrorCodes::PURCHASED_FAILED);
      });
}

// ---- The store's answers ----

void OnPurchasesComplete(const Purchases& purchases) {
  // An empty answer while a purchase waits means that its outcome is unknown, so the waiting
  // product is reported with the code for that. With nothing waiting, an empty answer passes
  // through without effect.
  if (purchases.empty() && !s_productUnderPurchase.empty()) {
    PurchaseDetails unknown;
    unknown.productId = s_productUnderPurchase;
    return OnPurchaseFailed(unknown, "The answer can't be read", QVIAPErrorCodes::PURCHASE_DETAILS_ARE_NOT_VALID);
  }
  // Each entry is a copy, so the type can be filled in from the game's own list although the map
  // is const.
  for (auto [id, purchase] : purchases) {
    purchase.purchaseType = IAPManager::GetQVPurchaseType(id);
    // The token is what a purchase is consumed by, so one that counts as paid but has none can't
    // go the way of success.
    if (purchase.isPurchased && purchase.purchaseToken.empty()) {
      OnPurchaseFailed(purchase, "It has no token", QVIAPErrorCodes::PURCHASE_DETAILS_ARE_NOT_VALID);
    } else if (purchase.isPurchased) {
      OnPurchaseSuccess(purchase);
    } else {
      // Only ITEM_ALREADY_OWNED keeps its code. NETWORK_NOT_CONNECTED, for example, reaches the
      // game as PURCHASED_FAILED.
      const bool isOwned = purchase.errCode == QVIAPErrorCodes::ITEM_ALREADY_OWNED;
      OnPurchaseFailed(purchase, "Purchase Failed", isOwned ? purchase.errCode : QVIAPErrorCodes::PURCHASED_FAILED);
    }
  }
}

void OnProducts(const std::vector<SKUDetails>& list) {
  BillingLog::Log("TotalItemQueried:{0}", list.size());
  ProductDetails products;
  for (SKUDetails details : list) {
    // Set before the records are stored, because QueryAlreadyPurchasedItems later takes the type
    // from them.
    details.purchaseType = IAPManager::GetQVPurchaseType(details.productId);
    products[details.productId] = details;
  }
  s_purchasableItems.Put(products);
  // Only the first list of a start is announced this way, with all remembered products; the event
  // after it carries just the new list. With five products stored and three in the list, the
  // handlers get five and three.
  if (!s_hasProducts) {
    IAPController::onInitializationFinish(IAPManager::GetAllPurchableItems(), QVIAPErrorCodes::NONE);
    s_hasProducts = true;
  }
  IAPController::onSKUQueryCompleteCallback(products);
  // Asked for last, when the product details are stored, since ReportPurchase needs them for the
  // price.
  IAPManager::QueryOpenPurchases();
}

void OnSetupFinished(BillingResponse response, const std::string&) {
  const bool hasFailed = response == BillingResponse::ERROR_IN_INITIALIZATION;
  // The remembered products go out even after a failure. Every response other than
  // ERROR_IN_INITIALIZATION counts as success here.
  IAPController::onInitializationFinish(
      IAPManager::GetAllPurchableItems(),
      hasFailed ? QVIAPErrorCodes::CRITICAL_INITIALIZATION_ERROR : QVIAPErrorCodes::NONE);
}

const std::map<std::string, int>* FindSubscriptionGroup(const std::string& productId) {
  // The first group with the product wins. The pointer leads into s_subscriptionGroups, so it
  // holds only until Initialize replaces the groups.
  const auto found = std::ranges::find_if(s_subscriptionGroups, [&](auto& group) { return group.contains(productId); });
  return found == s_subscriptionGroups.end() ? nullptr : &*found;
}

/// False, and the purchase has failed, for a product that the store never told of.
bool Begin(const std::string& productId) {
  // Marked before the check, so that the failure below clears the mark again through
  // ReportPurchase.
  s_productUnderPurchase = productId;
  if (s_purchasableItems.Find(productId)) return true;
  PurchaseDetails unknown;
  unknown.productId = productId;
  OnPurchaseFailed(unknown, "Item Info Not Exist In Cache", QVIAPErrorCodes::PURCHASED_FAILED);
  return false;
}

}  // namespace

void IAPManager::Initialize(const ProductTypes& products, SubscriptionGroups groups) {
  s_isStarted = true;
  s_hasProducts = false;
  // Both files are read before the client can answer, because storing an answer rewrites the whole
  // file.
  s_purchasableItems.Read();
  s_purchasedItems.Read();
  s_subscriptionGroups = std::move(groups);
  // Assign puts one handler in place of the last, so another Initialize doesn't make answers count
  // twice.
  QVBillingClient::onBillingSetupFinished.Assign(&OnSetupFinished);
  QVBillingClient::onSKUQueryComplete.Assign(&OnProducts);
  QVBillingClient::onPurchasesComplete.Assign(&OnPurchasesComplete);
  QVBillingClient::Initialize(products);
}

// ---- Products ----

std::optional<SKUDetails> IAPManager::GetItem(const std::string& productId) {
  return s_purchasableItems.Find(productId);
}

std::vector<SKUDetails> IAPManager::GetAllPurchableItems() {
  std::vector<SKUDetails> items;
  // The order is that of the product ids, not of the store or of prices.
  for (const auto& [id, details] : s_purchasableItems.All()) items.push_back(details);
  return items;
}

QVPurchaseType IAPManager::GetQVPurchaseType(const std::string& productId) {
  const auto found = s_queriedItems.find(productId);
  if (found != s_queriedItems.end()) return found->second;
  BillingLog::Log("Item Not Queried from game:{0}", productId);
  // A product that the game never listed is treated as consumable, so a paid one will be consumed.
  return QVPurchaseType::CONSUMABLE;
}

void IAPManager::AddQueriedItemToDict(const ProductTypes& products) {
  // A type given later replaces the earlier one.
  for (const auto& [id, type] : products) s_queriedItems[id] = type;
}

// ---- Purchases ----

void IAPManager::PurchaseItem(const std::string& productId, QVPurchaseType type) {
  BillingLog::Log("Start Purchasing Item:{0}", productId);
  if (Begin(productId)) QVBillingClient::PurchaseItem(productId, type);
}

bool IAPManager::IsExistInSubscriptionGroup(const std::string& productId) {
  return FindSubscriptionGroup(productId) != nullptr;
}

void IAPManager::UpgradeOrDowngradeSubscription(const std::string& productId, QVProrationType proration) {
  BillingLog::Log("Called for Item:{0}, prorationType:{1}", productId, NameOf(proration));
  if (!Begin(productId)) return;
  // The client is given the name of the value, so DEFAULT has to become a real choice first.
  if (proration == QVProrationType::DEFAULT) proration = QVProrationType::IMMEDIATE_WITH_TIME_PRORATION;
  if (const auto* group = FindSubscriptionGroup(productId)) {
    // Looks for another member of the group that the player holds and replaces that one. With
    // {"basic", "gold"} and "basic" held, buying "gold" replaces "basic"; the number beside each
    // id plays no part.
    for (const auto& [other, number] : *group) {
      if (other == productId) continue;
      const auto purchase = IsProductAlreadyPurchased(other, QVPurchaseType::SUBSCRIPTION);
      if (!purchase || !purchase->isPurchased) continue;
      return QVBillingClient::UpgradeOrDowngradeSubscription(productId, other, NameOf(proration));
    }
  }
  // With nothing to replace, it is an ordinary purchase of a subscription.
  QVBillingClient::PurchaseItem(productId, QVPurchaseType::SUBSCRIPTION);
}

void IAPManager::ConsumeProductId(const PurchaseDetails& purchase) {
  QVBillingClient::ConsumeItem(purchase.productId, purchase.purchaseToken, [](const PurchaseDetails&, bool) {});
}

// ---- What the player has ----

void IAPManager::QueryAlreadyPurchasedItems() {
  QVBillingClient::RestoreAlreadyPurchasedItems([](bool isError) {
    std::optional<Purchases> purchases = QVBillingClient::GetAllPurchasedItems();
    // An error with an empty list means unknown, not that the player has nothing. An error with
    // entries still passes them on.
    if (isError && purchases && purchases->empty()) purchases.reset();
    if (purchases) {
      for (auto& [id, purchase] : *purchases) {
        purchase.skuDetails = GetItem(id);
        // Without stored details the type stays as the client gave it.
        if (purchase.skuDetails) purchase.purchaseType = purchase.skuDetails->purchaseType;
      }
    }
    IAPController::onRestoreComplete(purchases);
  });
}

void IAPManager::QueryOpenPurchases() {
  QVBillingClient::RestoreAlreadyPurchasedItems([](bool isError) {
    // Stricter than the query above: any error makes the whole answer unknown, even if there are
    // entries.
    IAPController::onOpenPurchasesSent(isError ? std::nullopt : QVBillingClient::GetAllPurchasedItems());
  });
}

std::optional<PurchaseDetails> IAPManager::IsProductAlreadyPurchased(const std::string& productId,
                                                                     QVPurchaseType type) {
  // Before Initialize the answer is nothing, which doesn't mean that the product isn't owned.
  if (!s_isStarted) return {};
  std::optional<PurchaseDetails> purchase = NativeCodeImpl::IsItemAlreadyPurchased(productId, type);
  // The type is the one the caller asked with, not one that was looked up.
  if (purchase) purchase->purchaseType = type;
  return purchase;
}

void IAPManager::IsProductAlreadyPurchasedWithRestore(
    const std::string& productId, QVPurchaseType type,
    std::function<void(const std::optional<PurchaseDetails>&)> callback) {
  // The callback runs even if the restore failed, and then tells what the phone's side knows. The
  // arguments are copied because the answer may come later.
  QVBillingClient::RestoreAlreadyPurchasedItems(
      [productId, type, callback](bool) { callback(IsProductAlreadyPurchased(productId, type)); });
}

std::optional<PurchaseDetails> IAPManager::GetPurchaseDetails(const std::string& productId) {
  // Finds only what OnPurchaseSuccess stored, so a consumable isn't found here.
  return s_purchasedItems.Find(productId);
}
