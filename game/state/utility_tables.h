#pragma once
#include <optional>
#include <string>

/// The one road to the game's tables and tuning values. Everybody reads them here, so that an A/B test can exchange any
/// of them without its readers knowing.
namespace Utility {

/// The text of a table like "level_data/level_data.txt": the downloaded copy, else the one that the game was built
/// with. Nothing when there is none. Only the A/B tests themselves pass `bypassExperimentPath`, for their own table.
std::optional<std::string> GetFileData(const std::string& path, bool bypassExperimentPath = false);

/// Empty when the variable is not set: readers then keep their built-in value.
std::string GetVariableValue(const std::string& key);
/// For a variable that switches something on: "1" or "true". Off when it is not set.
bool IsVariableOn(const std::string& key);

/// Whether the internet was reached lately.
bool CheckInternetConnection();

}  // namespace Utility
