#include "game/analytics/qva_event.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/state/globals_analytics.h"
#include "game/utils/debug.h"

QVAEvent::QVAEvent(std::string name, int parameterCount)
    : name(std::move(name)), parametericValues(static_cast<size_t>(std::max(parameterCount + 1, 0))) {}

QVAEvent& QVAEvent::SetParameter(int index, std::string value) {
  if (index >= 0 && static_cast<size_t>(index) < parametericValues.size()) {
    parametericValues[static_cast<size_t>(index)] = std::move(value);
  }
  return *this;
}

QVAEvent& QVAEvent::SetParameters(int first, std::initializer_list<std::string> values) {
  for (const std::string& value : values) SetParameter(first++, value);
  return *this;
}

std::string QVAEvent::GetSubEvent() const {
  std::string subEvent;
  for (std::string value : parametericValues) {
    std::ranges::replace(value, ';', ',');
    subEvent += value + ";";
  }
  return subEvent;
}

void QVAEvent::SendEvent() const {
  if (!Globals::gQVAEnable) return;
  // Currency, amount and balance stand in slots of their own.
  TolmarMobileAnalyticsManager::getInstance().SendEvent(name, GetSubEvent(), "", "", "");
  QVPluginsLogs::Log("Wallet_QVAEvent : " + name + ", " + GetSubEvent() + ", , , ");
}
