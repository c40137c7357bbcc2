#include "game/liveevents/screens/event_milestone_row.h"

#include "engine/ui/skins.h"
#include "game/liveevents/live_event.h"
#include "game/menu/base_screen.h"
#include "game/rewards/inbox/panel_menu_item_object.h"

static const RegisterComponent<EventMilestoneRow> s_class;

static constexpr size_t kRewards = 5;

void EventMilestoneRow::Show(const LiveEvent& event, const MileStoneData& milestone, int number, bool isNext) {
  const int points = milestone.mileSotnePoints;
  const bool isReached = event.maxMilestoneReached >= points;
  const std::string name = fmt::format("{} {}", BaseScreen::GetValueText("milestone_text"), number);
  milestone_no_text->SetText(isReached
                                 ? fmt::format("[#129c22]{} :", name)
                                 : fmt::format("[#FBBC48FF]{} : [#ffffff]{}/{}", name, event.TotalScorePoints, points));
  const float progress = isReached ? 1 : static_cast<float>(event.TotalScorePoints) / static_cast<float>(points);
  progress_bar->SetValue(progress);
  progress_text->SetText(fmt::format("{}%", static_cast<int>(progress * 100)));
  complete_tick->SetActive(isReached);
  bg_selection->SetActive(isNext);
  if (isNext) Skins::Apply(*object, "nextmilestone");
  ShowRewards(milestone);
}

void EventMilestoneRow::ShowRewards(const MileStoneData& milestone) {
  const std::vector<RewardItem>& items = milestone.rewardBox.m_rewardItems;
  for (size_t i = 0; i < kRewards; ++i) {
    auto& place = object->Need<PanelMenuItemObject>(fmt::format("RewardItem{}", i));
    place.object->SetActive(i < items.size());
    if (i < items.size()) place.SetItem(items[i], false);
  }
}
