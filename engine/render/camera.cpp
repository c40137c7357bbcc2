#include "engine/render/camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/render/camera_picture.h"
#include "engine/render/screen.h"
#include "engine/render/shader.h"

namespace {

const RegisterComponent<Camera> s_class;
std::vector<Camera*> s_all;
std::function<void(float)>& DrawBehind() {  // set by a static object of another file
  static std::function<void(float)> draw;
  return draw;
}

void DrawAll() {
  if (!Screen::IsDrawn()) return;
  std::vector<Camera*> cameras;
  for (Camera* camera : s_all) {
    if (camera->IsRunning()) cameras.push_back(camera);
  }
  std::stable_sort(cameras.begin(), cameras.end(), [](Camera* a, Camera* b) { return a->depth < b->depth; });
  for (Camera* camera : cameras) {
    if (DrawBehind() && !camera->target) DrawBehind()(camera->depth);
    // An earlier one's hooks may have ended it, but its memory stays until the frame is over.
    if (camera->IsRunning()) Guarded("camera", [&] { camera->Draw(); });
  }
  if (DrawBehind()) DrawBehind()(std::numeric_limits<float>::infinity());
}

const bool s_step = (AddFrameStep(FrameStage::Draw, DrawOrder::kCameras, &DrawAll), true);

}  // namespace

Camera::Camera() { s_all.push_back(this); }
Camera::~Camera() { s_all.erase(std::find(s_all.begin(), s_all.end(), this)); }
const std::vector<Camera*>& Camera::All() { return s_all; }
void Camera::SetDrawBehind(std::function<void(float)> draw) { DrawBehind() = std::move(draw); }
Camera* Camera::Current() { return CameraPicture::Current(); }

Camera* Camera::Main() {
  for (Camera* camera : s_all) {
    if (camera->IsRunning() && camera->object->Tag() == "MainCamera") return camera;
  }
  return nullptr;
}

void Camera::CopySettings(const Camera& other) {
  static_cast<CameraSettings&>(*this) = other;
  m_view = other.m_view;
  m_projection = other.m_projection;
}

void Camera::Describe(Members& m) {
  m("depth", depth)("layers", layers)("fieldOfView", fieldOfView)("nearPlane", nearPlane)("farPlane", farPlane);
  m("isOrthographic", isOrthographic)("orthographicSize", orthographicSize)("background", background);
  m("backgroundColor", backgroundColor)("viewport", viewport)("isPlain", isPlain)("exposure", exposure);
  m("replacementShader", replacementShader);
}

// ---- Matrices ----

glm::mat4 Camera::ViewMatrix() const {
  if (m_view) return *m_view;
  return glm::inverse(glm::translate(glm::mat4(1), object->Position()) * glm::mat4_cast(object->Rotation()));
}

glm::mat4 Camera::ProjectionMatrix() const {
  if (m_projection) return *m_projection;
  if (isOrthographic) {
    const float side = orthographicSize * Aspect();
    return glm::orthoLH_NO(-side, side, -orthographicSize, orthographicSize, nearPlane, farPlane);
  }
  // Narrow windows show more above and below, so that nothing is lost at the sides.
  constexpr float kLeastAspect = 1.5f;
  const bool isOnScreen = !target || target == Screen::Target();
  const float more = isOnScreen ? std::max(kLeastAspect / Aspect(), 1.0f) : 1;
  const float angle = 2 * std::atan(std::tan(glm::radians(fieldOfView / 2)) * more);
  return glm::perspectiveLH_NO(angle, Aspect(), std::max(nearPlane, 0.001f), farPlane);
}

int Camera::PixelWidth() const {
  const int width = target ? target->Width() : Screen::Width();
  return std::max(static_cast<int>(std::lround(viewport.z * static_cast<float>(width))), 1);
}
int Camera::PixelHeight() const {
  const int height = target ? target->Height() : Screen::Height();
  return std::max(static_cast<int>(std::lround(viewport.w * static_cast<float>(height))), 1);
}
float Camera::Aspect() const { return static_cast<float>(PixelWidth()) / static_cast<float>(PixelHeight()); }

// ---- Places ----

glm::vec3 Camera::WorldToViewport(const glm::vec3& world) const {
  const glm::vec4 seen = ViewMatrix() * glm::vec4(world, 1);
  const glm::vec4 clip = ProjectionMatrix() * seen;
  const float w = std::abs(clip.w) < 1e-6f ? 1e-6f : clip.w;
  return {clip.x / w * 0.5f + 0.5f, clip.y / w * 0.5f + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorld(const glm::vec3& point) const {
  const glm::mat4 projection = ProjectionMatrix();
  // The depth that the picture has at this distance; then the way back through the whole projection.
  const glm::vec4 ahead = projection * glm::vec4(0, 0, point.z, 1);
  const float depth = std::abs(ahead.w) < 1e-6f ? -1 : ahead.z / ahead.w;
  const glm::vec4 seen = glm::inverse(projection) * glm::vec4(point.x * 2 - 1, point.y * 2 - 1, depth, 1);
  return glm::vec3(glm::inverse(ViewMatrix()) * glm::vec4(glm::vec3(seen) / seen.w, 1));
}

glm::vec3 Camera::WorldToScreen(const glm::vec3& world) const {
  const glm::vec3 point = WorldToViewport(world);
  const glm::vec2 corner = ScreenCorner();
  return {corner.x + point.x * static_cast<float>(PixelWidth()), corner.y + point.y * static_cast<float>(PixelHeight()),
          point.z};
}

glm::vec3 Camera::ScreenToWorld(const glm::vec3& point) const {
  const glm::vec2 corner = ScreenCorner();
  return ViewportToWorld({(point.x - corner.x) / static_cast<float>(PixelWidth()),
                          (point.y - corner.y) / static_cast<float>(PixelHeight()), point.z});
}

glm::vec2 Camera::ScreenCorner() const {
  const glm::vec2 size(target ? target->Width() : Screen::Width(), target ? target->Height() : Screen::Height());
  return glm::vec2(viewport) * size;
}

Camera::Ray Camera::ScreenRay(const glm::vec2& point) const {
  const glm::vec3 from = ScreenToWorld(glm::vec3(point, nearPlane));
  return {from, glm::normalize(ScreenToWorld(glm::vec3(point, nearPlane + 1)) - from)};
}

// ---- Drawing ----

void Camera::Draw() { DrawInto(target ? target : Screen::Target()); }

void Camera::DrawInto(std::shared_ptr<RenderTexture> texture) {
  if (!Screen::HasDevice() || !texture) return;
  const auto own = std::exchange(target, texture);  // its shape decides how wide the camera sees
  Guarded("camera", [&] { CameraPicture(*this, texture).Draw(); });
  target = own;
}

std::shared_ptr<Picture> Camera::TakePicture(int width, int height) {
  if (!Screen::HasDevice()) return nullptr;
  const auto texture = RenderTexture::Temporary(width, height, 24, RenderTexture::Format::Screen);
  texture->Clear({0, 0, 0, 0});
  DrawInto(texture);
  return texture->Read();
}
