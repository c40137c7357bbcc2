#include "game/loading/native_indicator.h"

#include "engine/core/log.h"
#include "game/utils/android_native_manager.h"

namespace {

const RegisterComponent<NativeIndicator> s_class;
Ref<NativeIndicator> s_instance;

int Pixels(float place) { return static_cast<int>(place); }

}  // namespace

NativeIndicator& NativeIndicator::Instance() {
  if (!s_instance) {
    Object* host = Object::Make("Native Indicator");
    host->MakePersistent();
    s_instance = host->Add<NativeIndicator>();
  }
  return *s_instance;
}

void NativeIndicator::Init() {
  if (jo) return;
  jo = AndroidNativeManager::GetContextForAndroid();
  try {
    nativeIndicatorDisplay = JavaClass::Find(kView);
  } catch (const JavaError& error) {
    LogWarning("NativeIndicator Error{}", error.what());
  }
}

bool NativeIndicator::IsCreated(const char* wanted) const {
  if (!bIndicatorCreated) LogInfo("Native Indicator Call Create before calling {}", wanted);
  return bIndicatorCreated;
}

void NativeIndicator::Call(const char* method, JavaArguments arguments) {
  if (!nativeIndicatorDisplay) return;
  arguments.insert(arguments.begin(), jo);
  Guarded(method, [&] { nativeIndicatorDisplay->Call(method, arguments); });
}

void NativeIndicator::Create(const std::string& imagename, const std::string& weakWifiImage,
                             const std::string& strongWifiImage, float xPos, float yPos, int msDuration,
                             const std::string& msg, float msgXPos, float msgYpos, float width) {
  Init();
  Call("createindicator", {imagename, weakWifiImage, strongWifiImage, Pixels(xPos), Pixels(yPos), msDuration, msg,
                           Pixels(msgXPos), Pixels(msgYpos), Pixels(width)});
  bIndicatorCreated = true;
  bIndicatorShowing = false;
}

void NativeIndicator::Show() {
  if (!IsCreated("show")) return;
  Call("showindicator");
  bIndicatorShowing = true;
}

void NativeIndicator::Hide() {
  if (!IsCreated("hide")) return;
  Call("hideindicator");
  bIndicatorShowing = false;
}

void NativeIndicator::SetText(const std::string& text) {
  if (IsCreated("show")) Call("settext", {text});
}
void NativeIndicator::SetText(const std::string& text, float xPos, float yPos, float width) {
  if (IsCreated("show")) Call("settext", {text, Pixels(xPos), Pixels(yPos), Pixels(width)});
}
void NativeIndicator::ShowWifiState(bool isWeak) {
  if (IsCreated("show")) Call("SetWifiState", {isWeak});
}
void NativeIndicator::HideWifiImages() {
  if (IsCreated("show")) Call("HideWifiImage");
}
