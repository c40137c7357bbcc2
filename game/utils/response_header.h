#pragma once
#include <string>

#include "engine/net/http.h"

class Members;

/// The summary of one exchange with an online service, which comes with the body of its answer.
class ResponseHeader {
 public:
  /// Of an exchange that did not take place.
  ResponseHeader() = default;
  ResponseHeader(HttpFields headers, int64_t statusCode) : m_headers(std::move(headers)), m_statusCode(statusCode) {}
  explicit ResponseHeader(const HttpResponse& answer);

  /// Status 200 alone: 201 and the like are none.
  bool IsSuccess() const { return m_statusCode == 200; }
  /// The server's clock, as it wrote it; empty when it did not.
  std::string Date() const;
  /// 0 when no answer came.
  int64_t StatusCode() const { return m_statusCode; }
  /// Only what the silent request and callers note as an error. Others tell it from the missing body.
  bool IsError() const { return !m_error.empty(); }
  const std::string& Error() const { return m_error; }
  void SetError(std::string error) { m_error = std::move(error); }
  /// "Success", "ConnectionError", "ProtocolError", "DataProcessingError"; empty after the logged requests.
  const std::string& ConnectionResult() const { return m_connectionResult; }
  void SetConnectionResult(std::string result) { m_connectionResult = std::move(result); }
  double ElaspedTimeInSec() const { return m_elapsedSeconds; }
  void SetElaspedTimeInSec(double seconds) { m_elapsedSeconds = seconds; }
  const HttpFields& Headers() const { return m_headers; }

  void Describe(Members& m);
  std::string ToString() const;

 private:
  HttpFields m_headers;
  int64_t m_statusCode = 0;
  double m_elapsedSeconds = 0;
  std::string m_error;
  std::string m_connectionResult;
};
