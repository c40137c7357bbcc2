#pragma once
#include <optional>

#include "device/java_class.h"

/// What the phone tells about its Wi-Fi: 0 without one, and on a phone that doesn't tell.
class Wifi {
 public:
  static constexpr const char* kAnalyser = "com.halvanegames.wifi.qvwifianalyser";

  static Wifi& Instance();

  /// The link's speed.
  int getSignalStrength() const { return Ask("getlinkspeed"); }
  int getRSSI() const { return Ask("getrssi"); }
  int getWifiBars() const { return Ask("getwifibars"); }

 private:
  Wifi();
  int Ask(const char* method) const;

  std::optional<JavaClass> wifiAnalyser;
  JavaObject activity;
};
