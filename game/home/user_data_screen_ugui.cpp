#include "game/home/user_data_screen_ugui.h"

#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/plugins/inbox/inbox.h"
#include "game/robots/player_robot_info.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<UserDataScreen_UGUI> s_class;

using namespace Globals;

constexpr int kUpgradesOfFullRobot = 210;

GameController& Game() { return GameController::Instance(); }
std::optional<eGameControllers> ActiveController() {
  const IGameController* active = Game().CurrentActiveController();
  return active ? std::optional(active->Name()) : std::nullopt;
}

/// There the inventory's and the inbox's buttons lead nowhere.
bool IsAtInboxOrInventory() {
  const MainController* menu = Game().MainControllerHandle();
  const IGameController* owner = menu ? menu : Game().CurrentActiveController();
  if (!owner) return false;
  const std::string screen = owner->CurrentScreenName();
  return screen == ScreenNames::INBOX_SCREEN || (menu && screen == ScreenNames::GACHA_INVENTORY_SCREEN);
}

int RankOf(const std::shared_ptr<PlayerRobotInfo>& robot) { return robot ? robot->MyAPS().Rank() : 0; }

void ShowAtOnce(NumberCounting& number, int value) {
  number.SetCurrentNumber(value);
  number.SetMaxNumber(value);
}

int CountNewRewards() {
  const auto rewards = QVPlugins::InboxSystem::Inbox::RefreshLocalInboxData(TimeInMilliSeconds());
  if (!rewards) return 0;
  return static_cast<int>(
      std::ranges::count_if(*rewards, [](const auto& reward) { return !reward->IsRewardVisited(); }));
}

/// A player who builds his first robot finds nothing but his way.
bool IsHeldByTutorial() {
  using enum eTutorialStates;
  const eTutorialStates state = CurrTutorialState;
  if (state >= PARTSEL_INTRODUCTION && state <= PARTSEL_PERSONALIZE_ROBOT) return true;
  if (state == NEWOWN_CREATE_ROBOT || state == NEWOWN_FIRST_FIGHT || state == NEWOWN_EDIT_ROBOT) return true;
  return bIsInUpgradeTutorial() && state != UPGRADE_MAP_PROGRESSION;
}

}  // namespace

// ---- Start, show, hide ----

void UserDataScreen_UGUI::Start() {
  const UserData& player = UserData::Instance();
  ShowAtOnce(*RankValue, RankOf(player.m_objSelectedRobot));
  ShowAtOnce(*SteelVal, player.m_objBalance.Steel());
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
  for (const auto cause : {eAchievementCause::COINS, eAchievementCause::CASH, eAchievementCause::TIER}) {
    ShowNewAchievements(cause);
  }
  UpdateAchievementBadge();
  UpdateCommunicationBadge();
  UpdateUserDataRank();
  UpdateLevel();
  UpdateOffer();
  CurrencyScrollView->UpdateAmounts();
  UpdateControls();
}

void UserDataScreen_UGUI::UpdateUserDataRank() {
  const UserData& player = UserData::Instance();
  const std::shared_ptr<PlayerRobotInfo>& robot = player.m_objSelectedRobot;
  CurrentRobotName->SetText(ToUpper(robot ? robot->m_strRobotDisplayName : player.PlayerRobotName()));
  if (!robot) return;
  RankValue->SetMaxNumber(RankOf(robot));
  if (robot->GetUpgradeCount() >= kUpgradesOfFullRobot) ShowNewAchievements(eAchievementCause::FULLY_UPGRADED_ROBOT);
}

void UserDataScreen_UGUI::UpdateLevel() {
  const UserLevel& level = UserLevel::Instance();
  LevelText->SetText(BaseScreen::GetValueText("level_text"));
  LevelNumberText->SetText(std::to_string(level.CurrentLevel()));
  const int target = level.NextTargetedXP();
  LevelProgressBar->SetValue(target > 0 ? static_cast<float>(level.CurrentXp()) / static_cast<float>(target) : 0);
}

