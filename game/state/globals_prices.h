#pragma once

/// Gifts and packs whose amounts stand in the price list. They are looked up at each call: the list may come late.
namespace Globals {

int BUILD_FTUE_COINS();    ///< for the first built robot
int FacebookRewardCash();  ///< for the first login with the social network
int StarterPackRealCoinsQty();
int StarterPackGoldCoinsQty();  ///< cash
int StarterPackBatteryQty();
/// The player gets these three. His battery never shrinks.
void GiveStarterPackAmounts();

}  // namespace Globals
