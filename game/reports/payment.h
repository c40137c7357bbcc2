#pragma once
#include <string>

#include "game/reports/wallet_event.h"
#include "game/state/game_enums.h"

/// What the player has just paid, as analytics hear of it. Make it after the money was taken.
struct Payment {
  std::string currency;  ///< its number in events
  int amount = 0;
  int balance = 0;  ///< what is left

  static Payment Coins(int amount);
  static Payment Cash(int amount);
  static Payment Steel(int amount);
  static Payment Modules(eElement element, int amount);
  /// From the shards among the player's cards.
  static Payment Shards(int amount);

  /// The event that tells what he bought.
  void Send(const std::string& event, const std::string& details) const;
  /// The event "Wallet" with all that does not depend on what he bought:
  /// `payment.WalletEvent(PlayerWalletEvents::EDIT).SetParameter(1, "Paint").SendEvent()`.
  QVAEvent WalletEvent(PlayerWalletEvents kind) const;
};
