// What all services of the backend share: it reads the game's calls and wraps up the answers.
//
// To try the game with other replies, choose those of the next calls. The path may hold * and ?, "status" can set
// another one of HTTP than 200, and the column "request" then tells what the game has sent:
//
// sqlite3 services.db "INSERT INTO backend_replies (path, reply, times) VALUES ('profile/*', 'no JSON', 3)"
#include "services/backend/backend.h"

#include <httplib.h>

#include <algorithm>
#include <charconv>

#include "generated/shared_key.h"
#include "services/date.h"
#include "services/queued_transaction.h"
#include "services/request_json.h"
#include "services/service.h"

namespace {

using httplib::Request;
using httplib::Response;

constexpr const char* kPaths = "/v1/app/[^/]+/[\\s\\S]*";  // the application, and what is asked of it
constexpr int64_t kLargestNumber = int64_t{1} << 53;       // services and games add such numbers up

struct Route {
  std::string method;
  std::vector<std::string> parts;
  BackendService::Answer answer;

  static bool IsPlace(const std::string& part) { return part.starts_with('{'); }
  auto CountPlaces() const { return std::count_if(parts.begin(), parts.end(), IsPlace); }
  bool Fits(const std::string& asked, const std::vector<std::string>& path) const {
    return method == asked &&
           std::equal(parts.begin(), parts.end(), path.begin(), path.end(),
                      [](const auto& part, const auto& given) { return IsPlace(part) || part == given; });
  }
};

std::vector<Route>& Routes() {
  static std::vector<Route> routes;
  return routes;
}
std::vector<BackendService::MakeTables>& Tables() {
  static std::vector<BackendService::MakeTables> tables;
  return tables;
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (size_t start = 0, end; start <= text.size(); start = end + 1) {
    end = std::min(text.find(separator, start), text.size());
    parts.emplace_back(text.substr(start, end - start));
  }
  return parts;
}

using Fields = std::vector<std::pair<std::string, std::string>>;

/// The library's own list of fields is sorted.
Fields ReadFields(std::string_view form) {
  constexpr bool kPlusIsBlank = true;
  Fields fields;
  for (const std::string& pair : Split(form, '&')) {
    if (pair.empty()) continue;
    const size_t equals = std::min(pair.find('='), pair.size());
    fields.emplace_back(httplib::detail::decode_url(pair.substr(0, equals), kPlusIsBlank),
                        httplib::detail::decode_url(pair.substr(std::min(equals + 1, pair.size())), kPlusIsBlank));
  }
  return fields;
}

template <class T>
std::optional<T> NumberIn(std::string_view text) {
  T number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  const bool isWhole = error == std::errc() && end == text.data() + text.size() && std::isfinite(number);
  return isWhole ? std::optional(number) : std::nullopt;
}

/// A reply that somebody has chosen for this path.
bool GiveChosenReply(Database& database, const Request& request, std::string_view path, std::string sent,
                     Response& response) {
  if (const size_t secret = sent.find(BackendSecret); secret != sent.npos) {
    sent.replace(secret, std::string_view(BackendSecret).size(), "***");
  }
  // Only looking, the usual case, holds up nobody.
  if (!database.Query("SELECT 1 FROM backend_replies WHERE ? GLOB path AND times > 0", path).Next()) return false;
  Rows chosen = database.Query(
      "UPDATE backend_replies SET times = times - 1, request = ? WHERE rowid = (SELECT min(rowid) FROM backend_replies "
      "WHERE ? GLOB path AND times > 0) RETURNING reply, status",
      request.method + " " + sent, path);
  if (!chosen.Next()) return false;
  response.set_content(chosen.Text(0), "application/json");
  response.status = static_cast<int>(chosen.Int(1));
  return true;
}

std::string DeviceKeyOf(const Request& request) {
  constexpr std::string_view kKind = "Bearer ";
  const std::string shown = request.get_header_value("Authorization");
  return shown.starts_with(kKind) ? shown.substr(kKind.size()) : "";
}

BackendJson AnswerOf(Database& database, const Request& request, const std::vector<std::string>& path, Fields fields) {
  const auto secret = std::find_if(fields.begin(), fields.end(), [](const auto& f) { return f.first == "secret_key"; });
  if (secret == fields.end() || secret->second != BackendSecret) {
    throw BackendError(-10001, "E_INVALID_SECRET", "This is not a call of the game");
  }
  fields.erase(secret);

  const Route* route = nullptr;
  for (const Route& known : Routes()) {
    if (known.Fits(request.method, path) && (!route || known.CountPlaces() < route->CountPlaces())) route = &known;
  }
  if (!route) throw BackendError(-10002, "E_UNKNOWN_CALL", "The backend has no such call");

  BackendCall call{.places = {},
                   .fields = std::move(fields),
                   .database = database,
                   .now = SecondsNow(database),
                   .deviceKey = DeviceKeyOf(request),
                   .socialKey = request.get_header_value("X-Social-Key")};
  for (size_t i = 0; i < path.size(); ++i) {
    if (Route::IsPlace(route->parts[i])) call.places.push_back(path[i]);
  }
  return route->answer(call);
}

BackendJson ErrorReply(const BackendError& error) {
  return {{"status", "error"}, {"error", {{"code", error.code}, {"code_str", error.name}, {"message", error.what()}}}};
}

void Answer(const std::filesystem::path& databaseFile, const Request& request, std::string_view body,
            Response& response) {
  // The library has decoded the path already, and "a%2Fb" would be two parts.
  const std::string_view target = request.target;
  const size_t query = std::min(target.find('?'), target.size());
  size_t start = 0;  // behind "/v1/app/1042/"
  for (int slashes = 0; slashes < 4 && start < query; ++start) slashes += target[start] == '/';
  const std::string_view asked = target.substr(start, query - start);

  Database database(databaseFile);
  const std::string sent = body.empty() ? request.target : fmt::format("{} {}", target, body);
  if (GiveChosenReply(database, request, asked, sent, response)) return;

  BackendJson reply;
  try {
    constexpr bool kPlusIsBlank = false;
    std::vector<std::string> path = Split(asked, '/');
    for (std::string& part : path) part = httplib::detail::decode_url(part, kPlusIsBlank);
    const std::string_view form = request.method == "POST" ? body : target.substr(std::min(query + 1, target.size()));
    QueuedTransaction transaction(database);
    const BackendJson answer = AnswerOf(database, request, path, ReadFields(form));
    transaction.Commit();
    reply["status"] = "ok";
    if (answer.is_object()) reply.update(answer);
  } catch (const BackendError& error) {
    reply = ErrorReply(error);
  } catch (const BadRequest& error) {
    reply = ErrorReply({-10006, "E_INVALID_REQUEST", error.what()});
  }
  constexpr auto kBadTextAsMark = BackendJson::error_handler_t::replace;
  response.set_content(reply.dump(-1, ' ', false, kBadTextAsMark), "application/json");
}

const Service s_backend([](const ServiceHost& host) {
  Database database(host.databaseFile);
  database.Run(
      "CREATE TABLE IF NOT EXISTS backend_replies (path TEXT NOT NULL, reply TEXT NOT NULL, "
      "status INTEGER DEFAULT 200, times INTEGER DEFAULT 1, request TEXT)");
  for (const auto makeTables : Tables()) makeTables(database);

  host.http.Get(kPaths, [file = host.databaseFile](const Request& request, Response& response) {
    Answer(file, request, "", response);
  });
  // Read by itself, the library refuses forms that are as large as a save.
  host.http.Post(kPaths, [file = host.databaseFile](const Request& request, Response& response,
                                                    const httplib::ContentReader& read) {
    std::string body;
    const bool isWhole = read([&](const char* data, size_t size) {
      body.append(data, size);
      return true;
    });
    if (isWhole) Answer(file, request, body, response);
  });
});

}  // namespace

std::string_view BackendCall::Field(std::string_view name) const {
  for (const auto& [key, value] : fields) {
    if (key == name) return value;
  }
  return {};
}

int64_t BackendCall::Number(std::string_view name, int64_t otherwise) const {
  return std::clamp(NumberIn<int64_t>(Field(name)).value_or(otherwise), -kLargestNumber, kLargestNumber);
}
double BackendCall::Real(std::string_view name, double otherwise) const {
  constexpr auto kMost = static_cast<double>(kLargestNumber);
  return std::clamp(NumberIn<double>(Field(name)).value_or(otherwise), -kMost, kMost);
}

BackendService::BackendService(MakeTables makeTables, Routes routes) {
  if (makeTables) Tables().push_back(makeTables);
  for (const auto& [route, answer] : routes) {
    const std::string_view text = route;
    const size_t blank = text.find(' ');
    ::Routes().push_back({std::string(text.substr(0, blank)), Split(text.substr(blank + 1), '/'), answer});
  }
}
