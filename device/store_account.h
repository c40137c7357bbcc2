#pragma once
#include <functional>

/// The money behind the phone's store. None of it is real, but it has an end, so that the game's prizes mean something:
/// a monthly allowance, which content/services/store_account.txt sets. What isn't spent stays, so that each product can
/// be saved for. Main thread only.
namespace StoreAccount {

double Dollars();
/// `handOut` gives the player the goods and saves the phone's memory, which has the payment by then: neither is ever
/// there without the other. False: it is declined or can't be saved, and nothing is taken.
bool Pay(double dollars, const std::function<bool()>& handOut);

}  // namespace StoreAccount
