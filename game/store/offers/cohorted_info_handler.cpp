#include "game/store/offers/cohorted_info_handler.h"

#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"
#include "game/store/ministore_info.h"

namespace {

void Read(const std::string& name, const std::function<void(const TableLine&)>& read) {
  ReadTable("cohorted_data/" + name, read);
}

/// "20.30"
TimeSpan ReadTimeOfDay(const std::string& text) {
  const TableLine time(text, 0, '.');
  const int hour = time.Int(0), minute = time.Int(1);
  if (hour < 0 || hour > 23 || minute < 0 || minute > 59) throw std::runtime_error("\"" + text + "\" is no time");
  return TimeSpan::Minutes(hour * 60 + minute);
}

}  // namespace

CohortedInfoHandler& CohortedInfoHandler::Instance() {
  static CohortedInfoHandler instance;
  return UpToDate(instance, &CohortedInfoHandler::ReadSave);
}

// ---- Tables ----

CohortedInfoHandler::CohortedInfoHandler() {
  ReadIAPReqRange();
  ReadMostPopularPacksData();
  ReadCohortedVariables();
  ReadIncrementalPayoutData();
  ReadBonusPayoutData();
  ReadSave();
}

void CohortedInfoHandler::ReadIAPReqRange() {
  Read("iap_range.txt", [this](const TableLine& line) {
    const std::string& product = line.Text(0);
    const auto& prices = CMinistoreInfo::Instance().m_dictWeightage;
    const auto price = prices.find(product);
    if (price == prices.end()) throw std::runtime_error("inapp_data/weightage.txt has no price for " + product);
    const bool isCoins = product.find("grind") != std::string::npos;
    m_lstIAPRangeInfo.push_back(
        {product, isCoins ? eCostType::SILVER : eCostType::GOLD, line.Int(1), line.Int(2), price->second});
  });
}

void CohortedInfoHandler::ReadMostPopularPacksData() {
  Read("most_popular.txt", [this](const TableLine& line) {
    m_lstMostPopularPacks.push_back({line.EnumInAnyCase<eUserType>(0), line.Int(1), line.EnumInAnyCase<eCOfferType>(2),
                                     line.Text(3), line.EnumInAnyCase<eCostType>(4)});
  });
}

void CohortedInfoHandler::ReadCohortedVariables() {
  // They are found by the numbers of their lines.
  Read("cohorted_variables.txt", [this](const TableLine& line) {
    switch (line.Number() - 1) {
      case 1:
        m_bonusWindow.reset();
        if (!Globals::Equals(line.Text(0), "none")) {
          m_bonusWindow = Window{ReadTimeOfDay(line.Text(0)), ReadTimeOfDay(line.Text(1))};
        }
        break;
      case 4:
        for (size_t i = 0; i < std::min(line.Count(), m_arrReqSessions.size()); ++i) m_arrReqSessions[i] = line.Int(i);
        break;
      case 8:
        m_objSBPackInfo = SilverBonusPackInfo{.m_iReqSessions = line.Int(1),
                                              .m_lDuration = line.Long(2),
                                              .m_iQuantity = line.Int(3),
                                              .m_sProductID = line.Text(4)};
        break;
    }
  });
}

void CohortedInfoHandler::ReadIncrementalPayoutData() {
  Read("incremental_payout.txt", [this](const TableLine& line) {
    std::array<int, 5> extra = {};
    for (size_t tier = 0; tier < extra.size(); ++tier) extra[tier] = line.Int(1 + tier);
    if (!m_dicIncrementalPayout.emplace(line.Text(0), extra).second) {
      throw std::runtime_error(line.Text(0) + " is there already");
    }
  });
}

void CohortedInfoHandler::ReadBonusPayoutData() {
  Read("bonus_payout.txt", [this](const TableLine& line) {
    const auto type = line.EnumInAnyCase<eUserType>(0);
    for (const size_t column : {size_t{1}, size_t{3}}) {
      const std::string& product = line.Text(column);
      if (Globals::Equals(product, "none")) continue;
      const auto isSame = [&](const BounsPayout& other) {
        return other.userType == type && other.productId == product;
      };
      if (std::ranges::any_of(m_bonusPayouts, isSame)) throw std::runtime_error(product + " is there already");
      m_bonusPayouts.push_back({type, product, line.Int(column + 1)});
    }
  });
}

void CohortedInfoHandler::UpdateCohortedUserType() { userType = Globals::m_eUserType; }

void CohortedInfoHandler::ReadSave() {
  UpdateCohortedUserType();
  m_objCurrMPPackInfo = nullptr;
  if (m_objSBPackInfo) {
    const std::optional<DateTime> end = CustomPlayerPref::GetTime(PlayerPrefData::key_SilverBonusOfferData);
    m_objSBPackInfo->m_lTime = end.value_or(DateTime());
    m_objSBPackInfo->m_eOfferStatus = !end                             ? eOfferStatus::NOT_STARTED
                                      : *end <= Globals::GetDateTime() ? eOfferStatus::OVER
                                                                       : eOfferStatus::PENDING;
  }
  ClearBounsOffer();
  if (CheckForBonusOfferTime()) CreateBonusOffers(userType);
  m_objCohortedIAPOffer.ReadIAPCohortedOfferData();
}

// ---- The bonus of some hours ----

std::optional<DateTime> CohortedInfoHandler::CheckForBonusOfferTime() const {
  const DateTime now = Globals::GetDateTime();
  if (!m_bonusWindow || now.TimeOfDay() < m_bonusWindow->start || now.TimeOfDay() > m_bonusWindow->end) return {};
  return now.Date() + m_bonusWindow->end;
}

void CohortedInfoHandler::CreateBonusOffers(eUserType type) {
  m_lstBonusOffers = m_bonusPayouts;
  std::erase_if(m_lstBonusOffers, [type](const BounsPayout& payout) { return payout.userType != type; });
}

const BounsPayout* CohortedInfoHandler::GetBonusOffers(std::string_view productId) const {
  const auto found = std::ranges::find(m_lstBonusOffers, productId, &BounsPayout::productId);
  return found == m_lstBonusOffers.end() ? nullptr : &*found;
}

// ---- The silver bonus ----

SilverBonusPackInfo* CohortedInfoHandler::IsSilverBonusPackAvailable(bool checkOnly) {
  if (!m_objSBPackInfo || Globals::m_eUserType != eUserType::NPU) return nullptr;
  SilverBonusPackInfo& pack = *m_objSBPackInfo;
  if (pack.m_eOfferStatus == eOfferStatus::PENDING && pack.m_lTime < Globals::GetDateTime()) {
    pack.m_eOfferStatus = eOfferStatus::OVER;  // while the store, which shows its time, was closed
  }
  if (Globals::UserSessions < pack.m_iReqSessions || pack.m_eOfferStatus == eOfferStatus::OVER) return nullptr;
  if (pack.m_eOfferStatus == eOfferStatus::NOT_STARTED && !checkOnly) {
    pack.m_eOfferStatus = eOfferStatus::PENDING;
    pack.m_lTime = Globals::GetDateTime().AddMinutes(static_cast<double>(pack.m_lDuration));
    CustomPlayerPref::SetTime(PlayerPrefData::key_SilverBonusOfferData, pack.m_lTime);
  }
  return &pack;
}

bool CohortedInfoHandler::IsAnyOfferRunningInStore() {
  return !Globals::BYORTutorialModeActive &&
         (CheckForBonusOfferTime() || m_objCurrMPPackInfo || IsSilverBonusPackAvailable(true));
}
