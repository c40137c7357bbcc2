#pragma once
#include <memory>
#include <string>

class Picture;
class RenderTexture;

/// Order of the steps that draw, in FrameStage::Draw (see engine/core/world.h).
namespace DrawOrder {
constexpr int kBegin = -1000;
constexpr int kCameras = 0;  // and the interface, behind and over them
constexpr int kDebug = 200;
constexpr int kShow = 1000;
}  // namespace DrawOrder

/// The picture that the player sees. Cameras and the interface draw into it at the render size, which may be smaller
/// than the window; sizes, taps and all screen points count its pixels.
///
/// Drawing needs an open window (engine/app/window.h), which may be an offscreen one. Without it all of the game runs,
/// and nothing is drawn.
namespace Screen {

int Width();
int Height();
/// The render size from now on; the window shows it stretched. It keeps its share when the window's size changes.
void SetSize(int width, int height);

/// This frame will be seen, so drawing makes sense. False also without a window.
bool IsDrawn();
/// A window is there: textures, meshes and shaders can be used. Starts the device if need be.
bool HasDevice();
/// What the graphics chip calls itself; empty without a device.
std::string DeviceName();
/// Who made the chip; empty without a device.
std::string DeviceVendor();
/// The processor draws, which is slow.
bool IsSoftware();

/// What cameras without a target draw into; none without a device.
const std::shared_ptr<RenderTexture>& Target();
/// What is there now, e.g. at the end of the frame; nothing without a device.
std::shared_ptr<Picture> TakePicture();

}  // namespace Screen
