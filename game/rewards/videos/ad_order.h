#pragma once
#include <string>
#include <vector>

/// The advertisers in the order in which they are to be asked, in small letters: the price list has it as the discount
/// of an item, "applovin,adcolony". `usual` stands for a list without it, or one that isn't there yet.
std::vector<std::string> AdOrder(const std::string& item, const std::string& usual);
