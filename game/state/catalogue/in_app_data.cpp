#include "game/state/catalogue/in_app_data.h"

#include "engine/core/log.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/clock/server_timer.h"
#include "game/state/game_debug.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"
#include "game/state/utility_tables.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/util.h"

namespace {

constexpr const char* Key_NCPurchases = "NC_Purchases";
constexpr const char* kIdsBegin = "com.halvanegames.kdmarena.";

using ItemPtr = std::shared_ptr<PricingItem>;

ItemPtr PricesOf(const std::string& name) { return PricingPlugin::Instance()->GetItem(name); }

/// To the nearest number, and to the even one from the middle.
int Rounded(double price) { return static_cast<int>(std::nearbyint(std::clamp(price, -2e9, 2e9))); }

void TakeBadges(InAppData::Product& product, const PricingItem& item) {
  product.m_bIsOnDiscount = item.isDiscounted;
  product.m_strDiscountText = item.discountAmount;
  product.m_bIsHotSelling = item.isHotSale;
  product.m_bIsNewItem = item.isNewItem;
}

void Read(const char* table, const std::function<void(const TableLine&)>& read) {
  const std::string path = std::string("data/inapp_data/") + table;
  ReadTable(path, Util::ReadFileFromResourceFolder(path).value_or(""), read);
}

/// Its name stands second; the three columns of its id have another place in each table.
template <class T>
T ReadProduct(const TableLine& line, size_t idColumn) {
  T product;
  product.m_PackageName = line.Text(1);
  product.m_InappID = line.Text(idColumn);
  product.m_eConsumableType = line.Enum<eConsumableType>(idColumn + 1);
  product.m_index = line.Int(idColumn + 2);
  return product;
}

template <class List>
auto* Find(const List& list, std::string_view productId) {
  const auto found =
      std::find_if(list.begin(), list.end(), [&](const auto& product) { return product.m_InappID == productId; });
  return found == list.end() ? nullptr : &*found;
}

/// One answer about a product, or none.
template <class List, class Answer>
Answer AnswerFor(const List& list, std::string_view productId, Answer List::value_type::*answer) {
  if (const auto* product = Find(list, productId)) return product->*answer;
  LogError("The store has no such product: {}", productId);
  return {};
}

using NCPurchases = std::map<std::string, std::string>;
NCPurchases LoadNCPurchases() {
  return QVJsonHelper::Deserialize<NCPurchases>(CustomPlayerPref::GetString(Key_NCPurchases)).value_or(NCPurchases());
}

/// While the catalogue is built, nobody can ask it; after that, this is it.
const InAppData* s_instance = nullptr;

}  // namespace

InAppData& InAppData::Instance() {
  static InAppData instance;
  return instance;
}

InAppData::InAppData() : m_InappSelectorList(GetStoreTabOrderlist()) {
  LoadTables();
  static constexpr const char* kFreeRewards[] = {"FB_LIKE_REWARD", "YOUTUBE_REWARD", "AD_COLONY_REWARD"};
  for (size_t i = 0; i < std::size(kFreeRewards); ++i) SetFreeReward(i, kFreeRewards[i]);

  const auto addIds = [this](const auto& list) {
    for (const Product& product : list) m_ProductIds.push_back(product.m_InappID);
  };
  addIds(m_CoinsDataList);
  addIds(m_CashDataList);
  addIds(m_BatteryDataList);
  addIds(m_VgpOfferDataList);
  addIds(m_RobotPackDataList);

  const auto loadForPlayer = [this] {
    LoadNonConsumbaleData();
    LoadStarterPackData();
  };
  loadForPlayer();
  CustomPlayerPref::OnSaveReplaced.Add(loadForPlayer);
  Globals::OnBYORTutorialModeWritten.Add([this] { LoadStarterPackData(); });
  s_instance = this;
  UpperGame::InitialiseFeaturedOffers();
}

// ---- The tables. A product's amount and badges in the price list go before those of its line ----

void InAppData::Register(const Product& product) {
  if (!m_ConsumableType.try_emplace(product.m_InappID, product.m_eConsumableType).second) {
    throw std::runtime_error(product.m_InappID + " is there already");
  }
}

