#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <vector>

#include "engine/render/debug_gui.h"

class Camera;
class Object;

/// Small sums about places, colours and chance, and drawing at once for tools and tests.
namespace Utility {

/// The nearer four first, and each pair along x.
void GetBoundingBoxCorners(const glm::vec3& min, const glm::vec3& max, std::array<glm::vec3, 8>& corners);
/// The rectangle of the screen, in pixels, that the object's mesh covers with its box.
void GetScreenBounds(const Camera& cam, const Object& go, glm::vec2& boundMin, glm::vec2& boundMax);
/// Between two points of the screen, for developers.
void DrawScreenLine(const Camera& cam, const glm::vec2& pt1, const glm::vec2& pt2);

/// A part of a texture over a rectangle of the screen, for this frame; for developers. Both in pixels from the upper
/// left corner.
void DrawTexture(const DebugGui::Rect& dst, const std::shared_ptr<Texture>& tex, const DebugGui::Rect& src,
                 const Color& color = {});

/// Turns the point by radians about an upright axis through `rotCtr`.
void RotateZ(const glm::vec3& pt, const glm::vec3& rotCtr, float angRad, glm::vec3& result);
void RotateZ(glm::vec3& pt, const glm::vec3& rotCtr, float angRad);

/// From red (0) over yellow to green (1).
Color GetHealthBarColor(float progress);

float ChooseRandomValBetwRange(const glm::vec2& range);
/// The numbers from 0 to count - 1, shuffled.
std::vector<int> GenerateRandomIntArray(int count);

}  // namespace Utility
