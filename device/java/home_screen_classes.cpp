// Shortcuts to the app, and the picture that covers it. A desktop's home screen has no shortcuts, so the phone's memory
// only keeps the last one, and the value of the one that started the app.
#include "device/background_picture.h"
#include "device/java_class.h"
#include "device/phone_memory.h"

namespace {

const JavaClass s_shortcuts =
    JavaClass("com.halvanegames.plugins.appshortcuts.QVAppShortcutsUtil")
        .Method("setDynamicShortcut",
                [](JavaObject, std::string data, std::string title, std::string /*subtitle*/, std::string /*picture*/) {
                  PhoneMemory().SetString("shortcut", title + ": " + data);
                })
        .Method("getClickedShortIconId", [](JavaObject) { return PhoneMemory().GetString("clicked_shortcut"); })
        .Method("resetClickedShortIconValueInPref", [](JavaObject) { PhoneMemory().DeleteKey("clicked_shortcut"); });

const JavaClass s_background =
    JavaClass("com.halvanegames.plugins.bgimageunity.UnityBGImageManager")
        .Method("isImageAlreadyInitialized", [] { return !BackgroundPicture::Get().bytes.empty(); })
        .Method("initializeBackgroundImage",
                [](JavaObject, std::vector<uint8_t> bytes) {
                  BackgroundPicture::Get().bytes.assign(bytes.begin(), bytes.end());
                })
        .Method("showBackgroudImage", [](JavaObject) { BackgroundPicture::Get().isShown = true; })
        .Method("hideBackgroudImage", [](JavaObject) { BackgroundPicture::Get() = {}; });

}  // namespace
