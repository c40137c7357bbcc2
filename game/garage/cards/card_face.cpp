#include "game/garage/cards/card_face.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/utility_pictures.h"

namespace {

using enum eCardType;

const std::string kPictures = "menuprefabs/gacha_system/images/";

struct Kind {
  eCardType type;
  const char* title;    // a key
  const char* picture;  // its name begins so
  const char* details = "";
};
constexpr Kind kKinds[] = {{Upgrade, "upgrade_text", "upgrade_"},
                           {EnergyExpension, "energy_expansion_txt", "energycore_expansion", "+2"},
                           {RewardDoubler, "reward_doubler_txt", "rewarddoubler"},
                           {UnlimitedEnergy, "unlimited_energycore_txt", "unlimitedenergy"},
                           {TimeExpension, "time_expansion_txt", "time_expansion", "+10 Sec."},
                           {EnergyCore, "energy_core_txt", "energycore"},
                           {Shards, "shards_text", "shards"},
                           {PvPEnergyCore, "pvp_energy_core_txt", "pvp_energycore"},
                           {TransformToken, "tranform_token_text", "transform_token_"}};

std::string Text(const std::string& key) { return BaseScreen::GetValueText(key); }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const Kind& kind : kKinds) {
    if (!std::string_view(kind.picture).ends_with('_')) check.WantsAsset<Picture>(kPictures + kind.picture);
  }
});

}  // namespace

CardFace CardFace::Of(const GachaCard& card) {
  switch (card.cardType) {
    case ChampionRobot:
    case PrimeRobot:
    case StandardRobot:
    case ExclusiveRobot:
      return {Globals::ToUpper(card.item), Utility::GetRobotPortrait(card.item),
              card.subItem.empty() ? "" : Text(Globals::ToLower(card.subItem) + "_text")};
    case Booster:
      return {Globals::GetRewardItemName({eRewardType::Boost, card.item}),
              AssetBundles::LoadResource<Picture>(kPictures + "buff_" + card.item)};
    case Mod:
      return {Text("mod_text"), Utility::GetModIcon(static_cast<eMods>(Globals::ConvertToInt(card.item)),
                                                    static_cast<ePotency>(Globals::ConvertToInt(card.subItem)))};
    default:
      break;
  }
  const auto kind = std::ranges::find(kKinds, card.cardType, &Kind::type);
  if (kind == std::end(kKinds)) return {Text("empty_text")};
  std::string picture = kPictures + kind->picture, details = kind->details;
  if (card.cardType == Upgrade) {
    picture += Globals::ToLower(card.item);
    details = Text(card.subItem);
    if (details == "NULL") details.clear();  // the oldest ones have a mere number there
  } else if (card.cardType == TransformToken) {
    picture += Globals::ToLower(card.subItem);
    details = Globals::ToUpper(card.item);
  }
  return {Text(kind->title), AssetBundles::LoadResource<Picture>(picture), details};
}
