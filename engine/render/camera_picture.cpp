#include "engine/render/camera_picture.h"

#include <GLES3/gl3.h>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/render/camera.h"
#include "engine/render/camera_hooks.h"
#include "engine/render/draw_call.h"
#include "engine/render/drawing.h"
#include "engine/render/frustum.h"
#include "engine/render/ground_spot.h"
#include "engine/render/lamp.h"
#include "engine/render/quality.h"
#include "engine/render/renderer.h"
#include "engine/render/screen.h"
#include "engine/render/shadow_map.h"

namespace {

constexpr int kFirst = std::numeric_limits<int>::min();
constexpr int kSeeThrough = 2500;  // from this order on things are drawn from back to front
constexpr int kLast = std::numeric_limits<int>::max();
constexpr int kCallsAtOnce = 20;  // a software renderer then draws them while the next ones are prepared
constexpr size_t kLamps = 4;
constexpr size_t kGroundSpots = 12;

CameraPicture* s_current = nullptr;
std::vector<SeenHook*> s_seenHooks;

glm::ivec4 AreaOf(const Camera& camera, const RenderTexture& target) {
  const glm::vec2 size(target.Width(), target.Height());
  const glm::ivec2 corner(glm::round(glm::vec2(camera.viewport) * size));
  return {corner, camera.PixelWidth(), camera.PixelHeight()};
}

/// Only the screen's picture is drawn smaller and stretched.
glm::ivec2 SizeOf(const glm::ivec4& area, const RenderTexture& target) {
  const glm::ivec2 size(area.z, area.w);
  return &target == Screen::Target().get() ? glm::ivec2(glm::round(glm::vec2(size) * Quality::PictureShare())) : size;
}

template <class Interface, class Call>
void TellHooks(const Camera& camera, Call call) {
  for (Component* component : camera.object->Components()) {
    auto* hook = dynamic_cast<Interface*>(component);
    if (hook && component->IsRunning()) Guarded(component->ClassName(), [&] { call(*hook); });
  }
}

int SmoothingSamples() {
  static const int most = [] {
    int samples = 1;
    glGetInternalformativ(GL_RENDERBUFFER, GL_RGBA16F, GL_SAMPLES, 1, &samples);
    return samples;
  }();
  return Quality::Level() == 2 && !Quality::IsThrifty() ? std::clamp(most, 1, 4) : 1;
}

}  // namespace

SeenHook::SeenHook() { s_seenHooks.push_back(this); }
SeenHook::~SeenHook() { std::erase(s_seenHooks, this); }

CameraPicture::CameraPicture(Camera& camera, const std::shared_ptr<RenderTexture>& target)
    : m_camera(camera),
      m_target(target),
      m_outer(std::exchange(s_current, this)),
      m_area(AreaOf(camera, *target)),
      m_size(SizeOf(m_area, *target)),
      m_list(glm::vec3(glm::inverse(camera.ViewMatrix())[3])) {}

CameraPicture::~CameraPicture() { s_current = m_outer; }

Camera* CameraPicture::Current() { return s_current ? &s_current->m_camera : nullptr; }

void CameraPicture::Draw() {
  TellHooks<CameraHook>(m_camera, [&](CameraHook& hook) { hook.BeforeCamera(m_camera); });
  const glm::mat4 view = m_camera.ViewMatrix();
  m_clipFromWorld = m_camera.ProjectionMatrix() * view;
  m_isMirrored = glm::determinant(glm::mat3(view)) < 0;
  const auto beforeDrawing = m_outer ? std::vector<std::function<void()>>() : TellThoseSeen();
  if (!m_camera.isPlain) SetLamps();
  for (const auto& call : beforeDrawing) Guarded("a picture for the camera", call);
  Collect();  // after all that may change a material: the list only points to them
  SetView();

  const auto& kind = m_target->GetKind();
  const bool hasEffects = m_camera.object->Get<PictureEffect>() != nullptr;
  if (m_camera.isPlain || (kind.format == RenderTexture::Format::Light && kind.depthBits && IsWhole() && !hasEffects)) {
    DrawInto(*m_target, m_area);
    DrawScene(m_camera.background == Camera::Background::Color);
    return;
  }
  auto light = RenderTexture::Temporary({m_size.x, m_size.y, 24, RenderTexture::Format::Light, SmoothingSamples()});
  DrawInto(*light, {0, 0, m_size.x, m_size.y});
  DrawScene(true);
  if (light->GetKind().samples > 1) {
    const auto smooth = RenderTexture::Temporary(m_size.x, m_size.y, 24);
    Drawing::Copy(light, smooth);
    light = smooth;
  }
  Show(ApplyEffects(light));
}

