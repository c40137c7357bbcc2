#pragma once
#include <gtest/gtest.h>

#include <thread>

#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/database.h"
#include "engine/ui/controls/button.h"
#include "game/gallery/lone_start.h"
#include "game/menu/screen_names.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/pvp/pvp_data.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"
#include "services/server.h"

/// The scene of the leagues with the local backend, at which the player gets an account when he first comes.
class PVPSceneTest : public testing::Test {
 protected:
  using Facade = QV_AsyncMultiplayer;

  PVPSceneTest() {
    setenv("ROBOT_BOXING_SERVICES", server.Address().c_str(), 1);
    PvPData::Instance().userName = "rosa";
    LoneStart::Run();
    Globals::BYORTutorialModeActive = false;
  }
  /// As the hub or another scene sends the player, by what is recorded.
  void Enter(const char* screen) {
    Globals::LastScreenInfo::m_CurrentScreen = screen;
    Globals::LastScreenInfo::m_Contoller = eController::PVP_CONTROLLER;
    FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::NONE;
    Scenes::Load("PVPScene");
    Frame(2);
    RunUntil([] { return PVPUIController::Find() && Leagues().HasOpenScreen() && !Facade::IsBusy(); });
    Frame(20);
  }
  static void RunUntil(const std::function<bool()>& isOver) {
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!isOver() && std::chrono::steady_clock::now() < deadline) {
      Frame();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(isOver());
  }
  static void Frame(int count = 1) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
  static PVPUIController& Leagues() { return *PVPUIController::Find(); }
  static void Press(const char* button) {
    FindObject(button)->Get<Button>()->Tap();
    Frame(2);
  }
  static void PressBack() {
    for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
      QueueInputEvent({.kind = kind, .text = "Escape"});
      Frame();
    }
  }

  Server server{DataFolder()};
  Database database{DataFolder() / "services.db"};
};