void InAppData::LoadTables() {
  Read("coinsdata", [this](const TableLine& line) {
    auto pack = ReadProduct<CoinsData>(line, 8);
    pack.m_eCoinsItem = line.Enum<eInAppCoinItems>(0);
    for (size_t tier = 0; tier < pack.m_iQuantity.size(); ++tier) pack.m_iQuantity[tier] = line.Int(2 + tier);
    if (const ItemPtr item = PricesOf(pack.m_InappID)) {
      pack.m_iQuantity.fill(Rounded(item->GetPrice(CurrencyPricingTool::Coins)));
      pack.m_bIsOnSale = item->isOnSale;
      TakeBadges(pack, *item);
    } else {
      pack.m_bIsOnSale =
          !PricingPlugin::Instance()->IsInitialized() && pack.m_InappID.find("grindcurrency") != std::string::npos;
    }
    Register(pack);
    m_CoinsDataList.push_back(pack);
  });
  Read("cashdata", [this](const TableLine& line) {
    auto pack = ReadProduct<CashData>(line, 4);
    pack.m_eCashItem = line.Enum<eInAppCashItems>(0);
    pack.m_iQuantity = line.Int(2);
    const ItemPtr item = PricesOf(pack.m_InappID);
    if (item) {
      pack.m_iQuantity = Rounded(item->GetPrice(CurrencyPricingTool::Cash));
      TakeBadges(pack, *item);
    }
    pack.m_bIsOnSale = !item || item->isOnSale;
    Register(pack);
    m_CashDataList.push_back(pack);
  });
  Read("extra_packs", [this](const TableLine& line) {
    auto pack = ReadProduct<BoostPackData>(line, 4);
    pack.m_eExtraPackItem = line.Enum<eExtraPack>(0);
    pack.m_iQuantity = line.Int(2);
    pack.m_extraboostpack = Globals::Split(line.Text(8), '/');
    if (const ItemPtr item = PricesOf(pack.m_InappID)) {
      pack.m_iQuantity = Rounded(item->GetPrice(CurrencyPricingTool::Cash));
      TakeBadges(pack, *item);
    }
    Register(pack);
    m_BoostPackDataList.push_back(pack);
  });
  Read("robot_packs", [this](const TableLine& line) {
    auto pack = ReadProduct<RobotPackData>(line, 3);
    pack.m_eRobotPack = line.Enum<eRobotPack>(0);
    pack.m_robotpack = Globals::Split(line.Text(7), '/');
    pack.m_CashValue = line.Int(8);
    if (const ItemPtr item = PricesOf(Globals::ToUpper(pack.m_InappID))) {
      pack.m_CashValue = Rounded(item->GetPrice(CurrencyPricingTool::Cash));
      pack.m_bIsOnSale = item->isOnSale;
      TakeBadges(pack, *item);
    }
    QV::Debug::Debug::Log("#### m_InappID : {0} : m_CashValue : {1} : m_bIsOnSale ? {2}", pack.m_InappID,
                          pack.m_CashValue, pack.m_bIsOnSale);
    Register(pack);
    m_RobotPackDataList.push_back(pack);
  });
  Read("batterydata", [this](const TableLine& line) {
    auto product = ReadProduct<NonConsumableData>(line, 4);
    product.m_eBatteryItem = line.Enum<eNonConsumableItems>(0);
    product.m_iQuantity = line.Int(2);
    product.m_info = line.Text(8);
    std::string name = product.m_InappID;
    if (name.starts_with(kIdsBegin)) name.erase(0, std::string_view(kIdsBegin).size());
    const ItemPtr item = PricesOf(Globals::ToUpper(name));
    if (item && item->GetPrice(CurrencyPricingTool::Time) != -1) {
      product.m_iQuantity = Rounded(item->GetPrice(CurrencyPricingTool::Time));
      TakeBadges(product, *item);
    }
    Register(product);
    m_BatteryDataList.push_back(product);
  });
  Read("vgp_offer_data", [this](const TableLine& line) {
    const auto product = ReadProduct<Product>(line, 2);
    Register(product);
    m_VgpOfferDataList.push_back(product);
  });
  Read("free_cash_coins_data", [this](const TableLine& line) {
    m_FreeCoinsCashData.push_back({line.Enum<eFreeCashCoins>(0), line.Text(1), line.Int(2), line.Enum<RewardType>(3),
                                   line.Int(4), Globals::ToLower(line.Text(5))});
  });
}

void InAppData::SetFreeReward(size_t place, const char* pricingItem) {
  if (place >= m_FreeCoinsCashData.size()) return;
  FreeCoinsCashData& reward = m_FreeCoinsCashData[place];
  const ItemPtr item = PricesOf(pricingItem);
  const auto amount = [&](CurrencyPricingTool currency) { return item ? item->GetPrice(currency) : 0; };
  if (amount(CurrencyPricingTool::Coins) > 0) {
    reward.m_eRewardType = RewardType::COIN_REWARD;
    reward.m_iQuantity = item->GetPrice_Int(CurrencyPricingTool::Coins);
  } else {
    reward.m_eRewardType = RewardType::CASH_REWARD;
    reward.m_iQuantity = amount(CurrencyPricingTool::Cash) > 0 ? item->GetPrice_Int(CurrencyPricingTool::Cash) : 1;
  }
}

// ---- What depends on the player ----

