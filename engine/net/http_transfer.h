#pragma once
#include <curl/curl.h>

#include <atomic>
#include <memory>

#include "engine/net/http.h"
#include "engine/storage/files.h"

/// One exchange as the library behind `Send` and `SendAndWait` does it: the request as its options, and the answer as
/// it comes in.
class HttpTransfer {
 public:
  explicit HttpTransfer(HttpRequest request);
  ~HttpTransfer();
  HttpTransfer(const HttpTransfer&) = delete;
  HttpTransfer& operator=(const HttpTransfer&) = delete;

  /// Why the request must not be sent at all; empty if it may.
  std::string Refusal() const;
  CURL* Handle() const { return m_handle; }
  float Progress() const { return m_progress; }
  /// The answer after the exchange has ended with `code`.
  HttpResponse Finish(CURLcode code);

 private:
  void SetAddress();
  void SetMethod();
  void SetLimits();
  void TakeHeader(std::string_view line);
  void TakeData(std::string_view data);
  void CompleteFile();

  const HttpRequest m_request;
  CURL* m_handle;
  curl_slist* m_headerLines = nullptr;
  char m_libraryError[CURL_ERROR_SIZE] = {};
  std::atomic<float> m_progress = 0;

  HttpResponse m_response;
  std::string m_statusLine;
  size_t m_received = 0;
  std::unique_ptr<FileReplacement> m_file;
  std::string m_storingError;
};
