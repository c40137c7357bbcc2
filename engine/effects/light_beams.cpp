#include "engine/effects/light_beams.h"

#include "engine/core/log.h"
#include "engine/render/mesh_renderer.h"

namespace {

const RegisterComponent<LightBeams> s_class;

constexpr float kLampHalfWidth = 0.12f;  // metres

}  // namespace

void LightBeams::Beam::Describe(Members& m) {
  m("from", from)("to", to)("width", width)("color", color)("strength", strength);
}

void LightBeams::Describe(Members& m) { m("beams", beams); }

void LightBeams::Created() {
  auto* renderer = object->Get<MeshRenderer>();
  if (!renderer) {
    LogError("{}: beams of light need a MeshRenderer beside them", object->Name());
    return;
  }
  std::vector<float> records;  // as light_beam.glsl reads them
  Bounds bounds;
  for (const Beam& beam : beams) {
    const glm::vec4 light = beam.color.Light() * beam.strength;
    for (float number : {beam.from.x, beam.from.y, beam.from.z, kLampHalfWidth, beam.to.x, beam.to.y, beam.to.z,
                         beam.width / 2, light.r, light.g, light.b}) {
      records.push_back(number);
    }
    for (float side : {-1.0f, 1.0f}) bounds.Add(beam.to + side * beam.width);
    bounds.Add(beam.from);
  }
  static const VertexLayout layout{{{0, 4}, {1, 4}, {2, 3}}};
  auto mesh = Mesh::Make("beams");
  mesh->SetVertexCount(4);
  mesh->SetShape(Mesh::Shape::Strip);
  mesh->SetInstances(layout, std::as_bytes(std::span(records)));
  mesh->SetBounds(bounds);
  renderer->SetMesh(std::move(mesh));
  renderer->castsShadow = false;
}
