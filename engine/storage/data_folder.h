#pragma once
#include <filesystem>
#include <string_view>

/// The folder that holds all the game saves: preferences, downloads, pictures. It always ends in "/files": callers cut
/// paths from there. The program sets it before anything else; unset (most tests) it is a fresh temporary folder that
/// goes with the process.
const std::filesystem::path& DataFolder();

/// Makes "files" below `home` the data folder: the value of `--data`, or `UserDataHome`. Later calls of `DataFolder`
/// see it; what is already open stays where it is. False, with a log line that says what to do: nothing can be saved
/// there now.
bool SetDataFolder(const std::filesystem::path& home);

/// Keeps `home` for this process until it ends, however that happens: two games with one save would overwrite each
/// other's progress. False: another one has it.
bool ClaimDataFolder(const std::filesystem::path& home);

/// Where a desktop keeps the data of `program` for this user.
std::filesystem::path UserDataHome(std::string_view program);
