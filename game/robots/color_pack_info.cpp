#include "game/robots/color_pack_info.h"

#include "engine/core/log.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/game_enums.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

constexpr const char* kTable = "paint_shop/color_packs.txt";
constexpr const char* kBuiltRobots = "custom_robot";

Color ReadColor(const TableLine& line, size_t column) {
  const auto part = [&](size_t place) { return static_cast<float>(line.Int(column + place)) / 255; };
  return {part(0), part(1), part(2), 1};
}

/// The price list's own, if it has one.
ColorPackInfo::CommonPrice Price(const std::string& itemName, int cash, int coins) {
  const PricingPlugin* prices = PricingPlugin::Instance();
  const std::shared_ptr<PricingItem> item = prices->IsInitialized() ? prices->GetItem(itemName) : nullptr;
  if (!item) return {cash, coins, false, ""};
  return {item->GetPrice_Int(CurrencyPricingTool::Cash), item->GetPrice_Int(CurrencyPricingTool::Coins),
          item->isDiscounted, item->discountAmount};
}

void SetPrice(ColorPack& pack, const ColorPackInfo::CommonPrice& price) {
  pack.m_objPriceInCash = price.cash;
  pack.m_objPriceInCoins = price.coins;
  pack.m_bIsOnSale = price.isOnSale;
  pack.m_strDiscountText = price.discountText;
}

}  // namespace

ColorPackInfo& ColorPackInfo::Instance() {
  static ColorPackInfo instance;
  return instance;
}

/// The first four lines are prices. After them come the packs for all robots, a line "#", and those of single robots,
/// up to "#EOF" or the end.
void ColorPackInfo::ReadColorPackData() {
  std::vector<std::string> lines = Globals::Split(Utility::GetFileData(kTable).value_or(""), '\n');
  lines.resize(std::max<size_t>(lines.size(), 4));
  m_forBuiltRobots = Price("Grind_Basic_Paint_Pack", Globals::ConvertToInt(lines[0]), Globals::ConvertToInt(lines[1]));
  m_forStockRobots =
      Price("Premium_Basic_Paint_Pack", Globals::ConvertToInt(lines[2]), Globals::ConvertToInt(lines[3]));

  bool isForAll = true;
  for (size_t i = 4; i < lines.size() && lines[i] != "#EOF"; ++i) {
    if (lines[i].empty()) continue;
    if (lines[i] == "#") {
      isForAll = false;
      continue;
    }
    try {
      const TableLine line(lines[i]);
      ColorPack pack;
      pack.m_objPackId = line.Enum<COLOR_PACK_ID>(0);
      const auto isSame = [&](const ColorPack& other) { return other.m_objPackId == pack.m_objPackId; };
      if (std::any_of(m_dColorPackInfo.begin(), m_dColorPackInfo.end(), isSame)) {
        throw std::runtime_error(line.Text(0) + " is there twice");
      }
      pack.m_objColor1 = ReadColor(line, 1);
      pack.m_objColor2 = ReadColor(line, 4);
      pack.m_objColor3 = ReadColor(line, 7);
      if (isForAll) {
        SetPrice(pack, m_forBuiltRobots);
      } else {
        pack.m_objRobotName = line.Text(10);
        SetPrice(pack,
                 Price(Globals::ToUpper(pack.m_objRobotName) + "_Premium_Paint_Pack", line.Int(11), line.Int(12)));
      }
      m_dColorPackInfo.push_back(std::move(pack));
    } catch (const std::exception& error) {
      LogError("{}, line {} is left out: {}", kTable, i + 1, error.what());
    }
  }
}

std::vector<const ColorPack*> ColorPackInfo::GetColorPacksForRobot(std::string_view robotName) {
  const bool isBuilt = robotName.find(kBuiltRobots) != robotName.npos;
  std::vector<const ColorPack*> packs;
  for (ColorPack& pack : m_dColorPackInfo) {
    if (pack.m_objRobotName.empty()) {
      SetPrice(pack, isBuilt ? m_forBuiltRobots : m_forStockRobots);
    } else if (pack.m_objRobotName != (isBuilt ? kBuiltRobots : robotName)) {
      continue;
    }
    packs.push_back(&pack);
  }
  return packs;
}

const ColorPack& ColorPackInfo::GetColorPack(COLOR_PACK_ID id) const {
  for (const ColorPack& pack : m_dColorPackInfo) {
    if (pack.m_objPackId == id) return pack;
  }
  static const ColorPack none;
  return none;
}
