#pragma once
#include <glm/vec2.hpp>
#include <memory>

class Camera;
class Material;
class Object;
class PostProcessing;
class RenderTexture;

/// Draws one picture of a game camera: takes the plain scene and adds what `PostProcessing` asks for, as far as the
/// phone may use it. The passes are those of content/shaders/custom/new_shaders/mobilebloomdof.glsl.
class CameraEffects {
 public:
  using Picture = std::shared_ptr<RenderTexture>;
  CameraEffects(const PostProcessing& look, Material& material, const Camera& camera, Picture scene);

  /// The scene behind an open menu: blurred.
  void DrawPaused(const Picture& destination);
  /// With the tone step, the destination takes the screen's colours.
  void Draw(const Picture& destination, const Object* sun, bool hasTone);

 private:
  void SetParameter(float spread);
  Picture Through(int pass, const Picture& source) { return Through(pass, source, m_size); }
  Picture Through(int pass, const Picture& source, const glm::ivec2& size);
  /// Upright and across, so many times.
  Picture Blur(Picture source, int times, float spread);

  Picture Streaks(const Picture& bright);
  Picture LightOnDirt(const Picture& glow, bool isStreaks);
  Picture Discs();
  Picture Background();
  Picture Rays(const Picture& small, const Object& sun);
  Picture HotAir(const Picture& small);

  const PostProcessing& m_look;
  Material& m_material;
  const Camera& m_camera;
  const Picture m_scene;
  const glm::ivec2 m_screen;
  glm::ivec2 m_size;  // of the small pictures
};
