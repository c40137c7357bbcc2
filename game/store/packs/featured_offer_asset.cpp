// The table of featured offers as the maker's editor writes it into an asset pack: JSON with a record for each line.
#include "engine/content/text_file.h"
#include "engine/core/members.h"
#include "game/assets/qv_asset_on_demand.h"
#include "game/state/table_lines.h"
#include "game/store/packs/featured_offer_manager.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_unity_manager.h"

namespace {

constexpr const char* kAsset = "FeaturedOffer/FeaturedOfferConfig_v2.txt";

struct Pack {
  std::string productId;
  float probability = 0;
  int layoutId = 0;
  void Describe(Members& m) { m("productId", productId)("probability", probability)("layoutId", layoutId); }
};

struct Segment {
  std::string name, SpendRange, SessionsRange, Install_days, UserMaxSpendIAP;
  bool bShowMutiplePopup = false;
  std::vector<Pack> lstFeaturedOfferPacks;
  void Describe(Members& m) {
    m("name", name)("SpendRange", SpendRange)("SessionsRange", SessionsRange)("Install_days", Install_days);
    m("UserMaxSpendIAP", UserMaxSpendIAP)("bShowMutiplePopup", bShowMutiplePopup);
    m("lstFeaturedOfferPacks", lstFeaturedOfferPacks);
  }

  std::string ToLine() const {
    std::string line = fmt::format("{},{},{},{},{},{}", name, SpendRange, SessionsRange, Install_days, UserMaxSpendIAP,
                                   bShowMutiplePopup ? "Y" : "N");
    for (const Pack& pack : lstFeaturedOfferPacks) {
      line += fmt::format(",{},{},{}", pack.productId, pack.probability, pack.layoutId);
    }
    return line + "\n";
  }
};

struct Table {
  std::vector<Segment> featuredPackList;
  void Describe(Members& m) { m("featuredPackList", featuredPackList); }
};

}  // namespace

void FeaturedOfferManager::LoadFeaturedOfferTextAsset() {
  QVUnityManager::unityManager->StartRoutine(LoadFromAssetPack());
}

Routine FeaturedOfferManager::LoadFromAssetPack() {
  auto load = QVAssetOnDemand::LoadAssetAsync<TextFile>(std::string(kAsset));
  co_await load;
  const auto table = load.Get() ? QVJsonHelper::Deserialize<Table>(load.Get()->Text()) : std::nullopt;
  if (!table) co_return;
  std::string lines;
  for (const Segment& segment : table->featuredPackList) lines += segment.ToLine();
  m_FeatureOfferData.clear();
  ReadTable(kAsset, lines, [this](const TableLine& line) { ReadSegment(line); });
}
