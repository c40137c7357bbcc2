#pragma once
#include "game/utils/debug.h"

/// What the loading of assets and their packs writes to the plugin log: "QV_AA->QVAssetOnDemand->LoadAssetAsync->>" and
/// the message, whose places {0}, {1}, ... are filled. It is silent when the plugin logger is.
namespace QVPlugins::AssetOnDemand::Debug {

void Print(const std::source_location& where, std::string_view format, const std::vector<TextArgument>& arguments);

template <class... Args>
void Log(const PlacedText& format, const Args&... arguments) {
  if (QVPluginsLogs::DebugLogEnabled()) Print(format.where, format.text, {TextArgument(arguments)...});
}
inline void LogException(const std::exception& error, std::source_location where = std::source_location::current()) {
  if (QVPluginsLogs::DebugLogEnabled()) Print(where, "Exception:{0}", {error});
}

}  // namespace QVPlugins::AssetOnDemand::Debug

/// Its short name.
namespace AssetPackLog = QVPlugins::AssetOnDemand::Debug;
