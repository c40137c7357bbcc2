#include "game/garage/elements/instant_conversion_popup_ugui.h"

#include "game/garage/money_price.h"
#include "game/garage/parts/ugui_part_container.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/reports/spending_reports.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<InstantConversionPopup_UGUI> s_class;

constexpr std::pair<const char*, eElement> kButtons[] = {{"m_btnFire", eElement::FIRE},
                                                         {"m_btnDarkMatter", eElement::DARKMATTER},
                                                         {"m_btnElectric", eElement::ELECTRIC},
                                                         {"m_btnIce", eElement::ICE}};

std::string NameOfElement(eElement element) {
  return BaseScreen::GetValueText(Globals::ToLower(NameOf(element)) + "_text");
}

void ShowSide(const Object& side, const std::string& name, int rank, eElement element) {
  side.Need<Label>("name").SetText(PlayerText::InCapitals(name));
  side.Need<Label>("rank").SetText(
      fmt::format("{} {}", Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL), rank));
  side.Need<Label>("element").SetText(UGUIScreenManager::GetElementSymbol(element));
}

void Report(eElement from, eElement to, int rank, const Payment& payment) {
  if (payment.amount < 1) return;
  Globals::SendQVA(
      "Get_Now_PopUp", "CHALLENGE",
      {InstantConversionPopup_UGUI::challenge, "Convert", NameOf(from), NameOf(to), "", "", "", "", "", "Sink"},
      payment.currency, std::to_string(payment.amount), std::to_string(payment.balance));
  PlayerWalletQVA::SendInstantConversionQVA(to, rank, payment);
}

}  // namespace

void InstantConversionPopup_UGUI::Start() {
  for (const auto& [name, element] : kButtons) {
    m_elements->Need<Button>(name).clicked.Add([this, element](Control&) { CallbackElementSelected(element); });
  }
  m_btnConvert->clicked.Add([this](Control&) { CallbackConvertBtnClicked(); });
  m_btnClose->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    ScreenCalls::Menu().HideCustomPopUp(ePopupType::INSTANT_CONVERSION_POPUP);
  });
  object->SetActive(false);
}

void InstantConversionPopup_UGUI::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject(object);
  UpdateScreen();
  GameController::Instance().UGUIScreenManagerHandle()->SetUGUIBlockInput(false);
}

// ---- What it shows ----

void InstantConversionPopup_UGUI::UpdateScreen() {
  const std::shared_ptr<CustomRobotData> robot = CustomRobotHandler::Selected();
  const eElement own = robot ? robot->IsAnyPartElement() : eElement::NONE;
  const bool isFree = isAnyElementWanted && own == eElement::NONE;
  if (isAnyElementWanted) m_eSelElement = isFree ? eElement::FIRE : own;
  m_transRPSBG->SetActive(isFree);
  for (const auto& [name, element] : kButtons) {
    m_elements->Need<Button>(name).SetInteractable(isFree || element == m_eSelElement);
  }
  CallbackElementSelected(m_eSelElement);
}

void InstantConversionPopup_UGUI::CallbackElementSelected(eElement element) {
  m_eSelElement = element;
  for (const auto& [name, itsElement] : kButtons) {
    m_elements->Need(name).Need("selection").SetActive(itsElement == element);
  }
  UpdatePartsInfo();
  UpdateRPSInfo();
}

