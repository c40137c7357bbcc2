#pragma once
#include <string>

/// What something costs or is worth, with the badges of its offer. The player's purse is one too, whose changes are
/// also saved. Nothing here checks whether there is enough.
class GameCurrency {
 public:
  GameCurrency() = default;
  GameCurrency(int coins, int cash, int shards) : m_iCoins(coins), m_iCash(cash), m_iShards(shards) {}
  virtual ~GameCurrency() = default;
  GameCurrency(const GameCurrency&) = default;
  GameCurrency& operator=(const GameCurrency&) = default;

  virtual int Cash() const { return m_iCash; }
  virtual int Coins() const { return m_iCoins; }
  virtual int Shards() const { return m_iShards; }
  virtual int Cores() const { return m_iCores; }
  virtual int Steel() const { return m_iSteel; }
  virtual void AddCash(int cash) { m_iCash += cash; }
  virtual void AddCoins(int coins) { m_iCoins += coins; }
  virtual void SubtractCash(int cash) { m_iCash -= cash; }
  virtual void SubtractCoins(int coins) { m_iCoins -= coins; }

  bool IsOnDiscount() const { return m_bIsOnDiscount; }
  const std::string& DiscountText() const { return m_strDiscountText; }
  bool IsHotSelling() const { return m_bIsHotSellingItem; }
  bool IsNewItem() const { return m_bIsNewItem; }

  int m_iCoins = 0;
  int m_iCash = 0;
  int m_iShards = 0;
  int m_iCores = 0;
  int m_iSteel = 0;
  bool m_bIsOnDiscount = false;
  std::string m_strDiscountText;  ///< as on the sale tag: "20"
  bool m_bIsHotSellingItem = false;
  bool m_bIsNewItem = false;
};
