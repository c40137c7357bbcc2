#pragma once
#include <array>
#include <optional>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"
#include "game/robots/robot_enums.h"
#include "game/state/game_enums.h"

class AbilityIcon;
class BattleGauge;
class InGameController;
class RobotInfo;

/// What lies over a fight: both robots' bars, portraits and buffs, the clock, the warning of low health. Health systems
/// and gauges fill their bars themselves: whoever builds the fight gives them those below "LeftBar", the player's, and
/// "RightBar", the opponent's.
///
/// Each topic has a source file of its own: hud_screen_*.cpp.
class HUDScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  std::string GetBackScreenName() override { return ""; }

  /// Those in the ring. In fights of teams they change.
  void ShowRobots();
  static std::shared_ptr<Picture> PortraitOf(const RobotInfo& robot, ePlayerType side);

  // ---- Clock of the match ----
  /// Seconds since the start, in real time. In a ladder fight those that are left, in game time.
  float MatchTimer() const { return m_objMatchTimer; }
  void SetMatchTimer(float seconds) { m_objMatchTimer = seconds; }
  /// The seconds since the start count from now.
  void SetTimertoZero();
  bool pauseTimer = false;
  /// When the pause menu was opened, by the real-time clock. The time since then doesn't count when this screen is
  /// back. 0: no pause.
  double m_PauseStartTime = 0;
  /// A fight of teams goes on at the time at which the one before it has ended.
  void SetTagCarryForwrdTime();
  static inline float TagMatchEndTime = 0;

  void EnablePauseButton();
  void DisablePauseButton() { m_pauseButton->object->SetActive(false); }

  // ---- Effects beside the bars ----
  /// The gauge has reached the level of a special move.
  void PlayBattleMeterGlowAnimation(ePlayerType side);
  void StopandHideBattleMeterGlowAnimation(ePlayerType side);
  void ShowBattleMeterSparkEffect(ePlayerType side);
  void ShowHealthBarSparkEffect(ePlayerType side);
  void HideSparkEffect(ePlayerType side);

  // ---- Abilities and mods ----
  AbilityIcon* AddAbilityIcon(eRobotAbility ability, ePlayerType side);
  void SetAbilityActive(bool isActive);
  void SetAbilityActive(eExclusiveRobotAbility ability, bool isActive);
  void UpdateAbliltyProgress(float value);
  void UpdateAbliltyScore(int score, int wanted);
  void UpdateModValues(ePlayerType side);

  void Start() override;
  void Update() override;

 private:
  /// The widgets of one robot.
  struct Side {
    Ref<Object> bar;  // "LeftBar" or "RightBar"
    Ref<Object> portrait, buff, abilities, nameOfPlayer;
    Ref<ProgressBar> health, gauge;
    Ref<Object> glow, spark;
    Ref<Object> sphere;  // about the glow of a full gauge
    /// Of the special move whose sound has told of this glow.
    std::optional<eSP_LEVEL> heardLevel;
    Ref<Object> lockedMove2, lockedMove3;
    Ref<Object> lowHealth;
    Ref<Image> mod;
  };
  Side& At(ePlayerType side) { return m_sides.at(static_cast<size_t>(side)); }
  static RobotInfo* Robot(ePlayerType side);
  BattleGauge* Gauge(ePlayerType side) const;

  // hud_screen.cpp
  void FindSide(ePlayerType side);
  void ShowRobot(ePlayerType side);
  void ShowLockedMoves(ePlayerType side);
  void ShowBuff(Side& side, eBuff buff);
  void ShowNamesOfPlayers();
  void PauseButtonClicked(Control&);
  void EnableConsole(Control&);

  // hud_screen_timer.cpp
  void UpdateTimer();
  void ShowTime();
  void CountDown();

  // hud_screen_effects.cpp
  void WatchHealth();
  void ShowSpark(Side& side, const ProgressBar* bar);

  // hud_screen_abilities.cpp
  void ShowMod(ePlayerType side);

  Ref<InGameController> m_controller;
  std::array<Side, 2> m_sides;
  Child<Button> m_pauseButton{this, "PauseButton"};
  Child<Object> m_blink{this, "PauseButtonBlink"};
  Child<Label> m_minutes{this, "timer_value_left"};
  Child<Label> m_colon{this, "timer_value_middle"};
  Child<Label> m_seconds{this, "timer_value_right"};
  // Of the ability that the panel in the middle shows.
  Child<Object> m_abilities{this, "Zozav_ability"};
  Child<Object> m_lastStand{this, "last_stand"};
  Child<ProgressBar> m_lastStandProgress{this, "last_stand_progress"};
  Child<Object> m_secondWind{this, "second_wind"};
  Child<Label> m_score{this, "score_text"};
  Child<Toggle> m_isScoreReached{this, "achieved_state"};

  float m_objMatchTimer = 0;
  double m_MatchStartTime = 0;  // by the real-time clock
  float timeCnt = 0;            // of the second, in the last ones of a ladder fight
  bool isLowHealthActivated = false;
  double m_consoleTapEnds = 0;  // a second tap until then opens the console
};
