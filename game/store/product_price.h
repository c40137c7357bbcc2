#pragma once
#include <string>

/// What a product costs in the phone's store, for the button that buys it. "Buy" as long as fewer products than these
/// have a price, since single ones may be left over from another list.
std::string PriceOfProduct(const std::string& productId, size_t fewestPrices = 3);
