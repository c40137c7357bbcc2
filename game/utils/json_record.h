#pragma once
#include "game/utils/json_value.h"

/// What of a record stays out of its JSON.
struct JsonSettings {
  bool leaveOutNulls = false;
  /// Also 0, false and what is empty.
  bool leaveOutDefaults = false;
};

// Records and whatever else `Members` can describe, as JSON and back. Everybody but `QVJsonHelper` uses that one; these
// are for a record inside a document that is walked by hand. Both throw JsonError.

JsonValue ToJson(const MemberType& type, const void* value, const JsonSettings& settings);
/// Keys are matched exactly, or else ignoring case. Unknown keys are skipped; members without a key, and numbers whose
/// key holds null, stay as they are.
void FromJson(const MemberType& type, void* value, const JsonValue& json);
