#include "game/store/packs/custom_pack_data.h"

#include "engine/core/log.h"
#include "engine/core/routine.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"
#include "game/store/packs/pack_items.h"
#include "game/utils/qv_unity_manager.h"

namespace {

constexpr const char* kPacks = "custompack/CustomPackMaster.txt";
constexpr const char* kStore = "custompack/CustomPacks_v1.txt";

using Packs = std::vector<CustomPackData::PackPtr>;

CustomPackData::PackPtr Find(const Packs& packs, std::string CustomPack::*id, std::string_view wanted) {
  const auto found = std::ranges::find_if(packs, [&](const auto& pack) { return (*pack).*id == wanted; });
  return found == packs.end() ? nullptr : *found;
}

int FindIndex(const Packs& packs, std::string CustomPack::*id, std::string_view wanted) {
  const auto found =
      std::ranges::find_if(packs, [&](const auto& pack) { return Globals::Equals((*pack).*id, wanted); });
  if (found != packs.end()) return static_cast<int>(found - packs.begin());
  LogError("There is no custom pack {}", wanted);
  return -1;
}

/// The pauses keep the downloads from holding up the frames.
Routine DownloadAll(Packs packs, double pause) {
  for (const auto& pack : packs) {
    const bool isCardMissing = pack->m_StoreCardImg.Download();
    const bool isPopupMissing = pack->m_PopupImg.Download();
    if (isCardMissing || isPopupMissing) co_await Seconds(pause);
  }
}

}  // namespace

CustomPackData& CustomPackData::Instance() {
  static CustomPackData instance;
  return UpToDate(instance, &CustomPackData::RefreshStoreCustomPacks);
}

CustomPackData::CustomPackData() {
  const PackItems items("custompack");
  ReadTable(kPacks, [&](const TableLine& line) {
    const auto pack = std::make_shared<CustomPack>(line, items);
    if (GetCustomPackForPackId(pack->m_CustomPackId) || GetCustomPackForProductId(pack->m_InappID)) {
      throw std::runtime_error("its id or product is there already");
    }
    m_masterCustomPackList.push_back(pack);
  });
  ReadTable(kStore, [this](const TableLine& line) { m_storeCustomPacks.push_back({line.Text(5), Audience(line, 1)}); });
  RefreshStoreCustomPacks();
}

// ---- The store's list ----

bool CustomPackData::SmartPriceGrpSystemIsOn() { return Utility::IsVariableOn("SmartPriceGrpSystem"); }

void CustomPackData::RefreshStoreCustomPacks() {
  m_CustomPackList.clear();
  for (const CustomPackStoreObject& row : m_storeCustomPacks) {
    if (!row.audience.HasPlayer()) continue;
    if (const PackPtr pack = GetCustomPackForPackId(row.custompack_id)) m_CustomPackList.push_back(pack);
  }
  ReplacePurchasedPacks();
}

void CustomPackData::ReplacePurchasedPacks() {
  if (!SmartPriceGrpSystemIsOn()) return;
  for (PackPtr& pack : m_CustomPackList) {
    if (!pack->IsOnSale() || pack->IsPurchased()) pack = GetUnpurchasedPriorityPackForPriceGroup(pack->priceGrp);
  }
  std::erase(m_CustomPackList, nullptr);
}

CustomPackData::PackPtr CustomPackData::GetUnpurchasedPriorityPackForPriceGroup(PriceGroup group) const {
  PackPtr best;
  for (const PackPtr& pack : m_masterCustomPackList) {
    if (pack->priceGrp == group && (!best || pack->priority < best->priority) && pack->IsOnSale() &&
        !pack->IsPurchased() && !std::ranges::count(m_CustomPackList, pack)) {
      best = pack;
    }
  }
  return best;
}

std::string CustomPackData::GetPriceGroupPackFromStore(PriceGroup group) const {
  const auto found = std::ranges::find_if(
      m_CustomPackList, [group](const PackPtr& pack) { return pack->priceGrp == group && !pack->IsPurchased(); });
  return found == m_CustomPackList.end() ? "" : (*found)->m_InappID;
}

// ---- One pack ----

CustomPackData::PackPtr CustomPackData::GetCustomPackForPackId(std::string_view packId) const {
  return Find(m_masterCustomPackList, &CustomPack::m_CustomPackId, packId);
}
CustomPackData::PackPtr CustomPackData::GetCustomPackForProductId(std::string_view productId) const {
  return Find(m_masterCustomPackList, &CustomPack::m_InappID, productId);
}
int CustomPackData::GetCustomPackIndexForPackId(std::string_view packId) const {
  return FindIndex(m_masterCustomPackList, &CustomPack::m_CustomPackId, packId);
}
int CustomPackData::GetCustomPackIndexForProductId(std::string_view productId) const {
  return FindIndex(m_masterCustomPackList, &CustomPack::m_InappID, productId);
}
bool CustomPackData::IsPackInEligibleStoreList(std::string_view packId) const {
  return Find(m_CustomPackList, &CustomPack::m_CustomPackId, packId) != nullptr;
}

void CustomPackData::DownloadImages() const {
  const std::string pause = Utility::GetVariableValue("ImageDowndloadWaitTime");
  QVUnityManager::unityManager->StartRoutine(
      DownloadAll(m_masterCustomPackList, pause.empty() ? 0.005 : Globals::ConvertToDouble(pause)));
}
