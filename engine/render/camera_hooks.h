#pragma once
#include <functional>
#include <memory>

class Camera;
class RenderTexture;

/// Told before the camera on the same object draws. Components implement these interfaces beside `Component`; they are
/// called in component order while they run.
class CameraHook {
 public:
  virtual ~CameraHook() = default;
  virtual void BeforeCamera(Camera& camera) = 0;
};

/// Changes the finished picture of the camera on the same object: bloom, depth of field, a paused look. Several chain
/// in component order; the engine's tone step comes last. Both pictures are linear light. Shaders find
/// the camera's depth as uDepth. The destination must be filled, see `Drawing::FullScreen`.
class PictureEffect {
 public:
  virtual ~PictureEffect() = default;
  virtual void Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
                     const std::shared_ptr<RenderTexture>& destination) = 0;
  /// The same together with the tone step, see content/shaders/tone.glsl: the destination takes the screen's colours.
  /// That saves writing and reading a whole picture. False: it can't do so now, and has drawn nothing.
  virtual bool ApplyWithTone(Camera&, const std::shared_ptr<RenderTexture>& /*source*/,
                             const std::shared_ptr<RenderTexture>& /*destination*/) {
    return false;
  }
};

/// Told when a camera is about to draw a renderer of the same object, e.g. to draw a mirrored picture for it first.
/// What a camera draws in there tells none of them, so a mirror that sees itself comes to an end.
class SeenHook {
 public:
  SeenHook();
  virtual ~SeenHook();
  SeenHook(const SeenHook&) = delete;
  SeenHook& operator=(const SeenHook&) = delete;
  /// What it returns, if anything, is called when the camera's shadows stand too, right before the camera draws.
  /// Whatever has to wait for a picture drawn here belongs there: the shadows are prepared in the meantime.
  virtual std::function<void()> BeforeSeen(Camera& camera) = 0;
};
