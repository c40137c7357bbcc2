#pragma once
#include <string>

#include "game/state/purse/amounts.h"

/// What something costs or is worth, with the badges of its offer. The player's purse is one too, whose changes are
/// also saved. Nothing here checks whether there is enough.
class GameCurrency {
 public:
  GameCurrency() = default;
  GameCurrency(int coins, int cash, int shards) : m_iCoins(coins), m_iCash(cash), m_iShards(shards) {}
  GameCurrency(int coins, int cash, int shards, bool isOnDiscount, std::string discountText, bool isHot, bool isNew)
      : GameCurrency(coins, cash, shards) {
    SetBadges(isOnDiscount, std::move(discountText), isHot, isNew);
  }
  GameCurrency(int coins, int cash, int cores, int steel, bool isOnDiscount, std::string discountText, bool isHot,
               bool isNew)
      : GameCurrency(coins, cash, 0) {
    m_iCores = cores;
    m_iSteel = steel;
    SetBadges(isOnDiscount, std::move(discountText), isHot, isNew);
  }
  virtual ~GameCurrency() = default;
  GameCurrency(const GameCurrency&) = default;
  GameCurrency& operator=(const GameCurrency&) = default;

  virtual int Cash() const { return m_iCash; }
  virtual int Coins() const { return m_iCoins; }
  virtual int Shards() const { return m_iShards; }
  virtual int Cores() const { return m_iCores; }
  virtual int Steel() const { return m_iSteel; }
  virtual void AddCash(int cash) { m_iCash = AddLimited(m_iCash, cash); }
  virtual void AddCoins(int coins) { m_iCoins = AddLimited(m_iCoins, coins); }
  virtual void SubtractCash(int cash) { m_iCash = AddLimited(m_iCash, -int64_t{cash}); }
  virtual void SubtractCoins(int coins) { m_iCoins = AddLimited(m_iCoins, -int64_t{coins}); }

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

 private:
  void SetBadges(bool isOnDiscount, std::string discountText, bool isHot, bool isNew) {
    m_bIsOnDiscount = isOnDiscount;
    m_strDiscountText = std::move(discountText);
    m_bIsHotSellingItem = isHot;
    m_bIsNewItem = isNew;
  }
};
