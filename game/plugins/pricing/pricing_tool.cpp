/*
 * Fetches the older service's price list in two questions, first for the version and then, if that
 * differs from the stored one, for the items. RefreshPricingData is a routine that waits for both
 * answers and then gives the rest to a worker, which parses, stores and publishes the list.
 * Without a usable answer the worker falls back to the stored file and then to the list of the
 * build. The version is noted back on the main thread, and only after the list was saved, so it
 * doesn't run ahead of the file. Readers get a shared pointer to a constant list.
 */
#include "game/plugins/pricing/pricing_tool.h"

#include <fmt/format.h>

#include "engine/core/background_work.h"
#include "engine/core/workers.h"
#include "game/utils/crypto_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/network_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_unity_main_thread_helper.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace Deprecated {

namespace {

constexpr const char* kVersionKey = "QV_PRICING_DATA_VERSION";
// Stands for the version as long as none has been stored, both in the request and in the
// comparison.
constexpr const char* kNoVersion = "0.0.0";
// The slots run from "Currency1" and "Price1" to "Currency11" and "Price11".
constexpr int kSlots = 11;
constexpr int kTimeout = 10;

std::string PathUpdatedPricingData() { return QVUnityManager::GetQVPluginsDataFolderPath() + "/item_data.bin"; }

// GameVersion carries the stored version of the price list. The member names are the JSON keys as
// well.
struct ServerRequest {
  std::string Action, GameId, UniqueIdentifier, GameVersion;
  void Describe(Members& m) {
    m("Action", Action)("GameId", GameId)("UniqueIdentifier", UniqueIdentifier)("GameVersion", GameVersion);
  }
};

struct VersionAnswer {
  std::string Version;
  void Describe(Members& m) { m("Version", Version); }
};

/// Asks for `action` and puts the plain text of the answer into `answer`; it stays empty after any failure.
Routine Ask(std::string path, std::string action, std::shared_ptr<std::string> answer) {
  const ProjectManager* project = ProjectManager::Instance();
  // Ends without a request and leaves the answer empty, which the caller treats like a failed one.
  if (!project || project->platform == Plateform::None) co_return;
  const ServerRequest request{.Action = std::move(action),
                              .GameId = project->GameId(),
                              .UniqueIdentifier = DeviceInfoManager::GetDeviceUniqueIdentifier(),
                              .GameVersion = QVPlayerPref::GetString(kVersionKey, kNoVersion)};
  // Captures the shared pointer by value, so the text has an owner for as long as the network code
  // keeps this function.
  const auto decrypt = [answer](const std::optional<std::string>& text, const ResponseHeader&) {
    if (text) *answer = CryptoUtil::DecryptData(*text).value_or("");
  };
  co_await NetworkUtil::WebRequest(project->pricingToolUrl + path, QVJsonHelper::Serialize(request), kTimeout, decrypt,
                                   HTTPMethod::POST, "PricingTool.Ask()->>");
}

bool SaveToStorage(const ItemCollection& items) {
  const std::optional<std::string> encrypted = CryptoUtil::EncryptData(QVJsonHelper::Serialize(items));
  // The file is written only when the encryption gave a result. The returned value decides whether
  // the new version is noted.
  const bool isSaved = encrypted && Util::WriteFile(PathUpdatedPricingData(), *encrypted, false);
  QVPluginsLogs::LogFormat("PricingTool.SaveServerPricingDataToStorage()->>File Saved Result: {0}", isSaved);
  return isSaved;
}

std::optional<ItemCollection> ReadFromStorage() {
  QVPluginsLogs::Log("PricingTool.GetLocalItemCollection()->>Reading updated saved Pricing Data from Local");
  const std::string encrypted = Util::ReadFile(PathUpdatedPricingData()).value_or("");
  return QVJsonHelper::Deserialize<ItemCollection>(CryptoUtil::DecryptData(encrypted).value_or(""));
}

}  // namespace

void Item::Describe(Members& m) {
  m("ItemId", ItemId)("Category", Category)("ItemName", ItemName)("newItem", newItem)("HotSelling", HotSelling);
  m("OnSale", OnSale)("IsDiscounted", IsDiscounted)("DiscountValue", DiscountValue);
  m("Extra_1", Extra_1)("Extra_2", Extra_2)("Extra_3", Extra_3)("Extra_4", Extra_4)("Extra_5", Extra_5);
  m("Extra_6", Extra_6)("Extra_7", Extra_7)("Extra_8", Extra_8)("Extra_9", Extra_9)("Extra_10", Extra_10);
  m("Currency", Currency)("Price", Price)("Order", Order)("Quantity", Quantity);
}

