#include "game/home/user_data_screen.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "game/gallery/lone_start.h"
#include "game/home/top_bar.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"

namespace {

using namespace Globals;
using enum eGameControllers;

void Frames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

class Owner final : public Component, public IGameController {
 public:
  eGameControllers name = PVPController;

  eGameControllers Name() const override { return name; }
  std::string PreviousScreenName() const override { return ""; }
  std::string CurrentScreenName() const override { return ""; }
  void SetCurrentScreenName(const std::string&) override {}
  eGameControllers PreviousController() const override { return MainController; }
  void SetPreviousController(eGameControllers) override {}
  bool IsActive() const override { return true; }
  void SetActive(bool) override {}
  void Show(const std::string&) override {}
  bool OnBackButtonPressed() override { return true; }
};

/// What the player can tap, and whether he sees his robot or his steel.
std::string Controls(const Object& bar) {
  std::string all;
  for (const char* path : {"backbutton", "cashcoin_addbutton", "achievement_button", "gacha_inventory_button",
                           "communication_button", "user_battery", "pvp_battery", "module_btn", "free_btn"}) {
    const auto* button = bar.Need(path).GetBelow<Button>(true);
    if (button->object->IsActive() && button->IsInteractable()) all += std::string(path).substr(0, 4) + " ";
  }
  for (const char* section : {"currentrobot", "steel_bal_txt"}) {
    if (bar.Need(section).IsActive()) all += std::string("+") + section;
  }
  return all;
}

TEST(UserDataScreen, HasTheControlsThatItsOwnerNeeds) {
  using enum eTutorialStates;
  LoneStart::Run();
  struct Case {
    eGameControllers owner;
    std::optional<eTutorialStates> tutorial;
    const char* controls;
    bool isTagMode = false;
  };
  for (const Case& each : std::initializer_list<Case>{
           {MainController, {}, "back cash achi gach comm user modu free +currentrobot"},
           {MainController, {}, "back cash achi modu free +currentrobot", true},
           {InAppController, {}, "back user modu +currentrobot"},
           {ProfileScreenController, {}, "back +currentrobot"},
           {TagController, {}, "back cash achi gach modu free "},
           {LiveEventsController, {}, "back cash achi gach modu free "},
           {PVPController, {}, "back cash achi gach comm pvp_ modu free +steel_bal_txt"},
           // A player who builds his first robot.
           {MainController, PARTSEL_SELECT_TORSO, "+currentrobot"},
           {PVPController, PARTSEL_SELECT_TORSO, "+currentrobot"},
           {MainController, UPGRADE_INTRO, "+currentrobot"},
           {MainController, UPGRADE_FTUE_END, "back cash achi gach comm user modu free +currentrobot"},
           {PVPController, UPGRADE_FTUE_END, "back +currentrobot"},
           {MainController, UPGRADE_MAP_PROGRESSION, "back cash achi gach comm user modu free +currentrobot"},
       }) {
    BYORTutorialModeActive = each.tutorial.has_value();
    CurrTutorialState = each.tutorial.value_or(MODESEL_ALLMODES_UNLOCK);
    isTagMode = each.isTagMode;
    Object* place = Object::Make("owner");
    place->Add<Owner>()->name = each.owner;
    Object* bar = CreateFromResource("menu_scene_prefab/userdata", place);
    Frames(2);
    bar->Need<UserDataScreen>().ShowScreen(0, 0);
    EXPECT_EQ(Controls(*bar), each.controls)
        << NameOf(each.owner) << " " << (each.tutorial ? NameOf(*each.tutorial) : "without tutorial");
    place->DestroyNow();
  }
}

TEST(TopBarOffer, EndsOneSecondAfterItsTime) {
  static double s_left;
  static bool s_hasEnded;
  UpperMenu::GetEndOfOffer = []() -> std::optional<DateTime> { return GetDateTime() + TimeSpan::Seconds(s_left); };
  UpperMenu::EndOffer = [] { s_hasEnded = true; };
  struct Case {
    double left;
    const char* shown;
  };
  // A little more, for the time between the two looks at the clock.
  for (const auto& [left, shown] : std::initializer_list<Case>{
           {93'784.5, "02H:03M:04S"}, {545.5, "00H:09M:05S"}, {-0.5, "00H:00M:00S"}, {-1.5, ""}, {-60.5, ""}}) {
    s_left = left;
    s_hasEnded = false;
    EXPECT_EQ(TopBar::CountDownOffer(), shown);
    EXPECT_EQ(s_hasEnded, !*shown) << left;
  }
}

}  // namespace