std::vector<std::function<void()>> CameraPicture::TellThoseSeen() {
  std::vector<std::function<void()>> beforeDrawing;
  const Frustum seen(m_clipFromWorld);
  for (SeenHook* hook : std::vector(s_seenHooks)) {
    auto* component = dynamic_cast<Component*>(hook);
    if (!component || !component->IsRunning() || !m_camera.layers.Has(component->object->Layer())) continue;
    const auto* renderer = component->object->Get<Renderer>();
    if (!renderer || !renderer->IsRunning() || !seen.Touches(renderer->WorldBounds())) continue;
    Guarded(component->ClassName(), [&] {
      if (auto call = hook->BeforeSeen(m_camera)) beforeDrawing.push_back(std::move(call));
    });
  }
  return beforeDrawing;
}

void CameraPicture::Collect() {
  const Frustum seen(m_clipFromWorld);
  for (Renderer* renderer : Renderer::All()) {
    if (!renderer->IsRunning() || !m_camera.layers.Has(renderer->object->Layer())) continue;
    if (seen.Touches(renderer->WorldBounds())) renderer->Collect(m_camera, m_list);
  }
  m_list.Sort();
}

void CameraPicture::SetLamps() {
  ShaderValues& values = ShaderValues::Global();
  std::vector<Lamp*> lamps = Lamp::Running();
  const auto key = std::find_if(lamps.begin(), lamps.end(), [](const Lamp* lamp) { return lamp->castsShadow; });
  const bool hasKey = key != lamps.end();
  if (hasKey) std::rotate(lamps.begin(), key, key + 1);  // surfaces take the shadow off lamp 0
  const size_t most = Quality::Level() == 0 ? 1 : Quality::MaxShaderDetail() < 300 ? 2 : kLamps;
  lamps.resize(std::min(lamps.size(), most));

  std::array<glm::vec4, kLamps> places{}, colors{}, directions{}, cones{};
  for (size_t i = 0; i < lamps.size(); ++i) {
    const Lamp& lamp = *lamps[i];
    const bool isAround = lamp.angle >= 360;
    const float half = glm::radians(lamp.angle / 2);
    places[i] = glm::vec4(lamp.object->Position(), 1);
    colors[i] = lamp.color.Light() * lamp.strength;
    directions[i] = glm::vec4(lamp.object->Forward(), 0);
    const float end = std::cos(half), full = std::cos(half * 0.6f);
    cones[i] = isAround ? glm::vec4(1, 0, 0, 0) : glm::vec4(-end, 1, 0, 0) / (full - end);
  }
  values.SetFloat("uLampCount", static_cast<float>(lamps.size()));
  values.SetVectors("uLampPlace", places);
  values.SetVectors("uLampColor", colors);
  values.SetVectors("uLampDirection", directions);
  values.SetVectors("uLampCone", cones);

  const auto spots = GroundSpot::All(kGroundSpots);
  values.SetFloat("uGroundSpotCount", static_cast<float>(spots.size()));
  values.SetVectors("uGroundSpots", spots);

  const bool hasShadow = hasKey && Quality::Level() > 0 && !m_isMirrored;
  const bool isFine = Quality::Level() == 2 && !Quality::IsThrifty();
  if (hasShadow) {
    const ShadowMap& shadow = ShadowMap::Of(*lamps[0], isFine ? 2048 : 1024);
    values.SetTexture("uShadowMap", shadow.texture);
    values.SetMatrix("uShadowFromWorld", shadow.clipFromWorld);
  }
  values.SetKeyword("SOFT_SHADOW", hasShadow && isFine && Quality::MaxShaderDetail() >= 400);
  values.SetKeyword("NO_SHADOW", !hasShadow);
}

void CameraPicture::SetView() {
  static const ShaderName kClip("uClipFromWorld"), kView("uCameraFromWorld"), kCamera("uCamera"),
      kForward("uCameraForward"), kNearFar("uNearFar"), kPicture("uPicture"), kTime("uTime");
  ShaderValues& values = ShaderValues::Global();
  const glm::mat4 worldFromCamera = glm::inverse(m_camera.ViewMatrix());
  const glm::vec2 size(m_size);
  values.SetMatrix(kClip, m_clipFromWorld);
  values.SetMatrix(kView, m_camera.ViewMatrix());
  values.SetVector(kCamera, worldFromCamera[3]);
  values.SetVector(kForward, worldFromCamera[2]);
  values.SetVector(kNearFar, {m_camera.nearPlane, m_camera.farPlane, 0, 0});
  values.SetVector(kPicture, {size, 1.0f / size});
  values.SetFloat(kTime, static_cast<float>(std::fmod(Time::Game(), 3600.0)));
}

void CameraPicture::DrawThings(std::string_view role, int fromOrder, int toOrder) {
  const bool drawsAlong = Screen::IsSoftware() && !m_isMirrored;
  int calls = 0;
  for (const DrawList::Item& item : m_list.Items()) {
    if (item.order < fromOrder || item.order >= toOrder) continue;
    const auto& replacement = m_camera.replacementShader;
    const Shader& shader = replacement ? *replacement : *item.material->GetShader();
    if (const ShaderPass* pass = shader.PassOfRole(role)) {
      DrawCall{shader, *pass, *item.material, item.values, item.world, m_isMirrored}.Draw(*item.mesh, item.part);
      if (drawsAlong && ++calls % kCallsAtOnce == 0) glFlush();
    }
  }
}

