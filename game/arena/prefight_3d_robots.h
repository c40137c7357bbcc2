#pragma once
#include <memory>
#include <string>

#include "engine/core/object.h"

class RobotInfo;

/// The two fighters in 3D behind the screens before and after a fight: they come up to each other, or the winner cheers
/// and the loser hangs his head. It stands on each of these screens, while the robots are the same for all of them:
/// they stay when one screen leads to the next, until `Destroy3dRobots`.
class Prefight3dRobots final : public Component {
 public:
  /// What lies behind a screen before or after a fight, with the top bar: their stage, or the plain background for
  /// a screen that does without them.
  static void ShowStage(const Object& screen);
  /// Builds the robots unless they stand there already; `Globals::InstiatePrefight3dRobots` asks for new ones.
  void Init3DRobots(const std::shared_ptr<RobotInfo>& player, const std::shared_ptr<RobotInfo>& opponent);
  void PlayPrefightAnimations();
  void PlayResultAnimations(bool isPlayerWinner);
  static void Destroy3dRobots();

  std::string Ref_winner_vfx;  ///< the effect that falls on the winner; none if it is empty

  void Describe(Members& m) override;
  void Disabled() override;

 private:
  // The robots' own objects.
  static inline Ref<Object> m_transPlayerRobot;
  static inline Ref<Object> m_transOpponentRobot;
  Ref<Object> winner_vfx;
};
