#pragma once
#include "game/menu/upper_menu.h"

/// Reports the achievements that the player has earned in this way, and shows the banners of the new ones wherever he
/// is in the menus.
void ShowNewAchievements(eAchievementCause cause);
/// The banners alone, of what was reported where there is no menu.
void ShowNewAchievements(const std::vector<eAchievement>& achievements);
