#pragma once
#include <optional>
#include <string>

#include "device/java_class.h"

/// The bridge to the phone's own video player, which shows a film with texts and signs for the Wi-Fi's strength while
/// asset bundles are downloaded. On a phone without that player no video begins, and the other calls do nothing.
class NativeVideo {
 public:
  static constexpr const char* kView = "com.halvanegames.NativeVideo";

  static NativeVideo& Instance();

  void PlayVideo(const std::string& vindeoname);
  bool isVideoPlaying() const { return !bFinished; }
  /// The player tells its end.
  void VideoFinished() { bFinished = true; }
  void Pause() { Call("pause"); }
  void Resume() { Call("resume"); }
  void hide();

  // Over the video. Places and widths are pixels.
  void ShowImage(const std::string& imagename, const std::string& weakWifiImage, const std::string& strongWifiImage,
                 float xPos, float yPos, int msDuration);
  void ShowOverlayText(const std::string& overlayText1, const std::string& overlayText2);
  void SetOverlayText1(const std::string& overlayText) { Call("showText1", {overlayText}); }
  void SetOverlayText2(const std::string& overlayText) { Call("showText2", {overlayText}); }
  void SetOverlayText1(const std::string& overlayText, float xPos, float yPos, float width);
  void SetOverlayText2(const std::string& overlayText, float xPos, float yPos, float width);
  /// True shows the first Wi-Fi image of `ShowImage`.
  void ShowWifiState(bool isWeak) { Call("SetWifiState", {isWeak}); }
  void HideWifiImages() { Call("HideWifiImage"); }

 private:
  /// Only while a video plays.
  void Call(const char* method, JavaArguments arguments = {});

  bool bFinished = true;
  std::optional<JavaClass> videoplayer;
  JavaObject jo;  // the app's activity
};
