#include "game/fight/boosts/ai_buff_decision_system.h"

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/boosts/tappable_buff.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/robot_health_system.h"

using enum eTappableBuff;

namespace {

const RegisterComponent<AIBuffDecisionSystem> s_class;

constexpr float fBuffDecisionInterval = 1;  // seconds

/// In percent of how the fight began for it.
float HealthOf(const AnimationController& robot) {
  return 100 * robot.m_objHealthSystem->CurrentHealth() / robot.m_objHealthSystem->StartHealth();
}

}  // namespace

void AIBuffDecisionSystem::Created() { m_TappableBuffSystem = object->Get<TappableBuffSystem>(); }

bool AIBuffDecisionSystem::CheckForBuffDecisionEvent() {
  if (m_fBuffDecisionTimer >= 0) {
    m_fBuffDecisionTimer -= Time::Frame();
    return false;
  }
  m_fBuffDecisionTimer = fBuffDecisionInterval;
  return true;
}

void AIBuffDecisionSystem::Update() {
  if (!CheckForBuffDecisionEvent()) return;
  // A beaten robot doesn't rise again.
  if (m_TappableBuffSystem->m_ActiveTappableBuff || HealthOf(m_TappableBuffSystem->MyAnimController()) <= 0) return;
  for (TappableBuff* boost : m_TappableBuffSystem->Boosts()) {
    if (boost && boost->MyTAPState() == eBuffTapState::BUFF_TAPPABLE) return Decide(*boost);
  }
}

void AIBuffDecisionSystem::Decide(TappableBuff& boost) {
  const auto useWith = [&boost](int percent) {
    const bool isReady = boost.MyTAPState() == eBuffTapState::BUFF_TAPPABLE;
    if (percent > 0 && isReady && Random::Range(0.0f, 100.0f) <= static_cast<float>(percent))
      boost.MyBuffButtonTapped();
  };
  if (boost.MyBuffID() != FULL_HEALTH) return useWith(ChanceOf(boost.MyBuffID()));
  const AnimationController& own = m_TappableBuffSystem->MyAnimController();
  const float health = HealthOf(own);
  if (health < 40 && own.IsInSpecialMoveReaction()) useWith(10);
  if (health < 20) useWith(80);
}

/// In percent. The first case that holds decides.
int AIBuffDecisionSystem::ChanceOf(eTappableBuff boost) const {
  AnimationController& own = m_TappableBuffSystem->MyAnimController();
  const AnimationController& other = *own.opponentAnimController;
  const float ownHealth = HealthOf(own), otherHealth = HealthOf(other);
  if (boost == FULL_BATTLEGUAGE) {
    if (own.bBUFF_IsSPExecutedOnce) return 10;
    if (own.battleGauge->BattleGaugePoints() == BattleGauge::MAX_BGP) return 0;
    return otherHealth < 30 || ownHealth < 30 ? 40 : ownHealth > 90 ? 1 : 0;
  }
  const bool isStruck = own.IsInSpecialMoveReaction();
  if (boost == DOUBLE_DAMAGE ? own.IsInSpecialMoveSuccess() : isStruck) return 10;
  const float lead = other.m_objHealthSystem->CurrentHealth() - own.m_objHealthSystem->CurrentHealth();
  if (lead > 0.3f * own.m_objHealthSystem->StartHealth()) return 50;
  if (otherHealth < 30 || ownHealth < 30) return 40;
  return boost == DOUBLE_DAMAGE && isStruck ? 0 : 1;
}
