#pragma once
#include <vector>

#include "engine/core/object.h"
#include "game/state/purse/boost_system.h"

class AnimationController;
class TappableBuff;

/// The boosts that one side has in a fight, in a row below its bars. Only one works at a time. `Fighters::AddBoosts`
/// makes it.
class TappableBuffSystem final : public Component {
 public:
  /// Whom the boosts help: the side's robot in the ring. One that works moves to the next robot.
  AnimationController& MyAnimController() const { return *m_objAnimControllerMine; }
  void SetMyAnimController(AnimationController& robot);

  /// In place of those that are there. Empty slots are left out.
  void EquipTappableBoost(const BoostSystem::Slots& boosts);
  const std::vector<Ref<TappableBuff>>& Boosts() const { return m_TappableBoostList; }
  Ref<TappableBuff> m_ActiveTappableBuff;

  /// Moves those that are left together, half a second later.
  void RearrangeIndicators() { In<&TappableBuffSystem::Rearrange>(0.5); }

  static Object* MakeButton(eTappableBuff boost, Object* indicator);

  void Update() override;

 private:
  void Rearrange();

  Ref<AnimationController> m_objAnimControllerMine;
  std::vector<Ref<TappableBuff>> m_TappableBoostList;
};
