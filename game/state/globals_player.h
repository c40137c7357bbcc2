#pragma once
#include <cstdint>
#include <string>

#include "engine/core/date_time.h"
#include "game/state/game_enums.h"
#include "game/state/save/saved_value.h"

/// What offers, advertisements and analytics want to know of the player: what he pays, where he lives, how long and how
/// often he plays; and the clocks they go by.
namespace Globals {

// ---- The kind of player; the offers work it out ----

inline eUserType m_eUserType = eUserType::NPU;
inline eMarketTier m_eUserMarketTier = eMarketTier::ROW;
inline std::string m_sDeviceCountry;
inline std::string& DeviceCountry = m_sDeviceCountry;
/// Money spent in all, and on the dearest purchase.
int UserSpentMoney();
int UserMaxIAP();
/// Starts of the game.
extern SavedValue<int> UserSessions;

// ---- Clocks ----

// Timers lie in the save as local time. It stays that of the place where the save was begun, so that neither travels
// nor summer time end them early or late.

/// The player's changes of the device's clock don't count.
DateTime GetDateTime();
/// The same by the device's clock.
DateTime GetDateTime_NoPlugin();
/// By the time service, since 1970.
int64_t TimeInSeconds();
inline int64_t TimeInMilliSeconds() { return TimeInSeconds() * 1000; }
/// Rounded; 0 until the time service has told the day of the installation.
double InstallDays();

// ---- Pauses between advertisements. Minutes are whole ones; without a stored time there were none ----

/// The first pause begins, if none ever did.
void SetAdTime();
/// An advertisement was shown: the next pause begins.
void ResetLastAdTime();
/// Minutes since then.
int GetCurrentAdTime();
float GetTotalMinutesFromGameLaunch();
bool CanStartShowingAd();
bool CanShowAdTimeIntervalOver();
/// Whether unlocks can be paid by watching advertisements at this point of the career.
bool bIsAdMonetizationActive();

// ---- The start before this one ----
// The first scene keeps what it reads in `m_sLastLoginTime`, then saves the new one.

inline std::string m_sLastLoginTime;
std::string ReadSRSLastLoginTime();
void SaveSRSLastLoginTime();
/// Hours since then; 0 at the first start.
int GetSRSLastLoginTime();

}  // namespace Globals
