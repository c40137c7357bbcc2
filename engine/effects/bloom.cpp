#include "engine/effects/bloom.h"

#include "engine/core/component_class.h"
#include "engine/core/members.h"
#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/quality.h"
#include "engine/render/render_texture.h"

namespace {

const RegisterComponent<Bloom> s_class;

constexpr size_t kSizes = 6;
enum Pass { kFirstHalf, kHalf, kWiden, kJoin };  // as bloom.glsl numbers them

}  // namespace

void Bloom::Describe(Members& m) { m("threshold", threshold)("strength", strength)("width", width); }

void Bloom::Apply(Camera&, const std::shared_ptr<RenderTexture>& source,
                  const std::shared_ptr<RenderTexture>& destination) {
  if (!m_material) m_material = Material::Make("bloom");
  if (Quality::Level() == 0) {
    Drawing::Copy(source, destination);
    return;
  }
  m_material->SetFloat("_Threshold", threshold);
  m_material->SetFloat("_Strength", strength);
  m_material->SetFloat("_Width", width);

  std::vector<std::shared_ptr<RenderTexture>> smaller;
  std::shared_ptr<RenderTexture> last = source;
  for (size_t i = 0; i < kSizes && last->Width() > 8 && last->Height() > 8; ++i) {
    smaller.push_back(RenderTexture::Temporary(last->Width() / 2, last->Height() / 2));
    Drawing::FullScreen(last, smaller.back(), *m_material, i == 0 ? kFirstHalf : kHalf);
    last = smaller.back();
  }
  for (size_t i = smaller.size(); i-- > 1;) Drawing::FullScreen(smaller[i], smaller[i - 1], *m_material, kWiden);
  if (!smaller.empty()) m_material->SetTexture("_Bloom", smaller.front());
  Drawing::FullScreen(source, destination, *m_material, kJoin);
  m_material->Remove("_Bloom");  // gives the picture back to the pool
}
