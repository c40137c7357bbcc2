// Packs on their way from the store to those who load from them.
#include "device/asset_packs.h"

#include "engine/content/text_file.h"
#include "engine/net/network.h"
#include "game/assets/asset_bundles.h"
#include "game/assets/asset_pack_backup_manager.h"
#include "game/assets/asset_packs_manager.h"
#include "game/assets/qv_async_operation_handler.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_player_pref.h"
#include "tests/game/assets/pack_test.h"

namespace {

using AssetBundles::LoadResource;

class Packs : public PackTest {
 protected:
  std::shared_ptr<const AssetPackRequest> Fetch(const std::string& name) {
    auto request = AssetPacks::Request(name);
    EXPECT_FALSE(request->IsDone()) << "never within the call";
    RunFramesUntil([&] { return request->IsDone(); });
    return request;
  }
  static void Wait(double seconds) {
    for (int i = 0; i < seconds * 30; ++i) World::Get().RunFrame(1.0 / 30);
  }
};

TEST_F(Packs, ArriveWholeOrNotAtAll) {
  const std::string own = "HalvaneGamesData/time_service.json";
  const std::string ownText = LoadResource<TextFile>(own)->Text();
  Offer("ondemand_notes", {{"packed/Note.txt", "hello"}, {own, "of the pack"}});
  using enum AssetPackError;
  for (const auto& [fault, error] : std::map<const char*, AssetPackError>{
           {"cut", NetworkError}, {"damaged", NetworkError}, {"huge", InsufficientStorage}}) {
    Spoil("ondemand_notes", fault);
    const auto request = Fetch("ondemand_notes");
    EXPECT_EQ(request->status, AssetPackStatus::Failed) << fault;
    EXPECT_EQ(request->error, error) << fault;
    EXPECT_FALSE(AssetPacks::Find("ondemand_notes")) << fault;
    EXPECT_FALSE(LoadResource<TextFile>("packed/note")) << fault;
  }
  EXPECT_EQ(Fetch("ondemand_unknown")->error, PackUnavailable);
  EXPECT_EQ(Fetch("../ondemand_notes")->error, PackUnavailable);

  EXPECT_EQ(Fetch("ondemand_notes")->status, AssetPackStatus::Available);
  EXPECT_EQ(LoadResource<TextFile>("packed/note")->Text(), "hello");
  EXPECT_EQ(LoadResource<TextFile>(own)->Text(), ownText) << "the game's own wins";
}

TEST_F(Packs, WaitForANetworkAndForConsent) {
  Offer("ondemand_notes");
  SetNetworkReachability(Reachability::None);
  const auto download = QVAsyncOperationHandler::DownloadAllOnDemandAssetPacks();
  Wait(3);
  EXPECT_FALSE(download->IsDone());
  EXPECT_FALSE(download->CanShowCellularDataWarning());
  SetNetworkReachability(Reachability::Mobile);
  Wait(3);
  EXPECT_TRUE(download->CanShowCellularDataWarning());
  bool isAccepted = false;
  download->ShowCellularDataWarningPopup([&](bool accepted, const std::string&) { isAccepted = accepted; });
  RunFramesUntil([&] { return download->IsDone(); });
  EXPECT_TRUE(isAccepted);
  EXPECT_FALSE(download->IsAnyDownloadRequestFailed());
  EXPECT_EQ(download->Progress(), 1);
}

TEST_F(Packs, AreLookedForEveryHalfMinute) {
  Offer("ondemand_notes");
  Offer("installtime_notes");
  const auto ask = [&] {
    const auto status = AssetPacksManager::IsAllAssetPacksDownloaded();
    EXPECT_FALSE(status->IsDone());
    bool wasTrueWithin = false;
    status->OnComplete.Add([&](const QVAssetPacks&) { wasTrueWithin = status->IsAllAssetDownloaded(); });
    Wait(0.1);
    EXPECT_TRUE(status->IsDone());
    EXPECT_FALSE(wasTrueWithin);
    return status;
  };
  EXPECT_EQ(AssetPacksManager::RemainingDownloadSize(), -1);
  const auto first = ask();
  EXPECT_EQ(first->AssetPacksWithSize()->size(), 1u);
  EXPECT_GT(first->GetDownloadSize("ondemand_notes"), 0);
  EXPECT_EQ(first->GetDownloadSize("installtime_notes"), -1);
  Fetch("ondemand_notes");
  Wait(10);
  EXPECT_FALSE(ask()->IsAllAssetDownloaded());
  Wait(21);
  EXPECT_TRUE(ask()->IsAllAssetDownloaded());
}

TEST_F(Packs, ComeAgainWhenTheyAreDamaged) {
  for (const std::string name : {"ondemand_emptied", "ondemand_overwritten"}) {
    Offer(name, {{"packed/" + name + ".txt", "hello"}});
    Fetch(name);
    WriteFile(*AssetPacks::Find(name), name == "ondemand_emptied" ? "" : "no archive");
  }
  const auto status = AssetPacksManager::IsAllAssetPacksDownloaded();
  RunFramesUntil([&] { return status->IsDone(); });
  EXPECT_EQ(status->AssetPacksWithSize()->size(), 2u);
  for (const std::string name : {"ondemand_emptied", "ondemand_overwritten"}) {
    EXPECT_EQ(Fetch(name)->status, AssetPackStatus::Available) << name;
    EXPECT_TRUE(LoadResource<TextFile>("packed/" + name)) << name;
  }
}

TEST_F(Packs, CanBeKeptOverAnUpdate) {
  const std::vector<std::string> names = {"ondemand_ring", "ondemand_dynamic_crowd", "ondemand_lost"};
  std::vector<std::shared_ptr<const AssetPackRequest>> requests;
  for (const std::string& name : names) {
    if (name != "ondemand_lost") Offer(name, {{"packed/" + name + ".txt", name}});
    requests.push_back(Fetch(name));
  }
  AssetPackBackupManager::BackupAssetPacks(requests);
  EXPECT_FALSE(AssetPacks::Find("ondemand_ring")) << "moved";
  EXPECT_TRUE(AssetPackBackupManager::Find("ondemand_ring"));
  EXPECT_FALSE(AssetPackBackupManager::Find("ondemand_lost"));
  EXPECT_EQ(LoadResource<TextFile>("packed/ondemand_ring")->Text(), "ondemand_ring");

  const char* const build = "QV_Asset_Bundle_Plugin_Build_Version";
  QVPlayerPref::SetString(build, DeviceInfoManager::GetBuildVersion());
  AssetPackBackupManager::ExecuteTasksOnBuildVersionUpdate();
  EXPECT_TRUE(AssetPackBackupManager::Find("ondemand_dynamic_crowd"));
  QVPlayerPref::SetString(build, "an older one");
  AssetPackBackupManager::ExecuteTasksOnBuildVersionUpdate();
  EXPECT_FALSE(AssetPackBackupManager::Find("ondemand_dynamic_crowd"));
  EXPECT_TRUE(AssetPackBackupManager::Find("ondemand_ring"));
  EXPECT_EQ(QVPlayerPref::GetString(build), DeviceInfoManager::GetBuildVersion());
}

}  // namespace
