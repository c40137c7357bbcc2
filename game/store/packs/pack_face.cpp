#include "game/store/packs/pack_face.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/assets/asset_bundles.h"
#include "game/career/tournament.h"
#include "game/menu/base_screen.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/featured_offer_manager.h"
#include "game/store/packs/starter_pack_data.h"

namespace {

std::string Text(const std::string& key) { return BaseScreen::GetValueText(key); }

// The number in a starter pack's id is that of its title and picture.
std::string TitleKey(const StarterPack& pack) {
  return fmt::format("starter_pack_{}", Globals::ExtractNumber(pack.m_StarterPackId));
}
std::string PictureOf(const StarterPack& pack) { return "byor/starterpacks_new/" + TitleKey(pack); }
std::string PictureOf(const InAppData::BoostPackData& pack) {
  return fmt::format("byor/boostpacks_new/boost_pack_{}", pack.m_index + 1);
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (int tier = 0; tier < Globals::TOTAL_TIERS; ++tier) {
    for (const auto& pack : StarterPackData::Instance().GetStarterPacksForTier(tier)) {
      check.WantsAsset<Picture>(PictureOf(*pack));
      check.Wants("text", TitleKey(*pack));
    }
  }
  for (const auto& pack : InAppData::Instance().m_BoostPackDataList) check.WantsAsset<Picture>(PictureOf(pack));
});

PackFace::Thing ThingOf(const StarterPackItem& item) {
  if (const auto reward = Globals::GetPackedItem(item)) return {Globals::GetRewardItemName(*reward), *reward};
  return {Text("robot_slot_text"), {.m_quantity = item.Quantity}};
}

std::vector<PackFace::Thing> ThingsOf(const std::vector<StarterPackItem>& items) {
  std::vector<PackFace::Thing> things;
  for (const StarterPackItem& item : items) things.push_back(ThingOf(item));
  return things;
}

}  // namespace

PackFace PackFace::Of(const InAppData::BoostPackData& pack) {
  PackFace face{.title = Text(NameOf(pack.m_eExtraPackItem)),
                .picture = AssetBundles::LoadResource<Picture>(PictureOf(pack)),
                .row = kBoostRow,
                .productId = pack.m_InappID};
  for (const std::string& entry : pack.m_extraboostpack) {
    const auto reward = Globals::GetRewardItemFromBoostPack(entry);
    if (reward) face.contents.push_back({Globals::GetRewardItemName(*reward), *reward});
  }
  return face;
}

PackFace PackFace::Of(const CustomPack& pack) {
  const std::string title = Text(pack.m_KeyPackName);
  const bool isBought = pack.IsPurchased() && pack.IsNonConsumable();
  return {.title = title == "NULL" ? "" : title,
          .picture = pack.GetCardImage(),
          .contents = ThingsOf(pack.Contents()),
          .discount = pack.IsOnDiscount() && !isBought ? pack.DiscntText() : "",
          .productId = pack.m_InappID,
          .isBought = isBought};
}

PackFace PackFace::Of(const StarterPack& pack) {
  const int discount = pack.GenIAPPack().m_iDisc;
  const bool isBought = pack.IsPurchased();
  return {.title = Text(TitleKey(pack)),
          .picture = AssetBundles::LoadResource<Picture>(PictureOf(pack)),
          .contents = ThingsOf(pack.ItemList),
          .discount = discount > 0 && !isBought ? BaseScreen::GetValueText("percent_off_text", discount) : "",
          .productId = pack.GetProductId(),
          .isBought = isBought};
}

PackFace PackFace::OfDeal(const StarterPack& pack) {
  PackFace face = Of(pack);
  face.productId = pack.GenIAPPack().m_sProductIdMM;
  return face;
}

std::optional<PackFace> PackFace::Find(std::string_view productId) {
  if (FeaturedOfferManager::GetPackType(productId) != eFeaturedOfferPackType::STARTER_PACK) {
    const auto pack = CustomPackData::Instance().GetCustomPackForProductId(productId);
    return pack ? std::optional(Of(*pack)) : std::nullopt;
  }
  const auto pack = StarterPackData::Instance().GetStarterPackForProductId(productId);
  if (!pack) return {};
  PackFace face = Of(*pack);
  face.productId = productId;
  return face;
}
