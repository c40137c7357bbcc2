#pragma once
#include <string>

#include "game/garage/parts/part_key.h"
#include "game/reports/payment.h"

/// What analytics hear of the parts that the player chooses for a robot.
namespace PartEvents {

/// The robot gets its first part.
void SendNewRobot();
/// He looks at a part, in the store or among his own.
void SendExplored(const PartKey& part);
void SendPutOn(const PartKey& part);
void SendBought(const PartKey& part, const Payment& payment);
/// The same for one that the tutorial had him buy: "First_Buy_Head".
void SendFirstBought(const std::string& step, const PartKey& part, const Payment& payment);
/// The payment's event "Wallet" for a new part, however the player came by it.
QVAEvent WalletEvent(PlayerWalletEvents kind, const PartKey& part, const Payment& payment);

}  // namespace PartEvents
