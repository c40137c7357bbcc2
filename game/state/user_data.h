#pragma once
#include <memory>

#include "game/state/game_currency.h"
#include "game/state/game_enums.h"

class RobotInfo;

/// The player's own record. So far it counts the fights that he lost in a row, knows the robot that he has selected,
/// and takes what he is paid for robots that come twice.
class UserData {
 public:
  static UserData& Instance();

  /// The purse. Each change is saved at once.
  class PlayerGameCurrency : public GameCurrency {
   public:
    PlayerGameCurrency();
    void AddCoins(int coins) override;
    // Modules of an element; nothing happens for NONE.
    void AddElementalCurrency(eElement element, int quantity);
    int GetElementalCurrency(eElement element) const;
  };
  /// Nobody gains levels yet.
  struct UserLevel {
    int m_iCurrentLevel = 1;
  };

  int iConsecutiveFightLost = 0;
  std::shared_ptr<RobotInfo> m_objSelectedRobot;  ///< null until one is selected
  PlayerGameCurrency m_objBalance;
  UserLevel m_objCurrentUserLevel;
};
