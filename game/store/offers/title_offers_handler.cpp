#include "game/store/offers/title_offers_handler.h"

#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_level.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"
#include "game/state/table_lines.h"
#include "game/store/offers/cash_sale.h"
#include "game/store/offers/offered_pack.h"

namespace {

using namespace PlayerPrefData;

constexpr size_t kWeeks = 10;

void Read(const std::string& name, const std::function<void(const TableLine&)>& read) {
  ReadTable("title_offers/" + name + ".txt", read);
}

bool IsWorthIt(const TitleOfferInfo& offer) {
  if (offer.m_eRewardType == TitleOfferType::IAP_PACK) return OfferedPack::Find(offer).has_value();
  const auto sale = CashSale::Find(offer);
  return sale && sale->IsOn();
}

}  // namespace

TitleOffersHandler& TitleOffersHandler::Instance() {
  static TitleOffersHandler instance;
  return instance;
}

TitleOffersHandler::TitleOffersHandler() {
  ReadRewards();
  ReadPriorities();
  for (size_t type = 0; type < m_offers.size(); ++type) ReadOffers(static_cast<eUserType>(type));
}

void TitleOffersHandler::ReadRewards() {
  Read("rewards", [this](const TableLine& line) {
    const TitleOfferInfo offer{line.EnumInAnyCase<TitleOfferType>(1), line.Text(2), Discounts(line, 3)};
    if (!m_dictTitleRewards.emplace(Globals::ToUpper(line.Text(0)), offer).second) {
      throw std::runtime_error("there is a deal " + line.Text(0) + " already");
    }
  });
}

void TitleOffersHandler::ReadPriorities() {
  Read("offer_priorities", [this](const TableLine& line) {
    std::vector<TitleOfferType> types;
    for (size_t i = 1; i < line.Count(); ++i) {
      if (!line.Text(i).empty()) types.push_back(line.EnumInAnyCase<TitleOfferType>(i));
    }
    m_dictRewardTypesToAutoShow[line.EnumInAnyCase<eUserType>(0)] = types;
  });
}

void TitleOffersHandler::ReadOffers(eUserType type) {
  std::vector<TitleOffers>& offers = m_offers[static_cast<size_t>(type)];
  Read(Globals::ToLower(NameOf(type)) + "_offers", [&offers](const TableLine& line) {
    TitleOffers row{line.IntOrZero(0), {}};
    for (size_t i = 1; i < line.Count(); ++i) row.m_listRewards.push_back(Globals::ToUpper(line.Text(i)));
    if (row.m_iLevel != -1) offers.push_back(row);
  });
  std::ranges::stable_sort(offers, std::greater(), &TitleOffers::m_iLevel);
}

// ---- This week ----

void TitleOffersHandler::UpdateTitleOfferTime() {
  if (!CustomPlayerPref::GetTime(Key_TitleOfferTime)) {
    CustomPlayerPref::SetTime(Key_TitleOfferTime, Globals::GetDateTime());
  }
}

size_t TitleOffersHandler::GetWeek() {
  UpdateTitleOfferTime();
  const DateTime start = CustomPlayerPref::GetTime(Key_TitleOfferTime).value_or(Globals::GetDateTime());
  const auto week = static_cast<size_t>(std::max(0, (Globals::GetDateTime() - start).Days() / 7));
  return week < kWeeks ? week : 0;  // and there it stays
}

std::vector<std::string> TitleOffersHandler::GetKeys() const {
  const auto type = static_cast<size_t>(Globals::m_eUserType);
  const std::vector<TitleOffers>& offers = m_offers[type < m_offers.size() ? type : 0];
  const int level = UserLevel::Instance().CurrentLevel();
  const auto row = std::ranges::find_if(offers, [level](const TitleOffers& o) { return o.m_iLevel <= level; });
  const size_t week = GetWeek();
  if (row == offers.end() || week >= row->m_listRewards.size()) return {};
  return Globals::Split(row->m_listRewards[week], '-');
}

std::vector<TitleOfferInfo> TitleOffersHandler::GetOffersList() {
  std::vector<TitleOfferInfo> offers;
  m_listAutoShowIndexes.clear();
  const std::vector<TitleOfferType>& autoShown = m_dictRewardTypesToAutoShow[Globals::m_eUserType];
  for (const std::string& key : GetKeys()) {
    const auto offer = m_dictTitleRewards.find(key);
    if (offer == m_dictTitleRewards.end() || !IsWorthIt(offer->second)) continue;
    if (std::ranges::count(autoShown, offer->second.m_eRewardType)) {
      m_listAutoShowIndexes.push_back(static_cast<int>(offers.size()));
    }
    offers.push_back(offer->second);
  }
  return offers;
}

// ---- Opening by themselves ----

bool TitleOffersHandler::IsValidToAutoShow() const {
  const std::optional<DateTime> next = CustomPlayerPref::GetTime(Key_TitleOfferAutoShowTime);
  return !next || *next <= Globals::GetDateTime();
}

void TitleOffersHandler::UpdateTitleofferAutoOpenTime() const {
  CustomPlayerPref::SetTime(Key_TitleOfferAutoShowTime,
                            Globals::GetDateTime().AddHours(Globals::TITLEOFFER_COOLING_TIME_IN_HOURS));
}
