/*
 * Asks DeviceInfoManager for the device's data without a provider and then with those of Android,
 * Amazon and the editor. The manager turns to the provider initialized last, and some answers are
 * kept after the first call. Java's side is played by methods set on one class. The first test
 * needs a start at which no provider is in force.
 */
#include <gtest/gtest.h>

#include "device/java_class.h"
#include "engine/app/platform.h"
#include "engine/core/log.h"
#include "engine/storage/data_folder.h"
#include "game/utils/device_info_amazon.h"
#include "game/utils/device_info_unity_editor.h"
#include "game/utils/qv_android_native_manager.h"
#include "game/utils/qv_unity_manager.h"

namespace {

const JavaClass s_deviceUtility("com.halvanegames.plugins.utilities.DeviceUtility");

TEST(DeviceInfo, AnswersBeforeAndAfterItsStart) {
  EXPECT_EQ(DeviceInfoManager::GetPlatform(), Plateform::None);
  EXPECT_EQ(DeviceInfoManager::GetDeviceUniqueIdentifier(), "");
  EXPECT_EQ(DeviceInfoManager::GetDeviceModel(), "null");
  EXPECT_EQ(DeviceInfoManager::GetDeviceOSVersion(), "1.0.0");
  EXPECT_EQ(DeviceInfoManager::GetVendorId(), DeviceInfoManager::kVendorIdOfNone);
  const std::string folder = QVUnityManager::GetQVPluginsDataFolderPath();
  // Asked before the bridge is there and compared again at the end, since the folder must not move
  // once Android answers.
  EXPECT_EQ(folder, DataFolder().string() + "/marlogames");

  QVAndroidNativeManager::Initilize();
  // A second call must hand out the same provider, not make another.
  EXPECT_EQ(DeviceInfoAndroid::Initialize(), DeviceInfoAndroid::Initialize());
  EXPECT_EQ(DeviceInfoManager::GetPlatform(), Plateform::Android);
  const std::string id = DeviceInfoManager::GetDeviceUniqueIdentifier();
  EXPECT_EQ(id.size(), 16u);
  EXPECT_EQ(DeviceInfoManager::GetBuildVersion(), Platform::kBuildVersion);
  EXPECT_EQ(DeviceInfoManager::GetDeviceOSVersion(), "null");
  EXPECT_EQ(QVUnityManager::GetStoragePathForPluginData() + "/marlogames", folder) << "files would lie in two places";
}

TEST(DeviceInfo, KeepsWhatThePhoneTold) {
  // The Java methods below capture these by reference, so the test can count the calls and change
  // the answers later.
  int asked = 0;
  std::string id = std::string(61, 'x'), model = "NULL", version = "NULL";
  s_deviceUtility.Method("getAndroidId", [&](JavaObject) { return ++asked, id; })
      .Method("getDeviceModel", [&] { return model; })
      .Method("getBuildVersion", [&](JavaObject) { return version; })
      .Method("getDeviceAPILevel", [&]() -> int { throw JavaError("on purpose"); });
  QVAndroidNativeManager::Initilize();
  DeviceInformation* provider = DeviceInfoAndroid::Initialize();
  // The manager shortens the id from 61 characters to 59, while the provider gives it whole. Java
  // is asked once for both.
  EXPECT_EQ(DeviceInfoManager::GetDeviceUniqueIdentifier().size(), 59u);
  EXPECT_EQ(provider->GetDeviceUniqueIdentifier().size(), 61u);
  EXPECT_EQ(asked, 1);
  // These first calls decide what is kept: both answers are "NULL" now and "7" afterwards, but
  // only the model is asked for again.
  DeviceInfoManager::GetDeviceModel();
  DeviceInfoManager::GetBuildVersion();
  model = version = "7";
  EXPECT_EQ(DeviceInfoManager::GetDeviceModel(), "7") << "\"NULL\" is no model, so it is asked again";
  EXPECT_EQ(DeviceInfoManager::GetBuildVersion(), "NULL");
  EXPECT_EQ(DeviceInfoManager::GetDeviceAPILevel(), 0);
  // Setting the method again replaces the one that throws, yet the 0 from the failure remains the
  // answer.
  s_deviceUtility.Method("getDeviceAPILevel", [] { return 33; });
  EXPECT_EQ(DeviceInfoManager::GetDeviceAPILevel(), 0) << "a failure is kept";
}

TEST(DeviceInfo, OtherBuildsHaveProvidersOfTheirOwn) {
  QVAndroidNativeManager::Initilize();
  // Each Initialize puts its own provider in place of the one before, so the order of these calls
  // decides who answers.
  DeviceInfoAmazon::Initialize();
  EXPECT_EQ(DeviceInfoManager::GetPlatform(), Plateform::Amazon);
  EXPECT_TRUE(DeviceInfoManager::IsAndroidFamily());
  EXPECT_EQ(DeviceInfoManager::GetBuildVersion(), Platform::kBuildVersion);
  DeviceInfoUnityEditor::Initialize();
  // The editor passes for Android, with a fixed API level instead of one asked from Java.
  EXPECT_EQ(DeviceInfoManager::GetPlatform(), Plateform::Android);
  EXPECT_EQ(DeviceInfoManager::GetDeviceAPILevel(), 8);
  EXPECT_GT(DeviceInfoManager::GetMillsecondsSinceBoot(), 0);
}

}  // namespace
