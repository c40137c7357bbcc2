#include "engine/effects/light_beam.h"

#include "engine/core/angles.h"
#include "engine/core/clock.h"
#include "engine/render/camera.h"
#include "engine/render/draw_list.h"
#include "engine/render/mesh.h"

namespace {

const RegisterComponent<LightBeam> s_class;

const Mesh& Card() {
  static const auto card = [] {
    auto mesh = Mesh::Make("beam");
    mesh->SetVertexCount(4);
    mesh->SetShape(Mesh::Shape::Strip);
    return mesh;
  }();
  return *card;
}

}  // namespace

LightBeam::LightBeam() { castsShadow = false; }

void LightBeam::Describe(Members& m) {
  Renderer::Describe(m);
  m("color", color)("strength", strength)("length", length)("startWidth", startWidth)("endWidth", endWidth);
  m("swing", swing)("period", period);
}

void LightBeam::Collect(const Camera&, DrawList& list) {
  static const auto material = Material::Make("light_beam");
  // Its place gives each beam a beat of its own.
  const glm::vec3 from = object->Position();
  const float beat = static_cast<float>(std::fmod(Time::Game() / std::max(period, 0.1f), 1e4)) * 6.2832f + from.x * 1.7f;
  const glm::quat turn = FromAngles({swing * std::sin(beat), swing * std::sin(beat * 0.73f + from.z), 0});
  const glm::vec3 to = from + object->Rotation() * turn * glm::vec3(0, 0, length);
  m_values.SetVector("_From", {from, startWidth / 2});
  m_values.SetVector("_To", {to, endWidth / 2});
  m_values.SetVector("_Light", color.Light() * strength);
  list.Add(Card(), 0, *material, glm::mat4(1), &m_values);
}
