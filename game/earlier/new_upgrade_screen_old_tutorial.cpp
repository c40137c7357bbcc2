// What the upgrade screen had in old versions: a tutorial that gave money for a first upgrade, a section of prices, and
// a way on to the career. Layouts can call all of it by name. The tutorial hides the way back, so nothing starts it by
// itself, not even for a save that was left in it.
#include "engine/core/routine.h"
#include "engine/storage/preferences.h"
#include "engine/ui/widget_tweens.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/earlier/new_upgrade_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"

namespace {

using namespace Globals::TutorialScreenInfo;
using namespace ScreenCalls;

/// The numbers are in saves.
enum class UPGRADE_TUORIAL_STATES {
  NONE,
  BUY_UPGRADE,
  INSTANT_DELIVERY,
  EQUIP_UPGARDE,
  UPGRADE_STAGE_INFO,
  PREVIEW_INFO = 6
};
using enum UPGRADE_TUORIAL_STATES;

SavedValue<UPGRADE_TUORIAL_STATES> UpgradeTutState(PlayerPrefData::Key_Upgarde_state);
SavedValue<bool> m_boolIntroPopUpShown(PlayerPrefData::Key_INTRO_UPGRADE_POPUP);
constexpr int UPGRADE_REWARD_AMT = 500;  // coins

PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }

void GiveOnce(SavedValue<bool>& isGiven, bool isCash) {
  if (isGiven) return;
  const int amount = isCash ? UPGRADE_REWARD_FOR_INSTANT_DELEVERY : UPGRADE_REWARD_FOR_UPGRADE_PART;
  {
    const Preferences::Hold together(Preferences::Shared());
    isGiven = true;
    isCash ? Purse().AddCash(amount) : Purse().AddCoins(amount);
  }
  Menu().UpdateUserDataOnScreen();
  TolmarMobileAnalyticsManager::getInstance().SendEvent(
      "ExhibitionRobot", isCash ? "BonusGold;;;;;;;;;;FTUE" : "BonusCoins;;;;;;;;;;FTUE", isCash ? "Cash" : "Coins",
      std::to_string(amount), std::to_string(isCash ? Purse().Cash() : Purse().Coins()));
}

Routine FadeInAndOut(Ref<Object> information) {
  constexpr float kFade = 0.5f;
  information->SetActive(true);
  information->GetOrAdd<Widget>()->alpha = 0;
  Tweens::Fade(information, 1, {kFade});
  co_await Seconds(kFade + 1.5);
  if (!information) co_return;
  Tweens::Fade(information, 0, {kFade});
  co_await Seconds(kFade);
  if (information) information->SetActive(false);
}

}  // namespace

// ---- The tutorial ----

void NewUpgradeScreen::ShowUpgradeTutorial() {
  if (!bIsUpgradeFTUEActive) return;
  Menu().UserDataScreenObject()->HideBackButton();
  const UPGRADE_TUORIAL_STATES state = UpgradeTutState;
  m_header->SetActive(state != NONE);
  if (state == NONE) m_panel->object->SetActive(false);
  if (state == BUY_UPGRADE) GiveOnce(IsCoinRewardForUpgradeGiven, false);
  if (state == INSTANT_DELIVERY) GiveOnce(IsCashRewardForInstallGiven, true);
  if (state == UPGRADE_STAGE_INFO || state == PREVIEW_INFO) m_transOverlayBg->object->SetActive(true);
}

/// The player has read the introduction, for which he gets money the first time.
void NewUpgradeScreen::IntroPopupCallBackOK() {
  PlayTap();
  PopupMessageScreen::ClosePopUpMessage();
  if (m_boolIntroPopUpShown) return;
  {
    const Preferences::Hold together(Preferences::Shared());
    m_boolIntroPopUpShown = true;
    if (!UpgradeRobot || UpgradeRobot->MyTier() != 0) return;
    UpgradeTutState = BUY_UPGRADE;
    Purse().AddCoins(UPGRADE_REWARD_AMT);
  }
  Menu().UpdateUserDataOnScreen();
  ShowUpgradeTutorial();
}

void NewUpgradeScreen::OnClickOverlayBg() {
  if (!bIsUpgradeFTUEActive || UpgradeTutState != UPGRADE_STAGE_INFO) return;
  UpgradeTutState = PREVIEW_INFO;
  ShowUpgradeTutorial();
}

void NewUpgradeScreen::ShowEquipButton() {
  if (UpgradeTutState != INSTANT_DELIVERY) return;
  UpgradeTutState = EQUIP_UPGARDE;
  ShowUpgradeTutorial();
}

// ---- Information and prices ----

void NewUpgradeScreen::StageLockUnlockInfo(Object* information) {
  if (information) StartRoutine(FadeInAndOut(information));
}

void NewUpgradeScreen::ChangeCurrentStage() {
  PlayTap();
  if (const std::optional<UpgradeItem> item = Item()) ShowRanks(*item);
}

void NewUpgradeScreen::ShowPricingSection() { Play(SoundEffect::Menu_Transition); }

void NewUpgradeScreen::CallBackBuyUpgradeClick() {
  PlayTap();
  ShowPricingSection();
  if (Globals::CurrTutorialState == eTutorialStates::UPGRADE_CRITICAL_FREE_CASH) {
    m_transTutorialCommonPopup->SetActive(false);
  }
}

void NewUpgradeScreen::MoveToNextScreen() { Open(ScreenNames::CAREER_SCREEN); }
