#pragma once
#include <functional>
#include <string>
#include <vector>

#include "game/state/purse/reward_box.h"
#include "game/store/purchases/purchase_orders.h"
#include "game/store/store_reports.h"

class MainController;
enum class ePopupType : int;
struct StarterPackItem;

/// How a purchase differs from the usual one.
struct DeliveryTerms {
  int cash = 0;               ///< paid with the game's own money, which is no spending
  bool reportsExtras = true;  ///< see `InappPurchaseListener`
};

/// Gives the goods of one order. Which goods, words in the product's id say, like "premium" in premiumcurrency1. All
/// reports to analytics wait until the goods are saved.
class ProductDelivery {
 public:
  ProductDelivery(const PurchaseOrder& order, bool isRestored, const DeliveryTerms& terms = {})
      : m_order(order), m_isRestored(isRestored), m_terms(terms) {}

  /// Also counts what was spent. False, with nothing given, when nobody knows how much the product brings, or who is
  /// to take it: the order must wait. Belongs under a `Preferences::Hold` with the order's end.
  bool Give();
  void Report() const;
  /// Robots that the player had already.
  int DuplicateCount() const { return m_duplicates; }

  /// In US dollars; 0 when the store never told of the product.
  static double PriceInDollars(const std::string& productId);

 private:
  enum class Outcome {
    GIVEN,
    NOT_MINE,  ///< another word of the id may fit
    NOTHING,   ///< the player has it all, and it doesn't count as spent
    WAITS,
  };
  struct Keyword;
  static const Keyword kKeywords[];
  bool Has(const char* word) const { return m_order.productId.find(word) != std::string::npos; }
  Outcome GiveByKeyword();
  void CountSpending() const;

  // Coins and cash. In the names of currencies silver is coins and gold is cash.
  Outcome GiveTitleOffer();
  Outcome GiveMostPopular();
  Outcome GiveSilverBonus();
  Outcome GiveTopUp();
  Outcome GiveCurrencyPack();
  /// What was bought from the popup of an offer is given: it closes.
  void CloseOffer(ePopupType popup, bool MainController::*isClosing);
  int CohortedBonus();
  int ContextualBonus(int amount);
  void AddMoney(bool isCash, int amount);
  // Bought for good.
  Outcome GiveFastEnergy();
  Outcome GiveBiggerBattery();
  Outcome GiveCoinDoubler();
  Outcome GiveMatchTime();
  // Robots and packs.
  /// The save has this purchase already. For a new one, robots that came from elsewhere meanwhile bring their worth.
  bool IsRepeated() const;
  Outcome GiveRobotPack();
  Outcome GiveFirstDeal();
  Outcome GiveOriginPack();
  Outcome GiveStarterPack();
  Outcome GiveCustomPack();
  Outcome GiveNodePack();
  Outcome GiveLegendRobot();
  Outcome GiveCards();
  void GiveItems(const std::vector<StarterPackItem>& items, const char* event);
  bool GiveItem(const StarterPackItem& item);
  void GiveRobot(const std::string& name, eLeague league);
  void GiveExperience();

  // ---- What analytics hear later ----
  void Later(std::function<void()> report) { m_reports.push_back(std::move(report)); }
  void Tell(const std::string& event, const std::string& details);
  void TellEnergy(const std::string& event, const std::string& details);
  void TellItem(const char* event, const StarterPackItem& item);
  void TellMoney(const std::string& event, const std::string& details, bool isCash, int amount);
  /// The events "Wallet": what was paid, and what came for it.
  void TellPaid(const char* location = PlayerWalletQVA::kStore);
  void TellReceived(const RewardItem& item, const char* location = PlayerWalletQVA::kStore);
  /// Both, for coins or cash.
  void TellBought(bool isCash, int amount, const char* location = PlayerWalletQVA::kStore);
  /// Both, unless it is restored.
  void TellBoughtForGood(const char* name);

  const PurchaseOrder m_order;
  const bool m_isRestored;
  const DeliveryTerms m_terms;
  int m_duplicates = 0;
  std::vector<std::function<void()>> m_reports;
};
