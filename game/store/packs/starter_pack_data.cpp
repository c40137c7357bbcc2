#include "game/store/packs/starter_pack_data.h"

#include "engine/core/log.h"
#include "game/career/tournament.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"
#include "game/store/packs/pack_items.h"

namespace {

using namespace PlayerPrefData;

constexpr const char* kTable = "starterpack/Starter_pack.txt";
constexpr size_t kFirstItem = 2;
constexpr size_t kFirstPrice = kFirstItem + PackItems::kColumns;

std::string TierName(int tier) { return NameOf(static_cast<eTier>(tier)); }
std::string ExpiredKey(int tier) { return fmt::format("{}_{}", Key_Starter_Pack_Expired, TierName(tier)); }
std::string EndKey(int tier) { return fmt::format("{}_{}_ticks", Key_Starter_Pack_Expire_Time, TierName(tier)); }

StarterPack::IAPPack ReadPrice(const TableLine& line, int value, size_t column) {
  return {value, Globals::ToLower(line.Text(column)), Globals::ToLower(line.Text(column + 1)),
          line.IntOrZero(column + 2)};
}

}  // namespace

// ---- One pack ----

StarterPack::StarterPack(const TableLine& line, const PackItems& items)
    : m_StarterPackId(line.Text(0)),
      Tier(line.Enum<eTier>(1)),
      ItemList(items.Read(line, kFirstItem)),
      m_listIAPPacks{ReadPrice(line, 0, kFirstPrice),
                     ReadPrice(line, line.IntOrZero(kFirstPrice + 3), kFirstPrice + 4)} {}

std::string StarterPack::SaveKey() const {
  return fmt::format("{}_{}", Key_Is_Starter_Pack_Purchased, Globals::ToUpper(m_StarterPackId));
}
bool StarterPack::IsPurchased() const { return CustomPlayerPref::GetInt(SaveKey()) != 0; }
void StarterPack::SetPurchased(bool isPurchased) const {
  CustomPlayerPref::SetInt(SaveKey(), isPurchased ? 1 : 0, true);
}

const StarterPack::IAPPack& StarterPack::GenIAPPack() const {
  return m_listIAPPacks[1].m_iValue <= Globals::UserMaxIAP() ? m_listIAPPacks[1] : m_listIAPPacks[0];
}

const std::string& StarterPack::GetProductId() const {
  const bool isExpired = StarterPackData::Instance().IsStarterPackExpired(static_cast<int>(Tier));
  return isExpired ? GenIAPPack().m_sProductIdStore : GenIAPPack().m_sProductIdMM;
}

bool StarterPack::IsSoldAs(std::string_view productId) const {
  return std::ranges::any_of(m_listIAPPacks, [productId](const IAPPack& price) {
    return Globals::Equals(price.m_sProductIdMM, productId) || Globals::Equals(price.m_sProductIdStore, productId);
  });
}

// ---- The table ----

StarterPackData& StarterPackData::Instance() {
  static StarterPackData instance;
  return instance;
}

StarterPackData::StarterPackData() {
  const std::string text = Utility::GetFileData(kTable).value_or("");
  const std::vector<std::string> lines = Globals::Split(text, '\n');
  const auto marker = std::ranges::find_if(
      lines, [](const std::string& line) { return line.empty() || line.find('#') != std::string::npos; });

  const PackItems items("starterpack");
  const std::string packs = fmt::format("{}", fmt::join(lines.begin(), marker, "\n"));
  ReadTable(kTable, packs, [&](const TableLine& line) {
    const auto pack = std::make_shared<StarterPack>(line, items);
    if (std::ranges::any_of(m_StaterPackList,
                            [&](const PackPtr& other) { return other->m_StarterPackId == pack->m_StarterPackId; })) {
      throw std::runtime_error("there is a pack " + pack->m_StarterPackId + " already");
    }
    m_StaterPackList.push_back(pack);
  });
  try {
    if (lines.end() - marker < 2) throw std::runtime_error("no line says for how many days the packs are new");
    m_expireDays = TableLine(marker[1]).Short(1);
  } catch (const std::exception& error) {
    LogError("{}: {}", kTable, error.what());
  }
}

std::vector<StarterPackData::PackPtr> StarterPackData::GetStarterPacksForTier(int tier) const {
  std::vector<PackPtr> packs = m_StaterPackList;
  std::erase_if(packs, [tier](const PackPtr& pack) { return static_cast<int>(pack->Tier) != tier; });
  return packs;
}

std::vector<StarterPackData::PackPtr> StarterPackData::GetStarterPacksForStore(int tier) const {
  std::vector<PackPtr> packs = GetStarterPacksForTier(tier);
  if (!IsStarterPackExpired(tier) && Globals::BYORTutorialModeActive) packs.clear();
  for (int lower = 0; lower < tier; ++lower) {
    if (!IsStarterPackExpired(lower)) continue;
    for (const PackPtr& pack : GetStarterPacksForTier(lower)) packs.push_back(pack);
  }
  return packs;
}

int StarterPackData::GetStarterPackIndexForProductId(std::string_view productId) const {
  const auto found =
      std::ranges::find_if(m_StaterPackList, [&](const PackPtr& pack) { return pack->IsSoldAs(productId); });
  if (found != m_StaterPackList.end()) return static_cast<int>(found - m_StaterPackList.begin());
  LogError("There is no starter pack {}", productId);
  return -1;
}

StarterPackData::PackPtr StarterPackData::GetStarterPackForProductId(std::string_view productId) const {
  const int index = GetStarterPackIndexForProductId(productId);
  return index < 0 ? nullptr : m_StaterPackList[static_cast<size_t>(index)];
}

bool StarterPackData::IsAllStarterPackPurchasedForMenu(int tier) const {
  return std::ranges::all_of(GetStarterPacksForTier(tier), [](const PackPtr& pack) { return pack->IsPurchased(); });
}

// ---- The time of a tier ----

bool StarterPackData::IsStarterPackExpired(int tier) const { return CustomPlayerPref::GetInt(ExpiredKey(tier)) != 0; }
void StarterPackData::SetStarterPackExpired(int tier) const { CustomPlayerPref::SetInt(ExpiredKey(tier), 1, true); }

bool StarterPackData::AreSoldInMenus() const {
  const int tier = Tournament::Instance().CurrentProgressedTier();
  if (!IsStarterPackExpired(tier) && IsAllStarterPackPurchasedForMenu(tier)) SetStarterPackExpired(tier);
  return !IsStarterPackExpired(tier);
}

TimeSpan StarterPackData::UpdateStarterPackTimer() const {
  const int tier = Tournament::Instance().CurrentProgressedTier();
  const DateTime now = Globals::GetDateTime_NoPlugin();
  const DateTime latest = now.AddDays(m_expireDays);
  const std::optional<DateTime> end = CustomPlayerPref::GetTime(EndKey(tier));
  const bool isClockBack = end && *end > latest;
  if (!CustomPlayerPref::HasKey(EndKey(tier)) || isClockBack) CustomPlayerPref::SetTime(EndKey(tier), latest);
  const TimeSpan left = CustomPlayerPref::GetTime(EndKey(tier)).value_or(DateTime()) - now;
  if (left <= TimeSpan() && !IsStarterPackExpired(tier)) SetStarterPackExpired(tier);
  return left;
}

std::string StarterPackData::TimeLeftText() const {
  const double seconds = UpdateStarterPackTimer().TotalSeconds();
  return seconds < 0 ? "00:00" : Utility::GetTimeRemainingText(seconds);
}
