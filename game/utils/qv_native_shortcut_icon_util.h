#pragma once
#include <string>

/// Shortcuts to the game on the phone's home screen.
namespace QVNativeShortcutIconUtil {

void AddHomeScreenIcon(const std::string& title, const std::string& subtitle, const std::string& developerData,
                       const std::string& imageName);
/// The developer data of the shortcut that started the game, or empty.
std::string GetShortcutIconLaunchValue();
void ResetShortcutIconLaunchValue();

}  // namespace QVNativeShortcutIconUtil
