#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "game/plugins/billing/billing_records.h"

class InappPurchaseListener;
struct PurchaseOrder;

/// Leads each purchase from the store's answer to its goods, and sees to it that what was paid is given exactly once.
/// An order is on the disk
///  - before the store is asked: `InappPurchase::BuyProduct`;
///  - with its token, before a purchase is consumed, after which the store forgets it: `NotePaid`;
///  - until its goods are, which ends it: `Deliver`.
/// At the next start `OnOpenPurchasesSent` compares the orders that are left with what the store says. It stands on the
/// billing client's object as long as the program runs.
class Unibill_IAP_EventListener final : public Component {
 public:
  /// The player brings his purchases back.
  static inline bool bRestorePressed = false;
  /// Until then nobody knows whether anything can be bought.
  static inline bool hasBillerAnswered = false;
  /// As the store's prices show it.
  static inline std::string currencySymbol;
  /// The digits, points and commas of a price, without a point in front.
  static std::string GetdigitFromString(std::string_view price);

  void Start() override;
  void Update() override { DeliverReady(); }

 private:
  void OnBillerReady(const std::vector<SKUDetails>& products, QVIAPErrorCodes code);
  bool NotePaid(const PurchaseDetails& purchase);
  void OnPurchased(const PurchaseDetails& purchase);
  void OnAlreadyOwned(const PurchaseDetails& purchase);
  void OnOpenPurchasesSent(const std::optional<Purchases>& owned);
  void OnTransactionsRestored(const std::optional<Purchases>& owned);

  static bool CanDeliver();
  /// Now, or as soon as everything is there. Then he who waits for it is told.
  void DeliverWhenPossible(PurchaseOrder& order);
  void DeliverReady();
  /// False when the order must wait for the next start.
  bool Deliver(PurchaseOrder& order);

  /// The one of the menu's store or that of the store's own scene: whichever is on.
  InappPurchaseListener& Messages() const;
  /// The player stands before the box of this purchase. Others, from earlier starts, fail without a word.
  static bool IsAwaited(const std::string& productId);
  void TellFailure(const std::string& productId) const;

  std::string m_productAskedAgain;  // the store has it as paid; it is to send it once more
};
