#pragma once
#include <gtest/gtest.h>

#include "engine/app/device_clock.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/controls/taps.h"
#include "game/career/screens/tag_mode_unlock_popup_ugui.h"
#include "game/career/screens/ugui_career_fight_container.h"
#include "game/gallery/lone_start.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_routes.h"
#include "game/menu/popup_type.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

/// A player with a new robot, who is through the tutorials, in the menu scene as the game loads it.
class CareerScreens : public testing::Test {
 protected:
  CareerScreens() {
    CRobotsInfo::Instance().LoadNow();
    Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
    Globals::BYORTutorialModeActive = false;
    COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
    UserData::Instance().SetPlayerRobotName("vantor");
  }
  static void Frame(int count = 1) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
  static void Open(const char* screen) {
    if (Scenes::CurrentName() != "Menu3Dscene") LoadMenu();
    Menu().ShowScreen(screen, true);
    Frame();
  }
  static void LoadMenu() {
    LoneStart::Run();
    Scenes::Load("Menu3Dscene");
    Frame(2);
    for (int frames = 0; frames < 300 && Menu().CurrentScreenName() == ScreenNames::NONE; ++frames) Frame();
  }
  /// One may open over a screen before a fight, and would stay there below the next popup.
  static void CloseOffer() { Menu().HideCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP); }
  static MainController& Menu() { return *GameController::Instance().MainControllerHandle(); }
  static Object* Find(const std::string& name) {
    Object* found = Menu().FindScreen(FindRoute(Menu().CurrentScreenName())->className)->object->FindDescendant(name);
    EXPECT_TRUE(found) << name;
    return found;
  }
  static void Tap(const std::string& name) {
    Find(name)->Get<Control>()->Tap();
    Frame();
  }
  /// The next stage of his robot comes while he looks at the screen.
  static void ReceiveUpgrade() {
    COwnedRobotsInfo::Instance().UpgradeRobot("vantor", 60);
    DeviceClock::Set(DeviceClock::Now().AddSeconds(61));
  }
  /// The result of a fight has been revealed.
  static void WaitForButtons() {
    for (int frames = 0; frames < 300 && !Taps::ArePassing(Kit::Canvas); ++frames) Frame();
  }
  static int Energy() { return UserData::Instance().m_robotBattery.BatteryLevel(); }
  static int Coins() { return UserData::Instance().m_objBalance.Coins(); }
  /// What the hub tells of locks that have opened, one message after the other, until the player goes home.
  static std::vector<eModeUnlockType> ToldByHub() {
    std::vector<eModeUnlockType> types;
    Open(ScreenNames::MODE_SELECTION_SCREEN);
    for (int frames = 0; frames < 20; ++frames) {
      if (Menu().CurrentPopUpType() == ePopupType::TAG_MODE_UNLOCK_POPUP) {
        types.push_back(TagModeUnlockPopup_UGUI::m_ePopupType);
        Menu().HandleBackKey();
      }
      Frame();
    }
    Open(ScreenNames::TITLE);
    return types;
  }
  /// "1 1 - . ." for two won fights, the next one and two locked ones.
  static std::string Way(const char* list) {
    std::string way;
    for (const auto* node : Find(list)->GetAllBelow<Ugui_CareerFightContainer>()) {
      way += node->goCompleted->IsActive() ? '1' : node->imgGlow->IsActive() ? '-' : '.';
    }
    return way;
  }
};
