/*
 * Hands the shortcut work to a Java class through static calls that take the Android context
 * first. Reading the launch value and resetting it are separate calls, so a caller that has dealt
 * with the value must reset it itself.
 */
#include "game/utils/qv_native_shortcut_icon_util.h"

#include "game/utils/android_native_manager.h"
#include "game/utils/debug.h"

namespace {

using Bridge = AndroidNativeManager;
// The class and its methods are found by name at run time, so a rename on the Java side must be
// repeated here.
constexpr const char* kClass = "com.halvanegames.plugins.appshortcuts.QVAppShortcutsUtil";

}  // namespace

void QVNativeShortcutIconUtil::AddHomeScreenIcon(const std::string& title, const std::string& subtitle,
                                                 const std::string& developerData, const std::string& imageName) {
  QVPluginsLogs::LogFormat("QVNativeShortcutIconUtil()->>Adding Shortcut for Title: {0}", title);
  // The developer data goes before the title here, unlike in this function's own parameters. All
  // four are strings, so the compiler would not notice a swap.
  Bridge::CallStatic(kClass, "setDynamicShortcut",
                     {Bridge::GetContextForAndroid(), developerData, title, subtitle, imageName});
}

std::string QVNativeShortcutIconUtil::GetShortcutIconLaunchValue() {
  const std::string value =
      Bridge::CallStatic<std::string>(kClass, "getClickedShortIconId", {Bridge::GetContextForAndroid()});
  QVPluginsLogs::LogFormat("QVNativeShortcutIconUtil.GetShortcutIconLaunchValue()->>Value: {0}", value);
  return value;
}

void QVNativeShortcutIconUtil::ResetShortcutIconLaunchValue() {
  QVPluginsLogs::Log("QVNativeShortcutIconUtil.ResetShortcutIconLaunchValue()->>Called");
  Bridge::CallStatic(kClass, "resetClickedShortIconValueInPref", {Bridge::GetContextForAndroid()});
}
