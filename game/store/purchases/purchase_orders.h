#pragma once
#include <list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_names.h"
#include "game/store/offers/pack_extras.h"
#include "game/store/purchases/upper_purchases.h"

class JsonValue;
class Members;

/// What decides about the goods besides the product.
NAMED_ENUM(ePurchasePromise, NONE, TITLE_OFFER, MOST_POPULAR, SILVER_BONUS)

/// One purchase from the tap on the price to the goods, with all that the player was promised then. Delivery reads
/// nothing else: offers may have ended until it comes.
struct PurchaseOrder {
  /// What holds for the product now.
  static PurchaseOrder Make(const std::string& productId);
  /// With the extras that the player saw when he tapped.
  static PurchaseOrder Make(const std::string& productId, const PackExtras& extras);

  std::string productId;
  std::string token;  ///< of the purchase in the phone's store; empty until it is paid
  ePurchasePromise promise = ePurchasePromise::NONE;
  bool isStoreOpen = false;
  int bonusPercent = 0;  ///< of the title offer
  int quantity = 0;      ///< coins of the silver bonus
  PackExtras extras;
  NodePack node;  ///< of the reward track
  void Describe(Members& m);

  // These are not saved.
  bool isFromThisStart = true;
  bool isReady = false;  ///< consumed, if it must be: the goods can come
};

/// The purchases that are under way, in the save of this device and not in the server's copy. They outlive a kill at
/// any moment: see unibill_iap_event_listener.h for the way of an order. Main thread only.
///
/// So they do when a newer save of another device takes this one's place, which may have got goods that the server
/// never saw: each save knows whose goods are in it, and what the new one lacks comes again.
class PurchaseOrders {
 public:
  static PurchaseOrders& Instance();

  // Both also write the disk. False: it refuses, and the order is as it was before; then nobody may pay or consume.
  bool Begin(const PurchaseOrder& order);
  /// Notes the token in the newest order of the product that has none, or in a new one.
  bool NotePaid(const std::string& productId, const std::string& token);

  /// Null when there is none.
  PurchaseOrder* FindByToken(std::string_view token);
  /// The newest one that isn't paid, or null.
  PurchaseOrder* FindUnpaid(std::string_view productId);
  std::list<PurchaseOrder>& All() { return m_orders; }

  /// The store has refused it.
  void Strike(const PurchaseOrder& order);
  void StrikeAll(std::string_view productId);
  /// The goods are given. Belongs under the same `Preferences::Hold` as these.
  void End(const PurchaseOrder& order);
  /// One of the last hundred tokens whose goods were given.
  bool IsDelivered(std::string_view token) const;

 private:
  PurchaseOrders();
  void Save() const;
  void TakeUpLost();
  void ForgetStored(const JsonValue& serverSave);

  std::list<PurchaseOrder> m_orders;  // oldest first
  std::vector<std::string> m_delivered;
  std::vector<PurchaseOrder> m_unstored;  // delivered, and the server's copy of the save may lack the goods
};
