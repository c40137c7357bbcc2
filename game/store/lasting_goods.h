#pragma once
#include "game/state/catalogue/in_app_data.h"

/// What players buy once and for good: fast energy, double coins and longer fights.
namespace LastingGoods {

/// "10 more seconds a fight"
std::string WhatItBrings(const InAppData::NonConsumableData& item);
bool IsOwned(const InAppData::NonConsumableData& item);

}  // namespace LastingGoods
