#include "game/store/popups/robot_offer_popup.h"

#include "engine/content/content_check.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/reports/spending_reports.h"
#include "game/robots/built_robots.h"
#include "game/robots/catalogue_records.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/labels/globals_text.h"
#include "game/store/upper_store.h"

namespace {

constexpr ePopupType kThis = ePopupType::ROBOT_OFFER_POPUP;
constexpr const char* kEvent = "Offer_Robot";

const RegisterComponent<RobotOfferPopup> s_class;

const ContentQuestions s_questions([](ContentCheck& check) { check.Wants("text", "all_slots_occupied_text"); });

std::optional<CashSale> FindSale() {
  if (RobotOfferPopup::m_eSelOfferType == OFFER_TYPE::BYOR) {
    const BYOROfferInfo* offer = RobotOfferPopup::m_objBYORInfo;
    return offer ? std::optional(CashSale(*offer)) : std::nullopt;
  }
  const LegendOfferInfo* offer = RobotOfferPopup::m_objLegendInfo;
  return offer ? CashSale::Find(*offer) : std::nullopt;
}

std::string TapDetails(const char* button, const CashSale& sale) {
  return fmt::format("{};{};{};;;;;;;;", UpperStore::GetPlaceOfRobotOffer(), button, sale.Name());
}

}  // namespace

void RobotOfferPopup::Start() {
  PopupMessageScreen::Start();
  m_btnGetNow->clicked.Add([this](Control&) { CallbackGetNowBtnClicked(); });
  m_btnClose->clicked.Add([this](Control&) { CallbackCloseBtnClicked(); });
  HideScreen();
}

void RobotOfferPopup::ShowScreen(int, int) {
  m_sale = FindSale();
  if (!m_sale || !m_sale->IsOn()) return PopupHost::Hide(kThis);
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

void RobotOfferPopup::UpdateScreen() {
  const std::string name = Globals::ToLower(m_sale->Name());
  m_robot->Show(
      {.picture = AssetBundles::LoadResource<Picture>(
           m_sale->robot ? "robotscards_ab/robot_bios_cards_medium/" + name + "_card_0" : m_sale->PicturePath()),
       .name = name,
       .rank = m_sale->Rank(),
       .league = m_sale->robot ? m_sale->robot->m_eLeague : eLeague::NONE,
       .percent = m_sale->percent,
       .originalCost = m_sale->originalCost,
       .cost = m_sale->cost});
}

void RobotOfferPopup::CallbackGetNowBtnClicked() {
  ScreenCalls::PlayTap();
  if (m_sale->Missing() > 0) {
    return Shortfall::Show(eStoreType::CASH, m_sale->Missing(), "RobotOfferPopup", m_sale->Name());
  }
  if (m_sale->built && Globals::AllBYORSlotsUsed())
    return ScreenCalls::Tell("warning_title", "all_slots_occupied_text");
  const CashSale sale = *m_sale;  // the screen behind may open this popup with its next offer
  if (const std::optional<RewardItem> bought = sale.Buy()) {
    const Payment payment = Payment::Cash(sale.cost);
    payment.Send(kEvent, TapDetails("Get_Now", sale) + "Sink");
    PlayerWalletQVA::SendMaterialBuyQVA(payment, *bought);
  }
  UpperStore::OnRobotOfferBought();
  PopupHost::Hide(kThis);
  PopupHost::UpdateUserData();
}

void RobotOfferPopup::CallbackCloseBtnClicked() {
  ScreenCalls::PlayTap();
  TolmarMobileAnalyticsManager::getInstance().SendEvent(kEvent, TapDetails("Close", *m_sale));
  PopupHost::Hide(kThis);
}
