#pragma once
#include <array>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"
#include "game/state/catalogue/starter_pack_item.h"
#include "game/state/game_enums.h"

class PackItems;
class TableLine;

/// A bundle of goods for players who are new in a tier of the career: a line of starterpack/Starter_pack.txt. While the
/// tier's time runs, the menus sell it under one product, later the store under another.
struct StarterPack {
  /// What it costs those who have paid so much at once before.
  struct IAPPack {
    int m_iValue = 0;  ///< dollars
    std::string m_sProductIdMM;
    std::string m_sProductIdStore;
    int m_iDisc = 0;  ///< percent
  };

  /// Throws when something is missing or is not what it must be.
  StarterPack(const TableLine& line, const PackItems& items);

  bool IsPurchased() const;
  void SetPurchased(bool isPurchased) const;
  /// The price for this player.
  const IAPPack& GenIAPPack() const;
  /// What sells it now.
  const std::string& GetProductId() const;
  bool IsSoldAs(std::string_view productId) const;

  std::string m_StarterPackId;
  eTier Tier = eTier::UW1;
  std::vector<StarterPackItem> ItemList;
  std::array<IAPPack, 2> m_listIAPPacks;  ///< the first is for everybody

 private:
  std::string SaveKey() const;
};

/// The starter packs of all tiers, and the time for which the menus sell them. It begins when a screen first shows the
/// countdown of a tier, and goes by the device's clock. The tier's packs expire when it is over, when the player has
/// bought them all, or when he leaves the tier. Main thread only.
class StarterPackData {
 public:
  using PackPtr = std::shared_ptr<StarterPack>;
  static StarterPackData& Instance();

  /// In the order of the table.
  std::vector<PackPtr> GetStarterPacksForTier(int tier) const;
  /// What the store sells to a player of this tier: the tier's own packs first, then old ones.
  std::vector<PackPtr> GetStarterPacksForStore(int tier) const;
  /// Null when no pack is sold as this product.
  PackPtr GetStarterPackForProductId(std::string_view productId) const;
  /// Its place in the table, or -1.
  int GetStarterPackIndexForProductId(std::string_view productId) const;
  /// Also true for a tier without packs.
  bool IsAllStarterPackPurchasedForMenu(int tier) const;

  bool IsStarterPackExpired(int tier) const;
  void SetStarterPackExpired(int tier) const;
  /// Whether the menus sell packs to this player now. The time of his tier ends when he has bought them all.
  bool AreSoldInMenus() const;
  /// What is left of the time for the player's tier, which begins or ends with this call if it is time for that.
  TimeSpan UpdateStarterPackTimer() const;
  /// The same as players read it: "2d:23h".
  std::string TimeLeftText() const;

  /// A starter pack was bought and delivered, or their time is over. The garage's screens set it while they are open.
  std::function<void()> OnSuccessPurchase;

 private:
  StarterPackData();

  std::vector<PackPtr> m_StaterPackList;
  int m_expireDays = 3;
};
