#include "game/home/user_data_screen_ugui.h"

#include "engine/ui/canvas.h"
#include "game/home/top_bar.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<UserDataScreen_UGUI> s_class;

using namespace Globals;

constexpr float kMargins = 24 + 12 + 24;  // points: beside and between the two halves of the bar

GameController& Game() { return GameController::Instance(); }
std::optional<eGameControllers> ActiveController() {
  const IGameController* active = Game().CurrentActiveController();
  return active ? std::optional(active->Name()) : std::nullopt;
}

/// The menu's screen counts, whatever stands before it.
bool IsAtInboxOrInventory() {
  const MainController* menu = Game().MainControllerHandle();
  return TopBar::IsAtInboxOrInventory(menu ? menu : Game().CurrentActiveController());
}

}  // namespace

// ---- Start, show, hide ----

void UserDataScreen_UGUI::Start() {
  RankValue->ShowAtOnce(TopBar::RobotRank());
  SteelVal->ShowAtOnce(UserData::Instance().m_objBalance.Steel());
  ShowHudSteel(false);
  EnableCurrency();
  BindButtons();
  HidePanel();
}

void UserDataScreen_UGUI::ShowPanel() {
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScreen();
}

// ---- What it shows ----

void UserDataScreen_UGUI::UpdateScreen() {
  TopBar::ShowAchievementsOfPurse();
  UpdateAchievementBadge();
  UpdateCommunicationBadge();
  UpdateUserDataRank();
  LevelText->SetText(BaseScreen::GetValueText("level_text"));
  TopBar::ShowLevel(*LevelNumberText, *LevelProgressBar);
  OfferSection->SetActive(TopBar::HasOffer(Game().CurrentActiveController()));
  CurrencyScrollView->UpdateAmounts();
  UpdateControls();
}

void UserDataScreen_UGUI::UpdateUserDataRank() { TopBar::ShowRobot(*CurrentRobotName, *RankValue); }

void UserDataScreen_UGUI::UpdateSteelData() { SteelVal->SetMaxNumber(UserData::Instance().m_objBalance.Steel()); }

void UserDataScreen_UGUI::ShowHudSteel(bool val) {
  SteelVal->object->Parent()->SetActive(val);
  CurrentRobotSection->SetActive(!val);
  if (!val) return;
  OfferSection->SetActive(false);  // a tablet has no room for both
  UpdateSteelData();
}

// ---- Badges ----

void UserDataScreen_UGUI::UpdateAchievementBadge() {
  const int count = UpperMenu::NoOfUncollectedReward();
  AchBadge_value->SetText(std::to_string(count));
  AchievementBadgeSection->SetActive(count > 0);
}

void UserDataScreen_UGUI::UpdateCommunicationBadge() {
  ComBadge_value->SetText(std::to_string(UpperMenu::inboxCount));
  CommunicationBadgeSection->SetActive(UpperMenu::inboxCount > 0 && CommunicationButton->IsInteractable());
}

/// Long names, steel and offers leave less for the sums.
void UserDataScreen_UGUI::MakeRoomForSums() {
  const float others = m_purses->Size().x - CurrencyScrollView->object->Need<Widget>().Size().x;
  CurrencyScrollView->SetRoom(object->Need<Widget>().Size().x - m_player->Size().x - others - kMargins);
}

void UserDataScreen_UGUI::LateUpdate() {
  MakeRoomForSums();
  if (TopBar::CountInbox()) UpdateCommunicationBadge();
  if (!OfferSection->IsActive() || isCustomPopUpActive) return;
  const std::string left = TopBar::CountDownOffer();
  OfferTimerText->SetText(left);
  OfferSection->SetActive(!left.empty());
}

// ---- Which buttons react ----

