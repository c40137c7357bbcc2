#include "game/store/purchases/inapp_purchase_listener.h"

#include "engine/core/object.h"
#include "game/garage/upper_garage.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals.h"
#include "game/state/globals_moments.h"
#include "game/state/upper_game.h"

static const RegisterComponent<InappPurchaseListener> s_class;

namespace {

constexpr const char* kRewardScreen = "CareerRewardScreen_UGUI";

MainController* Menu() { return GameController::Instance().MainControllerHandle(); }

/// The screen with the prize of a career fight can sell something at once.
void FinishDirectBuy() {
  if (!Menu() || Menu()->CurrentScreenName() != ScreenNames::REWARD) return;
  if (Component* screen = Menu()->FindScreen(kRewardScreen)) screen->object->Call("CallbackDirectBuy");
}

}  // namespace

void InappPurchaseListener::Tell(const char* title, const char* text) { ScreenCalls::Tell(title, text, &GoOn); }

void InappPurchaseListener::GoOn() {
  if (Menu()) Menu()->HandleDeactivatePopup();
}

void InappPurchaseListener::PurchasedSucceeded(const std::string& productId, int duplicates) {
  ScreenCalls::Tell("", "purchasesuccess_text",
                    [this, productId, duplicates] { OnSuccessRead(productId, duplicates); });
}

void InappPurchaseListener::OnSuccessRead(const std::string& productId, int duplicates) {
  FinishDirectBuy();
  if (productId.find("lrobot") != std::string::npos) UpperGarage::LegendRobotPurchasedEvent(productId);
  IGameController* controller = GameController::Instance().CurrentActiveController();
  if (duplicates > 1) {
    ScreenCalls::Tell("dup_multiple_robot_header_text", "dup_multiple_robot_desc_text", [] {
      Globals::bIsRobotDuplicated = false;
      GoOn();
    });
  } else if (duplicates == 1 && controller) {
    controller->ShowCustomPopUp(ePopupType::ROBOT_DUPLICATION_POPUP);
    m_isDuplicatePopupOpen = true;
  } else {
    Globals::bIsRobotDuplicated = false;
    GoOn();
  }
}

void InappPurchaseListener::Update() {
  if (!m_isDuplicatePopupOpen) return;
  const Object* popup = Menu() ? Menu()->GetPopupObject(ePopupType::ROBOT_DUPLICATION_POPUP) : nullptr;
  if (popup && popup->IsActive()) return;
  m_isDuplicatePopupOpen = false;
  GoOn();
}

void InappPurchaseListener::PurchaseFailed() {
  Globals::gFromBatteryPopup = false;
  ScreenCalls::Tell("", "purchase_failed", [] {
    Globals::CallPlacement("iap_transaction_cancelled_1");
    GoOn();
  });
}

void InappPurchaseListener::PurchaseWaits() {
  const char* text = UpperGame::IsSaveToComeBack() ? "purchase_waits_for_save_text" : "purchase_waits_text";
  PopupMessageScreen::ShowPopUpMessage(NotifyPopUp::NOTIFY_INPROGRESS, "", BaseScreen::GetValueText(text), true,
                                       [](Control&) {
                                         PopupMessageScreen::ClosePopUpMessage();
                                         GoOn();
                                       });
}

void InappPurchaseListener::RestoreEnded(std::optional<int> count) {
  ScreenCalls::Tell("",
                    !count       ? "restore_fail_text"
                    : *count > 0 ? "restore_success_text"
                                 : "restore_no_items",
                    &FinishDirectBuy);
  UpperGame::SendEvent("Settings", count ? "Restore_Purchase;Success" : "Restore_Purchase;Fail", "", "", "");
}
