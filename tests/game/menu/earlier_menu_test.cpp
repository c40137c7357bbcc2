#include "game/menu/earlier_menu.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "game/gallery/lone_start.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/state/globals_saved.h"

namespace {

MainController& OpenMenu(bool isEarlier) {
  EarlierMenu::isOn = isEarlier;
  Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  Globals::BYORTutorialModeActive = false;
  LoneStart::Run();
  Scenes::Load("Menu3Dscene");
  const auto isOpen = [] {
    const MainController* menu = GameController::Instance().MainControllerHandle();
    return menu && menu->CurrentScreenName() != ScreenNames::NONE;
  };
  for (int frames = 0; frames < 400 && !isOpen(); ++frames) World::Get().RunFrame(1.0 / 30);
  EXPECT_TRUE(isOpen());
  return *GameController::Instance().MainControllerHandle();
}

TEST(EarlierMenu, OpensItsScreensInPlaceOfTheCurrentOnes) {
  MainController& menu = OpenMenu(true);
  for (const MenuRoute& route : MenuRoutes()) {
    const std::string_view expected = ClassInThisMenu(route.className);
    if (expected == route.className) continue;
    menu.ShowScreen(route.screenName, true);
    const Component* screen = menu.FindScreen(route.className);
    ASSERT_TRUE(screen) << expected;
    EXPECT_EQ(screen->ClassName(), expected);
    EXPECT_TRUE(screen->object->IsActive()) << expected;
    World::Get().RunFrame(1.0 / 30);
    menu.ShowScreen(ScreenNames::OPTIONS, true);
    EXPECT_FALSE(screen->object->IsActive()) << expected;
  }
}

TEST(EarlierMenu, IsNoPartOfThePlayersMenu) {
  const MainController& menu = OpenMenu(false);
  for (const EarlierScreen& earlier : EarlierScreens()) {
    EXPECT_FALSE(menu.FindScreen(earlier.layout.className)) << earlier.layout.className;
    if (!*earlier.currentClass) continue;
    const Component* current = menu.FindScreen(earlier.currentClass);
    ASSERT_TRUE(current) << earlier.currentClass;
    EXPECT_EQ(current->ClassName(), earlier.currentClass);
  }
}

}  // namespace
