#pragma once
#include "game/utils/device_info_android.h"
#include "game/utils/device_info_manager.h"

/// Stands for the build of the game that another store sells. It runs on the same phones.
class DeviceInfoAmazon final : public DeviceInfoAndroid {
 public:
  /// Makes this provider the one of `DeviceInfoManager`; later calls change nothing.
  static DeviceInfoAmazon* Initialize() {
    static DeviceInfoAmazon* instance = nullptr;
    if (!instance) DeviceInfoManager::Initialize(instance = new DeviceInfoAmazon);
    return instance;
  }
  Plateform GetPlatform() override { return Plateform::Amazon; }
};

/// The name that early plugins know the provider by.
using DeviceInfo = DeviceInfoAndroid;
