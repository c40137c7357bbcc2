#pragma once

/// The money behind the phone's store. None of it is real, but it has an end, so that the game's prizes mean something:
/// a monthly allowance, which content/services/store_account.txt sets. The phone remembers what is spent. Main thread
/// only.
namespace StoreAccount {

/// What is left of this month's allowance.
double Dollars();
/// False: it is declined, and nothing is taken.
bool Pay(double dollars);

}  // namespace StoreAccount
