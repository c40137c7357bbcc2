#include "engine/effects/trail.h"

#include <glm/gtx/spline.hpp>

#include "engine/core/clock.h"
#include "engine/render/draw_list.h"

namespace {

const RegisterComponent<Trail> s_class;

constexpr int kCuts = 4;  // of the way between two points, which fast limbs leave far apart

}  // namespace

Trail::Trail() { castsShadow = false; }

void Trail::Describe(Members& m) {
  Renderer::Describe(m);
  m("seconds", seconds)("startWidth", startWidth)("endWidth", endWidth)("startColor", startColor)("endColor", endColor);
  m("step", step);
}

void Trail::LateUpdate() {
  const Point now{object->Position(), Time::Game()};
  while (!m_points.empty() && now.time - m_points.back().time > seconds) m_points.pop_back();
  const bool hasTwo = m_points.size() > 1;
  if (hasTwo && glm::distance(m_points[1].position, now.position) < step) {
    m_points.front() = now;
  } else {
    m_points.push_front(now);
  }
}

Bounds Trail::WorldBounds() const {
  Bounds bounds;
  for (const Point& point : m_points) bounds.Add(point.position);
  return bounds;
}

void Trail::Collect(const Camera& camera, DrawList& list) {
  if (m_points.size() < 2) return;
  std::vector<QuadList::BandPoint> band;
  const auto point = [&](ptrdiff_t i) -> const Point& {
    return m_points[static_cast<size_t>(std::clamp<ptrdiff_t>(i, 0, std::ssize(m_points) - 1))];
  };
  for (ptrdiff_t cut = 0; cut <= (std::ssize(m_points) - 1) * kCuts; ++cut) {
    const ptrdiff_t i = cut / kCuts;
    const float between = static_cast<float>(cut % kCuts) / kCuts;
    const double time = glm::mix(point(i).time, point(i + 1).time, static_cast<double>(between));
    const float share =
        std::clamp(static_cast<float>(m_points.front().time - time) / std::max(seconds, 0.001f), 0.0f, 1.0f);
    const glm::vec4 color = startColor.Numbers() * glm::mix(glm::vec4(1), endColor.Numbers(), share);
    band.push_back({glm::catmullRom(point(i - 1).position, point(i).position, point(i + 1).position,
                                    point(i + 2).position, between),
                    glm::mix(startWidth, endWidth, share),
                    {color.r, color.g, color.b, color.a}});
  }
  m_quads.Clear();
  m_quads.AddBand(camera, band);
  static const auto light = [] {
    auto material = Material::Make("colored_quad");
    material->EnableKeyword("ADD");
    return material;
  }();
  list.Add(m_quads.Fill(), 0, SharedMaterial() ? *SharedMaterial() : *light, glm::mat4(1));
}
