#pragma once
#include <array>
#include <string>

#include "game/state/upper_game.h"

/// Short ways to report what the player does.
namespace Globals {

inline bool gQVAEnable = true;  ///< analytics events are sent
/// Sends an event: `SendQVA("Boost", "Boost_Used", {first, second})`. Callers ask `gQVAEnable` first.
using QVAParameters = std::array<std::string, 10>;
void SendQVA(const std::string& sEventName, const std::string& sSubEventName, const QVAParameters& sParams = {},
             const std::string& sCurrName = {}, const std::string& sCurrValue = {}, const std::string& sAccBal = {});

/// Reports the first three boosts of the fight that has just ended, and forgets all of them.
void SendBuffQVA(const std::string& sFightData);
/// A fight of the career as events name it: "R1_Fight_3" for the third one of the first tier, "R1_Rookie" in free
/// sparring. Without an argument it is the current one.
std::string GetFightDetailsForQVA();
std::string GetFightDetailsForQVA(const UpperGame::Fight& fight);

/// The service that finds out which advertisement brought the player is switched off.
bool IsDisableAppsFlyer();
/// It has started.
inline bool m_bAppsflyerInitialized = false;

}  // namespace Globals
