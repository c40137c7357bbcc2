#include "engine/render/depth_of_field.h"

#include "engine/render/camera.h"
#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/quality.h"

namespace {

const RegisterComponent<DepthOfField> s_class;

constexpr int kSplit = 0, kBlur = 1, kJoin = 2;

}  // namespace

void DepthOfField::Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
                         const std::shared_ptr<RenderTexture>& destination) {
  if (Quality::Level() == 0) return Drawing::Copy(source, destination);
  static const auto material = Material::Make("depth_of_field");
  const float distance = focus ? camera.WorldToViewport(focus->Position()).z : focusDistance;
  material->SetVector("_BlurRange", {distance + sharpBehind, distance + blurredBehind, 0, 0});

  const int width = source->Width() / 2, height = source->Height() / 2;
  const auto one = RenderTexture::Temporary(width, height);
  const auto other = RenderTexture::Temporary(width, height);
  const float step = radius * static_cast<float>(source->Height()) / 720;
  Drawing::FullScreen(source, one, *material, kSplit);
  material->SetFloat("_Step", step);
  Drawing::FullScreen(one, other, *material, kBlur);
  material->SetFloat("_Step", step / 2);
  Drawing::FullScreen(other, one, *material, kBlur);
  material->SetTexture("_Background", one);
  Drawing::FullScreen(source, destination, *material, kJoin);
  material->Remove("_Background");
}

void DepthOfField::Describe(Members& m) {
  m("focus", focus)("focusDistance", focusDistance)("sharpBehind", sharpBehind)("blurredBehind", blurredBehind);
  m("radius", radius);
}
