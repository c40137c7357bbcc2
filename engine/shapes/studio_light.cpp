/*
 * Hands the shaders two shared textures: the worn metal picture, made by a frame step that is
 * added at start, and the cube map of a StudioLight when it is enabled. A light without a cube
 * leaves the earlier value in place.
 */
#include "engine/shapes/studio_light.h"

#include "engine/core/component_class.h"
#include "engine/core/world.h"
#include "engine/render/picture.h"
#include "engine/render/screen.h"
#include "engine/render/shader_values.h"
#include "engine/shapes/worn_metal.h"

namespace {

const RegisterComponent<StudioLight> s_class;

/// Painted metal is worn from the first picture on. Runs that draw nothing are spared the work.
const bool s_wornMetal = [] {
  AddFrameStep(FrameStage::Draw, DrawOrder::kBegin, [] {
    static const ShaderName kWorn("_Worn");
    // The step runs again and again, so finding the value already set is what limits the costly
    // work to one time.
    if (!Screen::HasDevice() || ShaderValues::Global().Has(kWorn)) return;
    auto picture = Picture::Make(WornMetal::kSize, WornMetal::kSize);
    std::ranges::copy(WornMetal::MakePixels(), picture->PixelsToChange().begin());
    picture->SetFilter(Texture::Filter::Mipmaps);
    picture->SetWrap(Texture::Wrap::Repeat);
    ShaderValues::Global().SetTexture(kWorn, std::move(picture));
  });
  return true;
}();

}  // namespace

void StudioLight::Describe(Members& m) { m("cube", cube); }

void StudioLight::Enabled() {
  if (cube) ShaderValues::Global().SetTexture("_Cube", cube);
}
