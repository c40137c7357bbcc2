#pragma once
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The files behind all assets: the folder `content/` of the game, what the build has made of it, and packs that come
/// later. Paths are relative to these folders and use "/". Letter case does not matter, and no path leads out of the
/// folders, wherever it came from: only files that were found in them are ever opened. Any thread may ask.
namespace ContentFiles {

/// The built-in folder: beside the program or above it, unless the environment's ROBOT_BOXING_CONTENT names another.
const std::filesystem::path& Folder();
/// Adds the files of another folder. Those that were there before win.
void AddPack(const std::filesystem::path& folder);

/// Files that follow from others are made when they are asked for: `make` gets a path in lower case and answers with
/// the bytes, or with nothing if the path is none of its own. Real files win.
using Maker = std::function<std::optional<std::string>(const std::string& path)>;
void AddMaker(Maker make);

/// The path as it is written on disk, for one with or without one of the extensions.
std::optional<std::string> Find(std::string_view path, const std::vector<std::string>& extensions = {});
/// The bytes of a file that `Find` named.
std::optional<std::string> Read(std::string_view path);
/// The paths of all files directly in the folder, in the order of their names.
std::vector<std::string> List(std::string_view folder);
/// The same with those of all folders below it.
std::vector<std::string> ListAll(std::string_view folder = {});

/// A real file of `content/streaming`, for those who need a path of the disk, or nothing.
std::optional<std::filesystem::path> StreamingFile(std::string_view path);
std::filesystem::path StreamingFolder();

}  // namespace ContentFiles
