/*
 * Keeps moments as text and measures the time since them by the device's clock, so setting that
 * clock changes the result.
 */
#include "game/plugins/ads/ad_clock.h"

#include "engine/app/device_clock.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"

void AdClock::StoreNow(const std::string& key) {
  QVPlayerPref::SetString(key, std::to_string(Util::GetMilliSeconds(DeviceClock::Now())));
}

DateTime AdClock::Read(const std::string& key) { return Util::GetDateFromMillis(QVPlayerPref::GetString(key)); }

double AdClock::SecondsSince(const std::string& key) { return (DeviceClock::Now() - Read(key)).TotalSeconds(); }
