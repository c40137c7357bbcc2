#pragma once
#include "game/utils/debug.h"
#include "game/utils/loose_value.h"

namespace QVGeneralExtensions {

/// Also true for a holder of no collection.
template <class Collection>
bool IsNullOrEmpty(const Collection& collection) {
  if constexpr (requires { collection.empty(); }) {
    return collection.empty();
  } else {
    return !collection || collection->empty();
  }
}
template <class Collection>
bool IsNotNullOrEmpty(const Collection& collection) {
  return !IsNullOrEmpty(collection);
}

/// The value as another kind, or the default and a log line when it can't be had: a text that is no number, null.
template <class T>
T ConvertTo(const LooseValue& value, T defaultValue = {}) {
  try {
    return Convert<T>(value);
  } catch (const ConversionError& error) {
    QVPluginsLogs::LogFormat("{0}", error);
    return defaultValue;
  }
}

}  // namespace QVGeneralExtensions
