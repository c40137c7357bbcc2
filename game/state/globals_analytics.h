#pragma once
#include <array>
#include <string>

/// Short ways to report what the player does.
namespace Globals {

/// Sends an event: `SendQVA("Boost", "Boost_Used", {first, second})`. Callers ask `gQVAEnable` first.
using QVAParameters = std::array<std::string, 10>;
void SendQVA(const std::string& sEventName, const std::string& sSubEventName, const QVAParameters& sParams = {},
             const std::string& sCurrName = {}, const std::string& sCurrValue = {}, const std::string& sAccBal = {});

/// Reports the first three boosts of the fight that has just ended, and forgets all of them.
void SendBuffQVA(const std::string& sFightData);
/// The current fight as events name it: "R1_Fight_3" for the third one of the first tier.
std::string GetFightDetailsForQVA();

/// The service that finds out which advertisement brought the player is switched off.
bool IsDisableAppsFlyer();

}  // namespace Globals
