#include "game/store/popups/title_offer_poup.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/state_button.h"
#include "engine/ui/skins.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/assets/asset_bundles.h"
#include "game/home/upper_home.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/reports/spending_reports.h"
#include "game/robots/built_robots.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"
#include "game/store/offers/cohorted_iap_offer.h"
#include "game/store/offers/title_offers_handler.h"
#include "game/store/product_price.h"
#include "game/store/purchases/inapp_purchase.h"

namespace {

using namespace ScreenCalls;

constexpr ePopupType kThis = ePopupType::TITLE_OFFER_POPUP;

const auto s_class = RegisterComponent<TitleOfferPoup>().Operation("HandleBackKey", &TitleOfferPoup::HandleBackKey);

/// What has a colour for each kind of deals; content/ui/title_offers.xml has these.
constexpr const char* kPainted[] = {"popup_header_part", "RankBg", "name_bg", "pack_description", "Rays"};

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"offer_poup_LEGEND_header_text", "offer_poup_LEGEND_text", "offer_poup_BYOR_header_text",
                           "offer_poup_BYOR_text", "byor_offer_header", "byor_offer_desc", "limited_time_offer",
                           "goldsilver_desc", "tav_text", "purchase_limit"}) {
    check.Wants("text", text);
  }
});

TitleOffersHandler& Offers() { return TitleOffersHandler::Instance(); }

/// What the player did with the deal, for analytics.
std::string TapDetails(const char* button) {
  const TitleOfferInfo& offer = *Offers().m_objSelOffer;
  return fmt::format("{};{};{};{};{};;;;;;", button, NameOf(offer.m_eRewardType),
                     Globals::Split(offer.m_sRewardVal, '-')[0], offer.m_arrDisc.ForPlayer(),
                     NameOf(Globals::m_eUserType));
}

}  // namespace

void TitleOfferPoup::Start() {
  PopUpBase::Start();
  m_btnGetNow->clicked.Add([this](Control&) {
    PlayTap();
    CallbackGetNowBtnClicked();
  });
  m_objCloseButton->clicked.Add([this](Control&) {
    PlayTap();
    OnCloseButtonClicked();
  });
  object->SetActive(false);
}

void TitleOfferPoup::Enabled() { IAPController::onInitializationFinish.Add(this, &TitleOfferPoup::InAppDataReceived); }
void TitleOfferPoup::Disabled() {
  IAPController::onInitializationFinish.Remove(this, &TitleOfferPoup::InAppDataReceived);
}

// ---- What it shows ----

void TitleOfferPoup::ShowPopup(ePopupType, int, int) {
  if (Offers().m_objNextOffer) Offers().m_objSelOffer = std::exchange(Offers().m_objNextOffer, {});
  ShowScreen(0, 0);
}

void TitleOfferPoup::ShowScreen(int, int) {
  ChangSpriteTextObject();
  UpdateScreen();
  const bool isOn = m_pack || (m_sale && m_sale->IsOn());
  isOn ? object->SetActive(true) : Menu().EndPopup(kThis);
}

void TitleOfferPoup::HideScreen() {
  object->SetActive(false);
  Offers().m_objSelOffer.reset();  // else it would hold for the same pack in another popup
}

void TitleOfferPoup::UpdateScreen() {
  const auto& offer = Offers().m_objSelOffer;
  m_sale = offer ? CashSale::Find(*offer) : std::nullopt;
  m_pack = offer ? OfferedPack::Find(*offer) : std::nullopt;
  if (m_sale) ShowSale();
  if (m_pack) ShowPack();
  m_robotImage->object->SetActive(m_sale && !m_sale->part);
  m_transPartOffer->SetActive(m_sale && m_sale->part);
  for (const Ref<Object> ofSale : {m_btnRankBg.Get(), m_transDiscSection.Get(), m_transOfferSection.Get()}) {
    ofSale->SetActive(m_sale.has_value());
  }
  for (const Ref<Object> ofPack : {m_packImage->object, m_transIAPPackOffer.Get(), m_txtIAPPrice->object}) {
    ofPack->SetActive(m_pack.has_value());
  }
}

void TitleOfferPoup::ShowColors(const char* kind) const {
  for (const char* name : kPainted) Skins::Apply(object->Need(name), fmt::format("{}_{}", kind, name));
}

