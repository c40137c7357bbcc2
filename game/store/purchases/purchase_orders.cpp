#include "game/store/purchases/purchase_orders.h"

#include <algorithm>

#include "engine/core/members.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/menu/game_controller.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/title_offers_handler.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_json_helper.h"

namespace {

constexpr const char* kOrders = "PurchaseOrders";
constexpr const char* kDelivered = "DeliveredPurchases";
constexpr const char* kUnstored = "UnstoredPurchases";
constexpr const char* kInThisSave = "PurchasesInThisSave";  // tokens; the server's copy has them too
constexpr size_t kRemembered = 100;

template <class T>
void Remember(std::vector<T>& list, const T& item) {
  list.push_back(item);
  if (list.size() > kRemembered) list.erase(list.begin());
}

/// One by one: an order that a later version has written in another way must not keep back the others, nor its goods.
std::vector<PurchaseOrder> LoadOrders(const char* key) {
  const JsonValue saved = Json::Deserialize(CustomPlayerPref::GetString(key));
  std::vector<PurchaseOrder> orders;
  if (!saved.AsList()) return orders;
  for (const JsonValue& item : *saved.AsList()) {
    std::optional<PurchaseOrder> order = QVJsonHelper::Deserialize<PurchaseOrder>(item.ToJson());
    const std::string *productId = item["product"].AsText(), *token = item["token"].AsText();
    if (!order && productId && token) {
      order.emplace();
      order->productId = *productId;
      order->token = *token;
    }
    if (order) orders.push_back(std::move(*order));
  }
  return orders;
}

std::vector<std::string> ReadTokens(const std::string& saved) {
  return QVJsonHelper::Deserialize<std::vector<std::string>>(saved).value_or(std::vector<std::string>());
}
std::vector<std::string> TokensInThisSave() { return ReadTokens(CustomPlayerPref::GetString(kInThisSave)); }

bool Has(const std::vector<std::string>& tokens, std::string_view token) {
  return std::ranges::find(tokens, token) != tokens.end();
}

/// The product alone tells of this one.
void PromiseSilverBonus(PurchaseOrder& order) {
  const auto& bonus = CohortedInfoHandler::Instance().m_objSBPackInfo;
  if (!bonus || bonus->m_sProductID != order.productId) return;
  order.promise = ePurchasePromise::SILVER_BONUS;
  order.quantity = bonus->m_iQuantity + PackExtras::OfTier(bonus->m_sProductID);
}

/// Its controller is active, or it has the scene for itself.
bool IsStoreOpen() {
  const IGameController* controller = GameController::Instance().CurrentActiveController();
  return (controller && controller->Name() == eGameControllers::InAppController) ||
         Scenes::CurrentName() == "InappScene";
}

}  // namespace

void PurchaseOrder::Describe(Members& m) {
  m("product", productId)("token", token)("promise", promise)("store", isStoreOpen)("percent", bonusPercent);
  m("quantity", quantity)("cohorted", extras.cohortedOfferId)("cohortedBonus", extras.cohortedBonus);
  m("incremental", extras.incrementalPayout)("timed", extras.timedPayout);
  m("contextual", extras.contextualOfferKey)("contextualPercent", extras.contextualPercent);
  m("node", node);
}

void NodePack::Describe(Members& m) { m("rewards", rewards)("event", eventId)("position", position); }

PurchaseOrder PurchaseOrder::Make(const std::string& productId) {
  const bool isInStore = IsStoreOpen();
  PurchaseOrder order =
      Make(productId, isInStore ? PackExtras::Find(productId) : PackExtras::FindContextual(productId));
  const auto& popular = CohortedInfoHandler::Instance().m_objCurrMPPackInfo;
  const bool isPopular = isInStore && popular && popular->m_sProductID == productId;
  if (isPopular) order.promise = ePurchasePromise::MOST_POPULAR;
  return order;
}

PurchaseOrder PurchaseOrder::Make(const std::string& productId, const PackExtras& extras) {
  PurchaseOrder order;
  order.productId = productId;
  order.isStoreOpen = IsStoreOpen();
  order.extras = extras;
  order.node = UpperPurchases::FindNodePack(productId);

  const auto& titleOffer = TitleOffersHandler::Instance().m_objSelOffer;
  if (titleOffer && titleOffer->m_eRewardType == TitleOfferType::IAP_PACK && !order.isStoreOpen &&
      Globals::Equals(titleOffer->m_sRewardVal, productId)) {
    order.promise = ePurchasePromise::TITLE_OFFER;
    order.bonusPercent = titleOffer->m_arrDisc.ForPlayer();
  } else {
    PromiseSilverBonus(order);
  }
  return order;
}

