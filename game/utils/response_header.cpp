/*
 * Condenses an HTTP response into headers, status and the name of its outcome. Describe gives the
 * names and getters under which the summary is written, and ToString returns it as JSON.
 */
#include "game/utils/response_header.h"

#include "game/utils/qv_json_helper.h"

namespace {

std::string NameOf(HttpOutcome outcome) {
  switch (outcome) {
    case HttpOutcome::Success:
      return "Success";
    case HttpOutcome::ProtocolError:
      return "ProtocolError";
    case HttpOutcome::DataProcessingError:
      return "DataProcessingError";
    case HttpOutcome::ConnectionError:
      break;
  }
  // Stands behind the switch so that a value outside the enumerators also gets a name.
  return "ConnectionError";
}

std::optional<std::string> NothingIfEmpty(const std::string& text) {
  return text.empty() ? std::nullopt : std::optional(text);
}

}  // namespace

// The response's own error text is not taken over, so IsError stays false until SetError is
// called.
ResponseHeader::ResponseHeader(const HttpResponse& answer)
    : m_headers(answer.headers), m_statusCode(answer.status), m_connectionResult(NameOf(answer.outcome)) {}

// Wraps a copy of the headers in a temporary response to use its lookup by name.
std::string ResponseHeader::Date() const { return HttpResponse{.headers = m_headers}.Header("Date").value_or(""); }

void ResponseHeader::Describe(Members& m) {
  // The getters refer to this object and read it when they are called, so they must not outlive
  // it.
  m.ReadOnly("IsSuccess", [&] { return IsSuccess(); });
  m.ReadOnly("Date", [&] { return Date(); });
  m.ReadOnly("StatusCode", [&] { return StatusCode(); });
  m.ReadOnly("IsError", [&] { return IsError(); });
  m.ReadOnly("Error", [&] { return NothingIfEmpty(m_error); });
  m.ReadOnly("ConnectionResult", [&] { return NothingIfEmpty(m_connectionResult); });
  m.ReadOnly("ElaspedTimeInSec", [&] { return ElaspedTimeInSec(); });
}

std::string ResponseHeader::ToString() const { return QVJsonHelper::Serialize(*this); }
