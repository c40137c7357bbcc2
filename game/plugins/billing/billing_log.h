#pragma once
#include "game/utils/debug.h"

/// What purchases write to the plugin log: "QV_IAP->IAPManager->PurchaseItem->>" and the message, whose places {0},
/// {1}, ... are filled. It is silent when the plugin logger is.
namespace QVPlugins::Billing::Debug {

void Print(const std::source_location& where, std::string_view format, const std::vector<TextArgument>& arguments);

template <class... Args>
void Log(const PlacedText& format, const Args&... arguments) {
  if (QVPluginsLogs::DebugLogEnabled()) Print(format.where, format.text, {TextArgument(arguments)...});
}

}  // namespace QVPlugins::Billing::Debug

/// Its short name.
namespace BillingLog = QVPlugins::Billing::Debug;
