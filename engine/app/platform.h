#pragma once
#include <string>
#include <vector>

#include "engine/core/event.h"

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

constexpr const char* kBuildVersion = "1.0.262";

/// By these the game chooses how good its picture is. `--chip` and tests pick another phone.
struct Graphics {
  std::string chip = "Adreno (TM) 640";
  int vendorId = 0x5143;  // who makes the chip
  int memoryMegabytes = 4096;
  int screenHeight = 1080;  // of the phone, however small the window is
};
Graphics& GetGraphics();
/// The phone that draws what a PC without a graphics card can draw: the plain picture.
constexpr const char* kPlainChip = "Adreno (TM) 305";

/// The address with which another app has opened this one (`--link`), or empty. While the game runs, others may come.
const std::string& Link();
void OpenLink(const std::string& link);
inline Event<std::string> OnLink;

/// All that the game speaks.
const std::vector<std::string>& Languages();
/// "English", "German": what `--language` or else the desktop says.
const std::string& Language();
void SetLanguage(std::string language);

}  // namespace Platform
