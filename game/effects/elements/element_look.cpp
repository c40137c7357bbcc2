/*
 * Holds one fixed table of the names, particles and pictures that belong to each element. All
 * hands out the same table to every caller, and Of picks a row from it. The content check walks
 * through it too, so the assets of a new row are asked for without further code.
 */
#include "game/effects/elements/element_look.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"

static const ContentQuestions s_questions([](ContentCheck& check) {
  for (const ElementLook& look : ElementLook::All()) {
    check.WantsAsset<Template>(look.particles);
    for (const ElementLook::Cover& picture : look.pictures) check.WantsAsset<Picture>(picture.path);
  }
});

const std::vector<ElementLook>& ElementLook::All() {
  using enum eElement;
  // The rows must stand in the order of the enum's values, counted from 0, because Of uses the
  // value as an index. The table is made on the first call, so it is also there for callers that
  // run while other statics are still being set up.
  static const std::vector<ElementLook> looks = {
      {FIRE,
       "FIRE_ON",
       "_FireAlpha",
       "effects/Elemental/Prefabs/Elemental_Fire",
       {{"_FireTexture", "effects/Elemental/Textures/Fire texture seamless"}}},
      {DARKMATTER,
       "DARKMATTER_ON",
       "_IceDissolveValue",
       "effects/Elemental/Prefabs/DarkMatter",
       {{"_DarkMatterTex", "effects/Elemental/Textures/DarkMatter3"}}},
      {ELECTRIC,
       "ELECTRIC_ON",
       "_IceDissolveValue",
       "effects/Elemental/Prefabs/Electric",
       {{"_ElectricTex", "effects/Elemental/Textures/Electric"}}},
      {ICE,
       "ICE_ON",
       "_IceDissolveValue",
       "effects/Elemental/Prefabs/IceParticle",
       {{"_SnowMask", "effects/Elemental/Textures/seamlessContrast"},
        {"_SnowBaseTex", "effects/Elemental/Textures/Snow_depth_01"},
        {"_FrostNormalMap", "effects/Elemental/Textures/Snow_normal"}}},
  };
  return looks;
}

// A value without a row makes at() throw std::out_of_range instead of reading past the table.
const ElementLook& ElementLook::Of(eElement element) { return All().at(static_cast<size_t>(element)); }
