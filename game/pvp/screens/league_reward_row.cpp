#include "game/pvp/screens/league_reward_row.h"

#include "engine/ui/skins.h"
#include "game/rewards/reward_badge.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/player_text.h"

static const RegisterComponent<LeagueRewardRow> s_class;

static constexpr size_t kRewards = 3;

Object& LeagueRewardRow::PlaceOf(size_t reward) const { return object->Need(fmt::format("RewardItem{}", reward)); }

void LeagueRewardRow::Show(const std::string& title, const std::vector<RewardItem>& rewards) {
  heading->SetText(title);
  for (size_t i = 0; i < kRewards; ++i) {
    Object& place = PlaceOf(i);
    place.SetActive(i < rewards.size());
    if (i >= rewards.size()) continue;
    place.Need<RewardBadge>().Show(rewards[i]);
    place.Need<Label>("reward_details")
        .SetText(Globals::GetQuantityText(rewards[i].m_quantity) + "\n" +
                 PlayerText::InCapitals(Globals::GetRewardItemName(rewards[i])));
  }
}

void LeagueRewardRow::MarkAsReached() { Skins::Apply(*heading->object, "ownrewardtext"); }

void LeagueRewardRow::MarkAsOwn() {
  Skins::Apply(*object, "ownreward");
  for (size_t i = 0; i < kRewards; ++i) Skins::Apply(PlaceOf(i).Need("reward_details"), "ownrewardtext");
}
