#include "game/store/offers/cohorted_iap_offer.h"

#include "engine/storage/preferences.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_enum.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

constexpr const char* kTable = "cohorted_data/cohorted_offers.txt";
constexpr const char* kOfferList = "COH_OFF_LIST";
constexpr const char* kSeparator = "^0;";

std::string KeyOf(const std::string& offerId) { return "COH_OFF_" + offerId; }

}  // namespace

Range::Range(const std::string& text) {
  const TableLine numbers(text, 0, '_');
  _min = numbers.Int(0);
  if (numbers.Count() > 1) _max = numbers.Int(1);
}

bool Range::IsValid(int value) const { return _min == -1 || (value >= _min && (_max == -1 || value < _max)); }

// ---- One offer ----

CohortedIapOfferData::CohortedIapOfferData(const TableLine& line)
    : id(line.Text(0)),
      productId(line.Text(1)),
      spent(line.Text(2)),
      session(line.Text(3)),
      startTime(line.Long(4)),
      endTime(line.Long(5)),
      visibilityTime(line.Float(6)),
      limit(line.Int(7)),
      bonusValue(line.Int(8)),
      installedDayDiff(line.Count() > 9 ? std::max(0.0f, line.Float(9)) : 0) {
  Load();
}

void CohortedIapOfferData::Load() {
  const std::vector<std::string> fields = Globals::Split(CustomPlayerPref::GetString(KeyOf(id)), kSeparator);
  if (fields.size() < 3) return;
  _status = SavedEnum(Globals::ConvertToInt(fields[0]), eIAPOfferStatus::EXPIRED);
  _purchaseCount = Globals::ConvertToInt(fields[1]);
  _expiryTimeStamp = Globals::ConvertToLong(fields[2]);
}
void CohortedIapOfferData::Save() const {
  std::string fields;
  for (const int64_t field : {int64_t{static_cast<int>(_status)}, int64_t{_purchaseCount}, _expiryTimeStamp}) {
    fields += std::to_string(field) + kSeparator;
  }
  CustomPlayerPref::SetString(KeyOf(id), fields, true);
}
void CohortedIapOfferData::Clear(const std::string& id) {
  if (CustomPlayerPref::HasKey(KeyOf(id))) CustomPlayerPref::DeleteKey(KeyOf(id));
}

void CohortedIapOfferData::SetStatus(eIAPOfferStatus status) {
  const eIAPOfferStatus previous = std::exchange(_status, status);
  if (previous != status && status != eIAPOfferStatus::NOTSTARTED) OnIapOfferStatusChangedEvent(*this, previous);
}

void CohortedIapOfferData::OnPurchase() {
  if (_status != eIAPOfferStatus::RUNNING || !IsLimitedPurchaseOffer()) return;
  const Preferences::Hold together(Preferences::Shared());
  if (++_purchaseCount >= limit) {
    _purchaseCount = limit;
    SetStatus(eIAPOfferStatus::LIMITREACHED);
  }
  Save();
}

int64_t CohortedIapOfferData::GetRemainingTime() const { return _expiryTimeStamp - Globals::TimeInSeconds(); }

bool CohortedIapOfferData::IsOfferTimeExpired() {
  if (Globals::TimeInSeconds() < endTime) return false;
  if (_status != eIAPOfferStatus::NOTSTARTED) SetStatus(eIAPOfferStatus::EXPIRED);
  return true;
}

bool CohortedIapOfferData::IsOfferVisibilityOn() {
  const bool hasBegun = _status != eIAPOfferStatus::NOTSTARTED && _status != eIAPOfferStatus::EXPIRED;
  if (!hasBegun || !IsVisibilityTimeOffer() || GetRemainingTime() > 0) return true;
  SetStatus(eIAPOfferStatus::VISIBILITY_OFF);
  return false;
}

bool CohortedIapOfferData::IsOfferValidInTime() const {
  const int64_t now = Globals::TimeInSeconds();
  return startTime <= now && now < endTime;
}

bool CohortedIapOfferData::IsValidForInstalledDate() const {
  const std::string installed = CustomPlayerPref::GetString(PlayerPrefData::Key_InstalledDate);
  const int64_t now = Globals::TimeInSeconds();
  const int64_t then = installed.empty() ? now : Globals::ConvertToLong(installed);
  constexpr double kDay = 86'400;
  return installedDayDiff * kDay <= static_cast<double>(now - then);
}

void CohortedIapOfferData::SetExpiryTimer() {
  if (!IsVisibilityTimeOffer()) return;
  _expiryTimeStamp = std::min(Globals::TimeInSeconds() + static_cast<int64_t>(visibilityTime * 3600), endTime);
}

// ---- All of them ----

