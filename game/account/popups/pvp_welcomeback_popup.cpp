#include "game/account/popups/pvp_welcomeback_popup.h"

#include "game/career/mode_ways.h"
#include "game/career/tournament.h"
#include "game/loading/asset_download_manager.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/popup_type.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/pvp/pvp_data.h"
#include "game/reports/reward_reports.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/utils/qv_progress_bar_circle.h"

using enum ePopupType;

static const auto s_class =
    RegisterComponent<PVP_Welcomeback_PopUp>().Operation("HandleBackKey", &PVP_Welcomeback_PopUp::HandleBackKey);

namespace {

/// What the menu still has of the old save. All records have read the new one.
void ForgetOldSave() {
  RemoveRobotOnShow();
  MainController::m_objCustomRobotData = MainController::m_objTempCustomRobotData = nullptr;
  Globals::LastScreenInfo::m_CurrentScreen.reset();
  PlayerWalletQVA::isPlayerSummarySubmitted = false;
}

/// He had to log in first.
void GoToLeagues() {
  constexpr int kFirstTier = 1;  // with leagues
  QVProgressBar_Circle::HideProgressBar();
  ScreenCalls::Menu().HideCustomPopUp(ASSET_DOWNLOAD_POPUP);
  ScreenCalls::Open(ScreenNames::MODE_SELECTION_SCREEN);
  if (Tournament::Instance().CurrentProgressedTier() >= kFirstTier) ModeWays::Enter(eGameModes::PVP);
}

}  // namespace

void PVP_Welcomeback_PopUp::Start() {
  BaseScreen::Start();
  m_objWelcomeBtn->clicked.Add([this](Control&) { OnWelcomeButton(); });
  HideScreen();
}

void PVP_Welcomeback_PopUp::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  m_objWelcomeHeaderText->SetText(GetValueText("welcomeback_text") + " ' [#FFFF00]" + PvPData::OwnDisplayName() +
                                  "[#FFFFFF] ' ");
}

void PVP_Welcomeback_PopUp::OnWelcomeButton() {
  ScreenCalls::PlayTap();
  PopupMessageScreen::ClosePopUpMessage();
  ScreenCalls::Menu().HideCustomPopUp(PVP_WELCOMEBACK_POPUP);
  // A new player goes on without the packs, but this one's robots may need them now.
  if (UpperMenu::IsDownloadComplete() || !Globals::isFirstFTUECompleted()) return GoOn();
  QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition::RIGHT_BOTTOM);
  UpperMenu::DownloadAssets(true);
  AssetDownload_Manager::DownloadCompleteCallbackForOldUser.Assign(&GoOn);
}

void PVP_Welcomeback_PopUp::GoOn() {
  ForgetOldSave();
  if (Globals::IsPvPBtnClicked) return GoToLeagues();
  ChangeScene(Globals::eCurrLoadingType, "Menu3Dscene");
}
