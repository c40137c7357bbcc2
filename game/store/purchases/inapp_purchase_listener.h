#pragma once
#include <optional>
#include <string>

#include "engine/core/component.h"

/// Tells the player how a purchase or a restore has ended, and lets the menu go on when he has read it. It stands below
/// `Unibill_IAP_EventListener` on the billing client's object.
class InappPurchaseListener : public Component {
 public:
  /// A purchase could not begin.
  static void Tell(const char* title, const char* text);

  /// `duplicates` are robots in it that he had already.
  void PurchasedSucceeded(const std::string& productId, int duplicates);
  void PurchaseFailed();
  /// It is paid, but its content or the player's save is still on the way. He need not wait.
  void PurchaseWaits();
  /// How many purchases came back; nothing when the store could not tell.
  void RestoreEnded(std::optional<int> count);

  /// The event "Store" counts what offers have added to a pack.
  virtual bool ReportsExtras() const { return true; }

  void Update() override;

 private:
  void OnSuccessRead(const std::string& productId, int duplicates);
  static void GoOn();

  bool m_isDuplicatePopupOpen = false;
};
