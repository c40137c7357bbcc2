#pragma once
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/utils/qv_json_helper.h"

/// Reads tables that hold a JSON object: `GetFileData_Asynchronous<MoreGames>("MoreGames/MoreGameConfig.txt",
/// callback)`. The callback gets nothing when there is no such table or it doesn't fit.
namespace GameBalancingPlugin {

template <class T>
using ObjectCallback = std::function<void(std::optional<T>)>;

template <class T>
void GetFileData_Asynchronous(const std::string& fileName, ObjectCallback<T> callback,
                              bool isLocalFileEncrypted = false) {
  const auto read = [callback = std::move(callback)](const std::optional<std::string>& text) {
    if (callback) callback(QVJsonHelper::Deserialize<T>(text.value_or("")));
  };
  GetFileData_Asynchronous(fileName, FileCallback(read), isLocalFileEncrypted);
}

template <class T>
void GetFileData_Asynchronous_Bytes(const std::string& fileName, ObjectCallback<T> callback) {
  const auto read = [callback = std::move(callback)](const std::optional<std::string>& bytes) {
    if (callback) callback(QVJsonHelper::DeserializeObject_Bytes<T>(bytes.value_or("")));
  };
  GetFileData_Asynchronous_Bytes(fileName, FileCallback(read));
}

}  // namespace GameBalancingPlugin
