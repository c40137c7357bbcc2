#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_names.h"
#include "engine/core/routine.h"
#include "game/store/offers/audience.h"

class TableLine;

NAMED_ENUM(eFeaturedOfferPackType, NONE = -1, STARTER_PACK, CUSTOM_PACK)

/// A pack that may be featured. Its weight is its chance against the others.
struct cFeaturePack {
  std::string productId;  ///< or a group of prices, "5$ Pack": then the first one of that group which the store lists
  float probability = 0;
  int layoutId = 0;  ///< of the popup
};

/// Chooses a custom pack that a popup shows to the player on the home screen, at most once in some hours. A table has
/// packs for each kind of player; for some of them all packs come one after the other. Main thread only.
class FeaturedOfferManager {
 public:
  static FeaturedOfferManager& Instance();

  /// Chooses the pack to show now. False: none.
  bool GetFeaturedPack();
  struct FeaturedOfferPack {
    std::string product_id;
    eFeaturedOfferPackType pack_type = eFeaturedOfferPackType::NONE;
    int layoutId = 0;
  };
  const FeaturedOfferPack& ObjFeaturedOffer() const { return m_FeaturedOfferPack; }

  // Where all packs come in turn, the popup asks for the next one when it closes, until there is none; then it resets.
  bool ShowsMutiplePopups() const { return bShowMutiplePopups; }
  bool IsNextFeaturedPackAvail();
  void ResetMutiplePopup();

  static eFeaturedOfferPackType GetPackType(std::string_view productId);
  /// The packs that could be chosen for this player now, with their weights.
  std::vector<cFeaturePack> GetValidPacks() const;
  /// Takes the table from an asset pack, as the maker's editor writes it, in the place of the game's own. That stays
  /// when the pack has none.
  void LoadFeaturedOfferTextAsset();
  /// By a number from 0 to below the sum of all weights. Null when that is too high.
  static const cFeaturePack* Choose(const std::vector<cFeaturePack>& packs, int roll);

 private:
  struct FeaturedPackData {
    std::string name;
    Audience audience;
    bool bShowMutiplePopup = false;
    std::vector<cFeaturePack> lstFeaturedOfferPacks;
  };

  FeaturedOfferManager() { ReadFeaturedOfferData(); }
  void ReadFeaturedOfferData();
  void ReadSegment(const TableLine& line);
  Routine LoadFromAssetPack();
  const FeaturedPackData* FindSegment() const;
  static bool IsValidToAutoShow();
  bool Show(size_t place);

  std::vector<FeaturedPackData> m_FeatureOfferData;
  FeaturedOfferPack m_FeaturedOfferPack;
  std::vector<cFeaturePack> lstOfPackToFeatured;  ///< that come in turn
  size_t multiPopupCnt = 0;                       ///< the one that is shown
  bool bShowMutiplePopups = false;
};
