// How the player gets parts onto his robot in the parts store.
#include "engine/storage/preferences.h"
#include "game/career/tournament.h"
#include "game/garage/parts/new_parts_selection_screen_ugui.h"
#include "game/garage/parts/part_events.h"
#include "game/garage/parts/workbench.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/robots_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

namespace {
using namespace ScreenCalls;

int Coins() { return UserData::Instance().m_objBalance.Coins(); }

/// The player begins a second robot early in the career, and has too little for all of its parts: a robot without legs
/// doesn't fight.
bool IsTooEarlyForSecondRobot() {
  constexpr int kSecondSlot = 1, kPartsOfSomebodySerious = 3;
  const CustomRobotData& robot = *MainController::m_objCustomRobotData;
  return robot.m_custom_robot_slot == kSecondSlot && robot.GetTotalPartCount() < kPartsOfSomebodySerious &&
         Tournament::Instance().UnLockedTier() == 0 && !Globals::gIsPremiumUser &&
         Coins() < Globals::FULL_PARTS_PURCHASE_COIN_COST;
}

void AskToBuildLater() {
  const std::string message =
      BaseScreen::GetValueText("base_bronze_text", Globals::FULL_PARTS_PURCHASE_COIN_COST - Coins()) + "\n\n" +
      BaseScreen::GetValueText("visit_store_for_more");
  const auto answer = [](Control& button) {
    const bool goesToStore = button.object->Name() == "no_button";
    Play(goesToStore ? SoundEffect::Button_Tap_Positive : SoundEffect::Button_Tap_Negative);
    PopupManager_UGUI::ClosePopUpMessage();
    if (!goesToStore) return;
    PopupHost::OpenStore(eInAppScreen::coin_selector);
  };
  PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_CUSTOM_TWO_BTN, "warning_title", message, nullptr, nullptr,
                                      answer, "build_later_text|store_btn_txt");
}

}  // namespace

void NewPartsSelectionScreen_UGUI::BuyPart(bool withCash) {
  PlayTap();
  if (!MainController::m_objCustomRobotData) return;
  if (!withCash && IsTooEarlyForSecondRobot()) return AskToBuildLater();
  const PartKey part = Workbench::OnTrial(filters.part);
  const CPart* offered = part.copy < 0 ? part.InCatalogue() : nullptr;
  if (!offered) return;
  const int price = withCash ? offered->m_objCost.Cash() : offered->m_objCost.Coins();
  const int balance = withCash ? UserData::Instance().m_objBalance.Cash() : Coins();
  if (balance < price) {
    return Shortfall::Show(withCash ? eStoreType::CASH : eStoreType::COIN, price - balance, "PartsSelectionScreen",
                           fmt::format("{}_{}_{}", part.robot, NameOf(part.part), NameOf(part.league)));
  }

  const Preferences::Hold together(Preferences::Shared());  // the tutorial goes on with the part
  if (!Workbench::Buy(part, withCash)) return;
  Play(SoundEffect::BYOR_owned_part_selection);
  if (MainController::bIsEditRobot) {
    UserData::Instance().SetPlayerRobotName(MainController::m_objCustomRobotData->CustomRobotName());
  }
  Menu().UpdateUserDataOnScreen();
  ShowParts();
  UpdateCustomRobotInfo();
  // His first robot grows before his eyes: a message would cover it, and the tutorial speaks already.
  if (Globals::isFirstFTUECompleted()) Tell("", "purchasesuccess_text");

  const Payment payment = withCash ? Payment::Cash(price) : Payment::Coins(price);
  if (Globals::BYORTutorialModeActive && Globals::CurrTutorialState == eTutorialStates::PARTSEL_APPLY_ONE_OF_HEAD) {
    AdvanceTutorial(eTutorialStates::PARTSEL_SELECT_TORSO);
    PartEvents::SendFirstBought("First_Buy_Head", part, payment);
  } else if (Globals::BYORTutorialModeActive &&
             Globals::CurrTutorialState == eTutorialStates::PARTSEL_APPLY_ONE_OF_TORSO) {
    AdvanceTutorial(eTutorialStates::PARTSEL_CUSTOMIZATION_COMPLETE);
    PartEvents::SendFirstBought("First_Buy_Torso", part, payment);
  } else {
    PartEvents::SendBought(part, payment);
  }
}

void NewPartsSelectionScreen_UGUI::CallbackEquipBtnClicked() {
  PlayTap();
  const PartKey part = Workbench::OnTrial(filters.part);
  if (!Workbench::PutOn(part)) return;
  ShowPartInfo(part);
  UpdateCustomRobotInfo();
  FinishPutOn();
  PartEvents::SendPutOn(part);
}

void NewPartsSelectionScreen_UGUI::FinishPutOn() {
  Menu().SaveBYOR();
  In<&NewPartsSelectionScreen_UGUI::ShowTrialsOnRobot>(kPhotoSeconds);
}

/// Those for other places are not in the picture that was taken for the lists, but the player still tries them on.
void NewPartsSelectionScreen_UGUI::ShowTrialsOnRobot() {
  const auto& robot = MainController::m_objCustomRobot;
  for (size_t i = 0; robot && i < CustomRobotData::kParts; ++i) {
    const PartKey part = Workbench::OnTrial(static_cast<eBodyPartType>(i));
    if (!part.robot.empty()) robot->ChangeRobotPart(part.part, part.robot, part.league, part.element, false);
  }
}
