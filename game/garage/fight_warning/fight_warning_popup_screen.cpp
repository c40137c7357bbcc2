#include "game/garage/fight_warning/fight_warning_popup_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/garage/fight_warning/fight_warning.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/reports/spending_reports.h"
#include "game/robots/equal_terms.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_figures.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"

using enum eFightWarningPopUpType;
using ScreenCalls::Menu;

namespace {

using Screen = FightWarningPopupScreen;
const auto s_class =
    RegisterComponent<Screen>().Operation("ShowPopUp", &Screen::ShowPopUp).Operation("HideScreen", &Screen::HideScreen);

constexpr auto kOwn = ePopupType::FIGHT_WARNING_POPPUP;
constexpr const char* kCard = "robot_bios_cards/bios_card_fight_warning";

/// The screen behind the popup starts the fight.
struct Behind {
  const char* screen;
  const char* startFight;
};
constexpr Behind kPrefight{"ByorPreFightScreen_UGUI", "FightFunctionality"};
constexpr Behind kResult{"CareerRewardScreen_UGUI", "RestartFightFromBuff"};

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"tough_text", "boost_upsell_text", "upgrade_upsell_text", "equalize_upsell_text",
                           "equalize_text", "get_adv_header_text", "get_adv_desc_text"}) {
    check.Wants("text", text);
  }
  check.WantsAsset<Template>(kCard);
  for (const auto& [screen, startFight] : {kPrefight, kResult}) WantsOperation(check, screen, startFight);
});

/// "Ch;R3;Upgrade"
std::string WarningForQVA() {
  const eGameModes mode = FightWarning::m_eSelectedMode;
  const char* prefix = mode == eGameModes::FREESPARRING  ? "FS"
                       : mode == eGameModes::TOURNAMENT  ? "Ch"
                       : mode == eGameModes::LADDER      ? "TA"
                       : mode == eGameModes::DAILYBATTLE ? "DE"
                                                         : "";
  const eFightWarningPopUpType kind = FightWarning::m_objeFightWarningPopup;
  const char* warning = kind == BUFF_BTN_POPUP       ? ";Buff"
                        : kind == UPGRADE_BTN_POPUP  ? ";Upgrade"
                        : kind == EQUALIZE_BTN_POPUP ? ";Equalize"
                                                     : "";
  return fmt::format("{};R{}{}", prefix, FightWarning::m_eCurrentlySelectedTier + 1, warning);
}

void SendChoice(const char* choice) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Fight_Popup", WarningForQVA() + choice);
}
/// For ways that lead to something to buy.
void SendWayToHelp(const char* help, int price) {
  Payment::Cash(price).Send("Fight_Popup", fmt::format("{};{};;;;;;;Sink", WarningForQVA(), help));
}

void SendEqualTerms(const Payment& payment, eElement before, eElement element) {
  if (element != eElement::NONE && Globals::gQVAEnable) {
    Globals::SendQVA("RPS_Conversion", NameOf(FightAnalysisData::Instance().m_eFightModePlayed),
                     {Globals::GetFightDetailsForQVA(), "One_Time_Conversion", NameOf(before),
                      std::to_string(static_cast<int>(element)), "", "", "", "", "", "Sink"},
                     payment.currency, std::to_string(payment.amount), std::to_string(payment.balance));
  }
  if (Globals::gIsRewardRestartPress) return;
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Fight_Popup", WarningForQVA() + ";Equalize", "Cash",
                                                        std::to_string(payment.amount),
                                                        std::to_string(payment.balance));
  PlayerWalletQVA::SendEqualizeQVA(payment);
}

}  // namespace

void FightWarningPopupScreen::Start() {
  PopupMessageScreen::Start();
  m_objPopupCloseButton->clicked.Add([this](Control&) { CallbackClosePopup(); });
  m_objFightButton->clicked.Add([this](Control&) { CallbackContinue(); });
  m_objBuffShopButton->clicked.Add([this](Control&) { CallbackBuffScreen(); });
  m_objUpgradeButton->clicked.Add([this](Control&) { CallbackUpgradeScreen(); });
  m_objEqualizeButton->clicked.Add([this](Control&) { CallbackEqualize(); });
  object->SetActive(false);
}

void FightWarningPopupScreen::ShowPopUp() {
  if (FightWarning::m_objeFightWarningPopup == INVALID || !Globals::opponentRobot) return Menu().HideCustomPopUp(kOwn);
  object->SetActive(true);
  UpdatePopUpData();
}

// ---- What it shows ----