/// The tiles of parts that stay as they are have a lock. Places without a part stay empty.
void InstantConversionPopup_UGUI::UpdatePartsInfo() {
  const std::shared_ptr<CustomRobotData> robot = CustomRobotHandler::Selected();
  int projectedRank = 0;
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const auto place = static_cast<eBodyPartType>(i);
    const std::string name = Globals::ToLower(NameOf(place));
    auto& now = m_playerSide->Need<Ugui_PartContainer>(name);
    auto& then = m_projectedSide->Need<Ugui_PartContainer>(name);
    const PartKey part = robot ? PartKey::In(*robot, place) : PartKey();
    now.object->SetActive(!part.robot.empty());
    then.object->SetActive(!part.robot.empty());
    if (part.robot.empty()) continue;
    const PartKey converted{part.robot, place, eLeague::ELEMENTAL, m_eSelElement};
    const int rank = part.element == eElement::NONE ? converted.Rank() : part.Rank();
    projectedRank += rank;
    now.EnablePartContainer(part);
    then.EnablePartContainer(converted);
    then.ShowRankVal(rank);
    now.UnHideLock(part.element == m_eSelElement);
    then.UnHideLock(part.element == m_eSelElement);
    now.object->SetName(name);  // by which it is found
    then.object->SetName(name);
  }
  const auto& selected = UserData::Instance().m_objSelectedRobot;
  const std::string name = selected ? selected->m_strRobotDisplayName : "";
  ShowSide(*m_playerSide, name, selected ? selected->MyAPS().Rank() : 0,
           robot ? robot->IsAnyPartElement() : eElement::NONE);
  ShowSide(*m_projectedSide, name, projectedRank, m_eSelElement);
}

void InstantConversionPopup_UGUI::UpdateRPSInfo() {
  const std::shared_ptr<CustomRobotData> robot = CustomRobotHandler::Selected();
  const eElement own = robot ? robot->IsAnyPartElement() : eElement::NONE;
  const bool isChange = own != eElement::NONE && robot->AllPartsElement(own);
  const auto price = robot ? ElementConversion::PriceOfWholeRobot(*robot, m_eSelElement) : std::nullopt;

  const char* header = isChange                                      ? "instant_convert_header"
                       : own == eElement::NONE && isAnyElementWanted ? "instant_sel_element_header"
                                                                     : "instant_convert_trans_header";
  m_txtHeaderText->SetText(GetValueText(header) +
                           (own == eElement::NONE && isAnyElementWanted ? "" : " " + NameOfElement(m_eSelElement)));
  m_txtConvertTo->SetText(GetValueText(isChange                ? "convert_text"
                                       : own == eElement::NONE ? "transform_text"
                                                               : "transform_convert_text"));
  m_txtConversionDesc->object->Parent()->SetActive(isChange);
  if (isChange) m_txtConversionDesc->SetText(ElementConversion::BalanceText(*robot, m_eSelElement));
  m_btnConvert_txt->SetText(!price            ? "-"
                            : price->cash > 0 ? MoneyPrice{.isCash = true, .amount = price->cash}.Text()
                                              : ElementConversion::ModulesText(m_eSelElement, price->modules));
}

// ---- Doing it ----

void InstantConversionPopup_UGUI::CallbackConvertBtnClicked() {
  ScreenCalls::PlayTap();
  const std::shared_ptr<CustomRobotData> robot = CustomRobotHandler::Selected();
  if (!robot || !robot->IsRobotCreationComplete()) return ScreenCalls::Tell("", "Robot_incomplete");
  const auto price = ElementConversion::PriceOfWholeRobot(*robot, m_eSelElement);
  if (!price) return ScreenCalls::Tell("", "insufficient_modules_text");
  const int cash = UserData::Instance().m_objBalance.Cash();
  if (cash < price->cash) {
    return Shortfall::Show(eStoreType::CASH, price->cash - cash, "InstantConversionPopup", "");
  }
  const eElement old = robot->IsAnyPartElement();
  if (!ElementConversion::ConvertWholeRobot(*robot, m_eSelElement)) return;
  const int rank = robot->CustomRobotHPS().Rank();
  Report(old, m_eSelElement, rank, Payment::Modules(m_eSelElement, price->modules));
  Report(old, m_eSelElement, rank, Payment::Cash(price->cash));
  MainController& menu = ScreenCalls::Menu();
  MainController::m_objCustomRobotData = robot;
  menu.SaveBYOR();
  menu.HideCustomPopUp(ePopupType::INSTANT_CONVERSION_POPUP);
  OnConverted();
}
