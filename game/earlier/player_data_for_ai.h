#pragma once
#include <string>

struct RobotFightAnalysis;

/// For developers of the computer's fighters: a table of how players strike, over many fights. Its rows have a number
/// for each of the ten blows, "Count" how often it landed, "WinningMove" in how many fights it made up a third of all.
/// Answers the table with one more fight. Throws `ConversionError` when a number is missing or is none.
std::string AddPlayerDataForAI(const std::string& table, const RobotFightAnalysis& player);
