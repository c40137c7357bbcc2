#include "game/garage/elements/element_conversion_popup.h"

#include "game/fight/rps_system.h"
#include "game/garage/elements/element_conversion.h"
#include "game/garage/elements/insufficient_modules_popup.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/menu/upper_menu.h"
#include "game/reports/spending_reports.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/model/custom_robot.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<ElementConversionPopup> s_class;

const bool s_answer = (
    UpperMenu::IsElementConversionPopupActive = [] { return ElementConversionPopup::bIsConversionPopupActive; }, true);

int Held(eElement element) { return UserData::Instance().m_objBalance.GetElementalCurrency(element); }

}  // namespace

void ElementConversionPopup::Created() {
  for (size_t i = 0; i < m_choices.size(); ++i) {
    m_choices[i].button = &object->Need<Toggle>(fmt::format("element_{}", i));
  }
}

void ElementConversionPopup::Start() {
  BaseScreen::Start();
  for (size_t i = 0; i < m_choices.size(); ++i) {
    m_choices[i].button->changed.Add([this, i](Control& button) {
      if (!button.IsOn()) return;
      ScreenCalls::PlayTap();
      eSelElement = m_choices[i].element;
      UpdateCost();
    });
  }
  convert_btn->clicked.Add([this](Control&) { CallbackConvertBtnClicked(); });
  popup_close_btn->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    ScreenCalls::Menu().HideCustomPopUp(ePopupType::ELEMENT_CONVERSION_POPUP);
  });
  HideScreen();
}

/// The screen behind it belongs to the other kit.
void ElementConversionPopup::Enabled() {
  InsufficientModulesPopup::OnModulesPurchaseSuccess.Add(this, &ElementConversionPopup::OnModulesPurchaseSuccessful);
  if (auto* panels = GameController::Instance().UGUIScreenManagerHandle()) panels->SetUGUIBlockInput(true);
}
void ElementConversionPopup::Disabled() {
  InsufficientModulesPopup::OnModulesPurchaseSuccess.Remove(this, &ElementConversionPopup::OnModulesPurchaseSuccessful);
  if (auto* panels = GameController::Instance().UGUIScreenManagerHandle()) panels->SetUGUIBlockInput(false);
}

// ---- The choice ----

void ElementConversionPopup::ShowScreen(int, int) {
  object->SetActive(true);
  bIsConversionPopupActive = true;
  ChangSpriteTextObject();
  const std::shared_ptr<CustomRobotData> robot = MainController::m_objCustomRobotData;
  if (!robot) return;
  eElement element = robot->IsAnyPartElement();
  for (Choice& choice : m_choices) {
    element = RPSsystem::GetNextElement(element);
    choice.element = element;
  }
  eSelElement = m_choices[0].element;
  m_choices[0].button->SetOnSilently(true);
  UpdateElementInfo();
  UpdateCost();
}

void ElementConversionPopup::HideScreen() {
  bIsConversionPopupActive = false;
  object->SetActive(false);
}

void ElementConversionPopup::UpdateElementInfo() {
  for (const Choice& choice : m_choices) {
    const Object& row = *choice.button->object;
    const std::string element = Globals::ToLower(NameOf(choice.element));
    row.Need<Label>("element_icon").SetText(Globals::GetElementSymbol(choice.element));
    row.Need<Label>("element_name")
        .SetText(fmt::format("<color={}>{}</color>", element, GetValueText(element + "_text")));
    row.Need<Label>("element_qty").SetText(fmt::format("<color={}>{}</color>", element, Held(choice.element)));
  }
}

void ElementConversionPopup::UpdateCost() {
  const std::shared_ptr<CustomRobotData> robot = MainController::m_objCustomRobotData;
  if (!robot) return;
  const int price = robot->GetConversionCost(), missing = price - Held(eSelElement);
  convert_btn->SetText(ElementConversion::ModulesText(eSelElement, price));
  deficit_txt->SetText(
      missing > 0 ? GetValueText("deficit_txt") + " " + ElementConversion::ModulesText(eSelElement, missing) : "");
}

void ElementConversionPopup::OnModulesPurchaseSuccessful() {
  UpdateElementInfo();
  UpdateCost();
}

// ---- Doing it ----

void ElementConversionPopup::CallbackConvertBtnClicked() {
  ScreenCalls::PlayTap();
  const std::shared_ptr<CustomRobotData> robot = MainController::m_objCustomRobotData;
  if (!robot) return;
  const eElement old = robot->IsAnyPartElement();
  const int price = robot->GetConversionCost();
  if (!ElementConversion::ChangeElement(*robot, eSelElement)) {
    return ScreenCalls::Tell("", "insufficient_modules_text");
  }
  const Payment payment = Payment::Modules(eSelElement, price);
  ElementConversion::SendChanged("Edit_Section", old, eSelElement, payment);
  PlayerWalletQVA::EditEvent(payment, "Convert", "")
      .SetParameter(9, NameOf(old) + "|" + Globals::ToLower(NameOf(eSelElement)))
      .SendEvent();
  MainController::m_objTempCustomRobotData = nullptr;
  for (size_t i = 0; i < CustomRobotData::kParts && MainController::m_objCustomRobot; ++i) {
    MainController::m_objCustomRobot->ChangeRobotPart(static_cast<eBodyPartType>(i), robot->m_custom_robot_part_info[i],
                                                      robot->m_custom_robot_part_league[i],
                                                      robot->m_custom_robot_part_element[i], false);
  }
  MainController& menu = ScreenCalls::Menu();
  menu.UpdateUserDataOnScreen();
  menu.HideCustomPopUp(ePopupType::ELEMENT_CONVERSION_POPUP);
  menu.ShowScreen(ScreenNames::NEW_PARTS_SELECTION_SCREEN, true);
}
