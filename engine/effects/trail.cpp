#include "engine/effects/trail.h"

#include "engine/core/clock.h"
#include "engine/render/draw_list.h"

namespace {

const RegisterComponent<Trail> s_class;

Color Between(const Color& a, const Color& b, float share) {
  return {glm::mix(a.r, b.r, share), glm::mix(a.g, b.g, share), glm::mix(a.b, b.b, share), glm::mix(a.a, b.a, share)};
}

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
  m_quads.Clear();
  const double now = m_points.front().time;
  const auto shareOf = [&](const Point& point) {
    return std::clamp(static_cast<float>(now - point.time) / std::max(seconds, 0.001f), 0.0f, 1.0f);
  };
  for (size_t i = 1; i < m_points.size(); ++i) {
    const float from = shareOf(m_points[i - 1]), to = shareOf(m_points[i]);
    const float width = glm::mix(startWidth, endWidth, (from + to) / 2);
    m_quads.AddLine(camera, m_points[i - 1].position, m_points[i].position, width, Between(startColor, endColor, from),
                    Between(startColor, endColor, to));
  }
  static const auto light = [] {
    auto material = Material::Make("colored_quad");
    material->EnableKeyword("ADD");
    return material;
  }();
  list.Add(m_quads.Fill(), 0, SharedMaterial() ? *SharedMaterial() : *light, glm::mat4(1));
}
