#pragma once
#include "game/challenges/screens/challenges_mode_selection_ugui.h"

/// The entrance of the challenges in the earlier menu. A card leads to the zone's challenges themselves, and a sign on
/// it tells of new ones.
class ChallengesModeSelection final : public ChallengesModeSelection_UGUI {
 public:
  void UpdateScreen() override;

 private:
  void Arrange(std::vector<int>&) const override {}
  void OpenZone() override;
};
