#pragma once
#include <vector>

#include "game/career/screens/ugui_ch_fight_reward.h"

/// The objectives of the selected fight in a row of tiles, ticked if the player has met them. For the screens before
/// and after it. Some fights have none of their own: there `daily`, a <dailyobjective>, shows that of the day.
void ShowObjectives(const std::vector<Ref<Ugui_ChFightReward>>& tiles, Object& daily);
