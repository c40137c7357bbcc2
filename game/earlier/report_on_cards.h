#pragma once
#include "engine/ui/image.h"
#include "game/career/screens/fight_report.h"

/// The result of a fight in the earlier menu, in the career and the challenges: both fighters on cards, with sparks on
/// the winner's, and rewards that fly to where they are counted. It stands in a layout for `FightReport`.
class ReportOnCards final : public FightReport {
 public:
  void Show() override;
  Routine RevealReward(size_t tile) override;

  /// A copy of a picture flies to the middle of something else, and is gone.
  static Routine Fly(Ref<Object> picture, Ref<Object> goal);

 private:
  Routine RevealMatchResult() override;

  Child<SparkBurst> blast{this, "blast"};
  Child<SparkBurst> reward_goal{this, "reward_goal"};
};
