#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/utils/debug.h"

namespace GameBalancingPlugin {

/// "GameBalancing->" and the message, whose places {0}, {1}, ... are filled when there are arguments.
std::string LogLine(std::string_view msg, const std::vector<TextArgument>& arguments);

/// What the plugin logger gets of game variables, tables and their downloads.
template <class... Args>
void Log(const PlacedText& msg, const Args&... arguments) {
  if (!QVPluginsLogs::DebugLogEnabled()) return;
  QVPluginsLogs::Print(msg.where, "{0}", {LogLine(msg.text, {TextArgument(arguments)...})});
}

}  // namespace GameBalancingPlugin
