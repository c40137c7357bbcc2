#pragma once
#include <glm/mat4x4.hpp>
#include <memory>

class Material;
class Mesh;
class RenderTexture;
class Texture;

/// Draws at once, for effects and for the interface. Without a graphics context nothing happens.
namespace Drawing {

/// Draws `source` over the whole destination through a numbered pass of a material, which sees it as "_MainTex". No
/// destination: the screen.
void FullScreen(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& destination,
                const Material& material, int pass = 0);
/// Copies, also between sizes and from several samples; the depth too if both have one of the same size.
void Copy(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& destination);

/// What `Draw` draws into from now on, the whole of it. No target: the screen.
void SetTarget(const std::shared_ptr<RenderTexture>& target);
/// Pixels from the lower left corner of the target; what lies outside is left out until the clip is taken off.
void SetClip(int left, int bottom, int width, int height);
void RemoveClip();
/// One part of a mesh through a numbered pass. The shader finds `world` as uWorldFromObject.
void Draw(const Mesh& mesh, const Material& material, const glm::mat4& world = glm::mat4(1), int part = 0,
          int pass = 0);

/// Draw calls since the frame began.
int CallCount();

}  // namespace Drawing
