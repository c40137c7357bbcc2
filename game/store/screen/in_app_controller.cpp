#include "game/store/screen/in_app_controller.h"

#include "engine/content/content_check.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/taps.h"
#include "game/career/upper_offers.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_in_app_screen.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/sound/music_controller.h"
#include "game/state/globals_moments.h"
#include "game/state/globals_saved.h"
#include "game/state/upper_game.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

using enum ePopupType;
using ScreenCalls::Menu;

const RegisterComponent<InAppController> s_class;

/// Only the store has these; their layouts have the names of their classes.
constexpr std::pair<ePopupType, const char*> kOwnPopups[] = {
    {INFORMATION_POPUP, "InformationPopup"},
    {INFO_POPUP_STARTERPACK_STORE, "InformationPopupNew"},
};
/// The menu shows and hides these, for the store too.
constexpr ePopupType kPopupsOfMenu[] = {BATTERY, CONTEXTUAL_OFFER_POPUP, MODULE, ROBOT_DUPLICATION_POPUP};

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>("menu_scene_prefab/inapp_screen");
  for (const auto& [type, name] : kOwnPopups) check.WantsAsset<Template>(std::string("menu_scene_prefab/") + name);
});

const char* OwnPopup(ePopupType type) {
  const auto* found = std::ranges::find(kOwnPopups, type, &std::pair<ePopupType, const char*>::first);
  return found == std::end(kOwnPopups) ? nullptr : found->second;
}
bool IsOfMenu(ePopupType type) { return std::ranges::find(kPopupsOfMenu, type) != std::end(kPopupsOfMenu); }

}  // namespace

// ---- As one of the scene controllers ----

void InAppController::SetActive(bool isActive) {
  if (isActive == object->IsSelfActive()) return;
  if (!isActive) {
    // Else home would wait for the end of a popup that nobody sees, and it would be there again in the store.
    for (ePopupType open = m_popups.Front(); open != NONE; open = m_popups.Front()) {
      HideCustomPopUp(open);
      m_popups.Close(open);
    }
    m_popups.Clear();
  }
  object->SetActive(isActive);
  // The bar's buttons that lead nowhere from here lead somewhere again.
  if (!isActive) UserDataScreenObject()->EnableUserData();
}

void InAppController::Show(const std::string& /*screenName*/) {
  SetActive(true);
  Globals::EnableDisable2DChristmaxDecoration(object);
  if (MusicController* music = GameController::Instance().MusicControllerHandle()) music->Play(eMusicType::THEME_MUSIC);
  UserDataScreenObject()->ShowBackButton();
  if (IInAppScreen* screen = obj_InAppScreen()) screen->Show();
  QVProgressBar_Circle::HideProgressBar();
}

bool InAppController::OnBackButtonPressed() {
  if (!IsActive()) return false;
  BackButtonPress();
  return true;
}

void InAppController::BackButtonPress() {
  // The question also begins the offer.
  if (UpperOffers::IsOfferAvailable(ePlacement::IAP_SECTION, eConditionType::WALLET_BALANCE)) {
    return ShowCustomPopUp(CONTEXTUAL_OFFER_POPUP);
  }
  UpperGame::UploadProgressionData();
  SetActive(false);  // else it would become the way back of where he goes
  GameController::Instance().BackFromDiffController = true;
  GameController::Instance().Show(m_previousController, ScreenNames::NONE);
}

// ---- The back key ----

void InAppController::Update() {
  const IGameController* active = GameController::Instance().CurrentActiveController();
  if (active == this && Input::IsKeyReleased("Escape") && Taps::ArePassing(Kit::Sprites)) HandleBackKey();
}

void InAppController::HandleBackKey() {
  if (PopupMessageScreen::m_bIsPopUpActive()) return PopupMessageScreen::ClosePopUpOnBackKeyPress();
  if (Menu().IsLevelUpPopupActive()) return HideLevelUpPopup();
  const ePopupType type = m_popups.Front();
  if (type == NONE) return BackButtonPress();
  Object* popup = FindPopup(type);
  const bool hasOwn = popup && popup->HasOperation("HandleBackKey");
  if (!hasOwn || !popup->Call("HandleBackKey")) HideCustomPopUp(type);
}

// ---- Popups ----

Object* InAppController::FindPopup(ePopupType type) {
  if (const char* own = OwnPopup(type)) return FindOrCreateScreen(*object, own);
  return IsOfMenu(type) ? Menu().GetPopupObject(type) : nullptr;
}

/// Of one that the store doesn't have nothing is seen, but the next press of the back key ends it.
bool InAppController::IsShown(ePopupType type) {
  const Object* popup = FindPopup(type);
  return !popup || popup->IsActive();
}

void InAppController::ShowCustomPopUp(ePopupType type, int index, int subIndex) {
  m_popups.Open(type);
  if (IsOfMenu(type)) return Menu().ShowCustomPopUp(type, index, subIndex);
  if (const Object* popup = FindPopup(type)) popup->Need<IScreen>().ShowScreen(index, subIndex);
}

void InAppController::HideCustomPopUp(ePopupType type) {
  if (!IsActive()) return;
  m_popups.Close(type);
  if (type == FACEBOOK_GIFT) return UserDataScreenObject()->HideFacebookGiftPopUp();
  if (IsOfMenu(type)) return Menu().HideCustomPopUp(type);
  if (const Object* popup = FindPopup(type)) popup->Need<IScreen>().HideScreen();
}

void InAppController::ShowLevelUpPopup() {
  if (auto* popup = dynamic_cast<IScreen*>(Menu().FindScreen("LevelUpPopUpScreen"))) popup->ShowScreen(0, 0);
}
void InAppController::HideLevelUpPopup() { Menu().HideLevelUpPopup(); }
void InAppController::RunAnimation(eAchievement achievement) { Menu().RunAnimation(achievement); }

// ---- The screen and the top bar ----

IInAppScreen* InAppController::obj_InAppScreen() {
  const Object* screen = FindOrCreateScreen(*object, "inapp_screen");
  return screen ? screen->Get<IInAppScreen>() : nullptr;
}
IUserDataScreen* InAppController::UserDataScreenObject() const { return Menu().UserDataScreenObject(); }
void InAppController::UpdateBatteryImage() { UserDataScreenObject()->UpdateBatteryImage(); }
void InAppController::UpdateUserDataOnScreen() { UserDataScreenObject()->UpdateScreen(); }
void InAppController::EnableDisableUserDataIcons(ePopupType popupType, bool /*enable*/) {
  if (popupType == COMMUNICATION_POPUP) UserDataScreenObject()->DisableInboxBtn();
}
