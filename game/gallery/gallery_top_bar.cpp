#include "game/gallery/gallery_top_bar.h"

#include "game/home/user_data_screen.h"
#include "game/menu/screen_names.h"

namespace {

constexpr const char* kFirst = "layouts/league_stand";

const ModeScreens s_mode{.controller = eGameControllers::PVPController,
                         .recordedAs = eController::PVP_CONTROLLER,
                         .fights = eGameModes::PVP,
                         .layouts = {{"menu_scene_prefab/userdata", "UserDataScreen"},
                                     {kFirst, kFirst},
                                     {"menu_scene_prefab/inboxscreen", "InBoxScreen"},
                                     {"menu_scene_prefab/gacha_inventory_screen", "GachaInventoryScreen"},
                                     {"menu_scene_prefab/free_coins_popup", "FreeCoinPopup"}},
                         .screens = {{kFirst, kFirst, nullptr, MenuView::Other, false, {BarStep::Show}, {}},
                                     {ScreenNames::INBOX_SCREEN,
                                      "InBoxScreen",
                                      nullptr,
                                      MenuView::Other,
                                      false,
                                      {BarStep::Show},
                                      {BarStep::NoInbox, BarStep::NoInventory, BarStep::NoMoneyButtons}}},
                         // The energy of the leagues has a popup of its own.
                         .popups = {{ePopupType::BATTERY, "PvPBatteryPopUpScreen"}}};

const RegisterComponent<GalleryTopBar> s_class;

}  // namespace

GalleryTopBar::GalleryTopBar() : ModeController(s_mode) {}

IUserDataScreen* GalleryTopBar::UserDataScreenObject() const {
  auto* bar = Screen<UserDataScreen>();
  return bar ? bar : ModeController::UserDataScreenObject();
}
