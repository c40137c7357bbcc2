/*
 * Answers which name a placement has at a network and whether its ads for today are used up. The
 * day's count lies in the player's preferences as a pair, a date and a number, and the number is
 * valid only while the date is today's. So nothing has to reset it at midnight.
 */
#include "game/plugins/ads/qv_ad_placement.h"

#include "engine/app/device_clock.h"
#include "engine/core/text.h"
#include "game/plugins/ads/ad_clock.h"
#include "game/utils/debug.h"
#include "game/utils/qv_player_pref.h"

namespace {

// Both keys are built from the placement's name: renaming a placement starts a new count.
std::string DateKey(const QVAdPlacement& placement) { return "QV_AD_FREQUENCY_COUNT_DATE_" + placement.name; }
std::string CountKey(const QVAdPlacement& placement) { return "QV_AD_FREQUENCY_COUNT_FOR_DAYS_" + placement.name; }

}  // namespace

void QVAdPlacement::Describe(Members& m) {
  m("name", name)("rewardCurrency", rewardCurrency)("rewardQuantity", rewardQuantity);
  m("frequencyPerDay", frequencyPerDay)("sdkOrder", sdkOrder)("sdkPlacementKeys", sdkPlacementKeys);
}

// The limit is looked up by the country in lower case, so a key such as "India" would never match
// without this. If two keys differ only in case, the later one in the map's order wins: "india"
// over "India".
void QVAdPlacement::ChangeFrequencyDictKeysToLower() {
  std::map<std::string, int> lower;
  for (const auto& [country, count] : frequencyPerDay) lower[ToLower(country)] = count;
  frequencyPerDay = std::move(lower);
}

std::string QVAdPlacement::GetPlacementKeyForSDK(const std::string& sdkName) const {
  // Tries the name as given, then in capitals, so "ironsource" also finds an entry for
  // "IRONSOURCE". Without an entry the network gets the placement's own name.
  for (const std::string& sdk : {sdkName, ToUpper(sdkName)}) {
    if (const auto alias = sdkPlacementKeys.find(sdk); alias != sdkPlacementKeys.end()) return alias->second;
  }
  return name;
}

int QVAdPlacement::GetFrequencyValueForDays() const {
  // A number stored on another day counts as 0, though it stays in the preferences until the next
  // ad is served.
  const bool isToday = AdClock::Read(DateKey(*this)).Date() == DeviceClock::Now().Date();
  return isToday ? QVPlayerPref::GetInt(CountKey(*this)) : 0;
}

void QVAdPlacement::SetFrequencyValueForDays() const {
  // Has to be read before the date is renewed. With 5 ads from yesterday this gives 0, then
  // today's date and a 1 are stored. The other way round the old 5 would pass for today's and
  // become 6.
  const int count = GetFrequencyValueForDays();
  if (count == 0) AdClock::StoreNow(DateKey(*this));
  QVPlayerPref::SetInt(CountKey(*this), count + 1);
}

bool QVAdPlacement::IsAdFrequencyReached(const std::string& userCountry) const {
  auto limit = frequencyPerDay.find(ToLower(userCountry));
  // "others" applies only to a country that isn't listed. One listed with 0 has no limit, even if
  // "others" has one.
  if (limit == frequencyPerDay.end()) limit = frequencyPerDay.find("others");
  const int cap = limit == frequencyPerDay.end() ? 0 : limit->second;
  const int count = GetFrequencyValueForDays();
  // With a cap of 3, a count of 2 still allows an ad and a count of 3 doesn't.
  const bool isReached = cap > 0 && count >= cap;
  QVPluginsLogs::LogFormat(
      "QVAdPlacement.IsAdFrequencyReached()->>isFrequencyReached: {0}, userCountry: {1}, configFileFrequencyValue: "
      "{2}, "
      "SavedFrequency:{3}",
      isReached, userCountry, cap, count);
  return isReached;
}
