#pragma once
#include "game/state/catalogue/in_app_data.h"

/// Currency that players get without paying: once for a visit to each page of the maker, and for videos and the offers
/// of other companies.
namespace FreeCurrency {

/// For the button that brings the player there.
std::string WhatToDo(eFreeCashCoins source);

/// It is a page, and the player has got his reward for it.
bool IsVisited(eFreeCashCoins source);
/// Pays for the visit and opens the page. Nothing the second time.
void Visit(const InAppData::FreeCoinsCashData& source);

/// A video, if there is one.
void WatchVideo();

/// Cash that the player has earned with the offers of other companies, wherever he is. These forget it once it is
/// reported, so each report must end here.
void CreditOfferwall(int cash);

}  // namespace FreeCurrency
