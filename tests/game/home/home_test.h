#pragma once
#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/ui/controls/button.h"
#include "game/gallery/lone_start.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/state/globals_saved.h"

/// The menu scene, as a player finds it who is through the tutorials.
class HomeTest : public testing::Test {
 protected:
  HomeTest() {
    Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
    Globals::BYORTutorialModeActive = false;
  }
  void SetUp() override {
    LoneStart::Run();
    Scenes::Load("Menu3Dscene");
    for (int i = 0; i < 300 && !IsOpen(); ++i) {
      Frame();
      AfterLoadingFrame();
    }
    ASSERT_TRUE(IsOpen());
  }

  /// Layouts come one after the other; each gets its components in the frame after this.
  virtual void AfterLoadingFrame() {}

  static void Frame(int count = 1) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
  static void Seconds(float seconds) { Frame(static_cast<int>(seconds * 30)); }
  static MainController& Menu() { return *GameController::Instance().MainControllerHandle(); }
  static bool IsOpen() {
    return GameController::Instance().MainControllerHandle() && Menu().CurrentScreenName() == ScreenNames::TITLE;
  }
  static void Press(const char* button) {
    FindObject(button)->Get<Button>()->Tap();
    Frame();
  }
};
