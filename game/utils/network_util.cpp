#include "game/utils/network_util.h"

#include <fmt/format.h>

#include "engine/app/device_clock.h"
#include "engine/render/picture.h"
#include "game/utils/debug.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace {

HttpRequest RequestFor(const std::string& url, const std::string& dataToSend, HTTPMethod method, int timeoutInSec,
                       const std::string& contentType) {
  const double timeout = timeoutInSec < 1 ? 20 : timeoutInSec;
  if (method == HTTPMethod::GET) return {.url = url + dataToSend, .timeout = timeout};
  return {.url = url,
          .method = HttpMethod::Post,
          .headers = {{"Content-Type", contentType}},
          .body = dataToSend,
          .timeout = timeout};
}

/// The body of an answer without an error.
std::optional<std::string> BodyOf(const HttpResponse& answer) {
  return answer.IsSuccess() ? std::optional(answer.body) : std::nullopt;
}

/// Why nothing can be sent to this address; empty when something can.
std::string Obstacle(const std::string& url, const char* withoutUrl) {
  if (!Util::IsNetworkAvailable()) return "Network is Not Available";
  return url.empty() ? withoutUrl : "";
}

HttpResponse AskAndWait(const std::string& url, const std::string& dataToSend, HTTPMethod method, int timeoutInSec,
                        const std::string& contentType, const std::string& acceptType) {
  HttpRequest request = RequestFor(url, dataToSend, method, timeoutInSec, contentType);
  if (method == HTTPMethod::POST) request.headers.emplace_back("Accept", acceptType);
  HttpResponse answer = SendAndWait(request);
  if (!answer.IsSuccess()) LogError("NetworkUtil.WebClientMethod()->>Error in Downloading data {}", answer.error);
  return answer;
}

}  // namespace

Routine NetworkUtil::WebRequest(std::string url, std::string dataToSend, int timeoutInSec, AnswerCallback callback,
                                HTTPMethod method, std::string logPrefix, std::string contentType) {
  const Stopwatch watch;
  std::optional<std::string> body;
  ResponseHeader header;
  if (const std::string obstacle = Obstacle(url, "Url is null"); !obstacle.empty()) {
    QVPluginsLogs::Log(logPrefix + obstacle);
  } else {
    QVPluginsLogs::Log(fmt::format("{}Url: {}, dataToSend: {}", logPrefix, url, dataToSend));
    const HttpResponse answer = co_await Send(RequestFor(url, dataToSend, method, timeoutInSec, contentType));
    header = ResponseHeader(answer.headers, answer.status);
    body = BodyOf(answer);
    if (!body) QVPluginsLogs::Log(fmt::format("{}Error in network connection, Error: {}", logPrefix, answer.error));
  }
  QVPluginsLogs::Log(fmt::format("{}Time Consumed In Network Call (Seconds): {:.3f}", logPrefix, watch.Seconds()));
  header.SetElaspedTimeInSec(watch.Seconds());
  if (callback) callback(std::move(body), header);
}

Routine NetworkUtil::WebRequest(std::string url, std::string dataToSend, int timeoutInSec, AnswerCallback callback,
                                std::string contentType, HTTPMethod method) {
  const Stopwatch watch;
  std::optional<std::string> body;
  ResponseHeader header;
  if (std::string obstacle = Obstacle(url, "Url is null or empty"); !obstacle.empty()) {
    header.SetError(std::move(obstacle));
  } else {
    const HttpResponse answer = co_await Send(RequestFor(url, dataToSend, method, timeoutInSec, contentType));
    header = ResponseHeader(answer);
    body = BodyOf(answer);
    if (!body) header.SetError("Error in network connection, Error:" + answer.error);
  }
  header.SetElaspedTimeInSec(watch.Seconds());
  if (callback) callback(std::move(body), header);
}

void NetworkUtil::WebRequest_Post_With_Bytes(std::string url, std::string dataToSend, int timeoutInSec,
                                             AnswerCallback callback, std::string logPrefix, std::string contentType) {
  QVUnityManager::unityManager->StartRoutine(WebRequest(std::move(url), std::move(dataToSend), timeoutInSec,
                                                        std::move(callback), HTTPMethod::POST, std::move(logPrefix),
                                                        std::move(contentType)));
}

