#include "game/career/ad_monetization_info.h"

#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

RewardItem GrantAdReward(const AdMonetizationInfo& rule) {
  using enum eAdMoneRewardType;
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int quantity = rule.iQuantity;
  const auto addCard = [&](eCardType type, const std::string& item) {
    GachaInventoryData::Instance().AddGachaCard({.cardType = type, .item = item, .qty = quantity});
  };
  if (rule.eRewardType == CURRENCY) {
    const bool isCoins = Globals::Contains(rule.sSubType, "grind"),
               isCash = Globals::Contains(rule.sSubType, "premium");
    if (isCoins) purse.AddCoins(quantity);
    if (isCash) purse.AddCash(quantity);
    if (isCoins || isCash) return {eRewardType::Currency, isCash ? "cash" : "coin", quantity};
  } else if (rule.eRewardType == BOOST) {
    const std::string boost = Globals::ToLower(rule.sSubType);
    addCard(eCardType::Booster, boost);
    return {eRewardType::Boost, boost, quantity};
  } else if (rule.eRewardType == ENERGYCORE) {
    addCard(eCardType::EnergyCore, "energycore");
    return {eRewardType::Energycore, "Energycore", quantity};
  } else if (rule.eRewardType == SHARDS) {
    addCard(eCardType::Shards, "shards");
    return {eRewardType::Shards, "Shards", quantity};
  } else if (rule.eRewardType == MODULES) {
    const auto element = NamesOf(eElement()).ValueIgnoringCase(rule.sSubType);
    if (element.value_or(-1) != -1) {
      purse.AddElementalCurrency(static_cast<eElement>(*element), quantity);
      return {eRewardType::Modules, Globals::ToUpper(rule.sSubType), quantity};
    }
  }
  return {};
}