void TitleOfferPoup::ShowSale() {
  const std::string kind = NameOf(Offers().m_objSelOffer->m_eRewardType);
  ShowColors(kind.c_str());
  if (m_sale->part) {
    ShowPart(*m_sale->part);
  } else {
    m_txtPackHeader->SetText(GetValueText("offer_poup_" + kind + "_header_text"));
    m_txtPackDesc->SetText(GetValueText("offer_poup_" + kind + "_text"));
    m_txtName->SetText(Globals::ToUpper(m_sale->Name()));
  }
  Image& picture = m_sale->part ? m_transPartOffer->Need<Image>("part_img") : *m_robotImage;
  picture.SetPicture(AssetBundles::LoadResource<Picture>(m_sale->PicturePath()));
  m_txtRank->SetText(Globals::RANK_SYMBOL + std::to_string(m_sale->Rank()));
  m_txtMaxRank->SetText(fmt::format("{}: {}", GetValueText("tav_text"), m_sale->MaxRank()));
  m_txtDisc->SetText(fmt::format("{}%", m_sale->percent));
  m_OrignalCost->SetText(Globals::GOLD_SYMBOL + std::to_string(m_sale->originalCost));
  m_OfferCost->SetText(Globals::GOLD_SYMBOL + std::to_string(m_sale->cost));
}

void TitleOfferPoup::ShowPart(const CPart& part) const {
  m_txtPackHeader->SetText(GetValueText("byor_offer_desc"));
  m_txtPackDesc->SetText(GetValueText("byor_offer_header"));
  m_txtName->SetText(
      fmt::format("{} - {}", Globals::ToUpper(part.m_sRobotName), GetValueText(NameOf(part.m_ePartType))));
  const bool isElemental = part.m_eLeague == eLeague::ELEMENTAL;
  m_transPartOffer->Need<StateButton>("part_league")
      .SetStateNumber(static_cast<int>(part.m_eLeague) + (isElemental ? static_cast<int>(m_sale->element) : 0));
  m_transPartOffer->Need<Label>("league_icon").SetText(Globals::GetSymbol(part.m_eLeague, m_sale->element));
}

void TitleOfferPoup::ShowPack() {
  const char* sign = m_pack->isCash ? Globals::GOLD_SYMBOL : Globals::SILVER_SYMBOL;
  ShowColors(m_pack->isCash ? "CASH" : "COINS");
  m_txtPackHeader->SetText(GetValueText("limited_time_offer"));
  m_txtPackDesc->SetText(GetValueText("goldsilver_desc"));
  m_txtName->SetText(GetValueText(m_pack->title));
  m_packImage->SetPicture(AssetBundles::LoadResource<Picture>(m_pack->picture));
  m_txtQuantity->SetText(fmt::format("{}{}", sign, m_pack->quantity));
  m_txtBonus->SetText(fmt::format("+{}", m_pack->Bonus()));
  m_txtIAPPrice->SetText(PriceOfProduct(m_pack->productId));

  const auto offer = m_pack->CohortedOffer();
  m_btnLimitPurchase->object->SetActive(offer && offer->IsLimitedPurchaseOffer());
  if (offer) {
    m_btnLimitPurchase->SetText(
        fmt::format("{}/{} {}", offer->PurchaseCount(), offer->limit, GetValueText("purchase_limit")));
  }
  m_btnTimer->object->SetActive(offer && offer->IsVisibilityTimeOffer());
}

void TitleOfferPoup::LateUpdate() {
  const auto offer = m_pack ? m_pack->CohortedOffer() : nullptr;
  if (!offer || !offer->IsVisibilityTimeOffer()) return;
  const int64_t seconds = offer->GetRemainingTime();
  if (seconds > 0) return m_btnTimer->SetText(Utility::GetTimeRemainingText(static_cast<double>(seconds)));
  offer->IsOfferVisibilityOn();  // notes that it has ended
  UpdateScreen();
}

// ---- Buttons ----

void TitleOfferPoup::CallbackGetNowBtnClicked() {
  if (m_pack) return InappPurchase::BuyProduct(m_pack->productId, m_pack->extras);  // the delivery closes the popup
  const CashSale sale = *m_sale;
  if (sale.IsOn() && sale.Missing() > 0) {
    return Shortfall::Show(eStoreType::CASH, sale.Missing(), "TitleOfferPopup",
                           NameOf(Offers().m_objSelOffer->m_eRewardType));
  }
  if (sale.built && Globals::AllBYORSlotsUsed()) return Tell("warning_title", "all_slots_occupied_text");
  if (const std::optional<RewardItem> bought = sale.Buy()) {
    const Payment payment = Payment::Cash(sale.cost);
    payment.Send("Entry_Screen_Offer", TapDetails("Get_Now") + "Sink");
    PlayerWalletQVA::SendMaterialBuyQVA(payment, *bought, "Home_Screen");
  }
  Menu().EndPopup(kThis);
  Menu().UpdateUserDataOnScreen();
  UpperHome::OnTitleOfferBought();
  if (Globals::bIsRobotDuplicated) Menu().ShowCustomPopUp(ePopupType::ROBOT_DUPLICATION_POPUP);
}

void TitleOfferPoup::OnCloseButtonClicked() {
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Entry_Screen_Offer", TapDetails("Close"));
  HandleBackKey();
}

void TitleOfferPoup::HandleBackKey() { Menu().EndPopup(kThis); }
