#pragma once
#include <gtest/gtest.h>

#include "engine/animation/clip_player.h"
#include "engine/core/world.h"
#include "engine/physics/collider.h"
#include "game/fight/ability_icon.h"
#include "game/fight/animation_controller.h"
#include "game/fight/animation_controller_observer.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/collision_controller.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_ability_system.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"

/// Notes what the fight asks of the screens around it.
class NotedScreens final : public GameEventsScreen, public FightScreens {
 public:
  GameEventsScreen* EventsScreen() override { return this; }
  /// The player misses the first bubble.
  void StartRipOffBubblePopQTEvents() override;
  void ShowScreen(const std::string& name) override { notes += name + " "; }
  void ShowPlayerComboInfo(int count) override { notes += "combo" + std::to_string(count) + " "; }
  void ShowPlayerFirstAttack() override { notes += "first "; }
  void ShowPlayerCounterHit() override { notes += "counter "; }
  void ShowPlayerSpecialMissed() override { notes += "missed "; }
  void ShowPlayerSpecialBlocked() override { notes += "blocked "; }
  void ShowPlayerSpecialFinish() override { notes += "finish "; }
  void Start() override {}  // it has no layout
  void ShowPlayerSpecialName(CharacterState) override {}
  void ShowOpponentSpecialName(CharacterState) override {}
  void ShowPlayerSpecialDamage(float) override {}
  void ShowPlayerSpecialDefence(float) override {}
  void ShowYouWin() override {}
  void ShowYouLose() override {}
  void ShowSPButtons() override { hasSpecialButton = true; }
  void HideSPButtons() override { hasSpecialButton = false; }
  AbilityIcon* AddAbilityIcon(eRobotAbility, ePlayerType) override {
    return Object::Make("icon", object)->Add<AbilityIcon>();
  }
  std::string notes;
  bool hasSpecialButton = false;
  bool hasFinisherBegun = false;
};

class NotedObserver final : public AnimationControllerObserver {
 public:
  void StateSet(CharacterState, AnimationController*) override { ++states; }
  void Collided() override { ++collisions; }
  void OnHitFrame(AnimationController*) override { ++hitFrames; }
  bool RipCondition() override { return ripsOff; }
  int states = 0;
  int collisions = 0;
  int hitFrames = 0;
  bool ripsOff = false;
};

/// Two robots with health 100 face each other at 1.5 metres. All their clips last 20 frames and lead to `Stance`; blows
/// land at frame 10, within 2 metres.
class RingTest : public testing::Test {
 protected:
  using enum CharacterState;

  struct Robot {
    Robot(const std::string& name, float z, float angle);
    void AddClip(CharacterState state, bool loops, glm::vec3 way = {});
    CharacterState State() const { return machine->GetState(); }

    Object* object;
    ClipPlayer* clips;
    CapsuleCollider* capsule;
    AnimationController* machine;
    RobotHealthSystem* health;
    BattleGauge* gauge;
  };

  RingTest();
  static void Run(int frames) {
    for (int i = 0; i < frames; ++i) World::Get().RunFrame(1.0 / 30);
  }

  FightAnalysisData& record = FightAnalysisData::Instance();
  NotedScreens* screens = Object::Make("ingame_menu")->Add<NotedScreens>();
  NotedObserver* observer = Object::Make("observer")->Add<NotedObserver>();
  Robot player{"Player_alpha", 0, 0};
  Robot opponent{"Opponent_beta", 1.5f, 180};
};
