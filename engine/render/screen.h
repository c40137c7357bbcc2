#pragma once
#include <memory>

class Picture;
class RenderTexture;

/// The picture that the player sees. Cameras and the interface draw into it at the render size, which may be smaller
/// than the window; sizes, taps and all screen points count its pixels.
namespace Screen {

int Width();
int Height();
/// The render size from now on; the window shows it stretched.
void SetSize(int width, int height);

// ---- For the window ----
/// A context of OpenGL ES 3 is current on this thread from now on. False, with the reason in the log: it can't draw.
bool Start();
/// The window has this size now. The render size follows, in the same proportion as before.
void SetWindowSize(int width, int height);
int WindowWidth();
int WindowHeight();
/// Frames that nobody looks at need not be drawn: everything else goes on.
void SetDrawn(bool drawn);
bool IsDrawn();
/// Puts the picture into the window's framebuffer. The window swaps its buffers afterwards.
void Show();

// ---- For everybody ----
/// What cameras without a target draw into; none without a graphics context.
const std::shared_ptr<RenderTexture>& Target();
/// What is there now, e.g. at the end of the frame; nothing without a graphics context.
std::shared_ptr<Picture> TakePicture();

// ---- The device ----
bool HasDevice();
/// What the graphics chip calls itself; empty without a device.
std::string DeviceName();

}  // namespace Screen
