#pragma once
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/enum_names.h"

NAMED_ENUM(AssetPackStatus, Pending, Retrieving, Available, Failed, WaitingForWifi)
NAMED_ENUM(AssetPackError, NoError, NetworkError, PackUnavailable, InsufficientStorage, InternalError)
NAMED_ENUM(MobileDataAnswer, Unknown, Accepted, Denied)

/// One pack on its way to the device. The service goes on with it when nobody holds this any more.
struct AssetPackRequest {
  std::string name;
  AssetPackStatus status = AssetPackStatus::Pending;
  AssetPackError error = AssetPackError::NoError;
  float progress = 0;  ///< 0 to 1

  bool IsDone() const { return status == AssetPackStatus::Available || status == AssetPackStatus::Failed; }
};

/// The store's delivery of content that does not come with the app. A pack is one file, "NAME.bundle", which the local
/// server of the services offers (services/asset_packs.cpp). It is on the device when all of it has come as the store
/// sent it, and stays until the app has another version. Main thread only, but for `Find`.
namespace AssetPacks {

/// The pack's file, or nothing while it isn't on the device.
std::optional<std::filesystem::path> Find(const std::string& name);
/// Brings the pack to the device, unless it is there or on its way already. Requests move in later frames. They wait
/// for a network, and on mobile data for Wi-Fi or the player's consent; everything else that goes wrong ends them.
std::shared_ptr<const AssetPackRequest> Request(const std::string& name);
/// Asks the player whether packs may come over mobile data; yes holds until the app ends.
void AskForMobileData(std::function<void(MobileDataAnswer)> callback);

}  // namespace AssetPacks
