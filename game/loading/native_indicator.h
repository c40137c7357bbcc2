#pragma once
#include <optional>
#include <string>

#include "device/java_class.h"
#include "engine/core/object.h"

/// The bridge to a busy indicator of the phone itself: a picture that turns, a message, and signs for the Wi-Fi's
/// strength. The screen that downloads assets shows it. A phone without that view ignores all calls. The object lives
/// through all scenes.
class NativeIndicator final : public Component {
 public:
  static constexpr const char* kView = "com.halvanegames.NativeLoadingDisplay";

  /// Makes it when it is first asked for.
  static NativeIndicator& Instance();

  /// The first operation of all; the others are refused before it. Places and widths are pixels.
  void Create(const std::string& imagename, const std::string& weakWifiImage, const std::string& strongWifiImage,
              float xPos, float yPos, int msDuration, const std::string& msg, float msgXPos, float msgYpos,
              float width);
  void Show();
  void Hide();
  void SetText(const std::string& text);
  void SetText(const std::string& text, float xPos, float yPos, float width);
  void ShowWifiState(bool isWeak);
  void HideWifiImages();

  bool IsShowing() const { return bIndicatorShowing; }
  /// Without one, callers show their messages themselves.
  bool HasView() const { return nativeIndicatorDisplay.has_value(); }

 private:
  /// Finds the phone's view, once.
  void Init();
  bool IsCreated(const char* wanted) const;
  /// Without a view nothing happens.
  void Call(const char* method, JavaArguments arguments = {});

  bool bIndicatorCreated = false;
  bool bIndicatorShowing = false;
  std::optional<JavaClass> nativeIndicatorDisplay;
  JavaObject jo;  // the app's activity
};
