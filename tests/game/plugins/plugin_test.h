#pragma once
#include "game/utils/device_info_android.h"
#include "game/utils/qv_android_native_manager.h"
#include "game/utils/qv_unity_main_thread_helper.h"
#include "tests/game/utils/plugins_and_services.h"

/// What the plugins stand on: the local server, a component for their routines, and the device.
class PluginTest : public PluginsAndServices {
 protected:
  PluginTest() {
    QVUnityMainThreadHelper::CreateInstance();
    QVAndroidNativeManager::Initilize();
    DeviceInfoAndroid::Initialize();
  }
};
