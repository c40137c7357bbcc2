#pragma once
#include <string>

class Object;

/// What a product costs in the phone's store, for the button that buys it. "Buy" as long as fewer products than these
/// have a price, since single ones may be left over from another list.
std::string PriceOfProduct(const std::string& productId, size_t fewestPrices = 3);
/// Writes it on the first label at or below `button`, and again when the prices come after that. For screens that the
/// store's answer doesn't fill anew.
void ShowPriceOfProduct(const Object& button, const std::string& productId, size_t fewestPrices = 3);
