#include "engine/render/floor_mirror.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/camera.h"
#include "engine/render/quality.h"
#include "engine/render/renderer.h"

namespace {

const RegisterComponent<FloorMirror> s_class;

}  // namespace

void FloorMirror::BeforeSeen(Camera& camera) {
  Material* floor = object->Get<Renderer>()->OwnMaterial();
  if (!floor) return;
  if (Quality::Level() == 0) return floor->Remove("_ReflectionTexture");

  if (!m_camera) {
    m_camera = Object::Make("Mirror Camera", object)->Add<Camera>();
    m_camera->SetEnabled(false);  // draws only when told to
  }
  const int width = std::max(camera.PixelWidth() / 2, 1), height = std::max(camera.PixelHeight() / 2, 1);
  if (!m_picture || m_picture->Width() != width || m_picture->Height() != height) {
    m_picture = RenderTexture::Make({width, height, 24, RenderTexture::Format::Light, 1, true});
  }
  const float ground = object->Position().y;
  const glm::mat4 mirror = glm::translate(glm::mat4(1), {0, 2 * ground, 0}) * glm::scale(glm::mat4(1), {1, -1, 1});
  m_camera->CopySettings(camera);
  m_camera->layers = layers & camera.layers;
  m_camera->viewport = {0, 0, 1, 1};
  m_camera->SetViewMatrix(camera.ViewMatrix() * mirror);
  m_camera->SetProjectionMatrix(camera.ProjectionMatrix());
  m_camera->DrawInto(m_picture);
  m_picture->MakeMipmaps();
  floor->SetTexture("_ReflectionTexture", m_picture);
}

void FloorMirror::Describe(Members& m) { m("layers", layers); }
