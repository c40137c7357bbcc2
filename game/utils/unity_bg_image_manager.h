#pragma once
#include <functional>
#include <string>

/// A picture of the phone that covers the screen while the game has nothing to show. Pictures lie in the streaming
/// folder's HalvaneGamesPlugins.
namespace UnityBGImageManager {

/// Hands the picture to the phone. The callback comes in a later frame: false when it can't be read.
void InitializeImage(const std::string& imgName = "unity_bg_image.jpg", std::function<void(bool)> callback = {});
bool IsImageAlreadyInitialized();
/// The one that is there, or else this one.
void ShowImage(const std::string& imgName = "unity_bg_image.jpg");
void HideAndDestroyImage();

}  // namespace UnityBGImageManager
