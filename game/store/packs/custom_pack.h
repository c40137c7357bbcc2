#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_names.h"
#include "game/state/catalogue/starter_pack_item.h"
#include "game/store/offers/offer_picture.h"

class PackItems;
class TableLine;

/// Packs of one group cost the same, and one can take the place of another in the store.
NAMED_ENUM(PriceGroup, Doller5_Pack, Doller10_Pack, Doller20_Pack, Doller30_Pack, Doller40_Pack, Doller50_Pack,
           Doller100_Pack, Doller200_Pack)
/// "5$ Pack", as tables have it. Nothing for other texts.
std::optional<PriceGroup> GetPriceGroup(std::string_view label);

/// A bundle of goods that is sold for money: a line of custompack/CustomPackMaster.txt. The store and the popups show
/// it, and the delivery of a purchase gives what is in it.
struct CustomPack {
  /// Throws when something is missing or is not what it must be.
  CustomPack(const TableLine& line, const PackItems& items);

  /// Whether the player has it. One that can be bought again he never has. Of a pack of robots it is enough to own them
  /// all.
  bool IsPurchased() const;
  void SetPurchased(bool isPurchased) const;
  bool IsNonConsumable() const;

  bool IsOnSale() const { return m_bIsOnSale; }
  bool CanShowInStore() const { return m_bIsOnSale || (IsPurchased() && IsNonConsumable()); }
  /// What it brings now: coins grow with the player's tier, as in the store's packs of coins.
  std::vector<StarterPackItem> Contents() const;
  bool IsOnDiscount() const { return m_discntPercent > 0; }
  std::string DiscntText() const;

  /// For its card in the store.
  std::shared_ptr<Picture> GetCardImage() const;
  /// For the popup that features it; nothing when there is none.
  std::shared_ptr<Picture> GetPopupImage() const;

  std::string m_CustomPackId;
  std::string m_InappID;
  std::string m_KeyPackName;  ///< of its title
  OfferPicture m_StoreCardImg;
  OfferPicture m_PopupImg;
  PriceGroup priceGrp = PriceGroup::Doller5_Pack;
  int priority = 0;  ///< in its group; lower ones come first
  int m_discntPercent = 0;
  bool m_bIsOnSale = true;
  std::vector<StarterPackItem> ItemList;  ///< in the first tier

 private:
  std::string SaveKey() const;
  bool AreItsRobotsOwned() const;
};
