#include "game/garage/elements/insufficient_modules_popup.h"

#include "engine/storage/preferences.h"
#include "game/garage/upper_garage.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/reports/payment.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

static const RegisterComponent<InsufficientModulesPopup> s_class;

static void Close() { ScreenCalls::Menu().HideCustomPopUp(ePopupType::SHORT_OF_MODULES_POPUP); }

void InsufficientModulesPopup::Start() {
  BaseScreen::Start();
  popup_close_btn->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    Close();
  });
  buy_button->clicked.Add([this](Control&) { CallbackBuyBtnClicked(); });
  HideScreen();
}

void InsufficientModulesPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  const std::string element = Globals::ToLower(NameOf(m_eElementType));
  element_icon->SetText(Globals::GetElementSymbol(m_eElementType));
  element_modules->SetText(GetValueText(element + "_text") + " " + GetValueText("module_text"));
  quantity_text->SetText(Globals::GetQuantityText(m_iInsuffModulesBy));
  m_iConversionCost = m_iInsuffModulesBy > 0 ? UpperGarage::GetRequiredGold(m_iInsuffModulesBy) : std::optional<int>();
  buy_button->SetInteractable(m_iConversionCost.has_value());
  buy_button->SetText(m_iConversionCost ? Globals::GOLD_SYMBOL + (" " + std::to_string(*m_iConversionCost)) : "-");
}

void InsufficientModulesPopup::CallbackBuyBtnClicked() {
  ScreenCalls::PlayTap();
  if (!m_iConversionCost) return;
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int price = *m_iConversionCost;
  if (purse.Cash() < price) {
    return Shortfall::Show(eStoreType::CASH, price - purse.Cash(), "ShortOfModulesInfoPopup", "");
  }
  {
    const Preferences::Hold together(Preferences::Shared());
    purse.SubtractCash(price);
    purse.AddElementalCurrency(m_eElementType, m_iInsuffModulesBy);
  }
  const std::string details = NameOf(m_eElementType) + ";" + ScreenCalls::Menu().CurrentScreenName() + ";;;;;;;;;";
  Payment::Cash(price).Send("Gold_to_Module", details + "sink");
  Payment::Modules(m_eElementType, m_iInsuffModulesBy).Send("Gold_to_Module", details + "source");
  OnModulesPurchaseSuccess();
  ScreenCalls::Menu().UpdateUserDataOnScreen();
  Close();
}
