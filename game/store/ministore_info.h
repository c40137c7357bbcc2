#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/menu/shortfall.h"

/// A quick top-up.
struct CStorePack {
  explicit CStorePack(eStoreType type, const std::string& productId);
  /// What the player gets in his tier.
  int QuantityNow() const;

  std::string sProductID;
  int iQuantity = 0;  ///< coins or cash in the first tier, from the price list
};

/// What the small store shows to somebody who lacks so much. Both ends belong to it.
struct CCMinistore {
  int iInsufficientByMin = 0;
  int iInsufficientByMax = 0;
  std::vector<CStorePack> lPacksToShow;  ///< the first pack; the popup puts the second one behind it
  std::string m_sPack2IDs;               ///< ends of its id, one for each segment of spending: "02-03-04-05"
};

/// The rules of the small store, which sells coins or cash to somebody who is just short of them. Screens that can't be
/// paid ask whether it has something, and the garage what missing modules cost. It reads inapp_data/ when it is first
/// asked, after the prices have come. Main thread only.
class CMinistoreInfo {
 public:
  static CMinistoreInfo& Instance();

  /// What it has for somebody who lacks so much; null when that is nothing.
  CCMinistore* FindBand(eStoreType type, int shortfall);
  /// What a pack gives, for analytics; -10000 for one that no band has shown.
  int GetQuantity(eStoreType type, std::string_view productId);
  /// Cash for so many modules of an element. The more, the cheaper.
  int GetRequiredGold(int modules) const;
  /// The band's second pack, by the player's dearest purchase. Nothing when no segment of spending has that.
  std::optional<CStorePack> GetIIndPackAsPerSpendingBehavior(eStoreType type, std::string_view pack2Ids) const;
  static std::string GetPackID(eStoreType type, std::string_view suffix);

  // The bands, in the order of the table.
  std::vector<CCMinistore>& MinistoreCoinData() { return Bands(eStoreType::COIN); }
  std::vector<CCMinistore>& MinistoreCashData() { return Bands(eStoreType::CASH); }

  /// What products cost, in whole dollars rounded up.
  std::map<std::string, int, std::less<>> m_dictWeightage;

 private:
  struct CModuleMinistore {
    int m_iMin = 0;
    int m_iMax = 0;
    float m_fMultiplier = 0;  ///< cash for one module
  };

  CMinistoreInfo();
  std::vector<CCMinistore>& Bands(eStoreType type);
  void LoadData();

  std::vector<CModuleMinistore> m_lstMinistoreModules;
  std::optional<std::vector<CCMinistore>> m_CMinistoreCoin, m_CMinistoreCash;
};
