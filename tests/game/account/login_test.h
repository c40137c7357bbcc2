#pragma once
#include <thread>

#include "engine/net/network.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/database.h"
#include "engine/ui/label.h"
#include "game/account/fn_plugin_manager.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/popup_type.h"
#include "game/menu/upper_menu.h"
#include "game/online/my_face_book.h"
#include "game/state/globals.h"
#include "services/server.h"
#include "tests/game/home/home_test.h"

/// The menu scene, and the local backend for it.
class LoginTest : public HomeTest {
 protected:
  using Facade = QV_AsyncMultiplayer;

  LoginTest() {
    Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;  // a new player fights before he is asked
    BringServerBack();
  }
  void BringServerBack() {
    setenv("ROBOT_BOXING_SERVICES", server.Address().c_str(), 1);
    SetNetworkReachability(Reachability::LocalNetwork);
  }

  static void RunUntil(const std::function<bool()>& isOver) {
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!isOver() && std::chrono::steady_clock::now() < deadline) {
      World::Get().RunFrame(0.001);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(isOver());
  }
  /// What lies in front: "PVP_LOGIN_POPUP", "title_screen", or the first words of a message.
  static std::string Shown() {
    if (UpperMenu::IsPleaseWaitOn()) return "please wait";
    if (PopupMessageScreen::m_bIsPopUpActive()) return FindObject("popup_msg_text")->Get<Label>()->Text();
    if (Menu().CurrentPopUpType() != ePopupType::NONE) return NameOf(Menu().CurrentPopUpType());
    return Menu().CurrentScreenName();
  }
  /// As the next start of the game, up to the first thing that the player sees.
  static std::string Start() {
    PopupMessageScreen::ClosePopUpMessage();
    Menu().HideALLScreen();
    Menu().ClearCurrentScreen();
    Menu().SetCurrentScreenName(ScreenNames::NONE);
    Globals::bIsLoginPopupShown = false;
    FNPluginManager::Instance().Intialize({});
    Menu().InitScreen();
    RunUntil([] { return Shown() != "please wait" && Shown() != ScreenNames::NONE; });
    return Shown();
  }
  /// So many players who belong to this device or, by `attribute`, to the person on the social network.
  void MakePlayers(int count, const char* attribute, const std::string& value) {
    for (int id = 1; id <= count; ++id) {
      const std::string name = "rosa" + std::to_string(id);
      database.Run("INSERT INTO players (id, joined) VALUES (?, 0)", id);
      for (const auto& [key, text] : {std::pair<std::string, std::string>("username", name), {attribute, value}}) {
        database.Run("INSERT INTO player_attributes VALUES (?, ?, ?)", id, key, text);
      }
    }
  }
  void Forget() {
    if (Facade::Instance()) Facade::Instance()->Logout();
    MyFaceBook::Instance().Logout();
    for (const char* table : {"players", "player_attributes", "backend_replies"}) {
      database.Run(std::string("DELETE FROM ") + table);
    }
  }
  /// One of them has logged in here, and so he is known at the next start.
  void LogIn(const char* name) {
    Facade::Instance()->Login(name, Facade::QV_Login_Type::UserName, "");
    RunUntilAnswered();
  }
  static void RunUntilAnswered() {
    RunUntil([] { return Facade::IsInitialized() && !Facade::IsBusy(); });
  }
  void LogInWithNetwork() {
    bool isLoggedIn = false;
    MyFaceBook::Instance().Login([&](bool hasSucceeded) { isLoggedIn = hasSucceeded; });
    RunUntil([&] { return isLoggedIn; });
  }

  Server server{DataFolder()};
  Database database{DataFolder() / "services.db"};
};