void FightWarningPopupScreen::UpdatePopUpData() {
  const eFightWarningPopUpType kind = FightWarning::m_objeFightWarningPopup;
  m_objBuffShopButton->object->SetActive(kind == BUFF_BTN_POPUP);
  m_objUpgradeButton->object->SetActive(kind == UPGRADE_BTN_POPUP);
  m_objEqualizeButton->object->SetActive(kind == EQUALIZE_BTN_POPUP);
  m_objpopup_header_txt->SetText(GetValueText("tough_text"));
  const eElement element = FightWarning::BetterElement();
  if (kind == BUFF_BTN_POPUP) {
    m_objpopup_desc_txt->SetText(GetValueText("boost_upsell_text"));
  } else if (kind == UPGRADE_BTN_POPUP) {
    m_objpopup_desc_txt->SetText(GetValueText("upgrade_upsell_text"));
  } else if (element != eElement::NONE) {
    m_objpopup_header_txt->SetText(GetValueText("get_adv_header_text"));
    m_objpopup_desc_txt->SetText(GetValueText("get_adv_desc_text", Globals::GetElementSymbol(element)));
    m_objEqualizeButton_txt->SetText(GetValueText("get_adv_header_text"));
  } else {
    m_objpopup_desc_txt->SetText(GetValueText("equalize_upsell_text"));
    m_objEqualizeButton_txt->SetText(GetValueText("equalize_text"));
  }
  m_EqualizePrice = FightWarning::PriceOfEqualTerms();
  m_objEqualizeprice_txt->SetText(std::to_string(m_EqualizePrice));
  LoadOpponentBoisCard();
}

void FightWarningPopupScreen::LoadOpponentBoisCard() {
  m_TransOpponentRobot->DestroyChildren();
  const RobotInfo& opponent = *Globals::opponentRobot;
  Object* card = CreateFromResource(kCard, m_TransOpponentRobot);
  if (!card) return;
  card->SetName(opponent.m_strRobotName);
  card->Need<Image>("picture").SetPicture(RobotFigures::OfOpponent(opponent));
}

// ---- What the player does about it ----

void FightWarningPopupScreen::CallbackClosePopup() {
  Globals::gIsRewardRestartPress = false;
  ScreenCalls::PlayTap();
  Menu().HideCustomPopUp(kOwn);
  SendChoice(";Close");
}

void FightWarningPopupScreen::CallbackContinue() {
  Menu().HideCustomPopUp(kOwn);
  GoToFight();
  SendChoice(";Accept");
}

/// The shop leads on into the fight.
void FightWarningPopupScreen::CallbackBuffScreen() {
  Menu().HideCustomPopUp(kOwn);
  ScreenCalls::PlayTap();
  Globals::gIsBuffFromWarningPopup = true;
  Menu().ShowCustomPopUp(ePopupType::TAPPABLE_BUFF);
  SendWayToHelp("Buff", m_EqualizePrice);
}

void FightWarningPopupScreen::CallbackUpgradeScreen() {
  Globals::gIsRewardRestartPress = false;
  Menu().HideCustomPopUp(kOwn);
  ScreenCalls::PlayTap();
  if (Menu().CurrentScreenName() == ScreenNames::BYOR_PREFIGHT_SCREEN) {
    Globals::LastScreenInfo::m_ScreenNameNavigateFrom = ScreenNames::BYOR_PREFIGHT_SCREEN;
    Globals::InstiatePrefight3dRobots = true;  // its new parts will be seen
  }
  ScreenCalls::Open(ScreenNames::UPGRADE_NEW);
  SendWayToHelp("Upgrade", m_EqualizePrice);
}

void FightWarningPopupScreen::CallbackEqualize() {
  ScreenCalls::PlayTap();
  Menu().HideCustomPopUp(kOwn);
  if (UserData::Instance().m_objBalance.Cash() < m_EqualizePrice) return Shortfall::AskForStore(eStoreType::CASH);
  const auto goBack = [] { Menu().ShowCustomPopUp(kOwn); };
  ScreenCalls::Ask(
      "purchase_confirmation_title", "purchasequestion_text",
      [this, goBack](bool isYes) { isYes ? BuyEqualTerms() : goBack(); }, goBack);
}

void FightWarningPopupScreen::BuyEqualTerms() {
  Globals::playerRobot = UserData::Instance().m_objSelectedRobot;  // the one that goes into the ring
  const eElement element = FightWarning::BetterElement();
  const eElement before =
      element == eElement::NONE ? element : Globals::playerRobot->CustomRobotData->IsAnyPartElement();
  UserData::Instance().m_objBalance.SubtractCash(m_EqualizePrice);
  EqualTerms::Begin(element);
  Menu().UpdateUserDataOnScreen();
  SendEqualTerms(Payment::Cash(m_EqualizePrice), before, element);
  GoToFight();
}

void FightWarningPopupScreen::GoToFight() {
  const auto& [screen, startFight] = std::exchange(Globals::gIsRewardRestartPress, false) ? kResult : kPrefight;
  ScreenCalls::Call(screen, startFight);
}
