/*
 * Finds the price list to use and gives out its items. RefreshPricingItems gathers the build's
 * list and the stored one, sends the version of the stored one to the service, and leaves the
 * answer to a worker thread. There Refresh::ReadAnswer turns the bytes into a collection,
 * Refresh::Choose settles on the service's, the merged, the stored or the build's list, and Use
 * puts the result in place. Readers take the same mutex as Use, so they see either the old list or
 * the new one, and none before a first refresh has ended.
 */
#include "game/plugins/pricing/pricing.h"

#include <fmt/format.h>

#include "engine/app/device_clock.h"
#include "engine/core/background_work.h"
#include "engine/core/workers.h"
#include "game/utils/crypto_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/network_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_unity_main_thread_helper.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace {

using Collection = std::shared_ptr<PricingItemCollection>;

// The version goes out under the key "serverItemVersion", the same one PricingItemCollection uses
// for it; -1 says that this device holds no usable list.
struct ServerRequest {
  std::string gameId;
  double localPricingDataVersion = -1;
  std::string deviceId;
  void Describe(Members& m) { m("gameId", gameId)("serverItemVersion", localPricingDataVersion)("deviceId", deviceId); }
};

std::string PathForLocalPricingData() { return QVUnityManager::GetQVPluginsDataFolderPath() + "/items_data_v2.bin"; }

/// The list that was stored on this device, if it is there and whole.
Collection GetLocalPricingDataCollection() {
  const std::optional<std::string> json =
      CryptoUtil::DecryptDataFromFile(PathForLocalPricingData(), "QVPricingPlugins->>GetLocalPricingData->>");
  if (!json || json->empty()) {
    QVPluginsLogs::Log("QVPricingPlugins->>GetLocalPricingDataCollection->>Local Pricing Data Not Found");
    return nullptr;
  }
  Collection stored = PricingItemCollection::ParseFromJsonString(*json);
  // A stored list that is marked as an error or has no items counts as missing: the request then
  // carries version -1, and Choose has nothing to merge with.
  if (stored && stored->IsValid()) return stored;
  QVPluginsLogs::Log("QVPricingPlugins->>GetLocalPricingDataCollection->>Problem in Parsing Local Pricing Data: " +
                     *json);
  return nullptr;
}

void SavePricingDataToLocalStorage(const PricingItemCollection& collection) {
  const std::string json = collection.ToJsonString();
  QVPluginsLogs::SaveServerResponse("Pricing_Local_Data.txt", json);
  const std::optional<std::string> encrypted = CryptoUtil::EncryptData(json);
  // Without encrypted data nothing is written. A failure is only logged, and the caller uses the
  // collection all the same.
  const bool isSaved = encrypted && Util::WriteFile(PathForLocalPricingData(), *encrypted, false);
  QVPluginsLogs::LogFormat("QVPricingPlugins->>SavePricingDataToLocalStorage->>Status: {0}", isSaved);
}

/// One refresh from the question to the new list. It owns all that it works with, so that two never touch each other's.
struct Refresh {
  // Not empty: a missing callback is replaced by one that does nothing. It is moved out when it is
  // handed to the main thread.
  std::function<void()> callback;
  std::string pathForDefaultFile;
  std::string defaultPricingData;
  // Parsed from the file for this refresh alone, so Merge can change it while other threads still
  // read the list that Pricing holds.
  Collection localCollection;
  Stopwatch watch;

  /// The service's list, or null.
  static Collection ReadAnswer(const std::optional<std::string>& answer) {
    if (!answer) {
      QVPluginsLogs::Log("QVPricingPlugins->>RefreshPricingItems->>Server response is null");
      return nullptr;
    }
    const std::optional<std::string> compressed = CryptoUtil::DecryptBytes(*answer);
    if (!compressed) {
      QVPluginsLogs::Log("QVPricingPlugins->>RefreshPricingItems->>unable to decrypted server data");
      return nullptr;
    }
    // A failed decompression becomes an empty text, which ParseFromJsonString turns into null.
    const std::string json = Util::DecompressBytes(*compressed).value_or("");
    if (!json.empty()) {
      QVPluginsLogs::Log("QVPricingPlugins->>RefreshPricingItems->>Server data is Ready");
      QVPluginsLogs::SaveServerResponse("Pricing_Server_Response.txt", json);
    }
    return PricingItemCollection::ParseFromJsonString(json);
  }

  /// The list to use from now on. What the service sent is stored.
  Collection Choose(const Collection& server) const {
    // The error is tested before the merge because Merge copies isError into the local list, which
    // would then no longer be valid.
    if (!server) {
      QVPluginsLogs::Log("QVPricingPlugins->>MergerPricingDataCollections->>ServerItemCollection is null");
    } else if (server->isError) {
      QVPluginsLogs::Log("QVPricingPlugins->>MergerPricingDataCollections->>ServerItemCollection has error");
    } else if (server->shouldMergeWithLocalData && localCollection) {
      // With version 5 stored and an answer of version 7 that holds one changed item, the result
      // is version 7 with that item replaced and the others kept. It is stored whole, so the next
      // request can start from 7.
      localCollection->Merge(*server);
      SavePricingDataToLocalStorage(*localCollection);
      return localCollection;
    } else if (server->IsValid()) {
      if (server->shouldMergeWithLocalData) {
        // Only some items, and nothing to complete them with. Stored, they would pass for the whole list of their
        // version, and the rest would never come.
        QVPluginsLogs::Log("QVPricingPlugins->>MergeServerDataWithLocalData->>Unable to Parse Local Pricing Data");
      } else {
        SavePricingDataToLocalStorage(*server);
      }
      // A partial list that was not stored is used as well, for now: the next refresh sends -1
      // again as long as the device has no list.
      return server;
    }
    QVPluginsLogs::Log("QVPricingPlugins->>ParseJsonToPricingItems->>Now parsing local pricing data");
    if (localCollection) return localCollection;
    QVPluginsLogs::Log(
        "QVPricingPlugins->>ParseJsonToPricingItems->>Unable to Parse Lcoal Pricing Data, now try to parse default "
        "pricing data");
    // The build's list is used but not stored, so it has no effect on the version that the next
    // request sends.
    if (!defaultPricingData.empty()) return PricingItemCollection::ParseFromJsonString(defaultPricingData);
    QVPluginsLogs::Log("QVPricingPlugins->>ParseJsonToPricingItems->>No default data found for pricing at path: " +
                       pathForDefaultFile);
    return nullptr;
  }
};

}  // namespace