std::map<std::string, double> Item::MapPriceWithCurrency() const {
  std::map<std::string, double> prices;
  // Counting the slots keeps their numeric order; going through the map would put "Currency10"
  // before "Currency2".
  for (int slot = 1; slot <= kSlots; ++slot) {
    const auto currency = Currency.find(fmt::format("Currency{}", slot));
    const auto price = Price.find(fmt::format("Price{}", slot));
    if (currency == Currency.end() || currency->second.empty()) continue;
    // emplace keeps what is there: with 20 in slot 1 and 5 in slot 3, both for the same currency,
    // the price is 20. A slot with a currency but no price gives 0.
    prices.emplace(currency->second, price == Price.end() ? 0 : price->second);
  }
  return prices;
}

PricingTool* PricingTool::Instance() {
  static auto* instance = new PricingTool;  // worker threads may outlive static objects
  return instance;
}

void PricingTool::Initialize(std::function<void()> callback) {
  // The callback moves into the routine, which outlives this call.
  QVUnityManager::unityManager->StartRoutine(RefreshPricingData(std::move(callback)));
}

Routine PricingTool::RefreshPricingData(std::function<void()> callback) {
  const auto answer = std::make_shared<std::string>();
  co_await Ask("getVersion", "GetVersion", answer);
  // An empty or unreadable answer gives an empty version.
  const std::string version = QVJsonHelper::Deserialize<VersionAnswer>(*answer).value_or(VersionAnswer()).Version;
  const std::string storedVersion = QVPlayerPref::GetString(kVersionKey, kNoVersion);
  QVPluginsLogs::LogFormat("PricingTool.RefreshPricingData()->>ServerVersion: {0}, LocalPricingVersion: {1}", version,
                           storedVersion);
  // The first answer must not be taken for a price list: if the versions are equal, the worker
  // finds this text empty and goes to the stored file.
  answer->clear();
  // An empty version differs from the stored one, too, so the items are asked for even when the
  // first question failed.
  if (version != storedVersion) co_await Ask("getItemData", "GetAllItems", answer);

  const std::string builtIn =
      Util::ReadFileFromResourceFolder("HalvaneGamesData/pricing_tool_data/pricing_data_android").value_or("");
  // The routine ends right after this call, so the worker gets its own copies and a share of the
  // answer.
  RunOnWorker([this, callback, version, builtIn, answer, work = BackgroundWork()](const std::stop_token&) {
    bool isStored = false;
    Guarded("PricingTool", [&] {
      std::optional<ItemCollection> items = ParseServerResponse(*answer);
      // Only a list with at least one item replaces the stored file.
      isStored = items && !items->empty() && SaveToStorage(*items);
      if (!items) items = ReadFromStorage();
      if (!items) items = ParseServerResponse(builtIn);
      Use(std::move(items));
    });
    QVUnityMainThreadHelper::ExecuteActionOnMainThread([callback, version, isStored] {
      // Without a known version the old one stays, although the list was saved, and the next
      // refresh asks for the items again.
      if (isStored && !version.empty()) QVPlayerPref::SetString(kVersionKey, version);
      if (callback) callback();
    });
  });
}

void PricingTool::Use(std::optional<ItemCollection> items) {
  std::lock_guard lock(m_mutex);
  // The list is replaced, not changed: whoever got the former one from GetItems can go on reading
  // it.
  m_finalPricingItems = items ? std::make_shared<const ItemCollection>(std::move(*items)) : nullptr;
}

std::shared_ptr<const ItemCollection> PricingTool::GetItems() const {
  std::lock_guard lock(m_mutex);
  return m_finalPricingItems;
}

std::optional<ItemCollection> PricingTool::ParseServerResponse(std::string_view json) {
  // Items is optional to tell an answer without that key, which is no list, from one with an empty
  // list.
  struct Answer {
    std::optional<std::vector<Item>> Items;
    void Describe(Members& m) { m("Items", Items); }
  };
  if (json.empty()) return std::nullopt;
  QVPluginsLogs::SaveServerResponse("Server_Pricing_Data", json);
  std::string text(json);
  // A JSON text that holds the object is unwrapped here first. If that fails, the raw text goes on
  // to the attempts below.
  if (text.starts_with('"')) text = QVJsonHelper::Deserialize<std::string>(json).value_or(text);
  std::optional<Answer> answer = QVJsonHelper::Deserialize<Answer>(text);
  if (!answer) {
    // Some answers are neither: an object in which every quote was escaped.
    for (size_t at = 0; (at = text.find("\\\"", at)) != text.npos; ++at) text.erase(at, 1);
    // The quotes around the object go only after the backslashes, so that escaped ones at the ends
    // are caught, too: \"{\"Items\":[]}\" becomes {"Items":[]}. A text of nothing but quotes ends
    // up empty.
    text.erase(0, text.find_first_not_of('"'));
    text.erase(text.find_last_not_of('"') + 1);
    answer = QVJsonHelper::Deserialize<Answer>(text);
  }
  if (!answer || !answer->Items) return std::nullopt;
  ItemCollection items;
  for (Item& item : *answer->Items) {
    if (!item.ItemName.empty()) items.emplace(item.ItemName, item);  // the first one of a name counts
  }
  return items;
}

}  // namespace Deprecated