void CameraPicture::DrawScene(bool isClear) {
  const glm::vec4 color = m_camera.isPlain ? m_camera.backgroundColor.Numbers() : m_camera.backgroundColor.Light();
  // What a later step lays over an earlier picture starts out clear.
  const glm::vec4 ground = m_camera.background == Camera::Background::Color ? color : glm::vec4(0);
  glEnable(GL_SCISSOR_TEST);  // clearing heeds no viewport
  std::array<int, 4> viewport{};
  glGetIntegerv(GL_VIEWPORT, viewport.data());
  glScissor(viewport[0], viewport[1], viewport[2], viewport[3]);
  glDepthMask(GL_TRUE);
  glClearColor(ground.r, ground.g, ground.b, ground.a);
  glClear(GL_DEPTH_BUFFER_BIT | (isClear ? GL_COLOR_BUFFER_BIT : 0u));
  glDisable(GL_SCISSOR_TEST);

  DrawThings("main", kFirst, kSeeThrough);
  if (Quality::Level() > 0 && !m_isMirrored) DrawThings("outline", kFirst, kSeeThrough);
  DrawThings("main", kSeeThrough, kLast);
}

bool CameraPicture::IsWhole() const {
  return m_area == glm::ivec4(0, 0, m_target->Width(), m_target->Height()) && m_size == glm::ivec2(m_area.z, m_area.w);
}

bool CameraPicture::IsFinalPicture() const {
  return m_target->GetKind().format != RenderTexture::Format::Light && m_camera.background == Camera::Background::Color;
}

std::shared_ptr<RenderTexture> CameraPicture::ApplyEffects(std::shared_ptr<RenderTexture> light) {
  static const ShaderName kDepth("uDepth");
  const std::shared_ptr<Texture> depth = light->Depth();
  const auto scene = light;  // keeps the depth out of the pool
  int effectsLeft = 0;
  TellHooks<PictureEffect>(m_camera, [&](PictureEffect&) { ++effectsLeft; });
  TellHooks<PictureEffect>(m_camera, [&](PictureEffect& effect) {
    ShaderValues::Global().SetTexture(kDepth, depth);
    if (--effectsLeft == 0 && IsFinalPicture()) {
      const bool isLastStep = IsWhole() && !Quality::IsThrifty();
      const auto finished =
          isLastStep ? m_target : RenderTexture::Temporary(m_size.x, m_size.y, 0, RenderTexture::Format::Screen);
      m_hasTone = effect.ApplyWithTone(m_camera, light, finished);
      if (m_hasTone) light = finished;
    }
    if (m_hasTone) return;
    const auto changed = RenderTexture::Temporary(m_size.x, m_size.y);
    effect.Apply(m_camera, light, changed);
    light = changed;
  });
  ShaderValues::Global().Remove(kDepth);
  return light;
}

void CameraPicture::Show(const std::shared_ptr<RenderTexture>& picture) {
  if (picture == m_target) return;  // the last effect has drawn it there
  static const auto tone = Material::Make("tone_mapping");
  static const ShaderName kSource("_MainTex"), kExposure("uExposure");
  enum Pass { kReplace, kLayOver, kCopy, kSmooth };
  const auto draw = [&](const std::shared_ptr<RenderTexture>& source, RenderTexture& target, const glm::ivec4& area,
                        Pass number) {
    const bool isSameSize = m_size == glm::ivec2(area.z, area.w);
    source->SetFilter(isSameSize ? Texture::Filter::Nearest : Texture::Filter::Linear);
    ShaderValues own;
    own.SetTexture(kSource, source);
    own.SetFloat(kExposure, m_camera.exposure);
    const ShaderPass* pass = tone->GetShader()->PassOfNumber(number);
    if (!pass) return;
    DrawInto(target, area);
    DrawCall{*tone->GetShader(), *pass, *tone, &own}.DrawFullScreen();
  };
  if (m_target->GetKind().format == RenderTexture::Format::Light) return draw(picture, *m_target, m_area, kCopy);
  if (m_camera.background != Camera::Background::Color) return draw(picture, *m_target, m_area, kLayOver);
  if (!Quality::IsThrifty()) return draw(picture, *m_target, m_area, m_hasTone ? kCopy : kReplace);

  const auto next = [&](const std::shared_ptr<RenderTexture>& source, Pass number) {
    auto result = RenderTexture::Temporary(m_size.x, m_size.y, 0, RenderTexture::Format::Screen);
    draw(source, *result, {0, 0, m_size.x, m_size.y}, number);
    return result;
  };
  const auto finished = m_hasTone ? picture : next(picture, kReplace);
  if (m_size == glm::ivec2(m_area.z, m_area.w)) return draw(finished, *m_target, m_area, kSmooth);
  draw(next(finished, kSmooth), *m_target, m_area, kCopy);
}
