#include "engine/effects/crowd.h"

#include <glm/gtc/constants.hpp>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/render/mesh_renderer.h"

namespace {

const RegisterComponent<Crowd> s_class;

/// One person, as crowd.glsl reads it.
struct Person {
  float angle;      // around the middle, radians
  float away;       // from the middle, metres
  float height;     // of the seat, metres
  float chance[3];  // 0 to 1
};

const VertexLayout& PersonLayout() {
  static const VertexLayout layout{{{0, 3}, {1, 3}}};
  return layout;
}

}  // namespace

void Crowd::Describe(Members& m) {
  m("rows", rows)("firstRow", firstRow)("rowDepth", rowDepth)("rise", rise);
  m("peoplePerMetre", peoplePerMetre)("places", places)("cheer", cheer);
}

void Crowd::Created() {
  auto* renderer = object->Get<MeshRenderer>();
  if (!renderer) {
    LogError("{}: a crowd needs a MeshRenderer beside it", object->Name());
    return;
  }
  std::minstd_rand chance(5);  // the same people in every run
  std::uniform_real_distribution<float> any(0, 1);
  std::vector<Person> people;
  for (int row = rows; row-- > 0;) {  // back rows first, so that front ones cover them
    const float away = firstRow + rowDepth * static_cast<float>(row);
    const float first = glm::radians(places.x), width = glm::radians(places.y - places.x);
    const int count = static_cast<int>(width * away * peoplePerMetre);
    for (int i = 0; i < count; ++i) {
      if (any(chance) < 0.06f) continue;  // an empty seat
      const float seat = static_cast<float>(i) + 0.5f * static_cast<float>(row % 2) + 0.3f * any(chance);
      const float angle = first + width * seat / static_cast<float>(count);
      people.push_back({angle, away, rise * static_cast<float>(row), {any(chance), any(chance), any(chance)}});
    }
  }
  auto mesh = Mesh::Make("crowd");
  mesh->SetVertexCount(4);
  mesh->SetShape(Mesh::Shape::Strip);
  mesh->SetInstances(PersonLayout(), std::as_bytes(std::span(people)));
  const float reach = firstRow + rowDepth * static_cast<float>(rows);
  mesh->SetBounds({{-reach, -1, -reach}, {reach, rise * static_cast<float>(rows) + 2, reach}});
  renderer->SetMesh(std::move(mesh));
}

void Crowd::Update() {
  // Feelings rise and fall within a second.
  const float before = m_shownCheer;
  m_shownCheer = before < 0 ? cheer : glm::mix(before, cheer, std::min(Time::Frame() * 2, 1.0f));
  auto* renderer = object->Get<MeshRenderer>();
  if (renderer && std::abs(before - m_shownCheer) > 1e-3f && renderer->OwnMaterial()) {
    renderer->OwnMaterial()->SetFloat("_Cheer", m_shownCheer);
  }
}
