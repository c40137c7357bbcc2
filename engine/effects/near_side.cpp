#include "engine/effects/near_side.h"

#include "engine/render/camera.h"
#include "engine/render/renderer.h"

namespace {

const RegisterComponent<NearSide> s_class;

constexpr float kLeastRoom = 0.4f;  // metres behind the near plane, which would cut it open

}  // namespace

void NearSide::Describe(Members& m) { m("margin", margin); }

void NearSide::LateUpdate() {
  const Camera* camera = Camera::Main();
  if (!camera) return;
  const glm::vec3 middle = object->Parent() ? object->Parent()->Position() : glm::vec3(0);
  glm::vec3 toCamera = -camera->object->Forward();
  toCamera.y = 0;
  if (glm::length(toCamera) < 0.1f) return;
  // The bounds tell where a side stands: its object's own place is the middle of the ring.
  Bounds bounds;
  const auto renderers = object->GetAllBelow<Renderer>();
  for (const Renderer* renderer : renderers) bounds.Add(renderer->WorldBounds());
  const glm::vec3 place = bounds.Middle();
  const float depth = glm::dot(place - camera->object->Position(), camera->object->Forward());
  const bool isSeen =
      glm::dot(place - middle, glm::normalize(toCamera)) < margin && depth > camera->nearPlane + kLeastRoom;
  for (Renderer* renderer : renderers) renderer->SetEnabled(isSeen);
}
