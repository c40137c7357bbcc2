#pragma once
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/enum_names.h"
#include "engine/core/routine.h"
#include "game/utils/response_header.h"

class Picture;

NAMED_ENUM(HTTPMethod, POST, GET)

/// How plugins talk to the online services. Each exchange ends in exactly one callback on the main thread, also without
/// a network or an address: those two answer at once. There is no body after an error, which includes a time-out and a
/// status of 400 or more. Nothing is sent twice.
///
/// The routines are started on a component of the caller's, and end with it.
namespace NetworkUtil {

constexpr const char* CONTENT_JSON = "application/json";
constexpr const char* CONTENT_X_FORM = "application/x-www-form-urlencoded";
constexpr const char* CONTENT_PLAIN_TEXT = "text/plain";

using AnswerCallback = std::function<void(std::optional<std::string> body, const ResponseHeader& header)>;

// A GET puts `dataToSend` right behind the address, so it begins with "?"; a POST sends it as its body. A time-out
// below 1 becomes 20 seconds.

/// Logs what it does, and leaves the header's `Error` empty.
Routine WebRequest(std::string url, std::string dataToSend, int timeoutInSec, AnswerCallback callback,
                   HTTPMethod method, std::string logPrefix, std::string contentType = CONTENT_JSON);
/// Logs nothing, and tells errors in the header.
Routine WebRequest(std::string url, std::string dataToSend, int timeoutInSec, AnswerCallback callback,
                   std::string contentType = CONTENT_JSON, HTTPMethod method = HTTPMethod::POST);
/// The logged POST, on the plugin manager.
void WebRequest_Post_With_Bytes(std::string url, std::string dataToSend, int timeoutInSec, AnswerCallback callback,
                                std::string logPrefix, std::string contentType = CONTENT_JSON);
inline void WebRequest_Post(std::string url, std::string dataToSend, int timeoutInSec, AnswerCallback callback,
                            std::string logPrefix, std::string contentType = CONTENT_JSON) {
  WebRequest_Post_With_Bytes(url, dataToSend, timeoutInSec, std::move(callback), logPrefix, contentType);
}
inline void WebRequest_Post(std::string url, std::string dataToSend, std::string logPrefix, AnswerCallback callback) {
  WebRequest_Post_With_Bytes(url, dataToSend, 10, std::move(callback), logPrefix);
}

// These have no time-out of their own: they last as long as bytes flow. `eTag` is the server's mark of this version of
// the file, letters and digits alone.

using DownloadCallback = std::function<void(std::optional<std::string> text, std::string eTag, bool isDownloadSuccess)>;
Routine DownloadFile(std::string url, DownloadCallback callback, std::string logPrefix);
Routine DownloadImage(std::string url, std::function<void(std::shared_ptr<Picture> texture, std::string eTag)> callback,
                      std::string logPrefix);
std::string GetServerETag(const HttpResponse& download);
/// False when the server marks its file with the MD5 of ours, and without an address; true in every other case.
Routine IsFileChangeOnServer(std::string url, std::string localMD5, std::function<void(bool)> callback);
/// The answer has no body. Without an address it has no headers either.
Routine HeadRequest(std::string url, std::function<void(const HttpResponse&)> callback,
                    std::string logMsg = "NetworkUtil.HeadRequest()->>");

// ---- For worker threads: these block until the answer is there ----

/// False for an empty file too, and after any failure: then there is no file.
bool DownloadFileByWebClient(const std::string& url, const std::filesystem::path& localPath, int timeOutInSeconds);
std::optional<std::string> WebClientMethod(const std::string& url, const std::string& dataToSend, HTTPMethod method,
                                           int timeoutInSec = 5, const std::string& contentType = CONTENT_JSON,
                                           const std::string& acceptType = CONTENT_PLAIN_TEXT);
/// Also gives the answer's headers; none after an error.
std::optional<std::string> WebClientMethod(const std::string& url, const std::string& dataToSend, HTTPMethod method,
                                           HttpFields& respHeader, int timeoutInSec = 5);

}  // namespace NetworkUtil
