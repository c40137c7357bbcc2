#include "game/fight/quantum_charge_vfx.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/scene/template.h"

namespace {

class Charges : public testing::Test {
 protected:
  Charges() { Run(2); }
  static void Run(int frames) {
    for (int i = 0; i < frames; ++i) World::Get().RunFrame(1.0 / 30);
  }
  std::string Lit() const {
    std::string lit;
    for (Object* orb : effect->Children()) lit += orb->IsActive() ? '1' : '0';
    return lit;
  }

  Object* robot = Object::Make("robot");
  Object* opponent = Object::Make("opponent");
  Object* effect = MakeFromTemplate("effects/Ability/atomiccollapse_VFX", robot);
  QuantumChargeVfx* charges = effect->Get<QuantumChargeVfx>();
};

TEST_F(Charges, GatherAndFlyIntoTheOpponent) {
  EXPECT_EQ(Lit(), "100");
  charges->ActiveNextQuantumCharge();
  EXPECT_FALSE(effect->ChildAt(0)->FindDescendant("Red")->IsActive());
  charges->ActiveNextQuantumCharge();
  charges->ActiveNextQuantumCharge();
  EXPECT_EQ(Lit(), "111");
  EXPECT_TRUE(effect->ChildAt(0)->FindDescendant("Red")->IsActive());

  opponent->SetPosition({0, 1, 9});
  bool hasArrived = false;
  charges->ShootCharges(opponent, [&] { hasArrived = true; });
  Run(20);
  const glm::vec3 held = effect->ChildAt(1)->Position();
  EXPECT_GT(held.y, 1) << "before the robot's head";
  Run(4);
  EXPECT_GT(effect->ChildAt(1)->Position().z, 5);
  EXPECT_FALSE(FindObject("atomiccollapse_blast(Clone)"));
  Run(4);
  EXPECT_TRUE(hasArrived);
  ASSERT_TRUE(FindObject("atomiccollapse_blast(Clone)"));
  EXPECT_EQ(FindObject("atomiccollapse_blast(Clone)")->Position(), opponent->Position());
  EXPECT_FALSE(effect->IsActive());
}

TEST_F(Charges, EndTheAbilityEvenWhenTheyAreGone) {
  bool hasArrived = false;
  charges->ShootCharges(opponent, [&] { hasArrived = true; });
  Run(10);
  robot->DestroyNow();
  Run(20);
  EXPECT_TRUE(hasArrived);
  EXPECT_FALSE(FindObject("atomiccollapse_blast(Clone)"));
}

}  // namespace
