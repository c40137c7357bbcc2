#include "game/loading/device_class.h"

#include <gtest/gtest.h>

namespace {

TEST(DeviceClass, TellsWeakDevices) {
  const std::pair<DeviceClass, bool> cases[] = {
      {{"Adreno (TM) 205", 4096, ""}, true},
      {{"Adreno (TM) 306", 4096, ""}, false},
      {{"PowerVR SGX 535", 4096, ""}, true},
      {{"PowerVR SGX 544MP", 4096, ""}, false},
      {{"Mali-300", 4096, ""}, true},
      {{"Mali-400 MP", 4096, ""}, false},
      {{"Mali-T604", 4096, ""}, false},
      {{"Mali-G71", 4096, ""}, false},
      {{"NVIDIA Tegra 2", 1500, ""}, true},
      {{"NVIDIA Tegra 2", 1501, ""}, false},
      {{"Adreno (TM) 640", 1024, "Pixel"}, true},
      {{"Adreno (TM) 640", 1025, "Pixel"}, false},
      {{"Adreno (TM) 330", 1024, "samsung SM-N900"}, false},
      {{"", 4096, ""}, false},
      {{"Adreno 99999999999999999999", 4096, ""}, true},
  };
  for (const auto& [device, isWeak] : cases) {
    EXPECT_EQ(IsLowEnd(device), isWeak) << device.chip << ", " << device.memoryMegabytes << " MB, " << device.model;
  }
}

}  // namespace