CohortedIAPOffer::CohortedIAPOffer() {
  CohortedIapOfferData::OnIapOfferStatusChangedEvent.Add(this, &CohortedIAPOffer::OnIapOfferStatusChanged);
}
CohortedIAPOffer::~CohortedIAPOffer() {
  CohortedIapOfferData::OnIapOfferStatusChangedEvent.Remove(this, &CohortedIAPOffer::OnIapOfferStatusChanged);
}

void CohortedIAPOffer::ReadIAPCohortedOfferData() {
  m_offers.clear();
  m_dictActiveCohortedOffer.clear();
  ReadTable(kTable, [this](const TableLine& line) {
    const auto offer = std::make_shared<CohortedIapOfferData>(line);
    if (GetOfferData(offer->id)) throw std::runtime_error("there is an offer " + offer->id + " already");
    m_offers.push_back(offer);
  });
  SavedOfferIds = Globals::Split(CustomPlayerPref::GetString(kOfferList), '|');
  std::erase(SavedOfferIds, "");
  if (!SavedOfferIds.empty()) ClearExpiredOffersFromPrefs();
}

void CohortedIAPOffer::ClearExpiredOffersFromPrefs() {
  const Preferences::Hold together(Preferences::Shared());
  std::erase_if(SavedOfferIds, [this](const std::string& id) {
    const Offer offer = GetOfferData(id);
    if (offer && offer->Status() != eIAPOfferStatus::EXPIRED) return false;
    CohortedIapOfferData::Clear(id);
    return true;
  });
  SaveOfferList();
}

void CohortedIAPOffer::SaveOfferList() const {
  CustomPlayerPref::SetString(kOfferList, fmt::format("{}", fmt::join(SavedOfferIds, "|")), true);
}

void CohortedIAPOffer::SaveCohortedOfferData(const CohortedIapOfferData& offer) {
  const Preferences::Hold together(Preferences::Shared());
  if (!std::ranges::count(SavedOfferIds, offer.id)) SavedOfferIds.push_back(offer.id);
  SaveOfferList();
  offer.Save();
}

CohortedIAPOffer::Offer CohortedIAPOffer::CheckForValidIAPOffer(const std::string& productId) {
  // The tests change the status, so their order counts.
  const auto isValid = [](CohortedIapOfferData& offer) {
    using enum eIAPOfferStatus;
    return !offer.IsOfferTimeExpired() && offer.IsValidForInstalledDate() &&
           (offer.Status() == NOTSTARTED || offer.Status() == RUNNING) && offer.IsOfferVisibilityOn() &&
           offer.IsOfferValidInTime() && offer.spent.IsValid(Globals::UserSpentMoney()) &&
           offer.session.IsValid(Globals::UserSessions);
  };
  if (Utility::CheckInternetConnection()) {
    for (const Offer& offer : m_offers) {
      if (offer->productId != productId || !isValid(*offer)) continue;
      offer->SetStatus(eIAPOfferStatus::RUNNING);
      m_dictActiveCohortedOffer[productId] = offer;
      return offer;
    }
  }
  // Else a purchase would go by an offer that the store no longer shows.
  m_dictActiveCohortedOffer.erase(productId);
  return nullptr;
}

bool CohortedIAPOffer::IsPurchaseble(const CohortedIapOfferData& offer) {
  return offer.Status() == eIAPOfferStatus::RUNNING && offer.spent.IsValid(Globals::UserSpentMoney()) &&
         offer.session.IsValid(Globals::UserSessions);
}

CohortedIAPOffer::Offer CohortedIAPOffer::GetCohortedIapOffer(const std::string& productId,
                                                              const std::string& offerId) const {
  const Offer offer = GetOfferData(offerId);
  return offer && offer->productId == productId ? offer : nullptr;
}
CohortedIAPOffer::Offer CohortedIAPOffer::GetOfferData(const std::string& offerId) const {
  const auto found = std::ranges::find_if(m_offers, [&](const Offer& offer) { return offer->id == offerId; });
  return found == m_offers.end() ? nullptr : *found;
}

void CohortedIAPOffer::OnIapOfferStatusChanged(CohortedIapOfferData& offer, eIAPOfferStatus previous) {
  using enum eIAPOfferStatus;
  if (offer.Status() == RUNNING) {
    if (previous != NOTSTARTED) return;
    offer.SetExpiryTimer();
    SaveCohortedOfferData(offer);
    return;
  }
  offer.Save();
  const auto active = m_dictActiveCohortedOffer.find(offer.productId);
  if (active != m_dictActiveCohortedOffer.end() && active->second->id == offer.id) {
    m_dictActiveCohortedOffer.erase(active);
  }
}
