#include "game/store/popups/ugui_title_offer.h"

#include "engine/content/content_check.h"
#include "game/assets/asset_bundles.h"
#include "game/home/upper_home.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/catalogue_records.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/store/offers/cash_sale.h"
#include "game/store/offers/cohorted_iap_offer.h"
#include "game/store/offers/offered_pack.h"
#include "game/store/purchases/upper_purchases.h"

namespace {

const RegisterComponent<Ugui_TitleOffer> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"title_offer_discount", "title_offer_extra"}) check.Wants("text", text);
});

std::string Text(const std::string& key) { return BaseScreen::GetValueText(key); }
std::string Sign(const char* symbol) { return Globals::GetTextMeshProFontSymbols(symbol); }

std::vector<TitleOfferInfo> s_tiles;  // in their order

const bool s_answers = [] {
  UpperHome::CountTitleOffers = [] {
    s_tiles = TitleOffersHandler::Instance().GetOffersList();
    return static_cast<int>(s_tiles.size());
  };
  UpperHome::FillTitleOffer = [](Object& tile, int offer) {
    tile.Need<Ugui_TitleOffer>().EnableOffer(s_tiles.at(static_cast<size_t>(offer)));
  };
  UpperHome::GetTitleOffersToAutoShow = [] {
    const TitleOffersHandler& offers = TitleOffersHandler::Instance();
    return offers.IsValidToAutoShow() ? offers.listAutoShowIndexes() : std::vector<int>();
  };
  UpperHome::AutoShowTitleOffer = [](int offer) {
    TitleOffersHandler::Instance().m_objNextOffer = s_tiles.at(static_cast<size_t>(offer));
    TitleOffersHandler::Instance().UpdateTitleofferAutoOpenTime();
  };
  // It may have been the last one with a bonus, have brought a robot that is on offer, or mean other discounts.
  UpperPurchases::OnDelivered.Add([](const std::string&) { UpperHome::OnTitleOfferBought(); });
  return true;
}();

}  // namespace

void Ugui_TitleOffer::Start() {
  OfferBtn->clicked.Add([this](Control&) { OnfferButtonClicked(); });
}

void Ugui_TitleOffer::EnableOffer(const TitleOfferInfo& offer) {
  OfferInfo = offer;
  const auto sale = CashSale::Find(offer);
  RobotOffer_Section->SetActive(sale.has_value());
  IapOffer_Section->SetActive(!sale);
  Discount_Text->SetText(Text(sale ? "title_offer_discount" : "title_offer_extra"));
  sale ? UpdateRobotOffer(*sale) : UpdateIapOffer();
}

void Ugui_TitleOffer::UpdateRobotOffer(const CashSale& sale) {
  std::string name = Globals::ToUpper(sale.Name()), ground;
  if (sale.robot) {
    name += fmt::format(" - {} {}", Text("stage_text"), static_cast<int>(sale.robot->m_eLeague) + 1);
    ground = NameOf(sale.robot->m_eLeague);
  } else if (sale.part) {
    name += " - " + Text(NameOf(sale.part->m_ePartType));
    ground = sale.part->m_eLeague == eLeague::ELEMENTAL ? NameOf(sale.element) : NameOf(sale.part->m_eLeague);
  }
  RobotName_Text->SetText(name);
  const auto league =
      ground.empty() ? nullptr : AssetBundles::LoadResource<Picture>("leauge_bg/" + Globals::ToLower(ground));
  LeagueBg_Image->object->SetActive(league != nullptr);
  if (league) LeagueBg_Image->SetPicture(league);
  Robot_Image->SetPicture(AssetBundles::LoadResource<Picture>(sale.PicturePath()));
  const std::string rank = Sign(Globals::RANK_SYMBOL);
  Rank_Text->SetText(rank + std::to_string(sale.Rank()));
  MaxRank_Text->SetText(fmt::format("{}: {}{}", Text("tav_text"), rank, sale.MaxRank()));
  Discount_Value->SetText(fmt::format("{}%", sale.percent));
}

void Ugui_TitleOffer::UpdateIapOffer() {
  const auto pack = OfferedPack::Find(OfferInfo);
  if (!pack) return;
  CoOfferData = pack->CohortedOffer();
  PackName_Text->SetText(Text(pack->title));
  Pack_Image->SetPicture(AssetBundles::LoadResource<Picture>(pack->picture));
  Qauntity_Text->SetText(Sign(pack->isCash ? Globals::GOLD_SYMBOL : Globals::SILVER_SYMBOL) +
                         std::to_string(pack->quantity));
  Discount_Value->SetText(fmt::format("{}%", pack->BonusPercent()));
}

void Ugui_TitleOffer::LateUpdate() {
  if (CoOfferData && (CoOfferData->IsOfferTimeExpired() || !CoOfferData->IsOfferVisibilityOn())) UpdateIapOffer();
}

void Ugui_TitleOffer::OnfferButtonClicked() {
  ScreenCalls::PlayTap();
  TitleOffersHandler::Instance().m_objSelOffer = OfferInfo;
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::TITLE_OFFER_POPUP);
}
