#pragma once
#include <functional>
#include <string>

/// What a price in the player's currency is in US dollars. The rates come from the currency service at most once a day
/// and stay on the device, so a conversion never waits. The game counts with it what a player has spent. Main thread
/// only.
namespace QVCurrencyUtil {

/// Fetches the rates if there is need. The callback comes in any case, at once when there is none.
void Initialize(std::function<void()> onInitializationComplete = {});
bool isInitialized();

/// Not rounded. 0 for a currency that the service doesn't know; codes are like "EUR".
double GetPriceInUSD(double priceInLocalCurrency, const std::string& currencyCode);
double GetPriceInUSD(const std::string& priceInLocalCurrency, const std::string& currencyCode);
/// "€"; empty for a currency that the service doesn't know.
std::string GetCurrencySymbol(const std::string& currencyCode);

}  // namespace QVCurrencyUtil
