#include "game/rewards/milestone_row.h"

#include "engine/ui/skins.h"
#include "game/rewards/inbox/panel_menu_item_object.h"

static const RegisterComponent<MilestoneRow> s_class;

static constexpr size_t kRewards = 5;

void MilestoneRow::Show(const std::string& title, float progress, bool isNext, const std::vector<RewardItem>& rewards) {
  milestone_no_text->SetText(title);
  progress_bar->SetValue(progress);
  progress_text->SetText(fmt::format("{}%", static_cast<int>(progress * 100)));
  complete_tick->SetActive(progress >= 1);
  bg_selection->SetActive(isNext);
  if (isNext) Skins::Apply(*object, "nextmilestone");
  for (size_t i = 0; i < kRewards; ++i) {
    auto& place = object->Need<PanelMenuItemObject>(fmt::format("RewardItem{}", i));
    place.object->SetActive(i < rewards.size());
    if (i < rewards.size()) place.SetItem(rewards[i], false);
  }
}
