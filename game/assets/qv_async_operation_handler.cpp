/*
 * Asks which on-demand packs are missing, requests all of them together and then looks at the
 * requests once a second until each is done. Monitoring, progress, the failure check and the
 * analytics texts all read the same m_requests. The callback and the monitoring coroutine hold the
 * handler themselves, so it lives on even if its caller lets go of it.
 */
#include "game/assets/qv_async_operation_handler.h"

#include "device/asset_packs.h"
#include "engine/app/device_clock.h"
#include "game/assets/asset_pack_log.h"
#include "game/assets/asset_packs_manager.h"
#include "game/plugins/analytics/qva_event.h"

namespace {

constexpr double kLookAgain = 1;
constexpr size_t kPacksInAText = 5;

}  // namespace

std::shared_ptr<QVAsyncOperationHandler> QVAsyncOperationHandler::DownloadAllOnDemandAssetPacks() {
  const auto handler = std::make_shared<QVAsyncOperationHandler>();
  if (AssetPackBundleConfig::Instance().GetAllOnDemandAssetPacksWithSize().empty()) {
    AssetPackLog::Log("No asset pack found to download, please check project files");
    handler->m_isDone = true;
    return handler;
  }
  // The answer comes in a later frame, so a callback added after the question still hears it.
  AssetPacksManager::IsAllAssetPacksDownloaded()->OnComplete.Add([handler](const QVAssetPacks& missing) {
    AssetPackLog::Log("DownloadAllOnDemandAssetPacks->InsideCallback, DownloadSizeDictCount:{0}", missing.size());
    // With nothing missing neither event is sent, and Progress stays 0 although IsDone is true.
    if (missing.empty()) {
      handler->m_isDone = true;
      return;
    }
    for (const QVAssetPack& pack : missing) handler->m_requests.push_back(AssetPacks::Request(pack.name));
    handler->m_totalDownloadSize = TotalSize(missing);
    StartDownloadMonitoring(handler);
    handler->SendEvent("Start");
  });
  return handler;
}

Task QVAsyncOperationHandler::StartDownloadMonitoring(std::shared_ptr<QVAsyncOperationHandler> self) {
  for (;;) {
    const bool isOver = std::ranges::all_of(self->m_requests, [](const auto& request) { return request->IsDone(); });
    // Set anew in each pass, the last one included, so the flag falls back once no pack waits any
    // more.
    self->m_canShowCellularDataWarning = std::ranges::any_of(
        self->m_requests, [](const auto& request) { return request->status == AssetPackStatus::WaitingForWifi; });
    if (self->m_canShowCellularDataWarning) AssetPackLog::Log("Setting CanShowCellularDataWarning = true");
    if (isOver) break;
    co_await RealSeconds(kLookAgain);
  }
  self->SendEvent("End");
  self->m_isDone = true;
}

float QVAsyncOperationHandler::Progress() const {
  float sum = 0;
  for (const auto& request : m_requests) sum += request->progress;
  // Packs count alike whatever their size: one at 1.0 and one at 0.5 give 0.75. The test of the
  // sum also keeps an empty list from dividing by zero.
  return sum > 0 ? sum / static_cast<float>(m_requests.size()) : 0;
}

bool QVAsyncOperationHandler::IsAnyDownloadRequestFailed() const {
  // A pack still on its way isn't Available either, so the result means failure only after IsDone.
  // Without requests it is false.
  return std::ranges::any_of(m_requests,
                             [](const auto& request) { return request->status != AssetPackStatus::Available; });
}

void QVAsyncOperationHandler::ShowCellularDataWarningPopup(
    std::function<void(bool isAccepted, const std::string& error)> callback) const {
  if (!m_canShowCellularDataWarning) {
    const std::string reason = "CanShowCellularDataWarning flag is false so not showing popup";
    AssetPackLog::Log(reason);
    return callback(false, reason);
  }
  AssetPackLog::Log("Showing ShowCellularDataConfirmationPopup");
  AssetPacks::AskForMobileData([callback = std::move(callback)](MobileDataAnswer answer) {
    // The callback's text is the name of NoError even when he declines; only isAccepted tells his
    // answer.
    const AssetPackError error = AssetPackError::NoError;
    AssetPackLog::Log("ShowCellularDataWarningPopup->Result: {0}, Error: {1}", answer, error);
    callback(answer == MobileDataAnswer::Accepted, NameOf(error));
  });
}

std::vector<std::string> QVAsyncOperationHandler::GetRequestDataForQVA() const {
  std::vector<std::string> texts;
  for (size_t i = 0; i < m_requests.size(); ++i) {
    // Twelve packs give three texts, of 5, 5 and 2. The first pass opens one, so back() has a text
    // to add to.
    if (i % kPacksInAText == 0) texts.emplace_back();
    const AssetPackRequest& request = *m_requests[i];
    texts.back() +=
        fmt::format("name={}, Progress={}, Status={}\n", request.name, request.progress, NameOf(request.status));
  }
  return texts;
}

void QVAsyncOperationHandler::SendEvent(const char* subEvent) const {
  QVPlugins::QVA::QVAEvent event;
  event.name = "AAB_Asset_Download";
  event.subEvent = subEvent;
  event.param_1 = DeviceClock::Now().Text();
  std::string* const places[] = {&event.param_2,  &event.param_3,  &event.param_4,  &event.param_5,  &event.param_6,
                                 &event.param_7,  &event.param_8,  &event.param_9,  &event.param_10, &event.param_11,
                                 &event.param_12, &event.param_13, &event.param_14, &event.param_15, &event.param_16};
  const std::vector<std::string> texts = GetRequestDataForQVA();
  // Fifteen places of five packs hold 75; packs beyond that are left out of the event.
  for (size_t i = 0; i < std::min(texts.size(), std::size(places)); ++i) *places[i] = texts[i];
  event.Send();
}
