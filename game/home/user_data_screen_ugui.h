#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/home/currency_strip.h"
#include "game/menu/i_ugui_screen.h"
#include "game/menu/i_user_data_screen.h"

/// The top bar of the menus: level, robot, energy and money, and short ways to the store, the inbox and more. Its
/// buttons act on whichever scene controller is active, and which of them react depends on that one too.
class UserDataScreen_UGUI final : public Component, public IUserDataScreen, public IUGUIScreen {
 public:
  /// Counts to the steel in the purse.
  void UpdateSteelData();

  // ---- As a panel ----
  eUGUIScreenPanels PanelName() const override { return eUGUIScreenPanels::UserDataPanel; }
  void ShowPanel() override;
  void HidePanel() override { object->SetActive(false); }
  bool IsActive() const override { return object->IsActive(); }

  // ---- As the top bar. It is hidden as a panel, so `HideScreen` is not for it ----
  void ShowScreen(int /*index*/, int /*subIndex*/) override { ShowPanel(); }
  void UpdateScreen() override;
  void UpdateUserDataRank() override;
  void UpdateCommunicationBadge() override;
  void UpdateContextualOfferAnim() override { OfferSection->SetActive(false); }
  void EnableCurrency() override { CurrencyScrollView->CreateCurrencyList(); }
  void ShowHudSteel(bool val) override;
  void HideCurrentRobotInfo() override { CurrentRobotSection->SetActive(false); }
  void ShowBackButton() override { BackButton->SetInteractable(true); }
  void HideBackButton() override { BackButton->SetInteractable(false); }
  void ShowAddCashCoinButton() override { SetStoreButton(true); }
  void DisableAddCashCoinButton() override { SetStoreButton(false); }
  void SetStoreButton(bool val) override { AddCashAndCoinButton->SetInteractable(val); }
  void ActiveAchievementButton() override { AchievementButton->SetInteractable(true); }
  void DeactivateAchievementButton() override { AchievementButton->SetInteractable(false); }
  void EnableBatteryTapButton() override { BatteryButton->SetInteractable(true); }
  void DisableBatteryTapButton() override { BatteryButton->SetInteractable(false); }
  void EnablePvPBatteryTapButton() override { ShowPvPBattery(true); }
  void DisablePvPBatteryTapButton() override { ShowPvPBattery(false); }
  void ActivateGachaInventoryBtn() override;
  void DisableGachaInventoryBtn() override;
  void ActivateInboxBtn() override;
  void DisableInboxBtn() override;
  void EnableFreeButton() override { FreeButton->SetInteractable(true); }
  void DisableFreeButton() override { FreeButton->SetInteractable(false); }
  void UpdateModuleBn(bool val) override;
  void UpdateInboxPosForTut() override;
  void ResetCommunicationBtnPos() override;
  void EnableUserData() override;
  void DisableUserData() override;
  void ShowLevelIncreased() override;
  void HideFacebookGiftPopUp() override;

  void Start() override;
  void LateUpdate() override;

 private:
  void UpdateAchievementBadge();
  void MakeRoomForSums();
  void UpdateControls();
  void SetAllButtons(bool isOn);
  void ShowPvPBattery(bool isShown);

  // ---- Its buttons, see user_data_screen_ugui_buttons.cpp ----
  void BindButtons();
  void OnBackButtonClicked();
  void OnLevelButtonClicked();
  void OnAddCashAndCoinButtonClicked();
  void OnAchievementButtonClicked();
  void OnInventoryButtonClicked();
  void OnCommunicationButtonClicked();
  void OnFreeButtonClicked();
  void OnModuleButtonClicked();
  void OnBatteryButtonClicked();
  void OnOfferButtonClicked();

  Child<Widget> m_player{this, "player"};
  Child<Widget> m_purses{this, "purses"};
  Child<Button> BackButton{this, "BackButton"};
  Child<Button> LevelButton{this, "LevelButton"};
  Child<Button> AddCashAndCoinButton{this, "AddCashAndCoinButton"};
  Child<CurrencyStrip> CurrencyScrollView{this, "CurrencyScrollView"};
  Child<Button> BatteryButton{this, "BatteryButton"};
  Child<Object> PVPUserBattery{this, "PVPUserBattery"};
  Child<Button> PvpBatteryTapButton{this, "PvpBatteryTapButton"};
  Child<Button> AchievementButton{this, "AchievementButton"};
  Child<Object> AchievementBadgeSection{this, "AchievementBadgeSection"};
  Child<Label> AchBadge_value{this, "AchBadge_value"};
  Child<Button> FreeButton{this, "FreeButton"};
  Child<Button> InventoryButton{this, "InventoryButton"};
  Child<Object> InventoryBadgeSection{this, "InventoryBadgeSection"};
  Child<Button> CommunicationButton{this, "CommunicationButton"};
  Child<Object> CommunicationBadgeSection{this, "CommunicationBadgeSection"};
  Child<Label> ComBadge_value{this, "ComBadge_value"};
  Child<Button> MoudleButton{this, "MoudleButton"};
  Child<Object> ModuleIconsContainer{this, "ModuleIconsContainer"};
  Child<Object> CurrentRobotSection{this, "CurrentRobotSection"};
  Child<Label> CurrentRobotName{this, "CurrentRobotName"};
  Child<NumberCounting> RankValue{this, "RankValue"};
  Child<Label> LevelText{this, "LevelText"};
  Child<Label> LevelNumberText{this, "LevelNumberText"};
  Child<ProgressBar> LevelProgressBar{this, "LevelProgressBar"};
  Child<Object> m_objLevel_tooltip{this, "level_tooltip"};
  Child<Label> m_bubbleMessage{this, "bubble_msg"};
  Child<Object> OfferSection{this, "OfferSection"};
  Child<Button> OfferButton{this, "OfferButton"};
  Child<Label> OfferTimerText{this, "OfferTimerText"};
  Child<NumberCounting> SteelVal{this, "SteelVal"};
};
