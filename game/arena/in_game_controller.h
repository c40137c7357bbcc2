#pragma once
#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/fight/fight_screens.h"

class ActionButton;
class AnimationController;
class CrowdManager;
class CrowdSFXManager;
class DpadJoystick;
class FadeInOut;
class GameControllerHelpScreen;
class HUDScreen;
class IScreen;
class IngameMusicController;
class IngameTutorialScreen;
class PauseMenuScreen;
class RobotInfo;
class SoundManager;
class TappableBuffPopUpScreen;
class TappableBuffSystem;
enum class CrowdState : int;
enum class SoundEffect : int;

/// The screens of a fight. Their objects below "ingame_menu" have these names too.
namespace InGameScreenNames {
inline constexpr const char* PAUSESCREEN = "PauseMenuScreen";
inline constexpr const char* WINSCREEN = "WinScreen";
inline constexpr const char* HUDSCREEN = "HUD";
inline constexpr const char* INGAME_TUTORIAL_SCREEN = "IngameTutorialScreen";
inline constexpr const char* TAPPABLE_BUFF_POPUP_SCREEN = "tappableBuffPopUpScreen";
inline constexpr const char* GCHELPSCREEN = "gameControllerHelpScreen";
}  // namespace InGameScreenNames

/// Windows that lie over the current screen.
NAMED_ENUM(eInGameCustomPopUp, NONE, TAPPABLE_BUFF, GC_HELP)

/// What the first fight of a new player teaches, step by step.
NAMED_ENUM(eIGTutorilScreen, NONE, CONTROL_NAV_TUTORIAL, CONTROL_LP_TUTORIAL, CONTROL_HP_TUTORIAL,
           CONTROL_BLOCK_TUTORIAL, FILL_SP_BAR_TUTORIAL, SP_TUTORIAL, MAX_DAMAGE_TUTORIAL, MAX_DEFENSE_TUTORIAL,
           FILL_SP3_BAR_TUTORIAL, SP3_TUTORIAL, FIGHT_END_TUTORIAL, RIPOFF_TUTORIAL)

/// The one controller of all that lies over a fight: its screens, of which one is the current one, the stick and the
/// buttons, music and voices. It stands on "ingame_menu", which is made before the robots; the fight, the opening and
/// the screens speak to each other through it. Screens that the menu's template lacks are left out.
///
/// Each topic has a source file of its own: in_game_controller_*.cpp.
class InGameController final : public Component, public FightScreens {
 public:
  // ---- Screens ----
  /// Hides the current one. An unknown name shows nothing. Going to the pause menu also ends all sounds.
  void ShowScreen(const std::string& name) override;
  void HideScreen(const std::string& name) override;
  void HideCurrentScreen();
  void HideHud();
  void HideALLInGameScreen();
  void ShowInGameCustomPopUp(eInGameCustomPopUp popUp);
  void HideInGameCustomPopUp(eInGameCustomPopUp popUp);
  GameEventsScreen* EventsScreen() override { return m_objGameEventsScreen; }
  AnimationController* RobotOf(ePlayerType side) override;

  Ref<IScreen> m_objCurrentScreen;
  Ref<HUDScreen> m_objHUDScreen;
  Ref<PauseMenuScreen> m_objPauseMenuScreen;
  Ref<IScreen> m_objWinScreen;
  Ref<IngameTutorialScreen> m_objIGTutorialScreen;  ///< in the first tutorial fight
  Ref<TappableBuffPopUpScreen> m_objTappableBuffPopUpScreen;
  Ref<GameControllerHelpScreen> m_objGCHelpScreen;
  Ref<GameEventsScreen> m_objGameEventsScreen;
  Ref<FadeInOut> m_objFadeComponent;

  // ---- Stick and buttons ----
  /// As the player has laid them out.
  void ShowControls() override;
  void HideControls() override;
  void EnableControls();
  void DisableControls();
  void SetButtonLayout(eButtonConfig layout);
  /// One finger at a time, as menus want it, or several.
  static void EnableMultiTouch(bool isOn);
  void EnableSPButton() override;
  void DisableSPButton();
  void ShowSPButtons() override;
  void HideSPButtons() override;
  void EnableBattleGuageAnim(ePlayerType side) override;
  void DisableBattleGuageAnim(ePlayerType side) override;

  // One by one, for lessons. All at once only hides what they show.
  void ShowNavigationControl();
  void HideNavigationControl();
  void ShowLPButtons();
  void HideLPButtons();
  void ShowHPButtons();
  void HideHPButtons();
  void ShowBlockButton();
  void HideBlockButtons();
  void EnableBlockButton();
  void DisableBlockButton();
  void HideAllControls();

  Ref<DpadJoystick> m_objAnalogControl;
  Ref<ActionButton> m_objLPButton;  ///< light punch
  Ref<ActionButton> m_objHPButton;  ///< heavy punch
  Ref<ActionButton> m_objBlockButton;
  Ref<ActionButton> m_objSPButton;  ///< special move

  // ---- The fight; its robots stand when this component starts ----
  Ref<AnimationController> m_acPlayer;
  Ref<AnimationController> m_acOpponent;
  // Set by whoever builds the fight.
  Ref<TappableBuffSystem> m_objTappableBuffSysPlayer;
  Ref<TappableBuffSystem> m_objTappableBuffSysOpponent;
  bool m_bCountDownTimerOver = false;
  void Tag_Assign(AnimationController* player, AnimationController* opponent) override;

