#pragma once
#include "game/challenges/screens/challenges_mode_selection_ugui.h"

/// The entrance of the challenges in the earlier menu. A card leads to the zone's challenges themselves, and signs on
/// it tell of new ones and of the time that a zone is open.
class ChallengesModeSelection final : public ChallengesModeSelection_UGUI {
 public:
  void UpdateScreen() override;

  void Update() override;

 private:
  void Arrange(std::vector<int>&) const override {}
  void OpenZone() override;
  std::string TextOf(const TimeSpan& left) const override;
  void ShowTimes();
};
