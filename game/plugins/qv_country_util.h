#pragma once
#include <functional>
#include <optional>
#include <string>

/// The country the player is in, as the country service tells it: "INDIA" and "IN", always in upper case. It is kept in
/// the plugins' preferences, and asked for again when a part is missing or after the days that the game variable
/// QV_COUNTRY_SERVER_REFRESH_DAYS names. Offers and events are chosen by it. Main thread only.
class QVCountryUtil {
 public:
  static constexpr const char* PREF_KEY_COUNTRY_NAME = "QV_PLUGINS_COUNTRY_NAME";
  static constexpr const char* PREF_KEY_COUNTRY_CODE = "QV_PLUGINS_COUNTRY_CODE";
  static constexpr const char* PREF_KEY_LAST_SERVER_HIT = "QV_COUNTRY_LAST_SERVER_HIT";

  static QVCountryUtil* Instance();
  /// Asks the service if there is need. It runs by itself after each initialisation of the game variables.
  void Initialize();

  /// What is known now; an empty text starts a request.
  static std::string GetCountry();
  static std::string GetCountryCode();

  using Callback = std::function<void(std::optional<std::string>)>;
  /// At once when it is known, else after a request; then it may be nothing.
  static void GetCountryName_Callback(Callback callback);
  static void GetCountryCode_Callback(Callback callback);

  using LocationCallback =
      std::function<void(const std::optional<std::string>& name, const std::optional<std::string>& code)>;
  /// Asks the service now. Callbacks that come during a request get its answer.
  void UpdateUserLocation(LocationCallback callback = {});
  bool CanRefreshUserCountryFromServer();

 private:
  QVCountryUtil();
};
