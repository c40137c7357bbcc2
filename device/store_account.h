#pragma once

/// The money behind the phone's store. None of it is real, but it has an end, so that the game's prizes mean something:
/// a monthly allowance, which content/services/store_account.txt sets. What isn't spent stays, so that each product can
/// be saved for. Main thread only.
namespace StoreAccount {

double Dollars();
/// False: it is declined, and nothing is taken.
bool Pay(double dollars);

}  // namespace StoreAccount