Pricing* Pricing::Instance() {
  static auto* instance = new Pricing;  // worker threads may outlive static objects
  return instance;
}

std::string Pricing::PathForDefaultFile() {
  const ProjectManager* project = ProjectManager::Instance();
  std::string name;
  // A missing project counts as no platform and throws, too. RefreshPricingItems catches that and
  // still hands over the callback.
  switch (project ? project->platform : Plateform::None) {
    case Plateform::None:
      throw std::runtime_error("Please assign Plateform in QVPluginManager Script");
    case Plateform::Android:
      name = "pricing_data_android";
      break;
    case Plateform::IOS:
      name = "pricing_data_ios";
      break;
    case Plateform::Amazon:
      name = "pricing_data_amazon";
      break;
    case Plateform::TVOS_IOS:
      name = "pricing_data_tvos";
      break;
    case Plateform::TIZEN:
      name = "pricing_data_tizen";
      break;
  }
  return "HalvaneGamesData/pricing_tool_data/" + name + "_v2.txt";
}

void Pricing::RefreshPricingItems(std::function<void()> callback, int timeoutInSec) {
  const auto refresh = std::make_shared<Refresh>();
  refresh->callback = callback ? std::move(callback) : [] {};
  try {
    refresh->pathForDefaultFile = PathForDefaultFile();
    refresh->defaultPricingData = Util::ReadFileFromResourceFolder(refresh->pathForDefaultFile).value_or("");
    refresh->localCollection = GetLocalPricingDataCollection();
    // Not null here, since PathForDefaultFile above throws without a project.
    const ProjectManager* project = ProjectManager::Instance();
    const ServerRequest request{
        .gameId = project->GameId(),
        .localPricingDataVersion = refresh->localCollection ? refresh->localCollection->serverItemVersion : -1,
        .deviceId = DeviceInfoManager::GetDeviceUniqueIdentifier()};
    const auto onAnswer = [this, refresh](std::optional<std::string> answer, const ResponseHeader&) {
      // The lambda shares ownership of refresh, which keeps the lists and the callback alive after
      // RefreshPricingItems has returned.
      RunOnWorker([this, refresh, answer = std::move(answer), work = BackgroundWork()](const std::stop_token&) {
        // If the watch shows 1.2 s here and 1.5 s after the next step, parsing took 0.3 s and the
        // total is 1.5 s.
        const double asked = refresh->watch.Seconds();
        Guarded("QVPricingPlugins->>RefreshPricingItems", [&] { Use(refresh->Choose(Refresh::ReadAnswer(answer))); });
        QVPluginsLogs::LogFormat("QVPricingPlugins.RefreshPricingItems->>Time Taken in Parsing: {0}",
                                 refresh->watch.Seconds() - asked);
        QVPluginsLogs::LogFormat("QVPricingPlugins.RefreshPricingItems->>Total Time: {0}", refresh->watch.Seconds());
        // Queued after Use, so the callback already finds the new list through GetItem.
        QVUnityMainThreadHelper::ExecuteActionOnMainThread(std::move(refresh->callback));
      });
    };
    NetworkUtil::WebRequest_Post_With_Bytes(project->pricingToolUrl_v2 + "getItemData2.0",
                                            QVJsonHelper::Serialize(request), timeoutInSec, onAnswer,
                                            "QVPricingPlugins->>RefreshPricingItems");
  } catch (const std::exception& error) {
    LogError("The prices can't be refreshed: {}", error.what());
    QVUnityMainThreadHelper::ExecuteActionOnMainThread(std::move(refresh->callback));
  }
}

// Null is taken, too: IsInitialized is then false and GetItem returns null.
void Pricing::Use(std::shared_ptr<PricingItemCollection> collection) {
  std::lock_guard lock(m_mutex);
  m_pricingItemCollection = std::move(collection);
}

bool Pricing::IsInitialized() const {
  std::lock_guard lock(m_mutex);
  return m_pricingItemCollection && m_pricingItemCollection->IsValid();
}

std::shared_ptr<PricingItem> Pricing::GetItem(const std::string& itemName) const {
  // The lock covers the lookup itself, because PricingItemCollection::GetItem changes the
  // collection: it removes the default cohort and fills in item names.
  std::lock_guard lock(m_mutex);
  if (m_pricingItemCollection) return m_pricingItemCollection->GetItem(itemName);
  QVPluginsLogs::Log("QVPricingPlugins.GetItem->>PricingPlugin is not initialized");
  return nullptr;
}
