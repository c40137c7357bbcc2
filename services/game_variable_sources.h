#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string_view>

/// Adds the game variables of one of the files in `kGameVariableSources`: a JSON object, which may hold comments.
/// Throws with the file's name when it is none, or when a variable is there already.
void AddGameVariables(nlohmann::json& variables, std::string_view file, std::string_view text);

inline constexpr std::string_view kGameVariableSources = "HalvaneGamesData/game_variable_api_files/game_variables";
