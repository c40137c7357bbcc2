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

std::vector<MeshRenderer*> AddPlates(Object& part) {
  std::vector<MeshRenderer*> plates;
  for (int i = 0; i < 3; ++i) {
    plates.push_back(Object::Make("plate", &part)->Add<MeshRenderer>());
    plates.back()->SetMaterial(Material::Make("robot_surface"));
  }
  return plates;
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
  EXPECT_NEAR(part->ChildAt(0)->Position().x, -0.25f, 1e-4f);
  EXPECT_NEAR(part->ChildAt(1)->Position().x, 0.25f, 1e-4f);

  effects->AttachEffect(eElement::ICE, false, true);
  RunFrames(40);
  EXPECT_FALSE(renderer->SharedMaterial()->IsKeywordOn("FIRE_ON"));
  EXPECT_TRUE(renderer->SharedMaterial()->IsKeywordOn("ICE_ON"));
  ASSERT_EQ(part->ChildCount(), 1u);
  EXPECT_EQ(part->ChildAt(0)->Name(), "IceParticle(Clone)");
  EXPECT_TRUE(ShaderValues::Global().GetTexture("_SnowMask"));
}

TEST(ElementalEffects, PartThatIsHiddenWhileItChangesHasItsWholeLook) {
  for (const eElement element : {eElement::FIRE, eElement::DARKMATTER, eElement::ELECTRIC, eElement::ICE}) {
    const ElementLook& look = ElementLook::Of(element);
    for (const int framesBefore : {0, 1, 3, 6}) {
      SCOPED_TRACE(std::string(look.keyword) + " hidden after frames: " + std::to_string(framesBefore));
      Object* robot = Object::Make("robot");
      const auto plates = AddPlates(*robot);
      ShaderValues::Global().SetFloat(look.amount, 0);
      robot->Add<ElementalEffects>()->AttachEffect(element, false, true);
      RunFrames(framesBefore);
      robot->SetActive(false);
      RunFrames(2);
      robot->SetActive(true);
      RunFrames(10);
      for (const MeshRenderer* plate : plates) EXPECT_TRUE(plate->SharedMaterial()->IsKeywordOn(look.keyword));
      EXPECT_EQ(ShaderValues::Global().GetFloat(look.amount), 1);
      const auto* particles = robot->ChildAt(3)->Get<ParticleSystem>();
      EXPECT_TRUE(particles->IsEmitting());
      robot->DestroyNow();
    }
  }
}

TEST(ElementalEffects, SweepOverAnUpgradeEndsOnEachMesh) {
  Object* part = Object::Make("part");
  const auto plates = AddPlates(*part);
  part->Add<ElementalEffects>()->TransformEffect();
  RunFrames(30);
  for (const MeshRenderer* plate : plates) EXPECT_EQ(plate->SharedMaterial()->GetFloat("_TransitionAmt"), 0);
}

}  // namespace
