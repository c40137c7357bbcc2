#pragma once
#include <string>
#include <vector>

#include "game/state/catalogue/in_app_data.h"

/// Currency that players get without paying: once for a visit to each page of the maker, and for videos and the offers
/// of other companies.
namespace FreeCurrency {

using Source = InAppData::FreeCoinsCashData;

/// What players find in the store and in the popup of the top bar.
std::vector<Source> Sources();
/// For the button that brings the player there.
std::string WhatToDo(eFreeCashCoins source);

/// It is a page, and the player has got his reward for it.
bool IsVisited(eFreeCashCoins source);
/// Pays for the visit and opens the page, which is nothing the second time, or shows a video, or the offers. When there
/// is none, or no network, the player is told so. `screenName` is for analytics; empty: the store's own.
void Take(const Source& source, const std::string& screenName = "");

/// Cash that the player has earned with the offers of other companies, wherever he is.
void CreditOfferwall(int cash);

}  // namespace FreeCurrency
