#pragma once
#include "engine/core/enum_names.h"

/// What a thing of an offer is paid with: coins, cash, or money in the store. BOTH leaves it to the offer.
NAMED_ENUM(eCostType, SILVER, GOLD, IAP, BOTH)
/// PENDING is a deal whose time runs. Saves hold the numbers.
NAMED_ENUM(eOfferStatus, NOT_STARTED, PENDING, OVER)
