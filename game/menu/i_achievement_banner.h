#pragma once
#include <string>

#include "game/state/game_enums.h"

/// The banner that slides over the menu when an achievement is reached; other good news use it too.
class IAchievementBanner {
 public:
  virtual ~IAchievementBanner() = default;

  virtual void RunBannerAnim(eAchievement achievement) = 0;
  virtual void RunBannerAnim(const std::string& message) = 0;
};
