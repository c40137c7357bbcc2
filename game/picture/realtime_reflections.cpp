/*
 * Draws the scene mirrored about a level plane near the object into a square texture and gives
 * that to the floor's material. Start sets up the extra camera and its target; BeforeSeen then
 * places that camera for the one that is looking, draws, and returns a function that makes the
 * mipmaps. The mirrored view matrix must be set before the clip plane is computed, because the
 * plane is expressed in that camera's space.
 */
#include "game/picture/realtime_reflections.h"

#include "engine/render/quality.h"
#include "engine/render/renderer.h"

namespace {

const RegisterComponent<RealtimeReflections> s_class;

constexpr int kSize = 512, kThriftySize = 320;  // pixels, for any screen

/// Turns the world upside down about a plane: its normal, and its distance from the middle of the world.
glm::mat4 ReflectionMatrix(const glm::vec3& normal, float distance) {
  glm::mat4 mirror(glm::mat3(1) - 2.0f * glm::outerProduct(normal, normal));
  // For the normal (0, 1, 0) and the distance -2 this column moves things up by 4, so a height of
  // 3 becomes -3 + 4 = 1.
  mirror[3] = glm::vec4(-2 * distance * normal, 1);
  return mirror;
}

glm::vec4 CameraSpacePlane(const Camera& camera, const glm::vec3& point, const glm::vec3& normal) {
  const glm::mat4 view = camera.ViewMatrix();
  const glm::vec3 seenNormal = glm::normalize(glm::mat3(view) * normal);
  // The fourth number makes the dot product with (x, y, z, 1) zero for points on the plane.
  return {seenNormal, -glm::dot(glm::vec3(view * glm::vec4(point, 1)), seenNormal)};
}

/// Moves the near plane onto `plane`, so that what lies below the floor is not mirrored.
glm::mat4 ObliqueMatrix(const glm::mat4& projection, const glm::vec4& plane) {
  const glm::vec4 corner = glm::inverse(projection) * glm::vec4(glm::sign(plane.x), glm::sign(plane.y), 1, 1);
  // glm stores columns; after the transpose rows[2] and rows[3] are the rows that yield z and w.
  glm::mat4 rows = glm::transpose(projection);
  // A point on the plane gets z = -w, the near limit. The far corner gets z = 2 - 1 = 1 with w =
  // 1, so it stays on the far limit.
  rows[2] = plane * (2 / glm::dot(plane, corner)) - rows[3];
  return glm::transpose(rows);
}

}  // namespace

void RealtimeReflections::PrepareCamForReflection() {
  if (!reflectionCam) reflectionCam = Object::Make("ReflectionCam", object)->Add<Camera>();
  reflectionCam->SetEnabled(false);  // draws only when told to
  reflectionCam->layers = layers;
  reflectionCam->backgroundColor = clearColor;
  reflectionCam->replacementShader = SimpleReflectionShader;
  const int size = Quality::IsThrifty() ? kThriftySize : kSize;
  reflectionCam->target = RenderTexture::Make({size, size, 24, RenderTexture::Format::Light, 1, true});
}

std::function<void()> RealtimeReflections::BeforeSeen(Camera& camera) {
  Material* floor = object->Need<Renderer>().OwnMaterial();
  if (!floor || !reflectionCam) return {};
  if (Quality::Level() == 0) {
    // Otherwise the material would keep the last picture after the level dropped to 0.
    floor->Remove("_ReflectionTexture");
    return {};
  }

  const glm::vec3 point = object->Position() + m_vOffset;
  const glm::vec3 up(0, 1, 0);
  // The distance is the negated height: a mirror at height 2 needs -2.
  const glm::mat4 mirror = ReflectionMatrix(up, -point.y);
  const glm::vec3 angles = camera.object->Angles();
  reflectionCam->object->SetPosition(mirror * glm::vec4(camera.object->Position(), 1));
  reflectionCam->object->SetAngles({-angles.x, angles.y, angles.z});
  // The mirror acts on the world first, then the viewer's own view.
  reflectionCam->SetViewMatrix(camera.ViewMatrix() * mirror);
  const glm::vec4 plane = CameraSpacePlane(*reflectionCam, point + up * clipPlaneOffset, up);
  reflectionCam->SetProjectionMatrix(ObliqueMatrix(camera.ProjectionMatrix(), plane));
  reflectionCam->Draw();
  floor->SetTexture("_ReflectionTexture", reflectionCam->target);
  // Captures the target and not the component, so the function doesn't need this object later.
  return [picture = reflectionCam->target] { picture->MakeMipmaps(); };
}

void RealtimeReflections::Describe(Members& m) {
  m("reflectionCam", reflectionCam)("layers", layers)("clearColor", clearColor)("clipPlaneOffset", clipPlaneOffset);
  m("m_vOffset", m_vOffset)("SimpleReflectionShader", SimpleReflectionShader);
}
