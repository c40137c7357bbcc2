#pragma once
#include <string>

#include "engine/core/ref.h"
#include "game/robots/robot_enums.h"
#include "game/state/game_enums.h"

class AbilityIcon;
class AnimationController;
class GameEventsScreen;
enum class SoundEffect : int;

/// A music's number is the place of its source in the arena.
NAMED_ENUM(eIngameMusicType, NONE = -1, THEME_MUSIC, INTRO_MUSIC, SPECIAL_MOVE_MUSIC, RIPOFF_MUSIC, YOU_WIN_MUSIC,
           YOU_LOOSE_MUSIC, STRINGER_MUSIC)

/// What the fight asks of the screens, the buttons and the music around it. The arena's controller, a component of the
/// object "ingame_menu", derives from it and overrides what it has; what it has not doesn't happen.
class FightScreens {
 public:
  virtual ~FightScreens() = default;

  /// Tells in words what has just happened, and runs the small games of special moves and finishers.
  virtual GameEventsScreen* EventsScreen() { return nullptr; }
  /// The one of that side in the ring.
  virtual AnimationController* RobotOf(ePlayerType /*side*/) { return nullptr; }

  // ---- Screens ----
  /// "HUD", "PauseMenuScreen", "WinScreen" or "IngameTutorialScreen".
  virtual void ShowScreen(const std::string& /*name*/) {}
  virtual void HideScreen(const std::string& /*name*/) {}
  virtual void ShowControls() {}
  virtual void HideControls() {}
  virtual void PauseHUDTimer() {}

  // ---- Music ----
  virtual void PlayMusic(eIngameMusicType /*music*/) {}
  virtual void LoadnPlayRobotWinVO(ePlayerType /*winner*/) {}

  // ---- Gauge and special-move button ----
  virtual void EnableSPButton() {}
  virtual void ShowSPButtons() {}
  virtual void HideSPButtons() {}
  virtual void EnableBattleGuageAnim(ePlayerType /*side*/) {}
  virtual void DisableBattleGuageAnim(ePlayerType /*side*/) {}
  virtual void ShowBattleMeterSparkEffect(ePlayerType /*side*/) {}
  virtual void ShowHealthBarSparkEffect(ePlayerType /*side*/) {}
  virtual void HideSparkEffect(ePlayerType /*side*/) {}

  // ---- Boosts, abilities and mods ----
  /// Gives the effect the sound of this boost. A side can have several, which are heard through one effect.
  virtual void LoadBuffSFX(SoundEffect /*slot*/, eTappableBuff /*buff*/) {}
  /// An ability of that side's robot begins or ends. Some of the opponent's lock buttons of the player's.
  virtual void OnAbilityStatusChange(ePlayerType /*side*/, bool /*isActive*/, eRobotAbility /*ability*/) {}
  /// The picture of an ability at work on that side. Who asks for it fills it and destroys its object.
  virtual AbilityIcon* AddAbilityIcon(eRobotAbility /*ability*/, ePlayerType /*side*/) { return nullptr; }
  /// The panel that all parts of the ability `Invincible` share, and each part.
  virtual void SetAbilityActive(bool /*isActive*/) {}
  virtual void SetAbilityActive(eExclusiveRobotAbility /*ability*/, bool /*isActive*/) {}
  virtual void UpdateAbliltyProgress(float /*value*/) {}
  virtual void UpdateAbliltyScore(int /*score*/, int /*wanted*/) {}
  /// The counter of that side's mod has changed.
  virtual void UpdateModValues(ePlayerType /*side*/) {}

  // ---- Fights of teams ----
  /// These robots are in the ring from now on.
  virtual void Tag_Assign(AnimationController* /*player*/, AnimationController* /*opponent*/) {}
  /// The player's team is beaten. If another one takes over, its fight goes on at the present time.
  virtual void KeepMatchEndTime() {}

  // ---- Tutorial of the first fights ----
  /// Its page, or 0 when there is no tutorial.
  virtual int TutorialPage() { return 0; }
  virtual void SetTutorialPage(int /*page*/) {}
  /// The opponent's robot has taken a special move. The first one opens page 6, the first of the third level page 10,
  /// and every other one the page on which the tutorial is.
  virtual void ShowTutorialAfterSpecialMove() {}
  /// Counts what the player has learnt from the state that a robot has just entered.
  virtual void UpdateIngameTutorialParam(ePlayerType /*side*/) {}
  /// The player has popped a bubble of the finisher.
  virtual void RipOffQTESuccess() {}
};

/// Calls an operation of something that a scene may lack; then nothing happens.
template <class T, class Class, class... Parameters, class... Arguments>
void Tell(T* listener, void (Class::*operation)(Parameters...), Arguments&&... arguments) {
  if (listener) (listener->*operation)(std::forward<Arguments>(arguments)...);
}

/// The arena's controller, or none.
FightScreens* FindFightScreens();
