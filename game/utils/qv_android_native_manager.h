#pragma once
#include <map>

#include "device/java_class.h"
#include "game/utils/android_native_manager.h"

/// The bridge's one implementation. The start of the plugin layer makes it; a second `Initilize` only registers it
/// again.
class QVAndroidNativeManager final : public AndroidNativeManager {
 public:
  static void Initilize();
  /// Opened once for each name. Throws JavaError when the phone has no such class.
  const JavaClass& GetAndroidJavaClassObject(std::string_view className);

 protected:
  JavaValue CallStaticMethod(std::string_view className, std::string_view method,
                             const JavaArguments& arguments) override;
  JavaObject GetAndroidJavaObjectStatic(std::string_view className, const std::string& field) override;
  void SetAndroidVariableStatic(std::string_view className, const std::string& field, const JavaValue& value) override;

 private:
  std::map<std::string, JavaClass, std::less<>> m_nativeClassCache;
};
