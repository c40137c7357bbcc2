#include "game/effects/elements/elemental_effects.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/effects/elements/element_look.h"

namespace {

void RunFrames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(ElementalEffects, PartHasOneElementAtATime) {
  Object* part = Object::Make("part");
  auto* renderer = part->Add<MeshRenderer>();
  renderer->SetMaterial(Material::Make("robot_surface"));
  auto* effects = part->Add<ElementalEffects>();
  effects->AttachEffect(eElement::FIRE, true, true);
  RunFrames(40);
  EXPECT_TRUE(renderer->SharedMaterial()->IsKeywordOn("FIRE_ON"));
  EXPECT_EQ(ShaderValues::Global().GetFloat("_FireAlpha"), 1);
  ASSERT_EQ(part->ChildCount(), 2u) << "a wide head burns twice";
  const auto* flames = part->ChildAt(0)->Get<ParticleSystem>();
  EXPECT_GT(flames->Count(), 0);
  EXPECT_NEAR(part->ChildAt(1)->Position().x, 0.5f, 1e-4f);

  effects->AttachEffect(eElement::ICE, false, true);
  RunFrames(40);
  EXPECT_FALSE(renderer->SharedMaterial()->IsKeywordOn("FIRE_ON"));
  EXPECT_TRUE(renderer->SharedMaterial()->IsKeywordOn("ICE_ON"));
  ASSERT_EQ(part->ChildCount(), 1u);
  EXPECT_EQ(part->ChildAt(0)->Name(), "IceParticle(Clone)");
  EXPECT_TRUE(ShaderValues::Global().GetTexture("_SnowMask"));
}

}  // namespace
