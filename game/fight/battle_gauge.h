#pragma once
#include "engine/core/object.h"
#include "engine/render/color.h"
#include "game/state/game_enums.h"

class AnimationController;
class FightScreens;
class ProgressBar;
class RobotInfo;

/// The gauge of one robot in a fight: blows fill it, special moves spend it. It also shows and hides the button of the
/// player's special moves.
class BattleGauge final : public Component {
 public:
  static constexpr float MAX_BGP = 300;
  static constexpr float BG_SPMOVE_THRESHOLD = 294;  ///< from here on it counts as full

  // ---- Set-up ----
  // Found by itself.
  Ref<AnimationController> m_objAnimController;
  Ref<FightScreens> m_objInGameController;
  void InitBattleGuageConstants(const RobotInfo& MyInfo);
  void SetBattleMeterBar(ProgressBar* bar);
  /// Its robot has come into the ring: from now on the bar and the button show this gauge.
  void Tag_Assign() { UpdateBattleMeterBar(); }

  // ---- Points ----
  float BattleGaugePoints() const { return battleGaugePoints; }
  void SetBattleGaugePoints(float points);
  /// What a blow earns. Fast robots get more. Answers the new points.
  float IncreamentBGP(float val);
  /// Also hides the special-move button, until the next gain.
  float DecreamentBGP(float val);
  /// What the bar shows, from 0 to 1.
  float BattleMeterBarValue() const;
  bool IsBattleMeterFull() const { return battleGaugePoints >= BG_SPMOVE_THRESHOLD; }

  // ---- Boosts ----
  /// One level more.
  void SetBattleGuage() { SetBattleGaugePoints(battleGaugePoints + SP_BattleguagePoints(eSP_LEVEL::LEVEL_1)); }
  /// Empties it, though it sounds like the opposite.
  void SetFullBattleGuageInstantaneously() { SetBattleGaugePoints(0); }
  /// So much of the whole gauge more, spread over some seconds.
  void SetBattleGuageSlowly(float fdur_sec, float fResetFraction);

  // ---- Special moves ----
  /// Finds the level that the points reach, and its colour. False: none.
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
  /// For the special-move button.
  Color mSp_Color;

  void EnableSPButtonAndHUDAnimations();
  void DisableSPButtonAndHUDAnimations();

  void Created() override;
  void Update() override;

 private:
  void UpdateBattleMeterBar();
  ePlayerType Side() const;

  float battleGaugePoints = 0;
  float m_fBGSpeedMultiplier = 1;
  Ref<ProgressBar> bar;
  float m_fResetSpeed = 0;  // points per second
  float m_fResetTimer = 0;
};
