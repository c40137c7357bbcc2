#pragma once
#include <filesystem>
#include <glm/vec2.hpp>
#include <string>

/// The program's window with its OpenGL ES 3 context, which stays current on the main thread. Without a display the
/// same context stands offscreen; tests that draw open it so. It stays open to the end of the process.
namespace Window {

constexpr glm::ivec2 kUsualSize(1280, 720);

/// Throws an error that says what to do when there is no display. A second call changes nothing.
void Open(bool offscreen, const std::string& title = {}, glm::ivec2 size = kUsualSize);
/// The picture with which desktops show the program: a PNG file of the content.
void SetIcon(const std::string& contentFile);
/// From the window to the whole screen, and back.
void ToggleFullScreen();
bool IsOpen();
bool IsOffscreen();
/// In pixels. The player may change it; offscreen it stays as it was opened.
glm::ivec2 Size();

/// False while nobody would see this frame, since software renderers are slow: then no camera need draw to the window.
bool IsFrameSeen();
/// Offscreen: the next frame will be looked at.
void LookAtNextFrame();

/// Shows what was drawn since the last call. For the main loop.
void Present();
/// Writes what was drawn and not yet presented as a PNG file; throws when that fails.
void SaveShot(const std::filesystem::path& file);

}  // namespace Window
