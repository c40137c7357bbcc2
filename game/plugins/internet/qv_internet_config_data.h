#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Members;

/// How the connectivity monitor works. The table "qv_internet_check_config.json" may replace the built-in settings.
struct QVInternetConfigData {
  static constexpr const char* fileName = "qv_internet_check_config.json";

  int maxUpdateIntervalInMillis = 20000;            ///< between two rounds when all is well
  int timeoutInMillis = 5000;                       ///< of one question over HTTP
  int updateIntervalInMillisIfNotReachable = 3000;  ///< after a failed round
  /// Tried in this order: web addresses, which tell the time in the headers of their answers, and NTP hosts.
  std::vector<std::string> timeServersList;
  /// Status codes that mean "no connection". Without a list none does, not even that of a failed round.
  std::optional<std::vector<int>> invalidHttpCodes;
  void Describe(Members& m);

  static QVInternetConfigData GetDefaultData();
  /// The built-in servers, or those of the environment variable ROBOT_BOXING_TIME_SERVERS, with blanks between them: so
  /// tests ask nobody outside.
  static std::vector<std::string> GetDefaultServerList();
  /// The settings in a table; the built-in ones when it can't be read, and for each one that makes no sense.
  static QVInternetConfigData Read(std::string_view json);

  bool IsHttpCodeValid(int code) const;
};
