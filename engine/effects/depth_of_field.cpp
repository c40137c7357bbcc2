#include "engine/effects/depth_of_field.h"

#include "engine/core/component_class.h"
#include "engine/core/members.h"
#include "engine/render/camera.h"
#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/quality.h"
#include "engine/render/render_texture.h"

namespace {

const RegisterComponent<DepthOfField> s_class;

enum Pass { kSplit, kBlur, kJoin };  // as depth_of_field.glsl numbers them

}  // namespace

void DepthOfField::Describe(Members& m) {
  m("focus", focus)("sharpBehind", sharpBehind)("blurredBehind", blurredBehind);
}

void DepthOfField::Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
                         const std::shared_ptr<RenderTexture>& destination) {
  if (!m_material) m_material = Material::Make("depth_of_field");
  if (Quality::Level() == 0) {
    Drawing::Copy(source, destination);
    return;
  }
  const glm::vec3 place = focus ? focus->Position() : glm::vec3(0);
  const float distance = glm::distance(place, camera.object->Position());
  m_material->SetVector("_BlurRange", {distance + sharpBehind, distance + blurredBehind, 0, 0});

  const int width = source->Width() / 2, height = source->Height() / 2;
  const auto split = RenderTexture::Temporary(width, height);
  const auto blurred = RenderTexture::Temporary(width, height);
  Drawing::FullScreen(source, split, *m_material, kSplit);
  // A wide disc, then one of half the width that fills the gaps between the samples. Both grow with the picture.
  const float pixels = static_cast<float>(source->Height()) / 720;
  m_material->SetFloat("_Disc", 1.1f * pixels);
  Drawing::FullScreen(split, blurred, *m_material, kBlur);
  m_material->SetFloat("_Disc", 0.56f * pixels);
  Drawing::FullScreen(blurred, split, *m_material, kBlur);
  m_material->SetTexture("_Background", split);
  Drawing::FullScreen(source, destination, *m_material, kJoin);
  m_material->Remove("_Background");  // gives the picture back to the pool
}
