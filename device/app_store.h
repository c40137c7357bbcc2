#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "device/phone_service.h"
#include "engine/core/enum_names.h"

/// The phone's store, where players pay with real money. It knows what is for sale from its price list,
/// content/services/store_products.txt. What a player has paid belongs to him until the game consumes it: the phone
/// remembers it also when the game is killed or deleted.
namespace AppStore {

struct Product {
  std::string id;
  std::string dollars;  ///< "0.99"
  /// Is bought once and never consumed.
  bool isForGood = false;
  std::string title;
};
const std::vector<Product>& Products();
/// Null when it isn't for sale.
const Product* FindProduct(std::string_view id);

struct Purchase {
  std::string productId;
  std::string token;  ///< names this purchase; a secret of phone and game
  int64_t time = 0;   ///< milliseconds since 1970
};
/// All that is paid and not consumed.
std::vector<Purchase> Purchases();
/// Takes a purchase away, so that the product can be bought again. Nothing when there is none with this token.
std::optional<Purchase> Consume(std::string_view token);

/// What becomes of a payment. UNREADABLE: it is made, but the game gets no answer that makes sense.
NAMED_ENUM(Payment, BOUGHT, CANCELLED, FAILED, ALREADY_OWNED, UNREADABLE)
/// Asks the player for his money in a dialog of the phone, and takes it from `StoreAccount`. Without a window nobody
/// could press anything: then he pays.
PhoneService<Product, Payment>& Payments();
/// The whole way of a purchase, as the game's billing plugin begins it: a second one of what is owned fails, and what
/// was paid is remembered before the answer goes out.
void Buy(std::string_view productId, std::function<void(Payment)> answer);

}  // namespace AppStore
