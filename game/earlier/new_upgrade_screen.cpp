#include "game/earlier/new_upgrade_screen.h"

#include "game/garage/upgrade/upgrade_events.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_labels.h"

using Screen = NewUpgradeScreen;

static const auto s_class = RegisterComponent<Screen>()
                                .Operation("ShowUpgradeTutorial", &Screen::ShowUpgradeTutorial)
                                .Operation("IntroPopupCallBackOK", &Screen::IntroPopupCallBackOK)
                                .Operation("OnClickOverlayBg", &Screen::OnClickOverlayBg)
                                .Operation("ShowEquipButton", &Screen::ShowEquipButton)
                                .Operation("StageLockUnlockInfo", &Screen::StageLockUnlockInfo)
                                .Operation("ChangeCurrentStage", &Screen::ChangeCurrentStage)
                                .Operation("ShowPricingSection", &Screen::ShowPricingSection)
                                .Operation("CallBackBuyUpgradeClick", &Screen::CallBackBuyUpgradeClick)
                                .Operation("CallbackNextButtonClicked", &Screen::MoveToNextScreen)
                                .Operation("MoveToNextScreen", &Screen::MoveToNextScreen);

void NewUpgradeScreen::Created() {
  NewUpgradeScreen_UGUI::Created();
  for (const Ref<Object> information : {byor_info_section.Get(), legend_info_section.Get()}) {
    information->Need<Button>().clicked.Add([this](Control&) { m_btnInfo->SetOn(false); });
  }
}

/// This menu reports each stage of a built robot, not only the one that completes a league.
void NewUpgradeScreen::AfterNewStage() {
  NewUpgradeScreen_UGUI::AfterNewStage();
  const PlayerRobotInfo& robot = *UpgradeRobot;
  const bool isReported = !robot.m_bIsCustomRobot || robot.CustomRobotData->GetFullyUpgradedLeague() != eLeague::NONE;
  if (!isReported) UpgradeEvents::SendSynergy(robot);
}

void NewUpgradeScreen::TellOfMissingTokens(const UpgradeItem& item) {
  ScreenCalls::Tell("", fmt::format("{}: {}", BaseScreen::GetValueText("upgrade_insufficent_token_text"),
                                    Globals::GetPartLocalization(item.Part())));
}

void NewUpgradeScreen::ReportPurchase(const UpgradeItem& item, eUpgradeWay way, const UpgradePrice& paid,
                                      int cashOfStage) {
  UpgradeEvents::SendPurchase(*UpgradeRobot, item, way, paid, cashOfStage, UpgradeEvents::Source::EarlierMenu);
}

/// The button that the tutorial waits for also pulses.
void NewUpgradeScreen::PointAt(const Widget* target) {
  NewUpgradeScreen_UGUI::PointAt(target);
  for (const eUpgradeWay way : {eUpgradeWay::COINS, eUpgradeWay::SKIP}) {
    const Button* button = m_panel->ButtonOf(way);
    button->object->Need("pulse").SetActive(&button->widget == target);
  }
}
