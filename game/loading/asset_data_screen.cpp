#include "engine/core/log.h"
#include "engine/core/members.h"
#include "engine/core/object.h"
#include "engine/ui/controls/progress_bar.h"
#include "game/assets/asset_on_demand.h"
#include "game/bundles/ab_config.h"
#include "game/bundles/ab_utility.h"
#include "game/bundles/bundle_request.h"

namespace {

/// The scene "AssetDataScene", to which the second trailer leads: it fetches the newest bundle of data from a server of
/// its own, and opens the menu, with or without it.
class AssetDataScreen final : public Component {
 public:
  void Describe(Members& m) override { m("bIsSanboxTestingEnabled", bIsSanboxTestingEnabled); }
  void Start() override { StartRoutine(LoadDataAsset()); }
  void Update() override { m_progress->SetValue(m_assetRequest ? m_assetRequest->Progress() : 0); }

 private:
  Routine LoadDataAsset() {
    const std::string root =
        ABConfig::DataServerAddress + (bIsSanboxTestingEnabled ? "/Global/HLX/SANDBOX/" : "/Global/HLX/LIVE/");
    const HttpResponse answer = co_await Send(RequestFor(root + "dataversion.txt"));
    const int version = answer.IsSuccess() ? ABUtility::GetIntFromString(answer.body).value_or(-1) : -1;
    if (version >= 0) {
      ABUtility::SetIntPlayerPrefs("AssetBundleDataVersion", version);
      const BundleSource data = {"Data", version, fmt::format("{}Data_{}.ab3d", root, version)};
      m_assetRequest = std::make_unique<BundleRequest>(data, BundleRequest::Cache::Use);
      co_await Until([this] { return m_assetRequest->IsDone(); });
      const std::string& error = m_assetRequest->Error();
      error.empty() ? BundleCache::KeepOnly(data.name, version) : LogWarning("the bundle of data: {}", error);
    }
    AssetOnDemand::LoadSceneAsync("Menu3Dscene");
  }

  bool bIsSanboxTestingEnabled = true;  // else the server's live data
  std::unique_ptr<BundleRequest> m_assetRequest;
  Child<ProgressBar> m_progress{this, "data_progress"};
};

const RegisterComponent<AssetDataScreen> s_class;

}  // namespace
