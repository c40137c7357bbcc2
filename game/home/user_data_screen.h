#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/home/cash_coin_list.h"
#include "game/home/hud_popup.h"
#include "game/home/user_battery_ugui.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/widgets/fading_bubble_msg.h"

/// The top bar of scenes without the menus' canvas, like that of the leagues. It stands below the controller of its
/// scene, its owner: that one opens all that the buttons lead to, and which of them react depends on it.
///
/// Each show and each refresh sets all controls anew, so owners switch theirs off afterwards.
class UserDataScreen final : public PopupMessageScreen, public IScreen, public IUserDataScreen {
 public:
  // ---- Show and hide ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void SetActive(bool value) override { object->SetActive(value); }
  void ShowPanel() override;
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }

  // ---- What it shows ----
  void UpdateScreen() override;
  void UpdateUserDataRank() override;
  void UpdateBatteryImage() override { m_userBattery->UpdateBatteryImage(); }
  void PvPUpdateBatteryImage() override { m_pvpBattery->UpdateBatteryImage(); }
  void UpdateCommunicationBadge() override;
  void UpdateContextualOfferAnim() override { m_offerBtn->object->SetActive(false); }
  /// The list of the sums begins anew.
  void EnableCurrency() override { m_cashCoinList->CreateCashCoinList(); }
  void ShowHudSteel(bool val) override;
  void HideCurrentRobotInfo() override { m_currentRobot->SetActive(false); }
  void ShowInventoryMessage(const std::string& str) override { m_bubble->ShowMsg(str); }
  void PlayModuleAnimation() override;

  // ---- Which of its buttons react to taps ----
  void ShowBackButton() override { m_backButton->SetInteractable(true); }
  void HideBackButton() override { m_backButton->SetInteractable(false); }
  void ShowAddCashCoinButton() override { SetStoreButton(true); }
  void DisableAddCashCoinButton() override { SetStoreButton(false); }
  void SetStoreButton(bool val) override { m_addButton->SetInteractable(val); }
  void ActiveAchievementButton() override;
  void DeactivateAchievementButton() override;
  void EnableBatteryTapButton() override { BatteryTapButton().SetInteractable(true); }
  void DisableBatteryTapButton() override { BatteryTapButton().SetInteractable(false); }
  /// The energy of the league takes the place of the other.
  void EnablePvPBatteryTapButton() override;
  void DisablePvPBatteryTapButton() override;
  void ActivateGachaInventoryBtn() override;
  void DisableGachaInventoryBtn() override;
  void ActivateInboxBtn() override;
  void DisableInboxBtn() override;
  void EnableFreeButton() override { m_freeBtn->SetInteractable(true); }
  void DisableFreeButton() override { m_freeBtn->SetInteractable(false); }
  void EnableUserData() override;
  void DisableUserData() override;
  void UpdateInboxPosForTut() override;
  void ResetCommunicationBtnPos() override;

  // ---- Popups that belong to it ----
  void ShowLevelIncreased() override;
  void ShowBatteryPopUp() override;
  void HideBatteryPopUp() override { m_popups->HideScreen(); }
  void HideModulePopUp() override { m_popups->HideScreen(); }

  void Start() override;
  void LateUpdate() override;

 private:
  IGameController* Owner() const { return object->GetInParents<IGameController>(); }
  bool IsOwner(eGameControllers controller) const { return Owner() && Owner()->Name() == controller; }
  Button& BatteryTapButton() const { return m_userBattery->object->Need<Button>("battery_tap_btn"); }
  Button& PvPBatteryTapButton() const { return m_pvpBattery->object->Need<Button>("battery_tap_btn"); }

  void UpdateMoney();
  void ShowBuff();
  void Flash(Object& glow);
  void CheckAchievementCount();
  void CheckTicketCount();
  void UpdateInventoryBadge();
  void UpdateAchievements();
  void UpdateControls();
  void SetAllButtons(bool isOn);

  // ---- Its buttons, see user_data_screen_buttons.cpp ----
  void BindButtons();
  void BackButtonPressed();
  void ShowBatteryPopUponClick();
  void ShowModulePopUponClick();
  void ShowOfferPopUponClick();
  void GachaInventoryBtnClicked();
  void CommunicationBtnClicked();
  void CallbackLevelBtnClicked();
  void CallbackFreeBtnClicked();
  void ShowBuffInfo();

  // What it was shown with last; 0 leaves it.
  static inline int m_iIndex = 0, m_iSubIndex = 0;
  int ticketCount = 0;  // gifts and requests of friends that wait for the player; no part of the bar shows them

  Child<FadingBubbleMsg> m_bubble{this, "FadingBubbleMsg"};
  Child<Button> m_backButton{this, "backbutton"};
  Child<Button> m_achievementButton{this, "achievement_button"};
  Child<Object> m_achievementBadge{this, "achievement_badge"};
  Child<Button> m_inventoryButton{this, "gacha_inventory_button"};
  Child<Object> m_inventoryBadge{this, "gacha_inventory_badge"};
  Child<Button> m_communicationButton{this, "communication_button"};
  Child<Object> m_communicationBadge{this, "communication_badge"};
  Child<Button> m_level{this, "level"};
  Child<Label> m_levelNumber{this, "levelnumber_txt"};
  Child<ProgressBar> m_levelProgress{this, "level_progress"};
  Child<Object> m_levelTooltip{this, "level_tooltip"};
  Child<Object> m_currentRobot{this, "currentrobot"};
  Child<Label> m_robotName{this, "robot_name_txt"};
  Child<NumberCounting> m_rank{this, "rankvalue_txt"};
  Child<Object> m_rankGlow{this, "rank_glow"};
  Child<NumberCounting> m_steel{this, "steel_bal_txt"};
  Child<UserBattery> m_userBattery{this, "user_battery"};
  Child<UserBattery> m_pvpBattery{this, "pvp_battery"};
  Child<Button> m_moduleBtn{this, "module_btn"};
  Child<Object> m_modulesGlow{this, "modules_glow"};
  Child<Button> m_freeBtn{this, "free_btn"};
  Child<Button> m_offerBtn{this, "offer_btn"};
  Child<Label> m_dealTimer{this, "deal_timer"};
  Child<Button> m_tinkerBuff{this, "tinkerbuff"};
  Child<CashCoinList> m_cashCoinList{this, "cashcoinscroll"};
  Child<NumberCounting> m_coins{this, "coinsvalue_txt"};
  Child<NumberCounting> m_cash{this, "cashvalue_txt"};
  Child<Object> m_coinsGlow{this, "silver_glow"};
  Child<Object> m_cashGlow{this, "gold_glow"};
  Child<Button> m_addButton{this, "cashcoin_addbutton"};
  Child<Hud_Popup> m_popups{this, "HUD_Popoup"};
};
