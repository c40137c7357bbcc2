#pragma once
#include <array>

#include "engine/core/routine.h"
#include "engine/ui/label.h"
#include "game/arena/in_game_controller.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// Leads a new player through his first fight, one move after the other. The fight's controller makes it for that fight
/// alone, and tells it what happens in the ring.
class IngameTutorialScreen final : public BaseScreen, public IScreen {
 public:
  eIGTutorilScreen GetState() const { return m_curTutorialScreen; }
  /// Of the explanation that lies over a special move; the controller shows it then, and the fight stands still.
  void SetState(eIGTutorilScreen step);
  /// The lesson of the current step.
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  std::string GetBackScreenName() override { return ""; }

  // ---- From the fight ----
  /// A robot has changed its state.
  void UpdateIngameTutorialParam(ePlayerType side);
  /// A special move of the player has hit. The controller shows the screen after it.
  void SpecialMoveLanded();
  /// The player has popped a bubble of the finisher.
  void RipOffQTESuccess();
  /// The fight is over: on to the menu.
  void EndIngameTutorial();

  void Start() override;
  void Update() override;
  /// The robot knows no more moves than it has upgrades for.
  void Destroyed() override;

 private:
  void MakeGlows();
  void ShowOnlyGlow(eIGTutorilScreen step);
  void ShowControlsFor(eIGTutorilScreen step);

  void EndExplanation();
  void WatchWalk();
  void WatchBlock();
  void WatchGauge();
  void WatchOpponent();
  void CountBlow(bool isBlow, eIGTutorilScreen next);
  void WeakenOpponent();
  void SetDifficulty(int index);

  /// A tick for what the player has done, then the next lesson.
  void Advance(eIGTutorilScreen next);
  Routine TickAnimation();

  eIGTutorilScreen m_curTutorialScreen = eIGTutorilScreen::CONTROL_NAV_TUTORIAL;
  eIGTutorilScreen m_interrupted = eIGTutorilScreen::NONE;  // by the opponent's special move
  bool IsActive = false;                                    // a lesson is shown
  double m_shownAt = 0;                                     // by the real-time clock
  int m_blows = 0;                                          // that have hit in this lesson
  // Of this fight: it has come to the lessons about these moves, and they have hit.
  bool IsFirstSpecialMove = true, IsThirdSpecialMove = true;
  bool IsFirstSPSucessful = false, IsFirstSP3Sucessful = false;

  Ref<InGameController> m_objIGControllerHandle;
  std::array<Ref<Object>, static_cast<size_t>(eIGTutorilScreen::RIPOFF_TUTORIAL) + 1> m_glows;  // by step
  RoutineHandle m_tick;
  Child<Object> m_transMaxDamageTutorial{this, "MaxDamageTutorial"};
  Child<Label> m_spTxtMaxDamage{this, "maxdamage_tut_txt"};
  Child<Object> m_transTutorialObjective{this, "TutorialObjective"};
  Child<Label> m_objTutObjText{this, "Obj_txt"};
  Child<Object> m_transTick{this, "Tick"};
  Child<Object> m_roomForFinisher{this, "RoomForFinisher"};
};
