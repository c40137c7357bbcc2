#include "game/profile/screens/profile_screen_controller.h"

#include "engine/content/content_check.h"
#include "engine/input/input.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/kdm_ext_methods.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/popup_type.h"
#include "game/profile/screens/achievement_pop_up.h"
#include "game/profile/screens/profile_screen.h"
#include "game/sound/music_controller.h"
#include "game/state/globals_moments.h"
#include "game/state/screen_return.h"
#include "game/state/upper_game.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

const RegisterComponent<ProfileScreenController> s_class;
constexpr const char* kScreen = "profilescreen";
constexpr const char* kBanner = "AchievementPopUp";

const ContentQuestions s_questions([](ContentCheck& check) {
  WantsLayout(check, std::string("menu_scene_prefab/") + kScreen, "ProfileScreen");
});

GameController& Game() { return GameController::Instance(); }

}  // namespace

IUserDataScreen& ProfileScreenController::Bar() const {
  static IUserDataScreen s_none;
  auto* bar = KDMExtMethods::GetInstance<IUserDataScreen>(eUGUIScreenPanels::UserDataPanel);
  return bar ? *bar : s_none;
}

std::string ProfileScreenController::PreviousScreenName() const {
  const MainController* menu = Game().MainControllerHandle();
  return menu ? menu->CurrentScreenName() : ScreenNames::NONE;
}

void ProfileScreenController::SetActive(bool isActive) {
  if (isActive == object->IsSelfActive()) return;
  object->SetActive(isActive);
  if (!isActive) Bar().EnableUserData();
}

void ProfileScreenController::Show(const std::string& /*screenName*/) {
  SetActive(true);
  Globals::EnableDisable2DChristmaxDecoration(object);
  if (MusicController* music = Game().MusicControllerHandle()) music->Play(eMusicType::THEME_MUSIC);
  Bar().UpdateScreenHeading();
  Bar().UpdateContextualOfferAnim();
  Bar().EnableCurrency();
  if (const Object* screen = FindOrCreateScreen(*object, kScreen)) screen->Need<ProfileScreen>().ShowScreen(0, 0);
  QVProgressBar_Circle::HideProgressBar();
}

// ---- Back ----

void ProfileScreenController::Update() {
  if (Game().CurrentActiveController() != this || !Input::IsKeyReleased("Escape") || !Taps::ArePassing(Kit::Sprites)) {
    return;
  }
  if (PopupMessageScreen::m_bIsPopUpActive()) return PopupMessageScreen::ClosePopUpOnBackKeyPress();
  MainController* menu = Game().MainControllerHandle();
  if (menu && menu->CurrentPopUpType() != ePopupType::NONE) return menu->HandleBackKey();
  BackButtonPress();
}

bool ProfileScreenController::OnBackButtonPressed() {
  if (!IsActive()) return false;
  BackButtonPress();
  return true;
}

void ProfileScreenController::BackButtonPress() {
  UpperGame::UploadProgressionData();
  SetActive(false);  // else it would become the way back of where he goes
  Game().BackFromDiffController = true;
  Game().Show(m_previousController, ScreenNames::NONE);
}

// ---- What the top bar and popups ask ----

/// The menu's popups may come late, when the player has left its home screen already.
void ProfileScreenController::HideCustomPopUp(ePopupType type) {
  if (type == ePopupType::FACEBOOK_GIFT) return Bar().HideFacebookGiftPopUp();
  if (MainController* menu = Game().MainControllerHandle()) return menu->HideCustomPopUp(type);
  if (type == ePopupType::BATTERY) Bar().HideBatteryPopUp();
  if (type == ePopupType::MODULE) Bar().HideModulePopUp();
}

void ProfileScreenController::UpdateUserDataOnScreen() { Bar().UpdateScreen(); }

void ProfileScreenController::RunAnimation(eAchievement achievement) {
  auto* banner = FindComponent<AchievementPopUp>(true);  // the menu has one
  const Object* made = banner ? nullptr : FindOrCreateScreen(*object, kBanner);
  if (made) banner = made->Get<AchievementPopUp>();
  if (!banner) return;
  banner->ShowScreen(Globals::LastScreenInfo::m_iIndex, Globals::LastScreenInfo::m_iSubIndex);
  banner->RunBannerAnim(achievement);
}
