#include "game/store/offers/pack_extras.h"

#include "game/state/upper_game.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/contextual_offers_handler.h"

PackExtras PackExtras::Find(const std::string& productId) {
  PackExtras extras;
  CohortedInfoHandler& cohorts = CohortedInfoHandler::Instance();
  if (const auto offer = cohorts.m_objCohortedIAPOffer.CheckForValidIAPOffer(productId)) {
    extras.cohortedOfferId = offer->id;
    extras.cohortedBonus = offer->bonusValue;
    return extras;
  }
  // A deal that is offered once is for its popup.
  const auto& deal = ContextualOffersHandler::Instance().m_objCurrCInfo;
  if (!cohorts.IsBonusRunning() && deal && deal->m_eDealType == eDealType::LIMITED_TIME &&
      deal->Status() == eOfferStatus::PENDING) {
    extras = FindContextual(productId);
  }
  extras.incrementalPayout = OfTier(productId);
  const BounsPayout* timed = cohorts.IsBonusRunning() ? cohorts.GetBonusOffers(productId) : nullptr;
  if (timed) extras.timedPayout = timed->bonusValue;
  return extras;
}

int PackExtras::OfTier(const std::string& productId) {
  const auto& payouts = CohortedInfoHandler::Instance().m_dicIncrementalPayout;
  const auto payout = payouts.find(productId);
  if (payout == payouts.end()) return 0;
  const int tier = std::clamp(UpperGame::GetProgress().tier, 0, static_cast<int>(payout->second.size()) - 1);
  return std::max(0, payout->second[tier]);
}

PackExtras PackExtras::FindContextual(const std::string& productId) {
  PackExtras extras;
  const auto& deal = ContextualOffersHandler::Instance().m_objCurrCInfo;
  if (!deal || deal->m_ePackType != ePackType::EXTRA_BONUS_IAP || deal->m_sPackContents != productId) return extras;
  extras.contextualOfferKey = deal->m_sCOfferKey;
  extras.contextualPercent = deal->m_iPackDisc;
  return extras;
}

int PackExtras::Total(int quantity) const {
  const auto contextual = static_cast<int>(int64_t{quantity} * contextualPercent / 100);
  return cohortedBonus + incrementalPayout + timedPayout + contextual;
}
