#include "game/rewards/videos/video_offer.h"

#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"

namespace {

/// By the sub-type of a rule, or else by its type.
constexpr std::pair<const char*, const char*> kNames[] = {
    {"FULLHEALTH", "drinfo_header_healthboost"},
    {"FULLDEFENSE", "drinfo_header_shieldboost"},
    {"FULLBATTLEGAUGE", "drinfo_header_specialboost"},
    {"DOUBLEDAMAGE", "drinfo_header_doubledamageboost"},
    {"PREMIUM", "gold_coins_text"},
    {"GRIND", "silver_coins_text"},
    {"FIRE", "fire_text"},
    {"ICE", "ice_text"},
    {"ELECTRIC", "electric_text"},
    {"DARKMATTER", "darkmatter_text"},
    {"ENERGYCORE", "energy_core_txt"},
    {"DAMAGE_MULTIPLIER", "ad_increaseddamage_text"},
    {"REWARD_MULTIPLIER", "ad_doublerewards_text"},
    {"CONVERSION", "gold_coins_text"},
    {"SHARDS", "shards_text"},
};

std::string FindName(const std::string& word) {
  for (const auto& [code, key] : kNames) {
    if (Globals::Equals(word, code)) return key;
  }
  return "";
}

}  // namespace

VideoOffer VideoOffer::Of(const AdMonetizationInfo& rule) {
  using enum eAdMoneRewardType;
  const std::string type = NameOf(rule.eRewardType);
  const bool hasKinds = rule.eRewardType == CURRENCY || rule.eRewardType == BOOST || rule.eRewardType == MODULES;
  const std::string& kind = hasKinds ? rule.sSubType : type;
  const char* folder = rule.eRewardType == MODULES ? "byor/modules_thumbnails/" : "byor/reward_thumbnails/";
  const bool isPercentage = rule.eRewardType == DAMAGE_MULTIPLIER;
  return {.picture = folder + Globals::ToLower(kind),
          .nameKey = FindName(kind),
          .amount = isPercentage ? fmt::format("+ {}%", rule.iQuantity) : Globals::GetQuantityText(rule.iQuantity)};
}
