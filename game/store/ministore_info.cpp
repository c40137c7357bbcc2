#include "game/store/ministore_info.h"

#include "engine/core/log.h"
#include "engine/core/members.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/game_enums.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"
#include "game/store/offers/pack_extras.h"
#include "game/utils/json_record.h"

namespace {

constexpr const char* kWeightage = "inapp_data/weightage.txt";
constexpr const char* kModules = "inapp_data/contextual_modules.txt";
constexpr const char* kBands = "inapp_data/contextual_cashcoin.txt";

struct WeightageRow {
  std::string Productid;
  std::optional<int> Price;
  void Describe(Members& m) { m("Productid", Productid)("Price", Price); }
};
struct ModuleRow {
  std::string min_max, module_gold;
  void Describe(Members& m) { m("min_max", min_max)("module_gold", module_gold); }
};
struct BandRow {
  std::string diff, pack1, pack2;
  void Describe(Members& m) { m("diff", diff)("pack1_android_amazon_id", pack1)("pack2_android_amazon_id", pack2); }
};

/// A JSON table with one list in it: calls `read` for each row. One that throws is an error in the log.
template <class Row>
void ReadRows(const char* table, const char* list, const std::function<void(const Row&)>& read) {
  struct Table {
    const char* list;
    std::vector<JsonValue> rows;
    void Describe(Members& m) { m(list, rows); }
  } content{list, {}};
  const std::optional<std::string> text = Utility::GetFileData(table);
  if (!text) return;
  try {
    FromJson(TypeOf<Table>(), &content, JsonValue::Parse(*text));
  } catch (const std::exception& error) {
    return LogError("{} can't be read: {}", table, error.what());
  }
  for (size_t i = 0; i < content.rows.size(); ++i) {
    try {
      Row row;
      FromJson(TypeOf<Row>(), &row, content.rows[i]);
      read(row);
    } catch (const std::exception& error) {
      LogError("{}, row {} of {} is left out: {}", table, i + 1, list, error.what());
    }
  }
}

/// "10-30"
std::pair<int, int> ReadPair(std::string_view text) {
  const TableLine numbers(text, 0, '-');
  return {numbers.Int(0), numbers.Int(1)};
}

}  // namespace

CStorePack::CStorePack(eStoreType type, const std::string& productId) : sProductID(productId) {
  const auto item = PricingPlugin::Instance()->GetItem(productId);
  const auto currency = type == eStoreType::COIN ? CurrencyPricingTool::Coins : CurrencyPricingTool::Cash;
  iQuantity = item ? item->GetPrice_Int(currency) : 0;
  if (iQuantity < 1) throw std::runtime_error("the price list doesn't say what " + productId + " gives");
}

int CStorePack::QuantityNow() const { return iQuantity + PackExtras::OfTier(sProductID); }

CMinistoreInfo& CMinistoreInfo::Instance() {
  static CMinistoreInfo instance;
  return instance;
}

CMinistoreInfo::CMinistoreInfo() {
  ReadRows<WeightageRow>(kWeightage, "m_WeightageData", [this](const WeightageRow& row) {
    if (row.Productid.empty() || !row.Price) throw std::runtime_error("a product or its price is missing");
    if (!m_dictWeightage.emplace(row.Productid, *row.Price).second) {
      throw std::runtime_error(row.Productid + " is there already");
    }
  });
  ReadRows<ModuleRow>(kModules, "ModuleData", [this](const ModuleRow& row) {
    const auto [min, max] = ReadPair(row.min_max);
    const auto [modules, gold] = ReadPair(row.module_gold);
    if (modules == 0) throw std::runtime_error("it has a price for no modules");
    m_lstMinistoreModules.push_back({min, max, static_cast<float>(gold) / static_cast<float>(modules)});
  });
}

std::string CMinistoreInfo::GetPackID(eStoreType type, std::string_view suffix) {
  return fmt::format("com.halvanegames.kdmarena.{}{}", type == eStoreType::COIN ? "cntxt_grind" : "cntxt_premium",
                     suffix);
}

// ---- What is missing ----

void CMinistoreInfo::LoadData() {
  const auto read = [](const char* list, eStoreType type) {
    std::vector<CCMinistore> bands;
    ReadRows<BandRow>(kBands, list, [&](const BandRow& row) {
      const auto [min, max] = ReadPair(row.diff);
      bands.push_back({min, max, {CStorePack(type, GetPackID(type, row.pack1))}, row.pack2});
    });
    return bands;
  };
  m_CMinistoreCoin = read("Coins_Data", eStoreType::COIN);
  m_CMinistoreCash = read("Cash_Data", eStoreType::CASH);
}

std::vector<CCMinistore>& CMinistoreInfo::Bands(eStoreType type) {
  if (!m_CMinistoreCoin) LoadData();
  return type == eStoreType::COIN ? *m_CMinistoreCoin : *m_CMinistoreCash;
}

CCMinistore* CMinistoreInfo::FindBand(eStoreType type, int shortfall) {
  std::vector<CCMinistore>& bands = Bands(type);
  const auto found = std::ranges::find_if(bands, [shortfall](const CCMinistore& band) {
    const int more = PackExtras::OfTier(band.lPacksToShow.front().sProductID);
    return band.iInsufficientByMin <= shortfall && shortfall <= band.iInsufficientByMax + more;
  });
  return found == bands.end() ? nullptr : &*found;
}

int CMinistoreInfo::GetQuantity(eStoreType type, std::string_view productId) {
  for (const CCMinistore& band : Bands(type)) {
    for (const CStorePack& pack : band.lPacksToShow) {
      if (Globals::Equals(pack.sProductID, productId)) return pack.iQuantity;
    }
  }
  return -10000;
}

std::optional<CStorePack> CMinistoreInfo::GetIIndPackAsPerSpendingBehavior(eStoreType type,
                                                                           std::string_view pack2Ids) const {
  const int spent = Globals::UserMaxIAP();
  const std::vector<std::string> segments = Globals::Split(Utility::GetVariableValue("pu_segmentation"), ',');
  try {
    for (size_t i = 0; i < segments.size(); ++i) {
      const auto [min, max] = ReadPair(segments[i]);
      if (min <= spent && spent <= max) return CStorePack(type, GetPackID(type, TableLine(pack2Ids, 0, '-').Text(i)));
    }
  } catch (const std::exception& error) {
    LogError("the small store has no second pack of \"{}\" for {} dollars: {}", pack2Ids, spent, error.what());
  }
  return {};
}

// ---- Modules ----

int CMinistoreInfo::GetRequiredGold(int modules) const {
  float total = 0;
  int covered = 0;
  for (const CModuleMinistore& band : m_lstMinistoreModules) {
    if (band.m_iMax < modules) {
      total += band.m_fMultiplier * static_cast<float>(band.m_iMax - covered);
      covered += band.m_iMax - band.m_iMin;
    } else if (band.m_iMin < modules) {
      total += band.m_fMultiplier * static_cast<float>(modules - band.m_iMin);
    }
  }
  return static_cast<int>(std::nearbyint(std::clamp(static_cast<double>(total), -2e9, 2e9)));
}
