// Whether the packs of the store hold what there is, and have their titles and pictures. Runs with the tests.
#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/career/tournament.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/store/offers/offered_goods.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/featured_offer_manager.h"
#include "game/store/packs/starter_pack_data.h"

namespace {

void CheckItems(ContentCheck& check, const std::string& pack, const std::vector<StarterPackItem>& items) {
  for (const StarterPackItem& item : items) {
    const std::vector<std::string>& info = item.ItemInfo;
    const bool isThere =
        item.ItemType == eStaterPackItemType::PART
            ? OfferedGoods::FindPart(fmt::format("{}-{}-{}-{}", info[1], info[0], info[2], info[3])) != nullptr
        : item.ItemType == eStaterPackItemType::LEGENDROBOT ? OfferedGoods::FindRobot(info[0]) != nullptr
                                                            : true;
    if (!isThere) check.Complain(fmt::format("there is no {}", fmt::join(info, " ")), {pack, 0});
  }
}

const ContentQuestions s_questions([](ContentCheck& check) {
  CRobotsInfo::Instance().LoadNow();
  check.Listen([&check] {
    for (const auto& pack : CustomPackData::Instance().CustomPackDataList()) {
      CheckItems(check, pack->m_CustomPackId, pack->ItemList);
      check.Wants("text", pack->m_KeyPackName);
      for (const char* folder : {"StoreImg", "PopupImg"}) {
        check.WantsAsset<Picture>(
            fmt::format("byor/custompacks/{}/{}", folder, Globals::ToLower(pack->m_CustomPackId)));
      }
    }
    check.WantsAsset<Picture>("byor/custompacks/StoreImg/default");
    for (int tier = 0; tier < Globals::TOTAL_TIERS; ++tier) {
      const auto packs = StarterPackData::Instance().GetStarterPacksForTier(tier);
      if (packs.empty()) check.Complain(fmt::format("tier {} has no starter packs", tier + 1), {"starterpack", 0});
      for (const auto& pack : packs) CheckItems(check, pack->m_StarterPackId, pack->ItemList);
    }
    FeaturedOfferManager::Instance();  // complains about its table
  });
});

}  // namespace
