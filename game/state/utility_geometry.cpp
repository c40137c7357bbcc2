#include "game/state/utility_geometry.h"

#include "engine/core/random.h"
#include "engine/render/camera.h"
#include "engine/render/debug_lines.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/texture.h"

void Utility::GetBoundingBoxCorners(const glm::vec3& min, const glm::vec3& max, std::array<glm::vec3, 8>& corners) {
  corners = {{{min.x, min.y, min.z},
              {max.x, min.y, min.z},
              {min.x, max.y, min.z},
              {max.x, max.y, min.z},
              {max.x, max.y, max.z},
              {min.x, max.y, max.z},
              {max.x, min.y, max.z},
              {min.x, min.y, max.z}}};
}

void Utility::GetScreenBounds(const Camera& cam, const Object& go, glm::vec2& boundMin, glm::vec2& boundMax) {
  boundMin = glm::vec2(1e30f);
  boundMax = glm::vec2(-1e30f);
  const auto* renderer = go.Get<MeshRenderer>();
  if (!renderer || !renderer->GetMesh()) return;
  const Bounds& box = renderer->GetMesh()->GetBounds();
  std::array<glm::vec3, 8> corners;
  GetBoundingBoxCorners(box.low, box.high, corners);
  for (const glm::vec3& corner : corners) {
    const glm::vec2 pixel(cam.WorldToScreen(go.ToWorld(corner)));
    boundMin = glm::min(boundMin, pixel);
    boundMax = glm::max(boundMax, pixel);
  }
}

void Utility::DrawScreenLine(const Camera& cam, const glm::vec2& pt1, const glm::vec2& pt2) {
  DrawDebugLine(cam.ScreenToWorld({pt1, cam.nearPlane}), cam.ScreenToWorld({pt2, cam.nearPlane}));
}

void Utility::DrawTexture(const DebugGui::Rect& dst, const std::shared_ptr<Texture>& tex, const DebugGui::Rect& src,
                          const Color& color) {
  const auto width = static_cast<float>(tex->Width()), height = static_cast<float>(tex->Height());
  DebugGui::Picture(dst, tex, color,
                    {src.x / width, 1 - (src.y + src.height) / height, src.width / width, src.height / height});
}

void Utility::RotateZ(const glm::vec3& pt, const glm::vec3& rotCtr, float angRad, glm::vec3& result) {
  const float sine = std::sin(angRad), cosine = std::cos(angRad);
  const glm::vec3 way = pt - rotCtr;
  result = {rotCtr.x + cosine * way.x + sine * way.z, pt.y, rotCtr.z + cosine * way.z - sine * way.x};
}

void Utility::RotateZ(glm::vec3& pt, const glm::vec3& rotCtr, float angRad) { RotateZ(pt, rotCtr, angRad, pt); }

Color Utility::GetHealthBarColor(float progress) {
  static constexpr Color kRamp[] = {{1, 0, 0, 1}, {1, 235 / 255.0f, 4 / 255.0f, 1}, {0, 1, 0, 1}};
  const float place = progress > 0 ? std::min(2 * progress, 2.0f) : 0;
  const int step = std::min(static_cast<int>(place), 1);
  const Color &from = kRamp[step], &to = kRamp[step + 1];
  const float share = place - static_cast<float>(step);
  return {std::lerp(from.r, to.r, share), std::lerp(from.g, to.g, share), std::lerp(from.b, to.b, share), 1};
}

float Utility::ChooseRandomValBetwRange(const glm::vec2& range) {
  return range.x + (range.y - range.x) * Random::Value();
}

std::vector<int> Utility::GenerateRandomIntArray(int count) {
  std::vector<int> numbers(static_cast<size_t>(std::max(count, 0)));
  std::iota(numbers.begin(), numbers.end(), 0);
  for (int i = 0; i + 1 < count; ++i) std::swap(numbers[i], numbers[Random::Range(i, count)]);
  return numbers;
}
