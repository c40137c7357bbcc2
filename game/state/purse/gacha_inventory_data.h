#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_names.h"
#include "game/state/game_enums.h"

NAMED_ENUM(eCardType, ChampionRobot, PrimeRobot, StandardRobot, Decal, Upgrade, Booster, EnergyExpension, RewardDoubler,
           UnlimitedEnergy, TimeExpension, EnergyCore, RealGold, RealCoin, Blank, ExclusiveRobot, Shards, PvPEnergyCore,
           Mod, TransformToken, MAX)

/// Cards of one kind. Items must not contain "_", which separates them from sub-items in the save.
struct GachaCard {
  eCardType cardType = eCardType::ChampionRobot;
  std::string item;     ///< of a booster "fullhealth" or its like, of a mod its number; may be empty
  std::string subItem;  ///< of a mod its potency; mostly empty
  int qty = 0;
  float probability = 0;
};

/// The player's cards: boosts, energy, shards, mods and other goods that he got and has not used yet. Who changes a
/// quantity calls `UpdatePref`. Items are found in any letter case. Main thread only.
class GachaInventoryData {
 public:
  static GachaInventoryData& Instance();
  /// Reads the save, again by itself when another one has come, and puts cards of old versions in order.
  void InitGachaList();

  const std::vector<std::shared_ptr<GachaCard>>& GetGachaInventoryDataList() const { return m_cards; }
  /// Those that are left.
  std::vector<std::shared_ptr<GachaCard>> GetGachaInventoryModDataList() const;
  // The first card of the kind, with that item and sub-item if they are given: its place in the list or -1, and the
  // card or null.
  int GetCardIndex(eCardType type, std::optional<std::string_view> item = {},
                   std::optional<std::string_view> subItem = {}) const;
  std::shared_ptr<GachaCard> GetGachaCardInfo(eCardType type, std::optional<std::string_view> item = {},
                                              std::optional<std::string_view> subItem = {}) const;

  /// Puts it to those of its kind.
  void AddGachaCard(const GachaCard& card);
  /// Saves its quantity.
  void UpdatePref(const GachaCard& card) const;
  void DeleteCardData(int index);
  void DeleteCardData(eCardType type, std::string_view item, std::string_view subItem);

  /// Coins for a card, by the names that cards have in the save: "Booster_fullhealth", "Mod_3_2".
  std::map<std::string, int> m_GachaCardSellingCost;

 private:
  GachaInventoryData();
  void SaveKeys() const;
  /// Answers the card that now counts both.
  const GachaCard& Put(const std::string& key, const GachaCard& card);

  // Each card has its key at the same place.
  std::vector<std::shared_ptr<GachaCard>> m_cards;
  std::vector<std::string> m_keys;
  std::vector<std::string> m_unreadKeys;  // written back as they are, so that nothing gets lost
};

namespace Globals {
/// Boosts that are not fitted go to the cards.
void PutBuffToInventory(eTappableBuff buff, int qty);
}  // namespace Globals
