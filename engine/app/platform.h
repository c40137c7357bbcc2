#pragma once
#include <string>

/// What the game is told of the device it runs on: a phone that does not change from desktop to desktop, so that its
/// choices by device are the same everywhere. The size of the screen is in engine/render/screen.h.
namespace Platform {

/// The number of Android among the platforms the game knows.
constexpr int kKind = 1;
constexpr bool kIsEditor = false;
constexpr bool kIsDevelopmentBuild =
#ifdef NDEBUG
    false;
#else
    true;
#endif
/// Some widgets move by a fixed amount in each frame.
constexpr int kFramesPerSecond = 30;

constexpr const char* kBuildVersion = "1.0.99";
constexpr const char* kGraphicsDevice = "Adreno (TM) 640";
constexpr int kMemoryMegabytes = 4096;
constexpr bool kHasStencil = true;

/// "English", "German": what `--language` or else the desktop says.
const std::string& Language();
void SetLanguage(std::string language);

}  // namespace Platform
