#pragma once
#include <string>
#include <vector>

/// The advertisers in the order in which they are to be asked, in small letters: the price list has it as the discount
/// of an item, "applovin,adcolony". `usual` stands for a list without it, or one that isn't there yet.
std::vector<std::string> AdOrder(const std::string& item, const std::string& usual);

/// For the pages of advertisement between screens. `QVAdSupportManager` shows them in an order of its own.
std::vector<std::string> InterstitialAdOrder();
