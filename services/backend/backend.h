#pragma once
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/storage/database.h"

/// Keeps its members in the order in which they are entered.
using BackendJson = nlohmann::ordered_json;

/// A call of the game, as the service sees that answers it.
struct BackendCall {
  std::vector<std::string> places;                          ///< what stands in the {places} of the route
  std::vector<std::pair<std::string, std::string>> fields;  ///< in the order of sending, without the secret
  /// All that the call changes counts together, or after an error not at all.
  Database& database;
  int64_t now;  ///< seconds since 1970, by the server's clock (services/date.cpp)
  /// From where it comes, see services/backend/owners.h. Empty when it doesn't show that.
  std::string deviceKey, socialKey;

  /// Empty when the game hasn't sent it.
  std::string_view Field(std::string_view name) const;
  int64_t Number(std::string_view name, int64_t otherwise) const;
  double Real(std::string_view name, double otherwise) const;
};

/// Thrown by a service: the game gets it as the error of its call.
struct BackendError : std::runtime_error {
  BackendError(int code, std::string name, const std::string& message)
      : std::runtime_error(message), code(code), name(std::move(name)) {}
  int code;
  std::string name;  ///< "E_NO_PROFILE"
};

/// One service of the backend that keeps players, their saves and their leagues: a file in services/backend/ with the
/// tables that it needs and its routes. An answer is what stands in the reply beside its status:
///
///     static const BackendService s_timer({{"GET timer/current_time", [](const BackendCall& call) -> BackendJson {
///                                             return {{"timestamp", call.now}};
///                                           }}});
class BackendService {
 public:
  using Answer = BackendJson (*)(const BackendCall& call);
  using Routes = std::vector<std::pair<const char*, Answer>>;
  using MakeTables = void (*)(Database& database);

  explicit BackendService(Routes routes) : BackendService(nullptr, std::move(routes)) {}
  /// `makeTables` runs at each start of the server.
  BackendService(MakeTables makeTables, Routes routes);
};
