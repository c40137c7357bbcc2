#include "services/game_variable_sources.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>
#include <stdexcept>

using nlohmann::json;

void AddGameVariables(json& variables, std::string_view file, std::string_view text) {
  try {
    constexpr bool kMayThrow = true, kMayHoldComments = true;
    const auto added = json::parse(text, nullptr, kMayThrow, kMayHoldComments).get<json::object_t>();
    for (const auto& [name, value] : added) {
      if (!variables.emplace(name, value).second) throw std::runtime_error(name + " stands in another file already");
    }
  } catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("{}: {}", file, error.what()));
  }
}
