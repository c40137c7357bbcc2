#pragma once
#include <optional>
#include <string>

#include "game/robots/aps.h"
#include "game/state/game_enums.h"

/// What the save remembers of a challenge's opponents, so that they come back as they were: how strong each was made,
/// its element, and how often the player has lost there. Fights count from 0.
namespace ChDynamicAPSPref {

/// Nothing before it was drawn.
std::optional<APS> GetChallengeOppAps(const std::string& challenge, int fight);
int GetChallengeOppRetryCount(const std::string& challenge, int fight);
eElement GetChallengeOppElement(const std::string& challenge, int fight);

void SaveChallengeOppAps(const std::string& challenge, int fight, const APS& aps);
void SaveChallengeRetryCount(const std::string& challenge, int fight, int count);
void SaveChallengeOppElement(const std::string& challenge, int fight, eElement element);

}  // namespace ChDynamicAPSPref
