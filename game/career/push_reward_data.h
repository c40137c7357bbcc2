#pragma once
#include <array>
#include <string>

/// A gift that comes with one of the game's first notifications.
struct PushDeveloperRewardData {
  int m_pushNumber = 0;
  std::string m_Category;  ///< "Currency", "Energy", "Booster" or "Part"
  std::string m_Type;      ///< "coins", "cash" or the boost
  // Of a part: the robot and the league.
  std::string m_Param1;
  std::string m_Param2;
  int m_Qty = 0;
  int m_Active = 0;  ///< 1: it is given
  int m_TimeInMinutes = 0;
};

/// The gifts of the first three notifications. Those that the table lacks are not active.
class PushRewardData {
 public:
  static const PushRewardData& Instance();
  std::array<PushDeveloperRewardData, 3> m_PushDeveloperRewardData;

 private:
  PushRewardData();
};
