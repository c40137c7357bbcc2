#include "game/store/packs/featured_offer_manager.h"

#include <numeric>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_level.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"
#include "game/state/table_lines.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/starter_pack_data.h"

namespace {

using PlayerPrefData::Key_FeaturedOfferAutoShowTime;

constexpr const char* kTable = "FeaturedOffer/FeaturedOfferConfig_v4.txt";
constexpr size_t kFirstPack = 6;

bool IsPriceGroup(const std::string& id) { return id.find('$') != std::string::npos; }

float SumOfWeights(const std::vector<cFeaturePack>& packs) {
  return std::accumulate(packs.begin(), packs.end(), 0.0f,
                         [](float sum, const cFeaturePack& pack) { return sum + pack.probability; });
}

/// The product for the id of a pack; the label of a price group stays as it is. Nothing for what is neither.
std::optional<std::string> ReadProduct(const std::string& id) {
  const CustomPackData& packs = CustomPackData::Instance();
  if (!IsPriceGroup(id)) {
    const int index = packs.GetCustomPackIndexForPackId(id);
    if (index >= 0) return packs.CustomPackDataList()[static_cast<size_t>(index)]->m_InappID;
  } else if (GetPriceGroup(id)) {
    return id;
  }
  LogError("{} is to be featured, but is no custom pack", id);
  return {};
}

bool CanBeSold(const cFeaturePack& pack) {
  switch (FeaturedOfferManager::GetPackType(pack.productId)) {
    case eFeaturedOfferPackType::CUSTOM_PACK: {
      const auto found = CustomPackData::Instance().GetCustomPackForProductId(pack.productId);
      return found && found->IsOnSale() && !found->IsPurchased() && found->GetPopupImage();
    }
    case eFeaturedOfferPackType::STARTER_PACK: {
      const auto found = StarterPackData::Instance().GetStarterPackForProductId(pack.productId);
      return found && !found->IsPurchased();
    }
    default:
      return false;
  }
}

}  // namespace

FeaturedOfferManager& FeaturedOfferManager::Instance() {
  static FeaturedOfferManager instance;
  return instance;
}

void FeaturedOfferManager::ReadFeaturedOfferData() {
  ReadTable(kTable, [this](const TableLine& line) { ReadSegment(line); });
}

void FeaturedOfferManager::ReadSegment(const TableLine& line) {
  FeaturedPackData segment{line.Text(0), Audience(line, 1), line.Flag(5), {}};
  for (size_t column = kFirstPack; column < line.Count(); column += 3) {
    if (!line.Has(column)) continue;
    const float weight = line.Has(column + 1) ? std::abs(line.FloatOrZero(column + 1)) : 0;
    const int layout = line.Has(column + 2) ? std::abs(line.IntOrZero(column + 2)) : 0;
    const auto product = ReadProduct(line.Text(column));
    if (product && weight > 0) segment.lstFeaturedOfferPacks.push_back({*product, weight, layout});
  }
  m_FeatureOfferData.push_back(segment);
}

eFeaturedOfferPackType FeaturedOfferManager::GetPackType(std::string_view productId) {
  const auto has = [productId](const char* word) { return productId.find(word) != std::string_view::npos; };
  if (has("robotpack") || has("custompack")) return eFeaturedOfferPackType::CUSTOM_PACK;
  return has("starterpack") ? eFeaturedOfferPackType::STARTER_PACK : eFeaturedOfferPackType::NONE;
}

// ---- Which one ----

const FeaturedOfferManager::FeaturedPackData* FeaturedOfferManager::FindSegment() const {
  const auto found = std::ranges::find_if(m_FeatureOfferData,
                                          [](const FeaturedPackData& segment) { return segment.audience.HasPlayer(); });
  return found == m_FeatureOfferData.end() ? nullptr : &*found;
}

std::vector<cFeaturePack> FeaturedOfferManager::GetValidPacks() const {
  const FeaturedPackData* segment = FindSegment();
  if (!segment) return {};
  std::vector<cFeaturePack> packs = segment->lstFeaturedOfferPacks;
  for (cFeaturePack& pack : packs) {
    if (IsPriceGroup(pack.productId)) {
      pack.productId = CustomPackData::Instance().GetPriceGroupPackFromStore(*GetPriceGroup(pack.productId));
    }
  }
  const float allWeights = SumOfWeights(packs);
  std::erase_if(packs, [](const cFeaturePack& pack) { return !CanBeSold(pack); });
  // The others share the weight of those that can't be sold.
  const float missing = allWeights - SumOfWeights(packs);
  for (cFeaturePack& pack : packs) pack.probability += missing / static_cast<float>(packs.size());
  return packs;
}

const cFeaturePack* FeaturedOfferManager::Choose(const std::vector<cFeaturePack>& packs, int roll) {
  float sum = 0;
  for (const cFeaturePack& pack : packs) {
    sum += pack.probability;
    if (sum >= static_cast<float>(roll)) return &pack;
  }
  return nullptr;
}

bool FeaturedOfferManager::IsValidToAutoShow() {
  const DateTime now = Globals::GetDateTime();
  const std::optional<DateTime> next = CustomPlayerPref::GetTime(Key_FeaturedOfferAutoShowTime);
  if (!next) CustomPlayerPref::SetTime(Key_FeaturedOfferAutoShowTime, now);
  return !next || *next <= now;
}

bool FeaturedOfferManager::GetFeaturedPack() {
  if (!IsValidToAutoShow() || UserLevel::Instance().CurrentLevel() < Globals::FEATURED_OFFER_POPUP_UNLOCK_LEVEL) {
    return false;
  }
  const std::vector<cFeaturePack> packs = GetValidPacks();
  const FeaturedPackData* segment = FindSegment();
  bShowMutiplePopups = segment && segment->bShowMutiplePopup;
  lstOfPackToFeatured = packs;
  if (!bShowMutiplePopups) {
    const cFeaturePack* chosen = Choose(packs, Random::Range(0, static_cast<int>(SumOfWeights(packs))));
    lstOfPackToFeatured = chosen ? std::vector{*chosen} : std::vector<cFeaturePack>();
  }
  multiPopupCnt = 0;
  if (!Show(0)) return false;
  CustomPlayerPref::SetTime(Key_FeaturedOfferAutoShowTime,
                            Globals::GetDateTime().AddHours(Globals::STARTER_PACK_COOLING_TIME_IN_HOURS));
  return true;
}

bool FeaturedOfferManager::Show(size_t place) {
  if (place >= lstOfPackToFeatured.size()) return false;
  const cFeaturePack& pack = lstOfPackToFeatured[place];
  m_FeaturedOfferPack = {pack.productId, GetPackType(pack.productId), pack.layoutId};
  return true;
}

// ---- All in turn ----

bool FeaturedOfferManager::IsNextFeaturedPackAvail() { return Show(++multiPopupCnt); }

void FeaturedOfferManager::ResetMutiplePopup() {
  multiPopupCnt = 0;
  bShowMutiplePopups = false;
}
