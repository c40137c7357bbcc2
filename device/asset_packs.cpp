#include "device/asset_packs.h"

#include <nlohmann/json.hpp>

#include "device/dialogs.h"
#include "device/phone.h"
#include "device/phone_text.h"
#include "device/toasts.h"
#include "engine/content/content_check.h"
#include "engine/core/background_work.h"
#include "engine/core/log.h"
#include "engine/core/workers.h"
#include "engine/net/http.h"
#include "engine/net/network.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "engine/storage/sha256.h"

namespace fs = std::filesystem;

namespace {

constexpr double kLookAgain = 0.5;
constexpr double kToastTime = 4;

constexpr const char *kNoRoom = "phone_no_room_text", *kMobileDataTitle = "phone_mobile_data_title",
                     *kMobileData = "phone_mobile_data_text", *kDownload = "phone_download_text",
                     *kWait = "phone_wait_text";
const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {kNoRoom, kMobileDataTitle, kMobileData, kDownload, kWait}) check.Wants("text", text);
});

std::map<std::string, std::shared_ptr<AssetPackRequest>> s_underWay;
bool s_isMobileDataAllowed = false;

/// Each version of the app has packs of its own; those of others go.
const fs::path& PackFolder() {
  static const fs::path folder = [] {
    const fs::path all = DataFolder() / "assetpacks", ours = all / std::to_string(Phone::AppVersionCode());
    std::error_code none;
    for (const fs::directory_entry& version : fs::directory_iterator(all, none)) {
      if (version.path() != ours) fs::remove_all(version.path(), none);
    }
    RemoveUnfinishedFiles(ours);
    return ours;
  }();
  return folder;
}

struct DeliveryError : std::runtime_error {
  DeliveryError(AssetPackError error, const std::string& reason) : std::runtime_error(reason), error(error) {}
  AssetPackError error;
};

/// One download, on a worker thread. The main thread reads how far it is.
struct Transfer {
  std::string name;
  fs::path file;
  std::atomic<float> progress = 0;
  std::atomic<bool> isOver = false;
  AssetPackError error = AssetPackError::NoError;  // when it is over

  void Run(const std::stop_token& stop) {
    try {
      Fetch(stop);
    } catch (const DeliveryError& failure) {
      Fail(failure.error, failure.what());
    } catch (const std::system_error& failure) {
      const bool isFull = failure.code() == std::errc::no_space_on_device;
      Fail(isFull ? AssetPackError::InsufficientStorage : AssetPackError::InternalError, failure.what());
    } catch (const std::exception& failure) {
      Fail(AssetPackError::InternalError, failure.what());
    }
    isOver = true;
  }

 private:
  void Fail(AssetPackError reason, const char* text) {
    LogWarning("the asset pack {} did not arrive: {}", name, text);
    error = reason;
  }

  static void Check(const HttpResponse& response) {
    if (response.IsSuccess()) return;
    const bool isUnknown = response.status == 404;
    throw DeliveryError(isUnknown ? AssetPackError::PackUnavailable : AssetPackError::NetworkError,
                        isUnknown ? "the store doesn't have it" : response.error);
  }

  void Fetch(const std::stop_token& stop) {
    const std::string url = fmt::format("{}/asset-packs/{}", kServicesHost, EscapeForUrl(name));
    const HttpResponse answer = SendAndWait({.url = url + ".json", .timeout = 20, .stop = stop});
    Check(answer);
    const auto offer = nlohmann::json::parse(answer.body);
    const auto size = offer.at("size").get<uint64_t>();

    fs::create_directories(file.parent_path());
    if (fs::space(file.parent_path()).available < size) {
      throw DeliveryError(AssetPackError::InsufficientStorage, fmt::format("there is no room for {} bytes", size));
    }
    FileReplacement bundle(file);
    Sha256 sum;
    uint64_t received = 0;
    std::exception_ptr failure;  // must not fly through the network library
    const auto take = [&](std::string_view bytes) {
      try {
        bundle.Write(bytes);
      } catch (const std::system_error&) {
        failure = std::current_exception();
        return false;
      }
      sum.Add(bytes);
      received += bytes.size();
      progress = static_cast<float>(static_cast<double>(received) / static_cast<double>(std::max<uint64_t>(size, 1)));
      return received <= size;
    };
    const HttpResponse whole =
        SendAndWait({.url = url + ".bundle", .sizeLimit = static_cast<size_t>(size) + 1, .onData = take, .stop = stop});
    if (failure) std::rethrow_exception(failure);
    Check(whole);
    if (sum.Finish() != offer.at("sha256").get<std::string>()) {
      throw DeliveryError(AssetPackError::NetworkError, "it is not as the store sent it (wrong checksum)");
    }
    bundle.Finish();
  }
};

void TellThatThereIsNoRoom() {
  if (Toasts().empty()) ShowToast(PhoneText(kNoRoom), kToastTime);
}

Task Deliver(std::shared_ptr<AssetPackRequest> request) {
  co_await NextFrame();
  const auto mayStart = [&] {
    const Reachability network = NetworkReachability();
    const bool needsWifi = network == Reachability::Mobile && !s_isMobileDataAllowed;
    request->status = needsWifi ? AssetPackStatus::WaitingForWifi : AssetPackStatus::Pending;
    return network != Reachability::None && !needsWifi;
  };
  const auto file = PathInside(PackFolder(), request->name + ".bundle");
  if (!file) request->error = AssetPackError::PackUnavailable;
  if (file && !AssetPacks::Find(request->name)) {
    while (!mayStart()) co_await RealSeconds(kLookAgain);
    request->status = AssetPackStatus::Retrieving;
    const auto transfer = std::make_shared<Transfer>();
    transfer->name = request->name;
    transfer->file = *file;
    RunOnWorker([transfer](const std::stop_token& stop) { transfer->Run(stop); });
    const BackgroundWork work;
    while (!transfer->isOver) {
      request->progress = std::min(transfer->progress.load(), 1.0f);
      co_await NextFrame();
    }
    request->error = transfer->error;
  }
  s_underWay.erase(request->name);
  const bool isHere = request->error == AssetPackError::NoError;
  if (isHere) request->progress = 1;
  request->status = isHere ? AssetPackStatus::Available : AssetPackStatus::Failed;
  if (request->error == AssetPackError::InsufficientStorage) TellThatThereIsNoRoom();
}

}  // namespace

std::optional<fs::path> AssetPacks::Find(const std::string& name) {
  auto file = PathInside(PackFolder(), name + ".bundle");
  return file && fs::exists(*file) ? file : std::nullopt;
}

std::shared_ptr<const AssetPackRequest> AssetPacks::Request(const std::string& name) {
  std::shared_ptr<AssetPackRequest>& request = s_underWay[name];
  if (request) return request;
  request = std::make_shared<AssetPackRequest>();
  request->name = name;
  const auto result = request;
  Deliver(result);
  return result;
}

void AssetPacks::AskForMobileData(std::function<void(MobileDataAnswer)> callback) {
  const PhoneDialog question{.title = PhoneText(kMobileDataTitle),
                             .message = PhoneText(kMobileData),
                             .positive = PhoneText(kDownload),
                             .negative = PhoneText(kWait)};
  Dialogs().Ask(question, [callback = std::move(callback)](DialogButton button) {
    if (button == DialogButton::NONE) return callback(MobileDataAnswer::Unknown);
    s_isMobileDataAllowed = button == DialogButton::POSITIVE;
    callback(s_isMobileDataAllowed ? MobileDataAnswer::Accepted : MobileDataAnswer::Denied);
  });
}
