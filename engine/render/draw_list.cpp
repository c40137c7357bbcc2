#include "engine/render/draw_list.h"

#include "engine/render/material.h"
#include "engine/render/mesh.h"

void DrawList::Add(const Mesh& mesh, int part, const Material& material, const glm::mat4& world,
                   const ShaderValues* values) {
  const Bounds& bounds = mesh.GetBounds();
  const glm::vec3 middle = bounds.IsEmpty() ? glm::vec3(world[3]) : glm::vec3(world * glm::vec4(bounds.Middle(), 1));
  const float radius = glm::length(bounds.Size()) / 2 * glm::length(glm::vec3(world[0]));
  m_items.push_back({&mesh, part, &material, values, world, glm::distance(middle, m_eye), radius, material.Order()});
}

void DrawList::Sort() {
  std::stable_sort(m_items.begin(), m_items.end(), [](const Item& a, const Item& b) {
    if (a.order != b.order) return a.order < b.order;
    if (a.order >= 2500) return a.distance > b.distance;
    return a.distance + a.radius < b.distance + b.radius;
  });
}