void UserDataScreen_UGUI::UpdateSteelData() { SteelVal->SetMaxNumber(UserData::Instance().m_objBalance.Steel()); }

void UserDataScreen_UGUI::ShowHudSteel(bool val) {
  SteelVal->object->Parent()->SetActive(val);
  CurrentRobotSection->SetActive(!val);
  if (val) UpdateSteelData();
}

// ---- Badges ----

void UserDataScreen_UGUI::UpdateAchievementBadge() {
  const int count = UpperMenu::NoOfUncollectedReward();
  AchBadge_value->SetText(std::to_string(count));
  AchievementBadgeSection->SetActive(count > 0);
}

void UserDataScreen_UGUI::UpdateCommunicationBadge() {
  ComBadge_value->SetText(std::to_string(UpperMenu::inboxCount));
  CommunicationBadgeSection->SetActive(UpperMenu::inboxCount > 0 && !IsAtInboxOrInventory());
}

void UserDataScreen_UGUI::UpdateInventoryBadge() {
  const auto& cards = GachaInventoryData::Instance().GetGachaInventoryDataList();
  const bool hasCards = std::ranges::any_of(cards, [](const auto& card) { return card->qty > 0; });
  InventoryBadgeSection->SetActive(hasCards && bIsInventoryButtonBadgeShow && !TutorialScreenInfo::TutorialModeActive);
}

// ---- The offer that ends soon ----

void UserDataScreen_UGUI::UpdateOffer() {
  const auto active = ActiveController();
  const bool isPlace = active == eGameControllers::MainController || active == eGameControllers::TagController;
  OfferSection->SetActive(isPlace && UpperMenu::GetEndOfOffer());
}

void UserDataScreen_UGUI::LateUpdate() {
  // Without the time nobody can tell which gifts are over.
  if (IsInboxDirty() && ServerTimer::Instance()->IsInitialized()) {
    LocalRewardsDirtyCount = 0;
    UpperMenu::inboxCount = CountNewRewards();
    UpdateCommunicationBadge();
  }
  const std::optional<DateTime> end = UpperMenu::GetEndOfOffer();
  if (!end || !OfferSection->IsActive() || isCustomPopUpActive) return;
  const TimeSpan left = *end - GetDateTime();
  if (left.Seconds() < 0) {
    UpperMenu::EndOffer();
    OfferSection->SetActive(false);
  } else {
    OfferTimerText->SetText(fmt::format("{:02}H:{:02}M:{:02}S", left.Hours(), left.Minutes(), left.Seconds()));
  }
}

// ---- Which buttons react ----

void UserDataScreen_UGUI::UpdateControls() {
  CurrentRobotSection->SetActive(true);
  SteelVal->object->Parent()->SetActive(false);
  m_objLevel_tooltip->SetActive(false);
  ShowPvPBattery(false);
  const auto active = ActiveController();
  if (BYORTutorialModeActive) {
    const bool isInMenu = active == eGameControllers::MainController;
    if (isInMenu && !IsHeldByTutorial()) {
      const bool hasWayBack = BackButton->IsInteractable();  // the screen says that when it opens
      EnableUserData();
      BackButton->SetInteractable(hasWayBack);
      ActivateInboxBtn();
    } else {
      DisableUserData();
      BackButton->SetInteractable(!IsHeldByTutorial() ||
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
  UpdateInventoryBadge();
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

// ---- Popups ----

void UserDataScreen_UGUI::ShowLevelIncreased() {
  if (IGameController* active = Game().CurrentActiveController()) active->ShowLevelUpPopup();
}

void UserDataScreen_UGUI::HideFacebookGiftPopUp() {
  SetIsCustomPopUpActive(false);
  if (MainController* menu = Game().MainControllerHandle()) menu->currentPopUpType = ePopupType::NONE;
}
