#pragma once
#include "engine/core/component.h"

/// Writes one report of the device to the log when its object is made, for those who look into a player's troubles.
class DeviceInfoLogger : public Component {
 public:
  void Created() override;

 private:
  static inline bool bInfoLogged = false;
};
