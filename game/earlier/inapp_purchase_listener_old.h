#pragma once
#include "game/store/purchases/inapp_purchase_listener.h"

/// Tells how purchases end while "InappScene" is open. It stands beside the usual one, and only one of them is on.
class InappPurchaseListener_Old final : public InappPurchaseListener {
 public:
  /// Nothing happens where no billing client is there yet.
  static void SetOn(bool isOn);

  bool ReportsExtras() const override { return false; }
};
