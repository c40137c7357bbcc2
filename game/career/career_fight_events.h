#pragma once
#include <string>

#include "game/career/ad_monetization_info.h"

/// What analytics hear about the current fight of the career: its start, its result, and what the player does about it.
/// An event's details are texts with ";" between them. Nothing is sent while analytics are off.
namespace CareerFightEvents {

void SendStart();
/// What he did in a pause: "Restart", "Resume", "Command_List".
void SendPause(const std::string& action);
/// When the result is on the screen for the first time, before its prize is paid.
void SendResult();
/// For the report on the player's money; `SendResult` does it for a fight that was fought to its end.
void SendCarrierModeFightEndQVA(bool isFightEnd);
/// The player goes on from the result, or fights once more. `isShared`: he has shown it to his friends.
void SendNext(bool isShared = false);
void SendRematch();
/// He tries a lost fight again before its result, or not: "Rematch:2", "No_Thanks:1".
void SendRetryAnswer(const std::string& answer);
/// He has bought something of use for fights from the result screen.
void SendPurchase(const std::string& productId);
/// He was asked and has not: the coin doubler, or else more time for fights against the clock.
void SendDeclinedPurchase(bool isCoinDoubler);

// ---- Videos with the reward that is on offer ----
void SendVideoOffer(eZoneId zone);
void SendVideoDeclined(eZoneId zone);
/// It was given.
void SendVideoReward(eZoneId zone, const AdMonetizationInfo& rule);

}  // namespace CareerFightEvents