void UserDataScreen_UGUI::UpdateControls() {
  CurrentRobotSection->SetActive(UserData::Instance().m_objSelectedRobot != nullptr);
  SteelVal->object->Parent()->SetActive(false);
  m_objLevel_tooltip->SetActive(false);
  ShowPvPBattery(false);
  const auto active = ActiveController();
  if (BYORTutorialModeActive) {
    const bool isInMenu = active == eGameControllers::MainController;
    if (isInMenu && !TopBar::IsHeldByTutorial()) {
      const bool hasWayBack = BackButton->IsInteractable();  // the screen says that when it opens
      EnableUserData();
      BackButton->SetInteractable(hasWayBack);
      ActivateInboxBtn();
    } else {
      DisableUserData();
      BackButton->SetInteractable(!TopBar::IsHeldByTutorial() ||
                                  CurrTutorialState == eTutorialStates::PARTSEL_CUSTOMIZATION_COMPLETE);
      DisableInboxBtn();
    }
    ShowPvPBattery(false);
    return;
  }
  if (!active) return;
  switch (*active) {
    case eGameControllers::MainController:
      ActivateInboxBtn();
      EnableFreeButton();
      ActivateGachaInventoryBtn();
      if (!isTagMode) break;
      DisableGachaInventoryBtn();
      DisableInboxBtn();
      DisableBatteryTapButton();
      break;
    case eGameControllers::TagController:
    case eGameControllers::LiveEventsController:
      DisableInboxBtn();
      DisableBatteryTapButton();
      HideCurrentRobotInfo();
      break;
    case eGameControllers::InAppController:
      DisableAddCashCoinButton();
      DeactivateAchievementButton();
      DisableGachaInventoryBtn();
      DisableInboxBtn();
      DisableFreeButton();
      if (!isTagMode) break;
      DisableBatteryTapButton();
      HideCurrentRobotInfo();
      break;
    case eGameControllers::PVPController:
      DisableBatteryTapButton();
      ShowPvPBattery(true);
      ActivateInboxBtn();
      ShowHudSteel(true);
      break;
    case eGameControllers::ProfileScreenController:
      SetAllButtons(false);
      ShowBackButton();
      DisableGachaInventoryBtn();
      DisableInboxBtn();
      if (isTagMode) HideCurrentRobotInfo();
      break;
  }
}

void UserDataScreen_UGUI::SetAllButtons(bool isOn) {
  for (const Ref<Button> button :
       {BackButton.Get(), AddCashAndCoinButton.Get(), AchievementButton.Get(), InventoryButton.Get(),
        BatteryButton.Get(), PvpBatteryTapButton.Get(), FreeButton.Get()}) {
    button->SetInteractable(isOn);
  }
  UpdateModuleBn(isOn);
}

void UserDataScreen_UGUI::EnableUserData() {
  SetAllButtons(true);
  if (IsAtInboxOrInventory()) DisableGachaInventoryBtn();  // back from the cards would lead to the cards
  UpdateAchievementBadge();
  ActivateGachaInventoryBtn();
}

void UserDataScreen_UGUI::DisableUserData() {
  SetAllButtons(false);
  AchievementBadgeSection->SetActive(false);
}

void UserDataScreen_UGUI::ShowPvPBattery(bool isShown) {
  PVPUserBattery->SetActive(isShown);
  PvpBatteryTapButton->object->SetActive(isShown);
  PvpBatteryTapButton->SetInteractable(isShown);
}

void UserDataScreen_UGUI::ActivateGachaInventoryBtn() {
  if (IsAtInboxOrInventory()) return;
  InventoryButton->SetInteractable(true);
  InventoryBadgeSection->SetActive(TopBar::HasInventoryBadge());
}

void UserDataScreen_UGUI::DisableGachaInventoryBtn() {
  InventoryButton->SetInteractable(false);
  InventoryBadgeSection->SetActive(false);
}

void UserDataScreen_UGUI::ActivateInboxBtn() {
  if (IsAtInboxOrInventory() || ActiveController() == eGameControllers::ProfileScreenController) return;
  CommunicationButton->SetInteractable(true);
  UpdateCommunicationBadge();
}

void UserDataScreen_UGUI::DisableInboxBtn() {
  CommunicationButton->SetInteractable(false);
  CommunicationBadgeSection->SetActive(false);
}

void UserDataScreen_UGUI::UpdateModuleBn(bool val) {
  MoudleButton->SetInteractable(val);
  ModuleIconsContainer->SetActive(val);
}

/// Before the veil of a screen of the sprite kit, which lies over canvases of its own order.
void UserDataScreen_UGUI::UpdateInboxPosForTut() { CommunicationButton->object->GetOrAdd<Canvas>()->order = 1; }

void UserDataScreen_UGUI::ResetCommunicationBtnPos() {
  if (Canvas* raised = CommunicationButton->object->Get<Canvas>()) raised->Remove();
}

// ---- Popups ----

void UserDataScreen_UGUI::ShowLevelIncreased() {
  if (IGameController* active = Game().CurrentActiveController()) active->ShowLevelUpPopup();
}

void UserDataScreen_UGUI::HideFacebookGiftPopUp() {
  if (MainController* menu = Game().MainControllerHandle()) menu->HideCustomPopUp(ePopupType::FACEBOOK_GIFT);
}
