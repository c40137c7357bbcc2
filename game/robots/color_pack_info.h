#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/color.h"
#include "game/robots/robot_enums.h"

/// Three colours for a robot, as the paint shop sells them.
struct ColorPack {
  COLOR_PACK_ID m_objPackId = COLOR_PACK_ID::DEFAULT_COLOR;
  Color m_objColor1;
  Color m_objColor2;
  Color m_objColor3;
  std::string m_objRobotName;  ///< whose it is; empty when it is for all robots
  int m_objPriceInCash = 0;
  int m_objPriceInCoins = 0;  ///< -1: not for coins
  bool m_bIsOnSale = false;
  std::string m_strDiscountText;
};

/// All colour packs, from paint_shop/color_packs.txt. Those for all robots cost more for a stock robot than for a built
/// one, so `GetColorPack` tells their price for the robot that `GetColorPacksForRobot` was asked about last: list the
/// packs first, then read the prices. Main thread only.
class ColorPackInfo {
 public:
  static ColorPackInfo& Instance();

  /// In the order of the table.
  std::vector<const ColorPack*> GetColorPacksForRobot(std::string_view robotName);
  /// White under DEFAULT_COLOR when there is no such pack.
  const ColorPack& GetColorPack(COLOR_PACK_ID id) const;

  /// What the packs for all robots cost.
  struct CommonPrice {
    int cash = 0;
    int coins = 0;
    bool isOnSale = false;
    std::string discountText;
  };
  CommonPrice m_forBuiltRobots;
  CommonPrice m_forStockRobots;

 private:
  ColorPackInfo() { ReadColorPackData(); }
  void ReadColorPackData();

  std::vector<ColorPack> m_dColorPackInfo;
};
