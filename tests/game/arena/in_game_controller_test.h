#pragma once
#include "engine/scene/template.h"
#include "engine/ui/label.h"
#include "game/arena/in_game_controller.h"
#include "game/state/globals.h"
#include "tests/game/fight/ring_test.h"

/// The robots of the ring with all that lies over a fight.
struct InGameControllerTest : RingTest {
  InGameControllerTest() {
    screens->object->SetName("noted");
    Globals::playerRobot = player.machine->robotConfiguration->m_objRobotInfo;
    Globals::opponentRobot = opponent.machine->robotConfiguration->m_objRobotInfo;
  }
  void Begin(eGameModes mode, float timeLimit = 0) {
    record.m_eFightModePlayed = mode;
    record.m_fTimeLimit = timeLimit;
    menu = MakeFromTemplate("controller_prefabs/ingame_menu")->Get<InGameController>();
    menu->object->SetName("ingame_menu");
    Run(1);
    menu->PauseHUDTimer();
    Run(1);
    menu->ResumeHUDTimer();
    menu->ShowScreen(InGameScreenNames::HUDSCREEN);
  }
  /// Real time, in which the robots hardly move.
  static void Wait(double seconds) {
    World::Get().RunFrame(seconds);
    Run(1);
  }
  std::string Clock() const {
    std::string text;
    for (const char* part : {"timer_value_left", "timer_value_middle", "timer_value_right"}) {
      const Object* label = menu->object->FindDescendant(part);
      if (label->IsActive()) text += label->Get<Label>()->Text();
    }
    return text;
  }

  bool IsShown(const char* screen) const { return menu->object->FindChild(screen)->IsActive(); }

  InGameController* menu = nullptr;
};
