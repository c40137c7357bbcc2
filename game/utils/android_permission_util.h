#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/utils/permission_data.h"

/// Tests and asks for the phone's permissions: the microphone for voice lines, notifications, the location. The
/// component takes the phone's answers; it is there as long as one is due. No answer has a time limit. Main thread
/// only.
class AndroidPermissionUtil : public Component {
 public:
  static constexpr const char* PERMISSION_WRITE_EXTERNAL_STORAGE = "android.permission.WRITE_EXTERNAL_STORAGE";
  static constexpr const char* PERMISSION_CAMERA = "android.permission.CAMERA";
  static constexpr const char* PERMISSION_RECORD_AUDIO = "android.permission.RECORD_AUDIO";
  static constexpr const char* PERMISSION_COARSE_LOCATION = "android.permission.ACCESS_COARSE_LOCATION";
  static constexpr const char* PERMISSION_FINE_LOCATION = "android.permission.ACCESS_FINE_LOCATION";
  static constexpr const char* PERMISSION_PUSH_NOTIFICATION = "android.permission.POST_NOTIFICATIONS";
  static constexpr const char* CLASS_PERMISSION_UTIL = "com.halvanegames.plugins.utilities.PermissionUtil";

  // ---- Tests ----
  static bool IsPermissionGranted(const std::string& permission);
  static bool CanAskForPermission(const std::string& permission);
  /// The player refused before, and a reason may be shown.
  static bool CanAskPermissionRational(const std::string& permission);
  static bool IsPermissionExistInManifest(const std::string& permissionName);
  static bool CanAskPermissionFromUser(const std::string& permissionName);
  static bool IsAllRequiredPermissionsGranted();
  static bool IsLocationPermissionGranted();
  static bool CanAskLocationPermissionFromUser();
  static bool IsAllPermissionsGranted(const std::vector<std::string>& permissions);
  static bool IsAnyPermissionsGranted(const std::vector<std::string>& permissions);

  // ---- One permission ----
  /// Nothing when the phone's answer can't be read. Test `IsPermissionGranted` again: the records don't tell it.
  using SelectivePermissionRequestCompleteDelegate =
      std::function<void(const std::optional<std::vector<PermissionData>>&)>;
  /// Explains, asks, and offers the app's settings if the player has refused for good. Several requests are asked one
  /// after the other.
  static void RequestSelectiveAndroidPermission(const std::string& educationalMsg,
                                                const std::string& appSettingDialogMsg,
                                                const std::string& permissionName,
                                                SelectivePermissionRequestCompleteDelegate callback);

  // ---- At the start of the game ----
  /// True: the game may start.
  static std::function<void(bool)> onAllRequiredPermissionGrantedCallback;
  static void AskAndroidPermissionsOnStart();
  static void AskOnlyOptionalPermissions(const std::vector<std::string>& permissionsToAsk);

  // ---- The older request: the phone answers to an object and operation, which hand the text in here ----
  static std::function<void(const PermissionData&)> OnPermissionRequestCallback;
  static void SetInfoForPermissionCallback(const std::string& gameObjectName, const std::string& functionName);
  static void RequestPermissionForAndroid(const std::string& permission);
  static void RequestPermissionForAndroid(const std::string& permission, const std::string& rationalMsg,
                                          const std::string& positiveBtnTxt, const std::string& negativeBtnTxt,
                                          const std::string& neutralBtnTxt);
  static void CancelOpenedDialog();
  static void InvokePermissioRequestCallback(const std::string& data);
  /// Nothing for an empty text. Throws ConversionError for a flag that is neither true nor false.
  static std::optional<PermissionData> ParsePermissionData(const std::string& data);

  /// The phone's page of this app.
  static void OpenAppSettings();

  // ---- Messages of the phone ----
  void OnSelectivePermissionRequestCallback(std::string nativeJsonMsg);
  void OnAllRequiredPermissionGrantedCallback(std::string msg);

  void Created() override;

 private:
  static void Initialize();
  static void AskNext();
  static void LeaveIfIdle();
};
