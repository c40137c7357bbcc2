#pragma once
#include <glm/mat4x4.hpp>
#include <optional>

#include "engine/core/object.h"
#include "engine/render/color.h"
#include "engine/render/layer_mask.h"
#include "engine/render/render_texture.h"

class Shader;

/// What a camera can be set to; one camera takes all of it over from another with `Camera::CopySettings`.
struct CameraSettings {
  /// What is there before it draws: a colour, or what earlier cameras drew.
  NAMED_ENUM_IN_CLASS(Background, Color, Earlier)

  float depth = 0;
  LayerMask layers;
  float fieldOfView = 60;  // degrees, from top to bottom
  float nearPlane = 0.3f;
  float farPlane = 1000;
  bool isOrthographic = false;
  float orthographicSize = 5;  // half the height of what it sees, metres
  Background background = Background::Color;
  Color backgroundColor{0, 0, 0, 1};
  glm::vec4 viewport{0, 0, 1, 1};  // left, bottom, width, height as parts of the target
  /// The screen if there is none. A target of light gets the picture before the tone step.
  std::shared_ptr<RenderTexture> target;
  /// What it draws is in screen colours already: straight on the target, without light, effects and tone step. For
  /// cameras that show an interface.
  bool isPlain = false;
  float exposure = 1;  // lower it to fade to black
  /// Draws everything with this shader in place of its own; materials keep their values.
  std::shared_ptr<Shader> replacementShader;
};

/// An eye of the scene at its object's place. All running cameras draw each frame, those with a lower `depth` first.
/// Cameras are found by their object's name: `FindObject("Game Camera")`.
///
/// A camera draws linear light into a floating point picture; effects on its object change that (camera_hooks.h), and
/// the engine's tone step turns it into screen colours and lays it over what earlier cameras drew.
///
/// Screen points are pixels from the lower left corner of the screen, viewport points run from 0 to 1; z is the
/// distance before the camera in metres.
class Camera final : public Component, public CameraSettings {
 public:
  Camera();
  ~Camera() override;
  /// The first running one whose object has the tag "MainCamera".
  static Camera* Main();
  /// Called before each camera that draws on the screen, with its depth, and once more after the last, with infinity:
  /// the interface draws its layers among the cameras.
  static void SetDrawBehind(std::function<void(float depth)> draw);
  /// The one that draws at this moment.
  static Camera* Current();
  /// All there are, also those that don't run.
  static const std::vector<Camera*>& All();

  /// Takes over all settings, not the place.
  void CopySettings(const Camera& other);

  // ---- Matrices; camera space looks along +z ----
  glm::mat4 ViewMatrix() const;
  glm::mat4 ProjectionMatrix() const;
  void SetViewMatrix(const glm::mat4& cameraFromWorld) { m_view = cameraFromWorld; }
  void SetProjectionMatrix(const glm::mat4& projection) { m_projection = projection; }
  float Aspect() const;

  // ---- Places ----
  glm::vec3 WorldToViewport(const glm::vec3& world) const;
  glm::vec3 ViewportToWorld(const glm::vec3& viewportPoint) const;
  glm::vec3 WorldToScreen(const glm::vec3& world) const;
  glm::vec3 ScreenToWorld(const glm::vec3& screenPoint) const;
  struct Ray {
    glm::vec3 from;
    glm::vec3 direction;
  };
  Ray ScreenRay(const glm::vec2& screenPoint) const;
  int PixelWidth() const;
  int PixelHeight() const;

  // ---- Drawing ----
  /// Draws now into its target, whether it runs or not.
  void Draw();
  /// Draws now into a texture; its own target stays as it is.
  void DrawInto(std::shared_ptr<RenderTexture> texture);
  /// A finished picture of that size, as for a photo; nothing without a graphics context.
  std::shared_ptr<Picture> TakePicture(int width, int height);

  void Describe(Members& m) override;

 private:
  glm::vec2 ScreenCorner() const;

  std::optional<glm::mat4> m_view;
  std::optional<glm::mat4> m_projection;
};
