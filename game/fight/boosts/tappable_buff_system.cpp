#include "game/fight/boosts/tappable_buff_system.h"

#include "engine/content/content_check.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/tween/tweener.h"
#include "game/fight/animation_controller.h"
#include "game/fight/boosts/tappable_buff.h"

namespace {

const RegisterComponent<TappableBuffSystem> s_class;

constexpr float kMoves = 0.3f;  // seconds

constexpr const char* kTemplates = "ingame_menuprefabs/tappablebuffs_prefabs/";
constexpr const char* kIndicator = "buff_indicator_";
constexpr const char* kButton = "buff_btn_";

/// From the middle of the bars, in units of the sprite kit.
glm::vec3 PlaceOf(int number) { return {1.2f + 2.5f * static_cast<float>(number), -2.2f, 0}; }

/// On a PC, of the player's boosts in their order.
std::string KeyOf(size_t number) { return std::to_string(number + 1); }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (int i = 0; i < static_cast<int>(eTappableBuff::MAX); ++i) {
    const std::string boost = NameOf(static_cast<eTappableBuff>(i));
    for (const char* object : {kIndicator, kButton}) check.WantsAsset<Template>(kTemplates + (object + boost));
  }
});

Object* Make(const std::string& name, Object* parent) {
  Object* made = MakeFromTemplate(kTemplates + name, parent);
  if (made) made->SetName(name);
  return made;
}

}  // namespace

Object* TappableBuffSystem::MakeButton(eTappableBuff boost, Object* indicator) {
  return Make(kButton + NameOf(boost), indicator);
}

void TappableBuffSystem::SetMyAnimController(AnimationController& robot) {
  if (m_ActiveTappableBuff) m_ActiveTappableBuff->End(MyAnimController());
  m_objAnimControllerMine = &robot;
  if (m_ActiveTappableBuff) m_ActiveTappableBuff->Begin(robot);
}

void TappableBuffSystem::EquipTappableBoost(const BoostSystem::Slots& boosts) {
  for (TappableBuff* boost : m_TappableBoostList) {
    if (boost) boost->object->Parent()->Destroy();
  }
  m_TappableBoostList.clear();
  for (size_t slot = 0; slot < boosts.size(); ++slot) {
    if (boosts[slot] < eTappableBuff::FULL_HEALTH || boosts[slot] >= eTappableBuff::MAX) continue;
    Object* indicator = Make(kIndicator + NameOf(boosts[slot]), object);
    if (!indicator) continue;
    indicator->SetLocalPosition(PlaceOf(static_cast<int>(m_TappableBoostList.size())));
    auto* boost = indicator->GetBelow<TappableBuff>(true);
    m_TappableBoostList.emplace_back(boost);
    boost->Fit(boosts[slot], *this, static_cast<int>(slot), KeyOf(m_TappableBoostList.size() - 1));
  }
}

/// A boost keeps its key when others before it are spent.
void TappableBuffSystem::Update() {
  for (size_t i = 0; i < m_TappableBoostList.size(); ++i) {
    TappableBuff* boost = m_TappableBoostList[i];
    if (boost && Input::IsKeyPressed(KeyOf(i))) boost->ActivateMyBuffFromGameController();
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
