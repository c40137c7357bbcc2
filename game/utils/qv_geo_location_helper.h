#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/core/routine.h"

class Members;

/// The country that a content server sees a request come from.
struct QVGeoLocationInfo {
  static constexpr const char* PREF_KEY = "QV_GEO_LOCATION_DATA";

  std::string CountryCode, CountryName;
  void Describe(Members& m);

  static std::optional<QVGeoLocationInfo> LoadFromPlayerPrefs();
  void SaveInPlayerPrefs() const;
  std::string ToString() const;
};

/// Finds the player's country from the headers of the maker's content server, at most once a day. Main thread only.
class QVGeoLocationHelper {
 public:
  std::string ContryUrl = "http://services.localhost/data.txt";
  /// Asked when the first one tells no country.
  std::string FallbackCountryUrl = "http://services.localhost/";
  int RequestTimeout = 5;  // seconds

  static QVGeoLocationHelper& Default();

  /// The last known country.
  const std::optional<QVGeoLocationInfo>& GeoLocationInfo() const { return m_info; }
  bool IsRequestInProgress() const { return m_isInProgress; }

  /// The callback gets the country, or nothing when none was ever known. Throws std::logic_error while another request
  /// is under way. The helper must outlive the routine.
  Routine UpdateGeoLocation(std::function<void(const std::optional<QVGeoLocationInfo>&)> callback);
  /// Not yet today.
  static bool CanRequestForUserLocation();

 private:
  Routine RequestForUserLocation(std::string url, std::optional<QVGeoLocationInfo>* answer);

  std::optional<QVGeoLocationInfo> m_info = QVGeoLocationInfo::LoadFromPlayerPrefs();
  bool m_isInProgress = false;
};