PurchaseOrders& PurchaseOrders::Instance() {
  static PurchaseOrders instance;
  return instance;
}

PurchaseOrders::PurchaseOrders()
    : m_delivered(ReadTokens(CustomPlayerPref::GetString(kDelivered))), m_unstored(LoadOrders(kUnstored)) {
  for (PurchaseOrder& order : LoadOrders(kOrders)) {
    order.isFromThisStart = false;
    m_orders.push_back(std::move(order));
  }
  TakeUpLost();
  CustomPlayerPref::OnSaveReplaced.Add(this, &PurchaseOrders::TakeUpLost);
  QV_AsyncMultiplayer::OnUpdatePlayerSavedDataSuccessEvent.Add(
      [this](const auto&, const JsonValue& data, const std::string&) { ForgetStored(data); });
}

/// Another save has come, without these goods.
void PurchaseOrders::TakeUpLost() {
  if (m_unstored.empty()) return;
  const std::vector<std::string> tokens = TokensInThisSave();
  for (PurchaseOrder& order : m_unstored) {
    if (Has(tokens, order.token)) continue;
    std::erase(m_delivered, order.token);
    order.isReady = true;
    m_orders.push_back(order);
  }
  std::erase_if(m_unstored, [&](const PurchaseOrder& order) { return !Has(tokens, order.token); });
  Save();
}

/// An upload has come there: no other save can lack these any more.
void PurchaseOrders::ForgetStored(const JsonValue& serverSave) {
  if (m_unstored.empty()) return;
  const auto tokens = ReadTokens(CustomPlayerPref::GetPrefKeyForGameSync_StringVal(serverSave, kInThisSave));
  std::erase_if(m_unstored, [&](const PurchaseOrder& order) { return Has(tokens, order.token); });
  Save();
}

void PurchaseOrders::Save() const {
  const std::vector<PurchaseOrder> orders(m_orders.begin(), m_orders.end());
  CustomPlayerPref::SetString(kOrders, QVJsonHelper::Serialize(orders), false);
  CustomPlayerPref::SetString(kDelivered, QVJsonHelper::Serialize(m_delivered), false);
  CustomPlayerPref::SetString(kUnstored, QVJsonHelper::Serialize(m_unstored), false);
}

bool PurchaseOrders::Begin(const PurchaseOrder& order) {
  m_orders.push_back(order);
  Save();
  if (Preferences::Shared().Save()) return true;
  m_orders.pop_back();
  Save();
  return false;
}

bool PurchaseOrders::NotePaid(const std::string& productId, const std::string& token) {
  const bool isNoted = FindByToken(token) != nullptr;
  PurchaseOrder* order = isNoted ? FindByToken(token) : FindUnpaid(productId);
  const bool isNew = !order;
  if (isNew) {  // bought in another life of this save: nobody knows what was promised
    order = &m_orders.emplace_back();
    order->productId = productId;
    PromiseSilverBonus(*order);
  }
  order->token = token;
  Save();
  if (Preferences::Shared().Save()) return true;
  if (!isNoted) order->token.clear();
  if (isNew) m_orders.pop_back();
  Save();
  return false;
}

PurchaseOrder* PurchaseOrders::FindByToken(std::string_view token) {
  const auto found = std::ranges::find(m_orders, token, &PurchaseOrder::token);
  return token.empty() || found == m_orders.end() ? nullptr : &*found;
}

PurchaseOrder* PurchaseOrders::FindUnpaid(std::string_view productId) {
  const auto found = std::find_if(m_orders.rbegin(), m_orders.rend(), [productId](const PurchaseOrder& order) {
    return order.productId == productId && order.token.empty();
  });
  return found == m_orders.rend() ? nullptr : &*found;
}

void PurchaseOrders::Strike(const PurchaseOrder& order) {
  m_orders.remove_if([&order](const PurchaseOrder& other) { return &other == &order; });
  Save();
}

void PurchaseOrders::StrikeAll(std::string_view productId) {
  m_orders.remove_if([productId](const PurchaseOrder& order) { return order.productId == productId; });
  Save();
}

void PurchaseOrders::End(const PurchaseOrder& order) {
  if (!order.token.empty()) {
    Remember(m_delivered, order.token);
    Remember(m_unstored, order);
    std::vector<std::string> tokens = TokensInThisSave();
    Remember(tokens, order.token);
    CustomPlayerPref::SetString(kInThisSave, QVJsonHelper::Serialize(tokens), true);
  }
  Strike(order);
}

bool PurchaseOrders::IsDelivered(std::string_view token) const { return Has(m_delivered, token); }
