#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_names.h"
#include "game/state/game_enums.h"

class PricingItem;
class TableLine;
struct CustomPack;
struct StarterPack;

// The names of the first four are also the keys of the products' titles.
NAMED_ENUM(eInAppCoinItems, COIN_1, COIN_2, COIN_3, COIN_4, COIN_5, COIN_6)
NAMED_ENUM(eInAppCashItems, CASH_1, CASH_2, CASH_3, CASH_4, CASH_5, CASH_6)
NAMED_ENUM(eExtraPack, EXTRA_PACK1, EXTRA_PACK2, EXTRA_PACK3, EXTRA_PACK4)
NAMED_ENUM(eRobotPack, ROBOT_PACK1, ROBOT_PACK2, ROBOT_PACK3, ROBOT_PACK5)
NAMED_ENUM(eNonConsumableItems, FAST_RECHARGE, COIN_DOUBLER, TIME_EXTENDER_1, TIME_EXTENDER_2)
NAMED_ENUM(eFreeCashCoins, FACEBOOK_LIKE, YOUTUBE_LIKE, ADCOLONY_WATCH, OFFER_WALL)
NAMED_ENUM(RewardType, CASH_REWARD, COIN_REWARD)
NAMED_ENUM(eConsumableType, consumable, nonconsumable)

/// All that the store sells, from the tables in data/inapp_data/ with the price list's amounts and badges. The store,
/// the offers and whoever delivers a purchase read it. It is built on first use, when prices, game variables and the
/// player must be there, and lasts as long as the program. Main thread only.
class InAppData {
 public:
  struct Product {
    std::string m_PackageName;  ///< "Bag of coins", for reports and developers
    std::string m_InappID;  ///< under which the billing service sells it: "com.halvanegames.kdmarena.grindcurrency1"
    eConsumableType m_eConsumableType = eConsumableType::consumable;
    int m_index = 0;  ///< its place in the table, which is also the number of its picture
    // Badges, from the price list.
    bool m_bIsOnDiscount = false;
    std::string m_strDiscountText;
    bool m_bIsHotSelling = false;
    bool m_bIsNewItem = false;
  };
  /// A time in which the store sells more of a pack. The store's screens set it.
  struct TimedOffer {
    int m_offerTime = 0;  ///< seconds
    int m_offerQty = 0;
    bool m_IsOfferItemVisible = false;
    int64_t m_offerEndTime = 0;  ///< Unix seconds
  };
  struct CoinsData : Product, TimedOffer {
    eInAppCoinItems m_eCoinsItem = eInAppCoinItems::COIN_1;
    std::array<int, 5> m_iQuantity = {};  ///< coins by the player's tier
    bool m_bIsOnSale = false;             ///< others are not shown
  };
  struct CashData : Product, TimedOffer {
    eInAppCashItems m_eCashItem = eInAppCashItems::CASH_1;
    int m_iQuantity = 0;
    bool m_bIsOnSale = false;
  };
  struct BoostPackData : Product {
    eExtraPack m_eExtraPackItem = eExtraPack::EXTRA_PACK1;
    int m_iQuantity = 0;
    std::vector<std::string> m_extraboostpack;  ///< "fullhealth-3"
  };
  struct RobotPackData : Product {
    eRobotPack m_eRobotPack = eRobotPack::ROBOT_PACK1;
    std::vector<std::string> m_robotpack;
    bool m_bIsOnSale = false;  ///< it can be had for cash, which is `m_CashValue`
    int m_CashValue = 0;
  };
  struct NonConsumableData : Product {
    eNonConsumableItems m_eBatteryItem = eNonConsumableItems::FAST_RECHARGE;
    int m_iQuantity = 0;  ///< of the doubler the factor, of the extenders the level
    std::string m_info;   ///< key of the text that tells what it does
  };
  /// For a visit or a video. The first three have their rewards from the price list.
  struct FreeCoinsCashData {
    eFreeCashCoins m_eFreeCashCoins = eFreeCashCoins::FACEBOOK_LIKE;
    std::string m_ItemId;  ///< key of its title
    int m_iQuantity = 0;
    RewardType m_eRewardType = RewardType::CASH_REWARD;
    int m_index = 0;
    std::string m_info;
  };

  static InAppData& Instance();

  // ---- What the store shows, in the order of the tables ----

  std::vector<CoinsData> m_CoinsDataList;
  std::vector<CashData> m_CashDataList;
  std::vector<BoostPackData> m_BoostPackDataList;
  std::vector<RobotPackData> m_RobotPackDataList;
  std::vector<NonConsumableData> m_BatteryDataList;
  /// Those of the batteries that are offered to this player.
  std::vector<NonConsumableData> m_NonConsumbablesDataList;
  std::vector<FreeCoinsCashData> m_FreeCoinsCashData;
  /// Products that can be bought from a message in the menu.
  std::vector<Product> m_VgpOfferDataList;
  std::vector<std::shared_ptr<StarterPack>> m_StarterPackDataList;
  std::vector<std::shared_ptr<CustomPack>> CustomPackDataList() const;
  /// The tabs in their order.
  std::vector<eInAppScreen> m_InappSelectorList;
  static std::vector<eInAppScreen> GetStoreTabOrderlist();

  // To be called when the player's extenders, or his tier or tutorial, have changed.
  void LoadNonConsumbaleData();
  void LoadStarterPackData();

  // ---- One product. What is not in the catalogue is a line in the log and 0, or nothing ----

  /// For the player's tier.
  int getCoin(std::string_view productId) const;
  /// Of a cash pack; of a boost pack it is the number of boosts.
  int getCash(std::string_view productId) const;
  int getNonConsumableQnty(std::string_view productId) const;
  /// The same for those that are offered now.
  int getNonConsumbaleQnty(std::string_view productId) const;
  eConsumableType getConsumableType(std::string_view productId) const;
  std::vector<std::string> getRobotPackList(std::string_view productId) const;
  std::vector<std::string> getExtraBoostPackList(std::string_view productId) const;
  // Null without such a pack.
  static const CoinsData* GetCoinData(std::string_view productId);
  static const CashData* GetCashData(std::string_view productId);

  // ---- Billing ----

  /// What the billing service is asked for.
  std::vector<std::string> m_ProductIds;
  // Its prices by product, as texts: for the player, and as numbers. Empty until it has answered.
  std::map<std::string, std::string, std::less<>> m_OnlinePrice;
  std::map<std::string, std::string, std::less<>> m_OnlinePriceInDecimal;
  std::string getPrice(std::string_view productId) const;
  std::string getPriceInDecimal(std::string_view productId) const;
  std::string m_ProductAttemptedToBuy;  ///< the purchase that is under way

  // Purchases for good that were given back to the player on this save.
  void UpdateNCPurchases(const std::string& productId);
  bool IsAlreadyRestored(std::string_view productId) const;

 private:
  InAppData();
  void LoadTables();
  /// Throws for a product that is there already.
  void Register(const Product& product);
  void SetFreeReward(size_t place, const char* pricingItem);

  std::map<std::string, eConsumableType, std::less<>> m_ConsumableType;
};