  // ---- Clock of the match ----
  void PauseHUDTimer() override;
  void ResumeHUDTimer();
  void KeepMatchEndTime() override;

  // ---- Pauses, end and restart ----
  /// The time of the match is over. The result follows a second later.
  void MatchTimeUp();
  /// From the pause menu. Before the countdown's end the player doesn't get the controls yet.
  void ResumeFight();
  /// True once: before another scene comes, a second tap must not pay again.
  bool LeavesNow() { return !std::exchange(m_isLeaving, true); }
  /// Takes the health of both sides into the record of the fight.
  void NoteHealth();
  /// From the moment in which the opponent has no health left.
  bool HasPlayerWon() const;
  /// What the victory brings is in the save already, and comes no second time.
  bool IsSettled() const { return m_isSettled; }
  /// Of a fight that is decided: nobody waits for its last moves.
  void ShowResult();
  /// The same fight anew, after a lost one by its free retries.
  void _ReloadLevel(bool aViaRetry);
  /// Tells the analytics what the player did in a pause of this fight.
  static void SendQVAEvent(const std::string& PauseEvent);
  /// Gives the fight up for the store.
  void OpenStoreFromIGMenu(eInAppScreen eScreen);

  // ---- Music, sounds and voices ----
  Ref<IngameMusicController> MusicControlHandle;
  Ref<SoundManager> SoundMangerHandle;
  Ref<CrowdSFXManager> CrowdSFXManagerHandle;
  void PlayMusic(eIngameMusicType type) override;
  /// Gives the robots of this fight their own sounds.
  void LoadRobotSpecificSFX(const std::string& player_robot, const std::string& opponent_robot);
  /// At a robot's intro.
  void LoadnPlayRobotThemeAndVO(ePlayerType side, const RobotInfo& info, Object* robot);
  void LoadnPlayRobotWinVO(ePlayerType winner) override;

  // ---- Beside the bars ----
  void ShowBattleMeterSparkEffect(ePlayerType side) override;
  void ShowHealthBarSparkEffect(ePlayerType side) override;
  void HideSparkEffect(ePlayerType side) override;
  void OnAbilityStatusChange(ePlayerType side, bool isActive, eRobotAbility ability) override;
  AbilityIcon* AddAbilityIcon(eRobotAbility ability, ePlayerType side) override;
  void SetAbilityActive(bool isActive) override;
  void SetAbilityActive(eExclusiveRobotAbility ability, bool isActive) override;
  void UpdateAbliltyProgress(float value) override;
  void UpdateAbliltyScore(int score, int wanted) override;
  void UpdateModValues(ePlayerType side) override;

  // ---- Lessons of the first fight ----
  int TutorialPage() override;
  void SetTutorialPage(int page) override;
  void ShowTutorialAfterSpecialMove() override;
  void UpdateIngameTutorialParam(ePlayerType side) override;
  void RipOffQTESuccess() override;

  void Created() override;
  void Start() override;
  void Update() override;
  void Destroyed() override;
  /// A call comes in, or the player looks at something else.
  void Paused(bool isPaused) override;
  void Focused(bool isFocused) override { Paused(!isFocused); }
  /// A fight that is decided counts, also when nobody waits for its last moves.
  void Quitting() override;

 private:
  // in_game_controller.cpp
  void FindRobots();
  void FindScreens();
  void InitInGameScreen();
  void Open(IScreen* screen);
  IScreen* PopUp(eInGameCustomPopUp popUp) const;
  void NoteFightTime();
  eIGTutorilScreen TutorialStep() { return static_cast<eIGTutorilScreen>(TutorialPage()); }

  // in_game_controller_flow.cpp
  void ShowResultOfTimeUp();
  bool IsDecided() const;
  void ForeseeResult();
  void HandleBackKey();
  bool IsStaged() const;

  // in_game_controller_controls.cpp
  void MakeControls();
  void ShowControlsOfFight();
  void ShowControlsOfTutorial();
  void OfferSpecialMove();
  bool IsInSpecialMove() const;

  // in_game_controller_sounds.cpp
  void Silence();
  void SetFeelings(CrowdState friends, CrowdState rivals);
  void LoadSoundsOf(ePlayerType side, const std::string& robot, const RobotInfo& info, eTappableBuff buff);
  void LoadBuffSFX(SoundEffect slot, eTappableBuff buff) override;
  void LoadAbilitySFX(SoundEffect slot, eRobotAbility ability);
  Object* PlaySoundOfMove(SoundEffect slot, const RobotInfo& info, eCustomRobotAnimTypes move, const char* ending);
  void PlayOpponentsName(const RobotInfo& info);
  Routine PlayIntroCustomizedRobot(int slot);

  Ref<Object> m_transControls;
  Ref<CrowdManager> m_audience;
  bool m_isLeaving = false;
  enum class Foreseen { Nothing, KnockOut, Finisher };
  Foreseen m_foreseen{};            // up to there the save knows what the fight brings
  bool m_isSettled = false;         // and that won't change any more
  bool m_isPausedAfterEnd = false;  // the fight is decided, and only its last moves are to come
  bool m_bTimeOut = false;
  bool m_bTimeOverShown = false;
  double m_fTimeOutAt = 0;  // by the real-time clock
};
