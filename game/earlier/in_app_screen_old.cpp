#include "game/earlier/in_app_screen_old.h"

#include "engine/content/content_check.h"
#include "game/earlier/inapp_purchase_listener_old.h"
#include "game/earlier/robot_pack_posters.h"
#include "game/earlier/robot_pack_sale.h"
#include "game/earlier/turning_poster.h"
#include "game/menu/screen_calls.h"
#include "game/state/labels/utility_text.h"
#include "game/store/packs/pack_face.h"
#include "game/store/purchases/unibill_iap_event_listener.h"

namespace {

const RegisterComponent<InAppScreen_Old> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"purchase_confirmation_title", "robot_pack_question_text", "insufficientcash_text"}) {
    check.Wants("text", text);
  }
});

}  // namespace

void InAppScreen_Old::Start() {
  InAppScreen::Start();
  InappPurchaseListener_Old::SetOn(true);
}
void InAppScreen_Old::Destroyed() { InappPurchaseListener_Old::SetOn(false); }

std::string InAppScreen_Old::GetTimeRemainingText(double seconds) const {
  return Utility::GetTimeRemainingText(seconds, false, 2);
}

// ---- Posters ----

void InAppScreen_Old::CreatePosters() {
  InAppScreen::CreatePosters();
  if (CurrentSection() != eInAppScreen::robot_pack_selector) return;
  const auto add = [this](Object* poster) {
    if (poster) m_objCoinPosterScrollList->Add(poster);
  };
  for (const auto& pack : InAppData::Instance().m_RobotPackDataList) add(RobotPackPosters::Make(*this, pack));
  add(RobotPackPosters::MakeRestore());
}

void InAppScreen_Old::Complete(Object& poster, int place) {
  if (const std::string details = DetailsOf(place); !details.empty()) TurningPoster::Make(poster, details);
}

/// What is on the back. The packs of robots and parts have a popup alone, with pictures.
std::string InAppScreen_Old::DetailsOf(int place) const {
  const InAppData& store = InAppData::Instance();
  const auto row = static_cast<size_t>(place);
  switch (CurrentSection()) {
    case eInAppScreen::battery_selector:
      return GetValueText(store.m_NonConsumbablesDataList.at(row).m_info);
    case eInAppScreen::free_coins_cash_selector:
      return GetValueText(store.m_FreeCoinsCashData.at(row).m_info);
    case eInAppScreen::boost_pack_selector: {
      std::vector<std::string> things;
      for (const PackFace::Thing& thing : PackFace::Of(store.m_BoostPackDataList.at(row)).contents) {
        things.push_back(fmt::format("{} x {}", thing.name, thing.reward.m_quantity));
      }
      return fmt::format("{}", fmt::join(things, "\n"));
    }
    default:
      return "";
  }
}

// ---- Buying ----

void InAppScreen_Old::Begin(const std::string& productId, const std::optional<PackExtras>& extras) {
  if (Unibill_IAP_EventListener::hasBillerAnswered) return InAppScreen::Begin(productId, extras);
  m_productRequested = Request{productId, extras};
}

void InAppScreen_Old::InAppDataReceived(const std::vector<SKUDetails>& products, QVIAPErrorCodes code) {
  InAppScreen::InAppDataReceived(products, code);
  if (const auto request = std::exchange(m_productRequested, {}))
    InAppScreen::Begin(request->productId, request->extras);
}

void InAppScreen_Old::DoRobotPackInApp(const InAppData::RobotPackData& pack) {
  if (!pack.m_bIsOnSale) return BuyFeatured(pack.m_InappID);
  ScreenCalls::PlayTap();
  ScreenCalls::Ask("purchase_confirmation_title", GetValueText("robot_pack_question_text", pack.m_CashValue),
                   [this, pack](bool isYes) {
                     if (!isYes) return;
                     if (RobotPackSale::Missing(pack) == 0) return BuyProductThroughCash(pack);
                     ScreenCalls::Ask("", "insufficientcash_text", [this](bool isYes) {
                       if (isYes) SnapToSection(eInAppScreen::cash_selector);
                     });
                   });
}

void InAppScreen_Old::BuyProductThroughCash(const InAppData::RobotPackData& pack) {
  const std::optional<int> duplicates = RobotPackSale::Buy(pack);
  auto* listener = FindComponent<InappPurchaseListener_Old>();
  if (duplicates && listener) listener->PurchasedSucceeded(pack.m_InappID, *duplicates);
}
