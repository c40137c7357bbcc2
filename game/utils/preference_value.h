#pragma once
#include "game/utils/debug.h"
#include "game/utils/loose_value.h"

// How the plugins' two preference stores answer typed reads: without a value, and when it does not convert, with the
// caller's default.

template <class T>
T ConvertedOr(const LooseValue& value, T otherwise) {
  if (value.index() == 0) return otherwise;
  try {
    return Convert<T>(value);
  } catch (const ConversionError& error) {
    QVPluginsLogs::LogException(error);
    return otherwise;
  }
}

/// Takes a value of the kind T alone, or of one of the other kinds.
template <class T, class... OtherKinds>
T ExactOr(const LooseValue& value, T otherwise) {
  if (value.index() == 0 || std::holds_alternative<T>(value) || (std::holds_alternative<OtherKinds>(value) || ...)) {
    return ConvertedOr(value, otherwise);
  }
  QVPluginsLogs::LogException(ConversionError("the preference is of another kind"));
  return otherwise;
}
