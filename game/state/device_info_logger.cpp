#include "game/state/device_info_logger.h"

#include "device/phone.h"
#include "engine/app/platform.h"
#include "engine/core/component_class.h"
#include "engine/core/log.h"
#include "engine/render/screen.h"
#include "game/utils/device_info_manager.h"

static const RegisterComponent<DeviceInfoLogger> s_class;

void DeviceInfoLogger::Created() {
  if (std::exchange(bInfoLogged, true)) return;
  // The whole id would let readers of the log speak for the player at the online services.
  const std::string deviceId = DeviceInfoManager::GetDeviceUniqueIdentifier().substr(0, 4) + "...";
  const int chipDetail = Screen::HasDevice() ? 30 : 0;  // OpenGL ES 3.0
  // 0 and nothing for what the graphics driver does not tell, and for the download cache, which this device lacks.
  const std::pair<const char*, std::string> kReport[] = {
      {"deviceModel", DeviceInfoManager::GetDeviceModel()},
      {"deviceName", fmt::format("{} {}", Phone::kManufacturer, Phone::kModel)},
      {"deviceUniqueIdentifier", deviceId},
      {"graphicsDeviceID", "0"},
      {"graphicsDeviceName", Screen::DeviceName()},
      {"graphicsDeviceVendor", ""},
      {"graphicsDeviceVendorID", "0"},
      {"graphicsDeviceVersion", ""},
      {"graphicsMemorySize", "0"},
      {"graphicsPixelFillrate", "0"},
      {"graphicsShaderLevel", std::to_string(chipDetail)},
      {"operatingSystem", fmt::format("Android {} / API-{}", Phone::kAndroidVersion, Phone::kApiLevel)},
      {"processorCount", std::to_string(std::thread::hardware_concurrency())},
      {"processorType", DeviceInfoManager::getCPU_ABI1()},
      {"supportsImageEffects", "True"},
      {"supportsRenderTextures", "True"},
      {"supportsShadows", "True"},
      {"supportsVertexPrograms", "True"},
      {"systemMemorySize", std::to_string(Platform::GetGraphics().memoryMegabytes)},
      {"screen resolution", fmt::format("{}x{}", Screen::Width(), Screen::Height())},
      {"CacheTotalSize", "0 MB"},
      {"CacheFreeSpace", "0 MB"},
      {"CacheSpaceOccupied", "0 MB"},
  };
  std::string text;
  for (const auto& [label, value] : kReport) text += fmt::format("{}: {}\n", label, value);
  LogInfo("{}", text);
}
