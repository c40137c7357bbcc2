// Rewards as packs of the store, messages in the inbox and challenges write them.
#include "game/state/catalogue/starter_pack_item.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/owned_anims.h"
#include "game/state/purse/reward_codes.h"

using enum eRewardType;

namespace {

// Writes the part back through RewardCodes, so that the code comes out in one form whatever order
// or separator the source table used. A part that could not be read gives no reward.
std::optional<RewardItem> PartItem(const std::optional<RewardCodes::Part>& part, int quantity) {
  return part ? std::optional(RewardItem{Parts, RewardCodes::Write(*part), quantity}) : std::nullopt;
}

/// A text that may be missing is empty.
std::string At(const std::vector<std::string>& fields, size_t place) {
  return place < fields.size() ? fields[place] : std::string();
}

// Works on its own copy. Boosts in tables carry underscores and reward codes do not: "full_health"
// becomes "fullhealth".
std::string Without(std::string text, char letter) {
  std::erase(text, letter);
  return text;
}

}  // namespace

std::optional<RewardItem> Globals::GetPackedItem(const StarterPackItem& item) {
  using enum eStaterPackItemType;
  const auto info = [&item](size_t place) { return At(item.ItemInfo, place); };
  switch (item.ItemType) {
    case PART:
      // ReadPart wants robot, part, league, element, but the pack lists the part before the robot,
      // hence 1 before 0. A missing element arrives as an empty text.
      return PartItem(RewardCodes::ReadPart(info(1), info(0), info(2), info(3)), item.Quantity);
    case ANIMATION: {
      // The pack lists the move before the robot here too, while the code wants the robot first.
      const auto move = RewardCodes::ReadMove(info(1) + "-" + info(0));
      // Without this, GetRewardItem would pass a quantity of zero or less on to the list of owned
      // moves.
      if (!move || item.Quantity < 1) return {};
      return RewardItem{Moves, move->robot + "-" + NameOf(move->move), item.Quantity};
    }
    case CASH:
      return RewardItem{Currency, "cash", item.Quantity};
    case COINS:
      return RewardItem{Currency, "coin", item.Quantity};
    case BOOST:
      return RewardItem{Boost, ToLower(Without(info(0), '_')), item.Quantity};
    case ENERGY:
      return RewardItem{Energycore, "Energycore", item.Quantity};
    case LEGENDROBOT:
      return RewardItem{Legend, info(0), item.Quantity};
    default:
      return {};
  }
}

// Changes the player's belongings when the item is a move, so call it once for each thing given
// and use GetPackedItem just to show a pack. Rewards of other types are only translated, and
// giving them is left to the caller.
std::optional<RewardItem> Globals::GetRewardItem(const StarterPackItem& item) {
  const std::optional<RewardItem> reward = GetPackedItem(item);
  const auto move = reward && reward->m_type == Moves ? RewardCodes::ReadMove(reward->m_name) : std::nullopt;
  if (move) {
    OwnedAnims::Instance().AddAnimInOwnedList(move->move, move->robot, item.Quantity);
    OwnedAnims::Instance().SaveAnimDataToPrefs();
  }
  return reward;
}

std::optional<RewardItem> Globals::GetRewardItemFromBoostPack(const std::string& entry) {
  const std::vector<std::string> fields = Split(entry, '-');
  // "full_health-3" splits into "full_health" and "3", which makes three of "fullhealth".
  const std::string name = ToLower(Without(fields[0], '_'));
  const int quantity = ConvertToInt(At(fields, 1));
  if (quantity < 1) return {};
  // A name that is neither of the two cores is taken as a boost without a check against the known
  // ones.
  const eRewardType type = name == "energycore" ? Energycore : name == "pvpenergycore" ? PvPEnergycore : Boost;
  return RewardItem{type, name, quantity};
}

std::optional<RewardItem> Globals::GetRewardItemFromInboxRwd(const std::string& type, const std::string& item,
                                                             const std::string& qty) {
  const int quantity = ConvertToInt(qty);
  if (type == "Parts" || type == "robotpart") {
    // The two spellings of the type come with different separators: hyphens for "Parts", commas
    // for "robotpart". The order of the fields is the same.
    const std::vector<std::string> fields = Split(item, type == "Parts" ? '-' : ',');
    return PartItem(RewardCodes::ReadPart(At(fields, 0), At(fields, 1), At(fields, 2), At(fields, 3)), quantity);
  }
  if (type == "legend" || type == "Legend") {
    // Commas become the hyphens of reward codes: "vantor,GOLD" turns into "vantor-GOLD".
    return RewardItem{Legend, fmt::format("{}", fmt::join(Split(item, ','), "-")), quantity};
  }
  if (type == "Currency" || type == "currency") {
    // Whatever is not exactly "cash" counts as coins.
    return RewardItem{Currency, item == "cash" ? "cash" : "coin", quantity};
  }
  if (type == "Modules" || type == "elementalcurrency") return RewardItem{Modules, ToUpper(item), quantity};
  if (type == "Boost" || type == "booster") return RewardItem{Boost, item, quantity};
  if (type == "EnergyCore") return RewardItem{Energycore, "Energycore", quantity};
  if (type == "PvPEnergycore") return RewardItem{PvPEnergycore, "PvPEnergycore", quantity};
  // These types are spelled like their enumerators, and their item text is already a reward code,
  // so it passes unchanged.
  for (const eRewardType asItIs : {Mod, Core, Moves, Steel, Shards}) {
    if (type == NameOf(asItIs)) return RewardItem{asItIs, item, quantity};
  }
  return {};
}

std::optional<RewardItem> Globals::GetRewardItemFromChallengeReward(const std::string& rwdstr) {
  // Codes whose second field is an amount: "FIRE-3" gives three of the module "FIRE". The quantity
  // is left out here and filled in from the field below.
  static const std::pair<const char*, RewardItem> kCounted[] = {
      {"C", {Currency, "coin"}},           {"G", {Currency, "cash"}},
      {"FIRE", {Modules, "FIRE"}},         {"DARKMATTER", {Modules, "DARKMATTER"}},
      {"ELECTRIC", {Modules, "ELECTRIC"}}, {"ICE", {Modules, "ICE"}},
      {"B_DD", {Boost, "doubledamage"}},   {"B_FBG", {Boost, "fullbattlegauge"}},
      {"B_FD", {Boost, "fulldefense"}},    {"B_FH", {Boost, "fullhealth"}},
      {"E", {Energycore, "Energycore"}},
  };
  const std::vector<std::string> fields = Split(rwdstr, '-');
  if (Equals(fields[0], "P")) {
    // The part precedes the robot: "P-HEAD-vantor-GOLD" is read as vantor, HEAD, GOLD with an
    // empty element, and counts once.
    return PartItem(RewardCodes::ReadPart(At(fields, 2), At(fields, 1), At(fields, 3), At(fields, 4)), 1);
  }
  // The league is fixed, so "R-vantor" becomes "vantor-BRONZE". A bare "R" falls through, matches
  // nothing below and gives no reward.
  if (Equals(fields[0], "R") && fields.size() > 1) return RewardItem{Legend, fields[1] + "-BRONZE", 1};
  for (const auto& [code, item] : kCounted) {
    // Compares the whole first field, so "E" is not taken for "ELECTRIC".
    if (Equals(code, fields[0])) return RewardItem{item.m_type, item.m_name, ConvertToInt(At(fields, 1))};
  }
  return {};
}
