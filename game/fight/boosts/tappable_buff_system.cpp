#include "game/fight/boosts/tappable_buff_system.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/tween/tweener.h"
#include "game/fight/animation_controller.h"
#include "game/fight/boosts/tappable_buff.h"

namespace {

const RegisterComponent<TappableBuffSystem> s_class;

constexpr float kMoves = 0.3f;  // seconds

std::string IndicatorOf(eTappableBuff boost) {
  return "ingame_menuprefabs/tappablebuffs_prefabs/buff_indicator_" + NameOf(boost);
}

/// From the middle of the bars, in units of the sprite kit.
glm::vec3 PlaceOf(int number) { return {1.2f + 2.5f * static_cast<float>(number), -2.2f, 0}; }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (int boost = 0; boost < static_cast<int>(eTappableBuff::MAX); ++boost) {
    check.WantsAsset<Template>(IndicatorOf(static_cast<eTappableBuff>(boost)));
    check.WantsAsset<Template>(TappableBuffSystem::ButtonOf(static_cast<eTappableBuff>(boost)));
  }
});

}  // namespace

std::string TappableBuffSystem::ButtonOf(eTappableBuff boost) {
  return "ingame_menuprefabs/tappablebuffs_prefabs/buff_btn_" + NameOf(boost);
}

ePlayerType TappableBuffSystem::Side() const { return MyAnimController->m_ePlayerType; }

void TappableBuffSystem::EquipTappableBoost(const BoostSystem::Slots& boosts) {
  for (TappableBuff* boost : m_TappableBoostList) {
    if (boost) boost->object->Parent()->Destroy();
  }
  m_TappableBoostList.clear();
  for (size_t slot = 0; slot < boosts.size(); ++slot) {
    if (boosts[slot] < eTappableBuff::FULL_HEALTH || boosts[slot] >= eTappableBuff::MAX) continue;
    Object* indicator = MakeFromTemplate(IndicatorOf(boosts[slot]), object);
    if (!indicator) continue;
    indicator->SetLocalPosition(PlaceOf(static_cast<int>(m_TappableBoostList.size())));
    auto* boost = indicator->GetBelow<TappableBuff>(true);
    m_TappableBoostList.emplace_back(boost);
    boost->Fit(boosts[slot], *this, static_cast<int>(slot));
  }
}

void TappableBuffSystem::Rearrange() {
  int number = 0;
  for (TappableBuff* boost : m_TappableBoostList) {
    if (!boost) continue;
    auto* motion = Tweener::Begin<PositionTweener>(*boost->object->Parent(), kMoves);
    motion->SetStartToCurrent();
    motion->to = PlaceOf(number++);
  }
}
