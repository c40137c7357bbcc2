#include "engine/render/bloom.h"

#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/render_texture.h"

namespace {

const RegisterComponent<Bloom> s_class;

constexpr int kHalve = 0, kWiden = 1, kAdd = 2;
constexpr size_t kMostSteps = 6;  // the smallest picture is 1/64 of the screen

}  // namespace

void Bloom::Apply(Camera&, const std::shared_ptr<RenderTexture>& source,
                  const std::shared_ptr<RenderTexture>& destination) {
  static const auto material = Material::Make("bloom");
  material->SetFloat("_Spread", spread);
  material->SetFloat("_Strength", strength);

  std::vector<std::shared_ptr<RenderTexture>> smaller{source};
  while (smaller.size() <= kMostSteps && smaller.back()->Height() >= 8) {
    const auto& last = smaller.back();
    auto half = RenderTexture::Temporary(last->Width() / 2, last->Height() / 2);
    material->SetFloat("_Threshold", smaller.size() == 1 ? threshold : 0);
    Drawing::FullScreen(last, half, *material, kHalve);
    smaller.push_back(std::move(half));
  }
  for (size_t i = smaller.size(); --i > 1;) Drawing::FullScreen(smaller[i], smaller[i - 1], *material, kWiden);
  material->SetTexture("_Glow", smaller.size() > 1 ? smaller[1] : nullptr);
  Drawing::FullScreen(source, destination, *material, kAdd);
  material->Remove("_Glow");
}

void Bloom::Describe(Members& m) { m("threshold", threshold)("spread", spread)("strength", strength); }
