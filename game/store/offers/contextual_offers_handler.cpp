#include "game/store/offers/contextual_offers_handler.h"

#include "engine/storage/preferences.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"

namespace {

using namespace PlayerPrefData;

constexpr const char* kDefines = "contextualoffers/contextual_defines.txt";
constexpr const char* kOffers = "contextualoffers/contextual_offers.txt";

}  // namespace

ContextualOffersHandler& ContextualOffersHandler::Instance() {
  static ContextualOffersHandler instance;
  return UpToDate(instance, &ContextualOffersHandler::ReadData);
}

// ---- The kind of player ----

void ContextualOffersHandler::ReadDefines() {
  m_countries = {};
  ReadTable(kDefines, [this](const TableLine& line) {
    const auto isFor = [&line](std::string_view name) { return line.Text(0).find(name) != std::string::npos; };
    if (isFor("WHALE")) {
      m_iWhaleIAP = line.Int(1);
    } else if (isFor("DOLPHIN")) {
      m_iDolphinIAP = line.Int(1);
    } else if (isFor("MINNOW")) {
      m_iMinnowIAP = line.Int(1);
    } else {
      size_t tier = 0;
      while (tier < m_countries.size() && !isFor(NameOf(static_cast<eMarketTier>(tier)))) ++tier;
      if (tier == m_countries.size()) throw std::runtime_error(line.Text(0) + " has no countries of its own");
      for (size_t i = 1; i < line.Count(); ++i) m_countries[tier].push_back(Globals::ToUpper(line.Text(i)));
    }
  });
}

void ContextualOffersHandler::UpdateUserTypeAndMarketTier() {
  const int spent = Globals::UserSpentMoney();
  Globals::m_eUserType = spent >= m_iWhaleIAP     ? eUserType::WHALE
                         : spent >= m_iDolphinIAP ? eUserType::DOLPHIN
                         : spent >= m_iMinnowIAP  ? eUserType::MINNOW
                                                  : eUserType::NPU;

  Globals::m_eUserMarketTier = eMarketTier::TIER_1;
  const std::string country = Preferences::Shared().GetString(Key_Country);
  if (Globals::IsNullorEmpty(country)) return;
  Globals::m_sDeviceCountry = country;
  Globals::m_eUserMarketTier = eMarketTier::ROW;
  for (size_t tier = 0; tier < m_countries.size(); ++tier) {
    if (std::ranges::count(m_countries[tier], Globals::ToUpper(country))) {
      Globals::m_eUserMarketTier = static_cast<eMarketTier>(tier);
    }
  }
}

// ---- Deals ----

void ContextualOffersHandler::ReadData() {
  ReadDefines();
  UpdateUserTypeAndMarketTier();
  m_lstContextualOffers.clear();
  m_objCurrCInfo = nullptr;
  m_bIsAnyOfferRunning = false;
  ReadTable(kOffers, [this](const TableLine& line) {
    const auto offer = std::make_shared<ContextualOfferInfo>(line);
    if (std::ranges::any_of(m_lstContextualOffers,
                            [&](const auto& o) { return o->m_sCOfferKey == offer->m_sCOfferKey; })) {
      throw std::runtime_error("there is an offer " + offer->m_sCOfferKey + " already");
    }
    m_lstContextualOffers.push_back(offer);
    if (offer->Status() == eOfferStatus::PENDING) Restore(offer);
  });
}

void ContextualOffersHandler::Restore(const std::shared_ptr<ContextualOfferInfo>& offer) {
  // A save from the server may hold the deal of the player's other device: its price would be wrong for this one.
  const std::string saved = CustomPlayerPref::GetString(key_COfferKey);
  if (!saved.empty() && saved != offer->m_sCOfferKey) return offer->SetStatus(eOfferStatus::OVER);
  m_bIsAnyOfferRunning = true;
  m_objCurrCInfo = offer;
  // Without a readable end it has passed.
  offer->m_lTime = CustomPlayerPref::GetTime(key_COfferTimer).value_or(DateTime());
  const std::vector<std::string> pack = Globals::Split(CustomPlayerPref::GetString(key_COfferPackData), '|');
  if (pack.size() >= 2) {
    offer->m_sPackContents = pack[0];
    offer->m_iPackOriginalCost = Globals::ConvertToInt(pack[1]);
  }
  const bool hasLeague = offer->m_sPackContents.find('-') != std::string::npos;
  if (offer->m_ePackType == ePackType::SINGLE_ROBOT ||
      (offer->m_ePackType == ePackType::MULTIPLE_ROBOTS && !hasLeague)) {
    offer->UpdatePackOfRobots();
  }
}

