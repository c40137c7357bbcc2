#include "engine/core/date_time.h"
#include "engine/storage/files.h"
#include "game/utils/debug.h"
#include "game/utils/qv_unity_manager.h"

bool QVUtils::Diagnostics::Debug::SaveServerResponse(const std::string& fileName, std::string_view data) {
  if (!DebugLogEnabled()) return true;
  try {
    const std::filesystem::path folder =
        std::filesystem::path(QVUnityManager::GetQVPluginsDataFolderPath()) / FOLDER_DEBUG_DATA;
    std::filesystem::create_directories(folder);
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
      if (file.path().filename().string().starts_with(fileName)) std::filesystem::remove(file);
    }
    return ::WriteFile(folder / (fileName + DateTime::Now().Text("_d_H_m_s") + ".txt"), data);
  } catch (const std::exception& error) {
    LogFormat("QVPlugins->SaveServerResponse->>Exception:{0}", error);
    return false;
  }
}
