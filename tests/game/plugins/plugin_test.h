#pragma once
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "game/utils/device_info_android.h"
#include "game/utils/qv_android_native_manager.h"
#include "game/utils/qv_unity_main_thread_helper.h"
#include "game/utils/qv_unity_manager.h"
#include "services/server.h"

class PluginTestHost : public Component {};

/// What the plugins stand on: the local server, the device and a component for their routines.
class PluginTest : public testing::Test {
 protected:
  PluginTest() {
    setenv("ROBOT_BOXING_SERVICES", server.Address().c_str(), 1);
    QVUnityMainThreadHelper::CreateInstance();
    QVAndroidNativeManager::Initilize();
    DeviceInfoAndroid::Initialize();
    QVUnityManager::Initialize(Object::Make("host")->Add<PluginTestHost>());
  }

  template <class Test>
  void RunFramesUntil(Test isOver) {
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!isOver() && std::chrono::steady_clock::now() < deadline) {
      World::Get().RunFrame(1.0 / 30);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(isOver());
  }

  Server server{DataFolder()};
};