std::vector<std::shared_ptr<ContextualOfferInfo>> ContextualOffersHandler::GetAvailableOffers(
    ePlacement placement, std::optional<eConditionType> primary) const {
  std::vector<std::shared_ptr<ContextualOfferInfo>> offers = m_lstContextualOffers;
  std::erase_if(offers, [&](const auto& offer) {
    return offer->m_ePlacement != placement || offer->m_eUser != Globals::m_eUserType ||
           offer->m_eMarketTier != Globals::m_eUserMarketTier || (primary && offer->m_ePrimaryCondition != *primary);
  });
  return offers;
}

std::shared_ptr<ContextualOfferInfo> ContextualOffersHandler::IsOfferAvailable(ePlacement placement,
                                                                               std::optional<eConditionType> primary) {
  if (Globals::BYORTutorialModeActive || m_bIsAnyOfferRunning) return nullptr;
  for (const auto& offer : GetAvailableOffers(placement, primary)) {
    if (!offer->m_bIsOfferAvailable || offer->Status() != eOfferStatus::NOT_STARTED || !offer->IsOfferActive())
      continue;
    m_bIsAnyOfferRunning = true;
    m_objCurrCInfo = offer;
    Begin(*offer);
    return offer;
  }
  return nullptr;
}

void ContextualOffersHandler::Begin(ContextualOfferInfo& offer) {
  const Preferences::Hold together(Preferences::Shared());
  if (offer.m_eDealType == eDealType::LIMITED_TIME) {
    offer.SetStatus(eOfferStatus::PENDING);
    offer.m_lTime = Globals::GetDateTime().AddMinutes(static_cast<double>(offer.m_lDuration));
    CustomPlayerPref::SetString(key_COfferKey, offer.m_sCOfferKey, true);
    CustomPlayerPref::SetTime(key_COfferTimer, offer.m_lTime);
    CustomPlayerPref::SetString(key_COfferPackData,
                                fmt::format("{}|{}", offer.m_sPackContents, offer.m_iPackOriginalCost), true);
  }
  if (offer.m_ePrimaryCondition == eConditionType::WALLET_BALANCE) {
    CustomPlayerPref::SetInt(Key_WalletOfferTriggeredSession, Globals::UserSessions, true);
  }
}

void ContextualOffersHandler::UpdateOfferDataInPrefs() {
  if (!m_objCurrCInfo) return;
  const Preferences::Hold together(Preferences::Shared());
  CustomPlayerPref::SetString(key_COfferTimer, "0", true);
  CustomPlayerPref::SetString(key_COfferPackData, "Dynamic|0", true);
  m_objCurrCInfo->SetStatus(eOfferStatus::OVER);
  m_objCurrCInfo = nullptr;
  m_bIsAnyOfferRunning = false;
}

std::optional<DateTime> ContextualOffersHandler::GetEndOfOffer() const {
  if (!m_bIsAnyOfferRunning || !m_objCurrCInfo || m_objCurrCInfo->m_eDealType != eDealType::LIMITED_TIME) return {};
  return m_objCurrCInfo->m_lTime;
}

std::shared_ptr<ContextualOfferInfo> ContextualOffersHandler::RegesterOfferInPushNotification() {
  UpdateUserTypeAndMarketTier();
  if (m_bIsAnyOfferRunning) return nullptr;
  const auto found = std::ranges::find_if(m_lstContextualOffers, [](const auto& offer) {
    return offer->m_bIsPushNoteEnabled && offer->m_bIsOfferAvailable &&
           offer->m_ePackType == ePackType::EXTRA_BONUS_IAP &&
           offer->m_ePrimaryCondition == eConditionType::USER_SESSION && offer->Status() == eOfferStatus::NOT_STARTED &&
           offer->m_eMarketTier == Globals::m_eUserMarketTier &&
           Globals::ConvertToInt(offer->m_sPrimaryParam) == Globals::UserSessions + 1;
  });
  return found == m_lstContextualOffers.end() ? nullptr : *found;
}

bool ContextualOffersHandler::IsAnyLegendOfferRunning(std::string_view robotName) const {
  return m_objCurrCInfo &&
         (m_objCurrCInfo->m_ePackType == ePackType::MULTIPLE_ROBOTS ||
          m_objCurrCInfo->m_ePackType == ePackType::SINGLE_ROBOT) &&
         m_objCurrCInfo->m_sPackContents.find(robotName) != std::string::npos;
}

void ContextualOffersHandler::SetOffer(std::string_view key) {
  const auto found =
      std::ranges::find_if(m_lstContextualOffers, [&](const auto& offer) { return offer->m_sCOfferKey == key; });
  if (found != m_lstContextualOffers.end()) m_objCurrCInfo = *found;
}
