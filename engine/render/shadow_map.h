#pragma once
#include <glm/mat4x4.hpp>
#include <memory>

class Lamp;
class RenderTexture;

/// Depth as the key light sees the scene. Surfaces look up in it whether something stands between them and the lamp.
struct ShadowMap {
  std::shared_ptr<RenderTexture> texture;
  glm::mat4 clipFromWorld{1};

  /// The lamp's map of this moment. All cameras of one frame share it.
  static const ShadowMap& Of(const Lamp& lamp, int size);
};
