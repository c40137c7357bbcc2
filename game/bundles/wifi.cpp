#include "game/bundles/wifi.h"

#include "engine/core/log.h"
#include "game/bundles/ab_utility.h"
#include "game/utils/android_native_manager.h"

Wifi& Wifi::Instance() {
  static Wifi wifi;
  return wifi;
}

Wifi::Wifi() : activity(AndroidNativeManager::GetContextForAndroid()) {
  try {
    wifiAnalyser = JavaClass::Find(kAnalyser);
  } catch (const JavaError& error) {
    LogInfo("the phone doesn't tell how strong its Wi-Fi is: {}", error.what());
  }
}

int Wifi::Ask(const char* method) const {
  int answer = 0;
  if (wifiAnalyser && ABUtility::isNetworkAvailable()) {
    Guarded(method, [&] { answer = FromJava<int32_t>(wifiAnalyser->Call(method, {activity})); });
  }
  return answer;
}
