#include "engine/render/screen.h"
#include "game/online/qv_login.h"
#include "game/online/tools/qv_async_controller.h"
#include "game/online/tools/qv_async_menu.h"
#include "game/utils/device_info_android.h"
#include "game/utils/qv_android_native_manager.h"
#include "tests/engine/input/tap_screen.h"
#include "tests/game/online/async_rivals_test.h"

using namespace QV_Async;

namespace {

using Page = QV_AsyncMenu::eMenuScreens;

void Queue(InputEvent::Kind kind, const std::string& text) {
  InputEvent event;
  event.kind = kind;
  event.text = text;
  QueueInputEvent(event);
  World::Get().RunFrame(1.0 / 30);
}

class OnlineMenu : public AsyncRivals {
 protected:
  OnlineMenu() {
    QVAndroidNativeManager::Initilize();
    DeviceInfoAndroid::Initialize();
    World::Get().RunFrame(1.0 / 30);
  }

  void Press(const DebugGui::Rect& place) {
    TapScreen({(place.x + place.width / 2) / static_cast<float>(Screen::Width()),
               1 - (place.y + place.height / 2) / static_cast<float>(Screen::Height())});
    RunFramesUntil([] { return !Facade::IsBusy(); });
  }
  void Close() { Press(at.CloseBtRect); }

  QV_AsyncMenu& menu = *Object::Make("menu")->Add<QV_AsyncMenu>();
  const AsyncMenuLayout at{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
};

TEST_F(OnlineMenu, ADeveloperFightsWithoutTheGame) {
  Press(at.MultiplayerBtRect);
  EXPECT_EQ(menu.currentScreen, Page::LoginScreen);
  Close();  // "Network Available!"
  Press(at.TextFieldRect);
  for (const char* letter : {"A", "n", ".", " ", "@", "n"}) Queue(InputEvent::Kind::Text, letter);
  Press(at.GoBtRect);
  RunFramesUntil([&] { return menu.currentScreen == Page::ProfileScreen && !Facade::IsBusy(); });
  EXPECT_EQ(Facade::CurrentPlayer->userName, "Ann");

  Press(at.PvpBtRect);
  Press(at.RandomBtRect);
  EXPECT_EQ(facade.UserList().size(), 5u);
  Press(at.UserFightBtRect);
  EXPECT_EQ(menu.currentScreen, Page::VsScreen);
  Press(at.NextBtRect);
  Press(at.NextBtRect);
  EXPECT_EQ(menu.currentScreen, Page::ProfileScreen);
  EXPECT_EQ(Facade::CurrentPlayer->sessions->count(), 1);

  // The back key takes one step, however long it is held.
  Queue(InputEvent::Kind::KeyDown, "Escape");
  for (int i = 0; i < 5; ++i) World::Get().RunFrame(1.0 / 30);
  EXPECT_EQ(menu.currentScreen, Page::IngameScreen);

  menu.LogOut();
  QV_AsyncController::Instance().LoginWith("Ann");
  RunFramesUntil([] { return Facade::isPlayerValid() && Facade::CurrentPlayer->sessions->count() == 1; });
}

TEST_F(OnlineMenu, TheLastAccountOfTheDeviceDecides) {
  const auto answer = [](std::initializer_list<const char*> devices) {
    Facade::Many<QV_Login> found;
    for (const char* device : devices) {
      found.push_back(std::make_shared<QV_Login>());
      found.back()->deviceID = device;
    }
    Facade::OnSearchProfilesSuccessEvent(found, "");
  };
  facade.Logout();
  const std::string own = Facade::DeviceID();
  answer({own.c_str(), "other"});
  EXPECT_EQ(menu.currentScreen, Page::MainMenuScreen) << "an alert says that nobody was found";
  answer({"other", own.c_str()});
  EXPECT_EQ(menu.currentScreen, Page::SelectProfileScreen);
  EXPECT_EQ(QV_AsyncController::Instance().ValidLoginDetails.size(), 1u);
}

TEST(OnlineMenuNames, KeepLettersAndDigits) {
  QV_AsyncController& controller = QV_AsyncController::Instance();
  EXPECT_EQ(controller.ValidateUserName("J. Ö-b@x/\\ [9]_é😀"), "JÖbx[9]_é");
  for (const auto& [length, isInvalid] : {std::pair(2, true), {3, false}, {20, false}, {21, true}}) {
    EXPECT_EQ(QV_AsyncController::IsUserNameInValid(std::string(static_cast<size_t>(length), 'a')), isInvalid);
  }
}

TEST(OnlineMenuLayout, FollowsTheScreen) {
  const AsyncMenuLayout same(960, 640), large(1920, 1080);
  EXPECT_EQ(same.screenRect, same.fullScreenRect);
  EXPECT_EQ(large.screenRect, (DebugGui::Rect{240, 110, 1440, 860}));
  EXPECT_EQ(large.wMulFac, 1.5f);
  EXPECT_EQ(large.hMulFac, 1.34375f);
}

}  // namespace
