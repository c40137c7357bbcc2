#include "game/bundles/native_video.h"

#include "engine/core/log.h"
#include "game/utils/android_native_manager.h"

namespace {

int Pixels(float place) { return static_cast<int>(place); }

}  // namespace

NativeVideo& NativeVideo::Instance() {
  static NativeVideo video;
  return video;
}

void NativeVideo::PlayVideo(const std::string& vindeoname) {
  jo = AndroidNativeManager::GetContextForAndroid();
  try {
    videoplayer = JavaClass::Find(kView);
    videoplayer->Call("show", {jo, vindeoname});
    bFinished = false;
  } catch (const JavaError& error) {
    LogInfo("the phone plays no video {}: {}", vindeoname, error.what());
  }
}

void NativeVideo::hide() {
  Call("hide");
  bFinished = true;
}

void NativeVideo::Call(const char* method, JavaArguments arguments) {
  if (bFinished) return;
  arguments.insert(arguments.begin(), jo);
  Guarded(method, [&] { videoplayer->Call(method, arguments); });
}

void NativeVideo::ShowImage(const std::string& imagename, const std::string& weakWifiImage,
                            const std::string& strongWifiImage, float xPos, float yPos, int msDuration) {
  Call("showImage", {imagename, weakWifiImage, strongWifiImage, Pixels(xPos), Pixels(yPos), msDuration});
}
void NativeVideo::ShowOverlayText(const std::string& overlayText1, const std::string& overlayText2) {
  Call("showText", {overlayText1, overlayText2});
}
void NativeVideo::SetOverlayText1(const std::string& overlayText, float xPos, float yPos, float width) {
  Call("showText1", {overlayText, Pixels(xPos), Pixels(yPos), Pixels(width)});
}
void NativeVideo::SetOverlayText2(const std::string& overlayText, float xPos, float yPos, float width) {
  Call("showText2", {overlayText, Pixels(xPos), Pixels(yPos), Pixels(width)});
}