Routine NetworkUtil::DownloadFile(std::string url, DownloadCallback callback, std::string logPrefix) {
  const Stopwatch watch;
  HttpResponse answer;
  if (const std::string obstacle = Obstacle(url, "Url is null"); !obstacle.empty()) {
    QVPluginsLogs::Log(logPrefix + obstacle);
  } else {
    QVPluginsLogs::Log(fmt::format("{}DownloadingFile From Url: {}", logPrefix, url));
    answer = co_await Send({.url = url});
    if (!answer.IsSuccess()) {
      QVPluginsLogs::Log(fmt::format("{}Error in network connection, Error: {}", logPrefix, answer.error));
    }
  }
  QVPluginsLogs::Log(fmt::format("{}Time Consumed In Network Call: {:.3f}", logPrefix, watch.Seconds()));
  const bool isSuccess = answer.IsSuccess();
  if (callback) callback(BodyOf(answer), isSuccess ? GetServerETag(answer) : std::string(), isSuccess);
}

Routine NetworkUtil::DownloadImage(std::string url, std::function<void(std::shared_ptr<Picture>, std::string)> callback,
                                   std::string logPrefix) {
  co_await DownloadFile(
      std::move(url),
      [callback = std::move(callback)](std::optional<std::string> bytes, std::string eTag, bool) {
        if (callback) callback(bytes ? Picture::Decode(*bytes) : nullptr, std::move(eTag));
      },
      std::move(logPrefix));
}

std::string NetworkUtil::GetServerETag(const HttpResponse& download) {
  std::string tag = download.Header("ETag").value_or("");
  std::erase_if(tag, [](unsigned char sign) { return !std::isalnum(sign) || sign >= 0x80; });
  return tag;
}

Routine NetworkUtil::IsFileChangeOnServer(std::string url, std::string localMD5, std::function<void(bool)> callback) {
  bool isChanged = false;
  if (!url.empty()) {
    const HttpResponse answer = co_await Send({.url = url, .method = HttpMethod::Head});
    const std::string tag = GetServerETag(answer);
    isChanged = !answer.IsSuccess() || tag.empty() || tag != localMD5;
    QVPluginsLogs::Log(
        fmt::format("NetworkUtil.IsFileChangeOnServer()->>Is File Updated on Server, Url: {}, Result: {}", url,
                    isChanged ? "True" : "False"));
  }
  if (callback) callback(isChanged);
}

Routine NetworkUtil::HeadRequest(std::string url, std::function<void(const HttpResponse&)> callback,
                                 std::string logMsg) {
  HttpResponse answer;
  if (!url.empty()) {
    QVPluginsLogs::Log(fmt::format("{}Hitting Url: {}", logMsg, url));
    answer = co_await Send({.url = url, .method = HttpMethod::Head});
    QVPluginsLogs::Log(fmt::format("{}Error Msg : {}", logMsg, answer.error));
  }
  if (callback) callback(answer);
}

bool NetworkUtil::DownloadFileByWebClient(const std::string& url, const std::filesystem::path& localPath,
                                          int timeOutInSeconds) {
  if (!Util::IsNetworkAvailable()) {
    QVPluginsLogs::Log("Internet Is Not Available, So not Downloading File");
    return false;
  }
  QVPluginsLogs::LogFormat("Downloading File:{0}, destPath:{1}", url, localPath.native());
  const HttpResponse answer = SendAndWait(
      {.url = url, .timeout = static_cast<double>(timeOutInSeconds), .sizeLimit = 256 << 20, .saveTo = localPath});
  if (!answer.IsSuccess()) LogError("{}: {}", UrlForLog(url), answer.error);
  if (answer.IsSuccess() && Util::IsFileExist(localPath)) return true;
  if (Util::DeleteFile(localPath)) {
    QVPluginsLogs::LogFormat("Delete File {0}, Because error in reading file", localPath.native());
  }
  return false;
}

std::optional<std::string> NetworkUtil::WebClientMethod(const std::string& url, const std::string& dataToSend,
                                                        HTTPMethod method, int timeoutInSec,
                                                        const std::string& contentType, const std::string& acceptType) {
  QVPluginsLogs::LogFormat("WebClientMethod()->>TimeOut:{0}, Url:{1}, dataToSend:{2}", timeoutInSec, url, dataToSend);
  return BodyOf(AskAndWait(url, dataToSend, method, timeoutInSec, contentType, acceptType));
}

std::optional<std::string> NetworkUtil::WebClientMethod(const std::string& url, const std::string& dataToSend,
                                                        HTTPMethod method, HttpFields& respHeader, int timeoutInSec) {
  HttpResponse answer = AskAndWait(url, dataToSend, method, timeoutInSec, CONTENT_JSON, CONTENT_PLAIN_TEXT);
  respHeader = answer.IsSuccess() ? std::move(answer.headers) : HttpFields();
  return BodyOf(answer);
}
