// Packs of coins and cash, with what the offers of the moment add to them.
#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "game/menu/base_screen.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/upper_game.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/posters/offer_timers.h"
#include "game/store/posters/poster_frame.h"
#include "game/store/posters/posters.h"
#include "game/store/product_price.h"
#include "game/store/screen/in_app_screen.h"

namespace {

/// In the names of currencies silver is coins and gold is cash.
struct Kind {
  // Frame layout in menuprefabs/inapp/, the base on which the poster is built.
  const char* frame;
  // Layout for the picture area, which PosterFrame puts behind the texts of the frame.
  const char* art;
  // Start of a picture's path; MakeMoney appends the product's index, so coins with index 3 load
  // "store_images/coins_3".
  const char* picture;
  const char* button;
  const char* gradient;  ///< the quantity when nothing is added
  const char* cost;
};
constexpr Kind kCoins{
    "coinbase_posterbg", "coin_posters/coin_poster", "store_images/coins_", "CoinBuyButton", "coin_gradient", "SILVER"};
constexpr Kind kCash{
    "cashbase_posterbg", "cash_posters/cash_poster", "store_images/cash_", "CashBuyButton", "cash_gradient", "GOLD"};

// These layouts are put together from strings at run time, so each one is named here for the
// content check. The folder has to match the one that PosterFrame loads from. A new layout in Kind
// or a new tag needs its question here too.
const ContentQuestions s_questions([](ContentCheck& check) {
  for (const Kind& kind : {kCoins, kCash}) {
    for (const char* layout : {kind.frame, kind.art}) {
      check.WantsAsset<Template>(std::string("menuprefabs/inapp/") + layout);
    }
  }
  check.WantsAsset<Template>("menuprefabs/inapp/discount_tag");
});

// Everything that the helpers need to know of one product. Kind and product are references, so a
// Pack serves only while its poster is being built; callbacks that run later copy what they need,
// as MakeMoney does with the product id.
struct Pack {
  const Kind& kind;
  const InAppData::Product& product;
  std::string title;
  int quantity = 0;
};

// The meaning of `last` depends on the offer: bonus hours send the minutes that are left, and the
// incremental offer sends the player's tier. Nothing is sent while gQVAEnable is off.
void Impress(const char* offer, const Pack& pack, int bonus, int last) {
  if (!Globals::gQVAEnable) return;
  Globals::SendQVA("Cohorted_Store", "Impression",
                   {offer, NameOf(Globals::m_eUserType), pack.product.m_InappID, std::to_string(bonus), pack.kind.cost,
                    std::to_string(last)});
}

// ---- Countdowns ----

void CountDownCohortedOffer(OfferTimers& timers, Object& poster, const PackExtras& extras) {
  const auto offer = CohortedInfoHandler::Instance().m_objCohortedIAPOffer.GetOfferData(extras.cohortedOfferId);
  if (!offer || !offer->IsVisibilityTimeOffer()) return;
  timers.Add(
      poster,
      [&timers, offer]() -> std::optional<std::string> {
        const int64_t seconds = offer->GetRemainingTime();
        // Less than one whole second counts as over. The empty result makes OfferTimers call the
        // end function and refresh the section.
        if (seconds < 1) return {};
        return timers.TextOf(static_cast<double>(seconds));
      },
      [offer] { offer->IsOfferVisibilityOn(); });
}

void CountDownBonusHours(OfferTimers& timers, Object& poster, const Pack& pack, int bonus) {
  // Without an end time a default DateTime stands in, so the impression is still sent and the
  // countdown still added.
  const DateTime end = CohortedInfoHandler::Instance().CheckForBonusOfferTime().value_or(DateTime());
  Impress("Bonus_Payout_Timed_Offer", pack, bonus, (end - Globals::GetDateTime()).Minutes());
  timers.Add(
      poster,
      [&timers, end]() -> std::optional<std::string> {
        const TimeSpan left = end - Globals::GetDateTime();
        // This ends at zero exactly, while the clock of a deal goes on showing zeros for up to a
        // second.
        if (left <= TimeSpan()) return {};
        return timers.TextOf(left.TotalSeconds());
      },
      [] { CohortedInfoHandler::Instance().ClearBounsOffer(); });
}

/// The running deal, if its time is limited.
std::shared_ptr<ContextualOfferInfo> FindDeal(const std::string& key) {
  // The deal has to match the key, be limited in time and still be pending. Callers get null as
  // soon as one of these fails, for example when another deal has become the current one.
  const auto& deal = ContextualOffersHandler::Instance().m_objCurrCInfo;
  const bool isOn = deal && deal->m_sCOfferKey == key && deal->m_eDealType == eDealType::LIMITED_TIME &&
                    deal->Status() == eOfferStatus::PENDING;
  return isOn ? deal : nullptr;
}

void CountDownDeal(OfferTimers& timers, Object& poster, const std::string& key) {
  // Both functions keep the key and not the deal, and look the deal up again on each call. That
  // way a deal that was bought or replaced while the poster stood there ends the countdown.
  timers.Add(
      poster,
      [key]() -> std::optional<std::string> {
        const auto deal = FindDeal(key);
        if (!deal) return {};  // bought from its popup
        return OfferTimers::ClockText(deal->m_lTime - Globals::GetDateTime(), true);
      },
      [key] {
        // Time may have run out, or the deal may be gone already. Only one that is still pending
        // has to be brought up to date in the prefs.
        if (FindDeal(key)) ContextualOffersHandler::Instance().UpdateOfferDataInPrefs();
      });
}

// ---- The poster ----

void ShowQuantity(const PosterFrame& frame, const Pack& pack, int bonus) {
  // The plain quantity and the offer section exclude each other: a bonus of 0 shows the first, and
  // 1 or more shows the second. All texts are filled either way, since the hidden ones aren't
  // seen.
  frame.poster->Need(pack.kind.gradient).SetActive(bonus < 1);
  frame.poster->Need("offer_section").SetActive(bonus > 0);
  frame.SetText("Quantity", std::to_string(pack.quantity));
  frame.SetText("old_qty", std::to_string(pack.quantity));
  frame.SetText("new_qty", std::to_string(pack.quantity + bonus));
  frame.SetText("bonus_qty", "+" + std::to_string(bonus));
  // Widened to 64 bits before multiplying, because a bonus above 21,474,836 times 100 no longer
  // fits an int. The division rounds down: 200 coins with 50 more give 25%, and 1000 with 15 more
  // give 1%. A pack without quantity gives 0 instead of dividing by zero.
  const int64_t percent = pack.quantity > 0 ? int64_t{bonus} * 100 / pack.quantity : 0;
  frame.SetText("more_txt", fmt::format("{}% {}", percent, BaseScreen::GetValueText("more_text")));
}

void ShowCohortedOffer(OfferTimers& timers, const PosterFrame& frame, const PackExtras& extras) {
  const auto offer = CohortedInfoHandler::Instance().m_objCohortedIAPOffer.GetOfferData(extras.cohortedOfferId);
  if (offer && offer->IsLimitedPurchaseOffer()) {
    frame.poster->Need("limit_purchase").SetActive(true);
    // A PurchaseCount() of 2 with a limit of 5 reads "2/5", followed by the localized text.
    frame.SetText("limit_txt", fmt::format("{}/{} {}", offer->PurchaseCount(), offer->limit,
                                           BaseScreen::GetValueText("purchase_limit")));
  }
  CountDownCohortedOffer(timers, *frame.poster, extras);
}

void ShowOtherOffers(OfferTimers& timers, const PosterFrame& frame, const Pack& pack, const PackExtras& extras) {
  if (pack.product.m_bIsOnDiscount) frame.AddTag("discount_tag", pack.product.m_strDiscountText);
  // The incremental offer is only reported here; it has no countdown.
  if (extras.incrementalPayout > 0) {
    Impress("Increamental_Offer", pack, extras.incrementalPayout, UpperGame::GetProgress().tier);
  }
  // Bonus hours come before a contextual deal, so at most one of the two puts a countdown on the
  // poster's single timer label.
  if (extras.timedPayout > 0) {
    CountDownBonusHours(timers, *frame.poster, pack, extras.timedPayout);
    // The bonus of these hours takes the place of a deal for the same pack.
    const std::string deal = PackExtras::FindContextual(pack.product.m_InappID).contextualOfferKey;
    if (!deal.empty() && FindDeal(deal)) ContextualOffersHandler::Instance().UpdateOfferDataInPrefs();
  } else if (!extras.contextualOfferKey.empty()) {
    CountDownDeal(timers, *frame.poster, extras.contextualOfferKey);
  }
}

Object* MakeMoney(InAppScreen& screen, const Pack& pack) {
  PosterFrame frame(pack.kind.frame, pack.kind.art);
  if (!frame) return nullptr;
  const std::string& id = pack.product.m_InappID;
  const int index = pack.product.m_index;
  // Coins and cash share their masks: index 3 takes "store_images/mask_3" for either kind.
  frame.SetPicture("art", PosterFrame::LoadMasked(pack.kind.picture + std::to_string(index),
                                                  "store_images/mask_" + std::to_string(index)));
  frame.SetTitle(BaseScreen::GetValueText(pack.title));

  const PackExtras extras = PackExtras::Find(id);
  ShowQuantity(frame, pack, extras.Total(pack.quantity));
  OfferTimers& timers = OfferTimers::Of(screen);
  // A cohorted offer shuts out the others: such a poster gets no discount tag, no bonus hours and
  // no deal countdown.
  if (!extras.cohortedOfferId.empty()) {
    ShowCohortedOffer(timers, frame, extras);
  } else {
    ShowOtherOffers(timers, frame, pack, extras);
  }
  // The id and the extras are copied into the callback, because it runs long after this call. The
  // purchase thus hands over the same extras from which the quantities on the poster were worked
  // out.
  frame.SetButton(pack.kind.button, index, PriceOfProduct(id), [&screen, id, extras] { screen.Buy(id, extras); });
  return frame.poster;
}

}  // namespace

// The name of the enum value serves as the key of the localized title. The number of coins is
// looked up by product id, whereas a cash pack carries its own quantity.
Object* Posters::Make(InAppScreen& screen, const InAppData::CoinsData& pack) {
  return MakeMoney(screen, {kCoins, pack, NameOf(pack.m_eCoinsItem), InAppData::Instance().getCoin(pack.m_InappID)});
}

Object* Posters::Make(InAppScreen& screen, const InAppData::CashData& pack) {
  return MakeMoney(screen, {kCash, pack, NameOf(pack.m_eCashItem), pack.m_iQuantity});
}
