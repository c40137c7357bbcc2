#include "game/home/welcome_ftue.h"

#include "game/menu/base_screen.h"
#include "game/menu/kdm_ext_methods.h"
#include "game/menu/main_controller.h"
#include "game/plugins/attribution/qv_apps_flyer.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/user_data.h"

static const RegisterComponent<WelcomeFTUE_UGUI> s_class;

void WelcomeFTUE_UGUI::Created() { TapToContinue->clicked.Add(this, &WelcomeFTUE_UGUI::OnTapToContinue); }

void WelcomeFTUE_UGUI::ShowPanel() {
  GameController::Instance().UGUIScreenManagerHandle()->SetUGUIBlockInput(false);
  m_objTutWelcomeText->SetText(Utility::ConvertUGUIColorTag(BaseScreen::GetValueText("FTUE_key_1")));
  m_objContinueText->SetText(BaseScreen::GetValueText("tap_to_continue"));
  PlainPanel::ShowPanel();
  if (Globals::IsDisableAppsFlyer()) return;
  QVPlugins::QVAppsFlyer::TutorialCompleteEvent("TUTORIAL_START", "TUTORIAL_START");
}

void WelcomeFTUE_UGUI::OnTapToContinue(Control&) {
  HidePanel();
  MainController& menu = *GameController::Instance().MainControllerHandle();
  Globals::CurrTutorialState = eTutorialStates::PARTSEL_INTRODUCTION;
  MainController::m_eSelectedTier = eTier::UW1;
  MainController::bIsEditRobot = false;
  menu.ShowScreen(ScreenNames::NEW_PARTS_SELECTION_SCREEN, true);
  const PlayerGameCurrency& wallet = UserData::Instance().m_objBalance;
  Globals::SendQVA("Wallet_Balance", "Initial", {std::to_string(wallet.Cash()), std::to_string(wallet.Coins())});
}
