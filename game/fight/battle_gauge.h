#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

class AnimationController;
class FightScreens;
class ProgressBar;
class RobotInfo;

/// The gauge of one robot in a fight: blows fill it, special moves spend it.
class BattleGauge final : public Component {
 public:
  static constexpr float MAX_BGP = 300;

  // ---- Set-up ----
  Ref<AnimationController> m_objAnimController;  ///< found on the same object, but for fights of teams
  Ref<FightScreens> m_objInGameController;
  void InitBattleGuageConstants(const RobotInfo& MyInfo);
  void SetBattleMeterBar(ProgressBar* bar);

  float BattleGaugePoints() const { return battleGaugePoints; }
  void SetBattleGaugePoints(float points);
  /// What a blow earns. Fast robots get more. Answers the new points.
  float IncreamentBGP(float val);
  float DecreamentBGP(float val);

  /// Finds the level that the points reach. False: none.
  bool CheckSpecailMoveAvailable();
  /// Of the level last found.
  CharacterState GetSpecialmove() const;
  /// What a special move of that level costs.
  static float SP_BattleguagePoints(eSP_LEVEL level) {
    return 100.0f * static_cast<float>(static_cast<int>(level) + 1);
  }
  bool IsInSpecial() const { return battleGaugePoints >= SP_BattleguagePoints(eSP_LEVEL::LEVEL_1); }
  bool IsInSpecial3() const { return battleGaugePoints >= SP_BattleguagePoints(eSP_LEVEL::LEVEL_3); }

  eSP_LEVEL mCurrentSplevel = eSP_LEVEL::LEVEL_1;
  eSP_LEVEL MAX_SPLVL_UNLOCKED = eSP_LEVEL::LEVEL_1;

 private:
  float battleGaugePoints = 0;
  float m_fBGSpeedMultiplier = 1;
  Ref<ProgressBar> bar;
};
