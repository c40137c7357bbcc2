#include "engine/render/drawing.h"

#include <GLES3/gl3.h>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/render/draw_call.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/render_texture.h"
#include "engine/render/screen.h"
#include "engine/render/shader_program.h"

namespace {

int s_calls = 0;

const bool s_counts = [] {
  AddFrameStep(FrameStage::Draw, DrawOrder::kBegin, [] { s_calls = 0; });
  return true;
}();

void Switch(GLenum what, bool on) { on ? glEnable(what) : glDisable(what); }

void SetBlend(ShaderPass::Blend blend) {
  using Blend = ShaderPass::Blend;
  Switch(GL_BLEND, blend != Blend::Off);
  switch (blend) {
    case Blend::Off:
      break;
    case Blend::Alpha:
      glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
      break;
    case Blend::Add:
      glBlendFunc(GL_ONE, GL_ONE);
      break;
    case Blend::Premultiplied:
      glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
      break;
    case Blend::Multiply:
      glBlendFuncSeparate(GL_DST_COLOR, GL_ZERO, GL_ZERO, GL_ONE);
      break;
  }
}

const ShaderPass* PassOf(const Material& material, int number) {
  const ShaderPass* pass = material.GetShader()->PassOfNumber(number);
  if (!pass) LogError("the shader {} has no pass {}", material.GetShader()->Text().name, number);
  return pass;
}

std::shared_ptr<RenderTexture> TargetOrScreen(const std::shared_ptr<RenderTexture>& target) {
  return target ? target : Screen::Target();
}

}  // namespace

void DrawInto(RenderTexture& target, const glm::ivec4& area) {
  glBindFramebuffer(GL_FRAMEBUFFER, target.Framebuffer());
  glViewport(area.x, area.y, area.z, area.w);
  glDisable(GL_SCISSOR_TEST);
}

void DrawCall::Prepare(bool isFlat) const {
  SetBlend(pass.blend);
  Switch(GL_CULL_FACE, !isFlat && pass.cull != ShaderPass::Cull::Off);
  glCullFace(pass.cull == ShaderPass::Cull::Front ? GL_FRONT : GL_BACK);
  // The world is left-handed, so front sides run clockwise; a mirrored or inside-out one the other way round.
  const bool isTurned = (glm::determinant(glm::mat3(world)) < 0) != isMirrored;
  glFrontFace(isTurned ? GL_CCW : GL_CW);
  // Depth is only written while the test is on.
  const bool hasDepth = !isFlat && (pass.testsDepth || pass.writesDepth);
  Switch(GL_DEPTH_TEST, hasDepth);
  glDepthFunc(pass.testsDepth ? GL_LEQUAL : GL_ALWAYS);
  glDepthMask(hasDepth && pass.writesDepth);
  const bool isShifted = pass.depthSlope != 0 || pass.depthShift != 0;
  Switch(GL_POLYGON_OFFSET_FILL, isShifted);
  if (isShifted) glPolygonOffset(pass.depthSlope, pass.depthShift);
  shader.Program(pass, material).Use(material, own, world);
  ++s_calls;
}

void DrawCall::Draw(const Mesh& mesh, int part) const {
  Prepare(false);
  mesh.Draw(part);
}

void DrawCall::DrawFullScreen() const {
  Prepare(true);
  static const unsigned nothing = [] {
    unsigned array = 0;
    glGenVertexArrays(1, &array);
    return array;
  }();
  glBindVertexArray(nothing);
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

void Drawing::FullScreen(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& destination,
                         const Material& material, int pass) {
  if (!Screen::HasDevice()) return;
  const ShaderPass* found = PassOf(material, pass);
  if (!found) return;
  SetTarget(destination);
  static const ShaderName kSource("_MainTex");
  ShaderValues own;
  own.SetTexture(kSource, source);
  DrawCall{*material.GetShader(), *found, material, &own}.DrawFullScreen();
}

void Drawing::Copy(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& destination) {
  if (!Screen::HasDevice() || !source) return;
  const auto target = TargetOrScreen(destination);
  const auto& from = source->GetKind();
  const auto& to = target->GetKind();
  const bool isSameSize = from.width == to.width && from.height == to.height;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, source->Framebuffer());
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target->Framebuffer());
  glDisable(GL_SCISSOR_TEST);
  const auto copy = [&](GLbitfield what, GLenum filter) {
    glBlitFramebuffer(0, 0, from.width, from.height, 0, 0, to.width, to.height, what, filter);
  };
  copy(GL_COLOR_BUFFER_BIT, isSameSize ? GL_NEAREST : GL_LINEAR);
  if (isSameSize && from.depthBits && to.depthBits) copy(GL_DEPTH_BUFFER_BIT, GL_NEAREST);
}

void Drawing::SetTarget(const std::shared_ptr<RenderTexture>& target) {
  if (!Screen::HasDevice()) return;
  const auto texture = TargetOrScreen(target);
  DrawInto(*texture, {0, 0, texture->Width(), texture->Height()});
}

void Drawing::SetClip(int left, int bottom, int width, int height) {
  if (!Screen::HasDevice()) return;
  glEnable(GL_SCISSOR_TEST);
  glScissor(left, bottom, std::max(width, 0), std::max(height, 0));
}

void Drawing::RemoveClip() {
  if (Screen::HasDevice()) glDisable(GL_SCISSOR_TEST);
}

void Drawing::Draw(const Mesh& mesh, const Material& material, const glm::mat4& world, int part, int pass) {
  if (!Screen::HasDevice()) return;
  const ShaderPass* found = PassOf(material, pass);
  if (found) DrawCall{*material.GetShader(), *found, material, nullptr, world}.Draw(mesh, part);
}

int Drawing::CallCount() { return s_calls; }
