#include "game/utils/qv_android_native_manager.h"

void QVAndroidNativeManager::Initilize() {
  static QVAndroidNativeManager instance;
  SetInstance(&instance);
}

const JavaClass& QVAndroidNativeManager::GetAndroidJavaClassObject(std::string_view className) {
  const auto known = m_nativeClassCache.find(className);
  if (known != m_nativeClassCache.end()) return known->second;
  return m_nativeClassCache.emplace(className, JavaClass::Find(className)).first->second;
}

JavaValue QVAndroidNativeManager::CallStaticMethod(std::string_view className, std::string_view method,
                                                   const JavaArguments& arguments) {
  return GetAndroidJavaClassObject(className).Call(method, arguments);
}

JavaObject QVAndroidNativeManager::GetAndroidJavaObjectStatic(std::string_view className, const std::string& field) {
  return FromJava<JavaObject>(GetAndroidJavaClassObject(className).Field(field));
}

void QVAndroidNativeManager::SetAndroidVariableStatic(std::string_view className, const std::string& field,
                                                      const JavaValue& value) {
  GetAndroidJavaClassObject(className).Field(field) = value;
}
