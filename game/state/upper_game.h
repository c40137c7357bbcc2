#pragma once
#include <cstdint>
#include <string>

/// What the shared state asks of parts of the game that stand above it, so that it can't include them. Each of them puts
/// its own answers in their place before the program starts, in one of its source files:
///
///     static const bool s_answers = (UpperGame::GetValueText = &BaseScreen::GetValueText, true);
///
/// Without them the answers are those that stand here.
namespace UpperGame {

// ---- A/B tests ----
inline bool (*IsABTestingInitialized)() = [] { return false; };
/// The table that an experiment reads in place of this one, or an empty text.
inline std::string (*GetExperimentPath)(const std::string& path) = [](const std::string&) { return std::string(); };
inline std::string (*GetExperimentVariable)(const std::string& key) = [](const std::string&) { return std::string(); };

// ---- Screens ----
/// The text of a key in the player's language.
inline std::string (*GetValueText)(const std::string& key) = [](const std::string&) { return std::string("NULL"); };

// ---- Online services ----
/// Seconds since 1970 by their clock; 0 until it is set.
inline int64_t (*GetServerTimeInSeconds)() = [] { return int64_t{0}; };

}  // namespace UpperGame
