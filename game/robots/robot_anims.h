#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/state/game_enums.h"

/// A robot's move that the moves store offers for built robots.
struct RobotAnimData {
  eCustomRobotAnimTypes m_eAnimType = eCustomRobotAnimTypes::INTRO;
  std::string m_sRobotName;  ///< in capitals
  int m_iPriceInCoins = 0;   // below 1: not sold for that
  int m_iPriceInCash = 0;
  std::string m_UnlockCondition;
  std::string m_Discount;  ///< as on the sale tag; "-1" for none
  bool m_IsHotSelling = false;
  bool m_IsNewSelling = false;
  std::string ToString() const;
};

/// The moves store's catalogue, from byor/byor_anims.txt. Its moves of type SPECIAL_MOVE_1 also fit the slots of the
/// second and third special move. Main thread only.
class RobotAnims {
 public:
  static RobotAnims& Instance();

  /// Null when it is not offered.
  const RobotAnimData* GetRobotAnimData(eCustomRobotAnimTypes type, std::string_view robotName) const;
  /// Offers of exactly this type.
  std::vector<const RobotAnimData*> GetRobotAnimList(eCustomRobotAnimTypes type) const;
  /// The robots whose moves fit the slot.
  std::vector<std::string> GetRobotListForAnim(eCustomRobotAnimTypes slot) const;
  /// One of the robots that offer exactly this type; empty when there is none.
  std::string GetRandomAnim(eCustomRobotAnimTypes type) const;

 private:
  RobotAnims();
  std::vector<RobotAnimData> m_lRobotAnimData;
};
