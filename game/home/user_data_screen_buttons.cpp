// What the buttons of the top bar without a canvas do.
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/home/top_bar.h"
#include "game/home/user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/sound/sound_effect.h"
#include "game/state/purse/user_data.h"

using ScreenCalls::PlayTap;

namespace {

/// The way to inbox and news, which slides down from the bar of the menu.
bool IsCommunicationOpen(const MainController& menu) {
  return menu.CurrentPopUpType() == ePopupType::COMMUNICATION_POPUP;
}

}  // namespace

void UserDataScreen::BindButtons() {
  const auto bind = [this](Button& button, void (UserDataScreen::*handler)()) {
    button.clicked.Add([this, handler](Control&) { (this->*handler)(); });
  };
  bind(*m_backButton, &UserDataScreen::BackButtonPressed);
  bind(*m_level, &UserDataScreen::CallbackLevelBtnClicked);
  bind(*m_inventoryButton, &UserDataScreen::GachaInventoryBtnClicked);
  bind(*m_communicationButton, &UserDataScreen::CommunicationBtnClicked);
  bind(*m_freeBtn, &UserDataScreen::CallbackFreeBtnClicked);
  bind(*m_moduleBtn, &UserDataScreen::ShowModulePopUponClick);
  bind(BatteryTapButton(), &UserDataScreen::ShowBatteryPopUponClick);
  bind(PvPBatteryTapButton(), &UserDataScreen::ShowBatteryPopUponClick);
  bind(*m_offerBtn, &UserDataScreen::ShowOfferPopUponClick);
  bind(*m_tinkerBuff, &UserDataScreen::ShowBuffInfo);
  m_addButton->clicked.Add([this](Control&) { TopBar::OpenStore(Owner()); });
  m_achievementButton->clicked.Add([this](Control&) { TopBar::OpenProfile(Owner()); });
}

void UserDataScreen::BackButtonPressed() {
  PlayTap();
  auto* menu = dynamic_cast<MainController*>(Owner());
  if (menu && IsCommunicationOpen(*menu)) menu->HideCustomPopUp(ePopupType::COMMUNICATION_POPUP);
  if (IGameController* owner = Owner()) owner->OnBackButtonPressed();
}

void UserDataScreen::CallbackLevelBtnClicked() {
  PlayTap();
  m_levelTooltip->SetActive(!m_levelTooltip->IsSelfActive());
  m_levelTooltip->Need<Label>("bubble_msg").SetText(TopBar::Experience());
}

void UserDataScreen::GachaInventoryBtnClicked() {
  DisableGachaInventoryBtn();
  TopBar::OpenInventory(Owner());
}

void UserDataScreen::CommunicationBtnClicked() {
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Communication", "Main_Menu");
  TopBar::EndInboxTutorial();
  if (IsOwner(eGameControllers::PVPController)) return Owner()->ShowScreen(ScreenNames::INBOX_SCREEN, true);
  auto* menu = dynamic_cast<MainController*>(Owner());
  if (!menu) return;
  if (!IsCommunicationOpen(*menu)) return menu->ShowCustomPopUp(ePopupType::COMMUNICATION_POPUP);
  ScreenCalls::Call("CommunicationPopup", "OnTapScreen");
}

void UserDataScreen::CallbackFreeBtnClicked() {
  PlayTap();
  TopBar::OpenPopup(Owner(), ePopupType::FREE_COIN);
}

void UserDataScreen::ShowModulePopUponClick() {
  ScreenCalls::Play(SoundEffect::Pop_up);
  TopBar::OpenPopup(Owner(), ePopupType::MODULE);
}

void UserDataScreen::ShowBatteryPopUponClick() {
  ScreenCalls::Play(SoundEffect::Pop_up);
  TopBar::OpenBattery(Owner());
}

void UserDataScreen::ShowOfferPopUponClick() {
  if (!UpperMenu::GetEndOfOffer()) return;
  m_offerBtn->object->SetActive(false);
  TopBar::OpenPopup(Owner(), ePopupType::CONTEXTUAL_OFFER_POPUP);
}

void UserDataScreen::ShowBuffInfo() {
  PlayTap();
  const int buff = static_cast<int>(UserData::Instance().CurrentTinkerBuff());
  ScreenCalls::Tell("", fmt::format("buff_{}", buff));
}
