#include "game/store/offers/offered_pack.h"

#include "game/state/catalogue/in_app_data.h"
#include "game/state/labels/globals_text.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/title_offers_handler.h"

namespace {

/// The first that contains the text.
template <class Pack>
const Pack* FindPack(const std::vector<Pack>& packs, const std::string& text) {
  const auto found =
      std::ranges::find_if(packs, [&](const Pack& pack) { return pack.m_InappID.find(text) != std::string::npos; });
  return text.empty() || found == packs.end() ? nullptr : &*found;
}

}  // namespace

std::optional<OfferedPack> OfferedPack::Find(const TitleOfferInfo& offer) {
  if (offer.m_eRewardType != TitleOfferType::IAP_PACK) return {};
  const InAppData& store = InAppData::Instance();
  OfferedPack pack{.productId = offer.m_sRewardVal, .percent = offer.m_arrDisc.ForPlayer()};
  if (const InAppData::CashData* cash = FindPack(store.m_CashDataList, pack.productId)) {
    pack.isCash = true;
    pack.title = NameOf(cash->m_eCashItem);
    pack.picture = fmt::format("store_images/cash_{}", cash->m_index);
    pack.quantity = cash->m_iQuantity;
  } else if (const InAppData::CoinsData* coins = FindPack(store.m_CoinsDataList, pack.productId)) {
    pack.title = NameOf(coins->m_eCoinsItem);
    pack.picture = fmt::format("store_images/coins_{}", coins->m_index);
    pack.quantity = store.getCoin(coins->m_InappID);
  } else {
    return {};
  }
  pack.extras = PackExtras::Find(pack.productId);
  pack.quantity += pack.extras.incrementalPayout;  // the store gives it without any offer
  return pack;
}

std::shared_ptr<CohortedIapOfferData> OfferedPack::CohortedOffer() const {
  return CohortedInfoHandler::Instance().m_objCohortedIAPOffer.GetOfferData(extras.cohortedOfferId);
}

int OfferedPack::Bonus() const {
  return extras.cohortedOfferId.empty() ? static_cast<int>(int64_t{quantity} * percent / 100) : extras.cohortedBonus;
}

int OfferedPack::BonusPercent() const {
  if (extras.cohortedOfferId.empty()) return percent;
  return quantity > 0 ? static_cast<int>(int64_t{extras.cohortedBonus} * 100 / quantity) : 0;
}