std::vector<eInAppScreen> InAppData::GetStoreTabOrderlist() {
  std::vector<eInAppScreen> tabs =
      QVJsonHelper::DeserializeEnum<eInAppScreen>(Utility::GetVariableValue("STORE_TABS_ORDER_LIST"), false)
          .value_or(std::vector<eInAppScreen>());
  if (tabs.empty()) {
    for (const auto& [name, tab] : NamesOf(eInAppScreen()).All()) tabs.push_back(static_cast<eInAppScreen>(tab));
  }
  return tabs;
}

void InAppData::LoadNonConsumbaleData() {
  m_NonConsumbablesDataList.clear();
  const size_t extender = UserData::Instance().MatchTimeLimitLevel == 0 ? 2 : 3;
  for (const size_t place : {size_t{0}, size_t{1}, extender}) {
    if (place < m_BatteryDataList.size()) m_NonConsumbablesDataList.push_back(m_BatteryDataList[place]);
  }
}

void InAppData::LoadStarterPackData() {
  constexpr eInAppScreen kTab = eInAppScreen::starterpack_selector;
  m_StarterPackDataList = UpperGame::GetStarterPacksForStore(UpperGame::GetProgress().tier);
  if (m_StarterPackDataList.empty()) {
    std::erase(m_InappSelectorList, kTab);
  } else if (std::find(m_InappSelectorList.begin(), m_InappSelectorList.end(), kTab) == m_InappSelectorList.end()) {
    const std::vector<eInAppScreen> order = GetStoreTabOrderlist();
    const auto place = std::find(order.begin(), order.end(), kTab);
    if (place == order.end()) return;
    const auto index = std::min<ptrdiff_t>(place - order.begin(), std::ssize(m_InappSelectorList));
    m_InappSelectorList.insert(m_InappSelectorList.begin() + index, kTab);
  }
}

std::vector<std::shared_ptr<CustomPack>> InAppData::CustomPackDataList() const { return UpperGame::GetCustomPacks(); }

// ---- One product ----

int InAppData::getCoin(std::string_view productId) const {
  const auto coins = AnswerFor(m_CoinsDataList, productId, &CoinsData::m_iQuantity);
  return coins[static_cast<size_t>(std::clamp(UpperGame::GetProgress().tier, 0, 4))];
}
int InAppData::getCash(std::string_view productId) const {
  if (const BoostPackData* pack = Find(m_BoostPackDataList, productId)) return pack->m_iQuantity;
  return AnswerFor(m_CashDataList, productId, &CashData::m_iQuantity);
}
int InAppData::getNonConsumableQnty(std::string_view productId) const {
  return AnswerFor(m_BatteryDataList, productId, &NonConsumableData::m_iQuantity);
}
int InAppData::getNonConsumbaleQnty(std::string_view productId) const {
  return AnswerFor(m_NonConsumbablesDataList, productId, &NonConsumableData::m_iQuantity);
}
eConsumableType InAppData::getConsumableType(std::string_view productId) const {
  const auto type = m_ConsumableType.find(productId);
  if (type != m_ConsumableType.end()) return type->second;
  LogError("The store has no such product: {}", productId);
  return eConsumableType::consumable;
}
std::vector<std::string> InAppData::getRobotPackList(std::string_view productId) const {
  return AnswerFor(m_RobotPackDataList, productId, &RobotPackData::m_robotpack);
}
std::vector<std::string> InAppData::getExtraBoostPackList(std::string_view productId) const {
  return AnswerFor(m_BoostPackDataList, productId, &BoostPackData::m_extraboostpack);
}

const InAppData::CoinsData* InAppData::GetCoinData(std::string_view productId) {
  return s_instance ? Find(s_instance->m_CoinsDataList, productId) : nullptr;
}
const InAppData::CashData* InAppData::GetCashData(std::string_view productId) {
  return s_instance ? Find(s_instance->m_CashDataList, productId) : nullptr;
}

// ---- Billing ----

static std::string PriceIn(const std::map<std::string, std::string, std::less<>>& prices, std::string_view productId) {
  const auto price = prices.find(productId);
  return price == prices.end() ? "" : price->second;
}
std::string InAppData::getPrice(std::string_view productId) const { return PriceIn(m_OnlinePrice, productId); }
std::string InAppData::getPriceInDecimal(std::string_view productId) const {
  return PriceIn(m_OnlinePriceInDecimal, productId);
}

void InAppData::UpdateNCPurchases(const std::string& productId) {
  NCPurchases purchases = LoadNCPurchases();
  purchases[productId] = std::to_string(ServerTimer::Instance()->GetEpochCurrentTime());
  CustomPlayerPref::SetString(Key_NCPurchases, QVJsonHelper::Serialize(purchases), true);
}
bool InAppData::IsAlreadyRestored(std::string_view productId) const {
  return LoadNCPurchases().contains(std::string(productId));
}
