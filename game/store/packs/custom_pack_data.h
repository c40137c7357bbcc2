#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/store/offers/audience.h"
#include "game/store/packs/custom_pack.h"

/// The custom packs, from the tables in custompack/. The store lists those that fit the player; a game variable can
/// have it put others of the same price in the place of those that he has. Featured offers choose among them, too. Main
/// thread only.
class CustomPackData {
 public:
  using PackPtr = std::shared_ptr<CustomPack>;
  static CustomPackData& Instance();

  /// All packs, in the order of the table.
  const std::vector<PackPtr>& CustomPackDataList() const { return m_masterCustomPackList; }
  /// What the store lists now.
  const std::vector<PackPtr>& CustomPackList() const { return m_CustomPackList; }
  /// Chooses that list anew; the store does so when it opens.
  void RefreshStoreCustomPacks();
  /// Puts others of the same price in the place of those that the player has bought since, if the variable says so.
  void ReplacePurchasedPacks();
  static bool SmartPriceGrpSystemIsOn();

  // Null when there is no such pack.
  PackPtr GetCustomPackForPackId(std::string_view packId) const;
  PackPtr GetCustomPackForProductId(std::string_view productId) const;
  // Its place among all packs, in any letter case; -1 and an error in the log without such a pack.
  int GetCustomPackIndexForPackId(std::string_view packId) const;
  int GetCustomPackIndexForProductId(std::string_view productId) const;

  /// The best pack of the group that the player lacks and the store doesn't list yet, or null.
  PackPtr GetUnpurchasedPriorityPackForPriceGroup(PriceGroup group) const;
  /// The product of the group's first pack that the store lists and the player lacks; empty when there is none.
  std::string GetPriceGroupPackFromStore(PriceGroup group) const;
  bool IsPackInEligibleStoreList(std::string_view packId) const;

  /// Starts the downloads of all pictures that are not on the device, one pack after the other.
  void DownloadImages() const;

 private:
  struct CustomPackStoreObject {
    std::string custompack_id;
    Audience audience;
  };

  CustomPackData();

  std::vector<PackPtr> m_masterCustomPackList, m_CustomPackList;
  std::vector<CustomPackStoreObject> m_storeCustomPacks;
};
