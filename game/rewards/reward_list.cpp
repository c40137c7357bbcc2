#include "game/rewards/reward_list.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/slider.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/rewards/reward_badge.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/amounts.h"

namespace {

const RegisterComponent<RewardList> s_class;

constexpr const char* kRow = "menuprefabs/TagTeam/TagRewardsContainer";
constexpr size_t kInRow = 2;
constexpr size_t kWithoutScrolling = 4;

const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<Template>(kRow); });

void Fill(Object& place, const RewardItem& item) {
  place.SetActive(true);
  place.Need<RewardBadge>().Show(item);
  place.Need<Label>("name_text")
      .SetText(PlayerText::InCapitals(Globals::GetRewardItemName(item)) + " " +
               Globals::GetQuantityText(item.m_quantity));
}

}  // namespace

void RewardList::Add(const RewardBox& box) {
  for (const RewardItem& item : box.m_rewardItems) {
    const auto same = std::ranges::find_if(
        m_items, [&](const RewardItem& other) { return other.m_type == item.m_type && other.m_name == item.m_name; });
    if (same == m_items.end()) {
      m_items.push_back(item);
    } else {
      same->m_quantity = AddLimited(same->m_quantity, item.m_quantity);
    }
  }
}

void RewardList::Show(bool isByType) {
  std::vector<RewardItem> items = std::exchange(m_items, {});
  if (isByType) std::ranges::stable_sort(items, {}, &RewardItem::m_type);
  ScrollList& list = object->Need<ScrollList>();
  const bool isLong = items.size() > kWithoutScrolling;
  list.Clear();
  list.SetTouchScrolling(isLong);
  list.Holder()->Need<Widget>().SetAnchor({Align::Fill, isLong ? Align::Start : Align::Center});
  if (list.GetSlider()) list.GetSlider()->object->SetActive(isLong);
  Object* row = nullptr;
  for (size_t i = 0; i < items.size(); ++i) {
    if (i % kInRow == 0) row = CreateFromResource(kRow);
    if (!row) return;
    if (i % kInRow == 0) list.Add(row);
    Fill(row->Need(fmt::format("RewardItem{}", i % kInRow)), items[i]);
  }
  BaseScreen::ChangSpriteTextObject(list.Holder());  // fonts of the language
  list.SetOffset(0);
}
