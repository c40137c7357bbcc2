#include "game/earlier/in_app_controller_old.h"

#include "engine/content/content_check.h"
#include "game/career/upper_offers.h"
#include "game/earlier/in_app_screen_old.h"
#include "game/earlier/scene_visits.h"
#include "game/home/user_data_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/pvp/screens/generic_panel_screen.h"
#include "game/sound/music_controller.h"
#include "game/state/globals_moments.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

using enum ePopupType;

constexpr const char* kOwnBackKey = "HandleBackKey";

const ModeScreens s_store{
    .controller = eGameControllers::InAppController,
    .recordedAs = {},
    .layouts = {{"menu_scene_prefab/pvp_pleasewait_screen", "PVP_PleaseWait_Screen"},
                {"menu_scene_prefab/genericbg_panel", "GenericPanelScreen"},
                {"menu_scene_prefab/userdata", "UserDataScreen"},
                {"menu_scene_prefab/RobotDuplicationPopUp", "RobotDuplicationPopUp"},
                {"menu_scene_prefab/AchievementPopUp", "AchievementPopUp"},
                {"menu_scene_prefab/inapp_screen_old", "InAppScreen_Old"},
                {"menu_scene_prefab/level_up_popup_screen", "LevelUpPopUpScreen"},
                {"menu_scene_prefab/ContextualOfferPoup", "ContextualOfferPoup"},
                {"menu_scene_prefab/InformationPopup", "InformationPopup"},
                {"menu_scene_prefab/InformationPopupNew", "InformationPopupNew"}},
    .screens = {{"inapp_screen", "InAppScreen_Old", nullptr, MenuView::Other, false, {BarStep::Show}, {}}},
    .popups = {{INFORMATION_POPUP, "InformationPopup", kOwnBackKey},
               {INFO_POPUP_STARTERPACK_STORE, "InformationPopupNew", kOwnBackKey}}};

const RegisterComponent<InAppController_Old> s_class;
const ContentQuestions s_questions([](ContentCheck& check) { s_store.Check(check); });

}  // namespace

InAppController_Old::InAppController_Old() : ModeController(s_store) {}

void InAppController_Old::Start() {
  MainController::SetTimeScale(1);  // a fight may have stood still
  Globals::EnableDisable2DChristmaxDecoration(object);
  if (MusicController* music = GameController::Instance().MusicControllerHandle()) music->Play(eMusicType::THEME_MUSIC);
  StartRoutine(Begin());
}

/// The catalogue reads the prices once, when it is first asked.
Routine InAppController_Old::Begin() {
  co_await Until([] { return PricingPlugin::Instance()->IsInitialized(); });
  MainController::InitInapp();
  Show("");
}

void InAppController_Old::Open() {
  QVProgressBar_Circle::HideProgressBar();  // of the loading screen
  if (auto* background = Screen<GenericPanelScreen>()) background->ShowScreen(0, 0);
  ModeController::Open();
}

// ---- Ways out ----

void InAppController_Old::Leave() {
  if (m_isLeaving) return;
  // The question also begins the offer.
  if (UpperOffers::IsOfferAvailable(ePlacement::IAP_SECTION, eConditionType::WALLET_BALANCE)) {
    return ShowCustomPopUp(CONTEXTUAL_OFFER_POPUP);
  }
  m_isLeaving = true;
  SceneVisits::GoBack(eController::INAPP_CONTROLLER, eLoadingType::LOADING5);
}

bool InAppController_Old::LeaveFor(eGameControllers controller) {
  if (controller != eGameControllers::ProfileScreenController) return false;
  if (!std::exchange(m_isLeaving, true))
    SceneVisits::GoOn(eController::INAPP_CONTROLLER, eController::PROFILE_CONTROLLER);
  return true;
}

// ---- For popups and purchases ----

IUserDataScreen* InAppController_Old::UserDataScreenObject() const {
  auto* bar = Screen<UserDataScreen>();
  return bar ? bar : ModeController::UserDataScreenObject();
}

IInAppScreen* InAppController_Old::obj_InAppScreen() { return Screen<InAppScreen_Old>(); }

void InAppController_Old::EnableDisableUserDataIcons(ePopupType popupType, bool /*enable*/) {
  if (popupType == COMMUNICATION_POPUP) UserDataScreenObject()->DisableInboxBtn();
}

void InAppController_Old::HideLevelUpPopup() {
  if (auto* popup = dynamic_cast<IScreen*>(FindScreen("LevelUpPopUpScreen"))) popup->HideScreen();
}
