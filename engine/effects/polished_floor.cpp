#include "engine/effects/polished_floor.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/quality.h"

namespace {

const RegisterComponent<PolishedFloor> s_class;

constexpr size_t kContacts = 12;          // as ring_floor.glsl counts them
constexpr float kContactHeight = 0.35f;  // metres: what is higher leaves no spot
constexpr float kLargestContact = 0.8f;  // metres: posts and other parts of the hall are no feet

}  // namespace

void PolishedFloor::Describe(Members& m) { m("mirrors", mirrors)("size", size); }

void PolishedFloor::BeforeSeen(Camera& camera) {
  auto* floor = object->Get<Renderer>();
  if (!floor || !floor->OwnMaterial()) return;
  const bool isOn = Quality::Level() > 0;
  if (isOn) {
    DrawMirrored(camera);
    FindContacts();
  }
  floor->OwnMaterial()->SetTexture("_Mirror", isOn ? m_mirrored : nullptr);
  floor->OwnMaterial()->SetFloat("_MirrorOn", isOn ? 1 : 0);
}

void PolishedFloor::DrawMirrored(Camera& camera) {
  if (!m_mirrorCamera) {
    Object* holder = Object::Make("Mirror Camera", object);
    holder->SetActive(false);  // it draws only when it is told to
    m_mirrorCamera = holder->Add<Camera>();
  }
  const int width = std::max(static_cast<int>(static_cast<float>(camera.PixelWidth()) * size), 16);
  const int height = std::max(static_cast<int>(static_cast<float>(camera.PixelHeight()) * size), 16);
  if (!m_mirrored || m_mirrored->Width() != width || m_mirrored->Height() != height) {
    m_mirrored = RenderTexture::Make({width, height, 24, RenderTexture::Format::Light, 1, true});
    m_mirrored->SetFilter(Texture::Filter::Mipmaps);
  }
  m_mirrorCamera->CopySettings(camera);
  m_mirrorCamera->target = nullptr;
  m_mirrorCamera->viewport = {0, 0, 1, 1};
  m_mirrorCamera->background = Camera::Background::Color;
  m_mirrorCamera->layers = camera.layers & mirrors;
  const float level = object->Position().y;
  const glm::mat4 upsideDown =
      glm::scale(glm::translate(glm::mat4(1), {0, 2 * level, 0}), glm::vec3(1, -1, 1));
  m_mirrorCamera->SetViewMatrix(camera.ViewMatrix() * upsideDown);
  m_mirrorCamera->SetProjectionMatrix(camera.ProjectionMatrix());
  m_mirrorCamera->DrawInto(m_mirrored);
  m_mirrored->MakeMipmaps();  // that is what blurs it
}

void PolishedFloor::FindContacts() {
  const float level = object->Position().y;
  std::vector<glm::vec4> contacts;  // x, z, radius, darkness
  for (Renderer* renderer : Renderer::All()) {
    if (!renderer->castsShadow || !renderer->IsRunning() || !dynamic_cast<MeshRenderer*>(renderer)) continue;
    const Bounds bounds = renderer->WorldBounds();
    const glm::vec3 extent = bounds.Size(), middle = bounds.Middle();
    const float above = bounds.low.y - level, width = std::max(extent.x, extent.z);
    if (bounds.IsEmpty() || above > kContactHeight || above < -0.5f || width > kLargestContact) continue;
    contacts.emplace_back(middle.x, middle.z, width * 0.62f, 0.75f * (1 - std::max(above, 0.0f) / kContactHeight));
  }
  const size_t count = std::min(contacts.size(), kContacts);
  std::partial_sort(contacts.begin(), contacts.begin() + static_cast<std::ptrdiff_t>(count), contacts.end(),
                    [](const glm::vec4& a, const glm::vec4& b) { return a.w > b.w; });
  contacts.resize(kContacts, glm::vec4(0, 0, 1, 0));
  object->Get<Renderer>()->OwnMaterial()->SetVectors("_Contacts", contacts);
}
