#pragma once
#include <array>
#include <string_view>

#include "engine/core/event.h"
#include "game/state/game_enums.h"
#include "game/state/purse/game_currency.h"

/// The player's purse, `UserData::Instance().m_objBalance`: rewards and purchases fill it, the garage and the stores
/// take from it. Every change is saved at once. It refuses nothing, so who spends looks first whether there is enough.
/// Main thread only.
class PlayerGameCurrency : public GameCurrency {
 public:
  /// From the save.
  PlayerGameCurrency();

  // Raised with the amount, after it was taken. Handlers stay when the purse is read from another save.
  static inline Event<int> OnCoinSpent;
  static inline Event<int> OnCashSpent;
  /// Something was paid, in whatever currency; shards too, which are cards.
  static constinit inline Event<> OnPaid;

  // These four are counted and reported. `Set` only puts a save right.
  void AddCoins(int coins) override;
  void AddCash(int cash) override;
  void SubtractCoins(int coins) override;
  void SubtractCash(int cash) override;
  void SetCoins(int coins);
  void SetCash(int cash);
  // In all the player's life.
  int CoinsSpent() const { return m_iCoinsSpent; }
  int CashSpent() const { return m_iCashSpent; }

  // Modules of an element. What is none of the four has 0, and nothing happens to it.
  int GetElementalCurrency(eElement element) const;
  void AddElementalCurrency(eElement element, int quantity);
  void SubtractElementalCurrency(eElement element, int quantity);
  void SetElementalCurrency(eElement element, int quantity);
  int Fire() const { return GetElementalCurrency(eElement::FIRE); }
  int DarkMatter() const { return GetElementalCurrency(eElement::DARKMATTER); }
  int Electric() const { return GetElementalCurrency(eElement::ELECTRIC); }
  int Ice() const { return GetElementalCurrency(eElement::ICE); }

  void AddSteel(int steel) { SetSteel(AddLimited(m_iSteel, steel)); }
  void SubtractSteel(int steel);
  void SetSteel(int steel);

  // What is needed to build parts of one robot; its name in any letter case.
  int GetRobotCores(std::string_view robotName) const;
  void SetRobotCores(std::string_view robotName, int cores);
  void AddRobotCores(std::string_view robotName, int cores);
  void SubtractRobotCores(std::string_view robotName, int cores);

 private:
  int m_iCoinsSpent = 0;
  int m_iCashSpent = 0;
  std::array<int, static_cast<size_t>(eElement::MAX)> m_modules = {};
};
