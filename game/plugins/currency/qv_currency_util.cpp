/*
 * Converts local prices to US dollars with rates that it fetches from a service and keeps in a
 * file. Initialize decides whether the stored rates still serve; if not, it sends a request, and
 * AddCurrencyData merges the answer into the map, writes the file and notes the time. The
 * conversions read that same map and never start a request themselves.
 */
#include "game/plugins/currency/qv_currency_util.h"

#include "engine/app/device_clock.h"
#include "game/utils/debug.h"
#include "game/utils/network_util.h"
#include "game/utils/object_storage.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace {

constexpr const char* kLastUpdate = "QV_CURRENCY_LAST_UPDATED_TIME";

struct CurrencyData {
  std::string name, currencySymbol, currencyCode, countryCode;
  double amount = 0;  // for one US dollar
  void Describe(Members& m) {
    m("name", name)("currencySymbol", currencySymbol)("currencyCode", currencyCode)("countryCode", countryCode);
    m("amount", amount);
  }
};
using Rates = std::map<std::string, CurrencyData>;

std::string FilePath() { return Util::CombinePersistancePath("currency_data.txt"); }

/// By their codes, from the device when this is the first question.
Rates& CurrentRates() {
  // The file is read once, at the first call. If it gives no rates the map starts empty, and
  // isInitialized then makes Initialize send a request. The reference lets AddCurrencyData change
  // the map in place.
  static Rates rates = Util::ReadObjectFromStorage<CurrencyData>(FilePath()).value_or(Rates());
  return rates;
}

bool IsDateChanged() {
  const std::string last = QVPlayerPref::GetString(kLastUpdate);
  const TimeSpan age = DeviceClock::Now() - Util::GetDateFromMillis(last);
  // Counts full 24 hours, not calendar days: rates from 23:00 are 9 hours old at 08:00 the next
  // morning and still serve. Without a stored time the rates count as outdated.
  const bool isChanged = last.empty() || age.TotalDays() >= 1;
  QVPluginsLogs::LogFormat("QVCurrencyUtil.IsDateChanged()->>Will hit currency update API: {0}", isChanged);
  return isChanged;
}

void AddCurrencyData(const std::optional<std::string>& answer) {
  // No answer and an answer that can't be decompressed both become an empty text, and so end at
  // the next line.
  const std::string json = answer ? Util::DecompressToString(*answer).value_or("") : "";
  if (json.empty()) return QVPluginsLogs::Log("QVCurrencyUtil.GetCurrencyDataFromServer()->>ServerData Is Null");
  const auto list = QVJsonHelper::Deserialize<std::vector<CurrencyData>>(json);
  if (!list || list->empty()) return;
  // Merges instead of replacing: a currency that this answer lacks keeps its earlier rate, and of
  // two entries with one code the last stays. An entry without a code has no key to be found by.
  for (const CurrencyData& currency : *list) {
    if (!currency.currencyCode.empty()) CurrentRates()[currency.currencyCode] = currency;
  }
  QVPluginsLogs::LogFormat("QVCurrencyUtil.UpdateCurrencyData()->>DataSaved :{0}",
                           Util::WriteObjectToStorage(CurrentRates(), FilePath()));
  // Reached only after a list with entries. The early returns above leave the old time, so the
  // next Initialize after a failed request asks again.
  QVPlayerPref::SetString(kLastUpdate, std::to_string(Util::GetMilliSeconds(DeviceClock::Now())));
}

}  // namespace

void QVCurrencyUtil::Initialize(std::function<void()> onInitializationComplete) {
  // Both are needed: the time is in the preferences and the rates are in a file, so a recent time
  // doesn't prove that there are rates.
  if (!IsDateChanged() && isInitialized()) {
    if (onInitializationComplete) onInitializationComplete();
    return;
  }
  const ProjectManager* project = ProjectManager::Instance();
  const auto onAnswer = [onInitializationComplete = std::move(onInitializationComplete)](
                            const std::optional<std::string>& answer, const ResponseHeader&) {
    Guarded("currency service", [&] { AddCurrencyData(answer); });
    // Stands outside the guarded part, because the caller waits for the end of the attempt and not
    // for new rates.
    if (onInitializationComplete) onInitializationComplete();
  };
  QVUnityManager::unityManager->StartRoutine(NetworkUtil::WebRequest(project ? project->currencyUrl : "", "", 20,
                                                                     onAnswer, HTTPMethod::GET,
                                                                     "QVCurrencyUtil.GetCurrencyDataFromServer()->>"));
}

bool QVCurrencyUtil::isInitialized() { return !CurrentRates().empty(); }

double QVCurrencyUtil::GetPriceInUSD(double priceInLocalCurrency, const std::string& currencyCode) {
  if (currencyCode == "USD") return priceInLocalCurrency;  // also before the rates have come
  const auto found = CurrentRates().find(currencyCode);
  // The amount is what one dollar costs, hence the division: at an amount of 0.8, a price of 10
  // gives 12.5 dollars. An entry without an amount keeps 0 and is treated as unknown, which also
  // avoids dividing by zero.
  if (found != CurrentRates().end() && found->second.amount > 0) return priceInLocalCurrency / found->second.amount;
  QVPluginsLogs::Log("QVCurrencyUtil.GetPriceInUSD()->>Unable to find CurrencyCode: " + currencyCode);
  return 0;
}

double QVCurrencyUtil::GetPriceInUSD(const std::string& priceInLocalCurrency, const std::string& currencyCode) {
  return GetPriceInUSD(Util::ConvertStringToDouble(priceInLocalCurrency), currencyCode);
}

std::string QVCurrencyUtil::GetCurrencySymbol(const std::string& currencyCode) {
  // Uses find, because operator[] would add an empty entry for an unknown code, and isInitialized
  // would then take the map for filled.
  const auto found = CurrentRates().find(currencyCode);
  return found == CurrentRates().end() ? "" : found->second.currencySymbol;
}
