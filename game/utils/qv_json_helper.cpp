/*
 * Does the untyped work behind the JSON templates, on a member type and a bare pointer.
 * ReadOrThrow and WriteOrThrow convert and let errors through; the functions that the templates
 * call catch them, log them under the operation's name and return false or an empty text. After a
 * failed read the value must not be used, and the templates reset it.
 */
#include "game/utils/qv_json_helper.h"

#include <algorithm>

#include "engine/storage/files.h"
#include "game/utils/debug.h"
#include "game/utils/json_record.h"

namespace QVJsonHelper::detail {

namespace {

void PrintException(const char* functionName, const std::exception& error) {
  QVPluginsLogs::LogImportant("QVJsonHelper->{0}->>InnerException: {1}", functionName, error);
}

void ReadOrThrow(const MemberType& type, void* value, std::string_view json) {
  FromJson(type, value, JsonValue::Parse(json));
}

std::string WriteOrThrow(const MemberType& type, const void* value, const Settings& settings) {
  return ToJson(type, value, {settings.leaveOutNulls, settings.leaveOutDefaults}).ToJson();
}

}  // namespace

std::string Write(const MemberType& type, const void* value, const Settings& settings, const char* operation) {
  // An empty holder gives an empty text rather than "null", whatever the settings say about nulls.
  if (type.kind == MemberType::Kind::Optional && type.Count(value) == 0) return {};
  try {
    return WriteOrThrow(type, value, settings);
  } catch (const std::exception& error) {
    PrintException(operation, error);
    return {};
  }
}

bool Read(const MemberType& type, void* value, std::string_view json, const char* operation) {
  // An empty text counts as no data, not as an error, so nothing is logged.
  if (json.empty()) return false;
  try {
    ReadOrThrow(type, value, json);
    return true;
  } catch (const std::exception& error) {
    PrintException(operation, error);
    return false;
  }
}

bool ReadFile(const MemberType& type, void* value, const std::filesystem::path& file) {
  try {
    // The leading colons are needed: inside this namespace the plain name would find the function
    // being defined here.
    const std::optional<std::string> json = ::ReadFile(file);
    // Thrown so that a missing file is logged and answered in the same way as a broken one.
    if (!json) throw std::runtime_error("there is no " + file.string());
    ReadOrThrow(type, value, *json);
    return true;
  } catch (const std::exception& error) {
    PrintException("DeserializeFromFile", error);
    return false;
  }
}

bool WriteFile(const MemberType& type, const void* value, const std::filesystem::path& file) {
  try {
    FileReplacement replacement(file);
    replacement.Write(WriteOrThrow(type, value, {.leaveOutNulls = false}));
    // Reached only when the record was converted and written without an exception.
    replacement.Finish();
    return true;
  } catch (const std::exception& error) {
    PrintException("SerializeToFile", error);
    return false;
  }
}

// The order stays and the first of equal values is kept. If 9 has no name, 2, 9, 2, 1 becomes 2,
// 1, or 2, 2, 1 with keepRepeated.
void Tidy(const EnumNames& names, std::vector<int>& values, bool keepRepeated) {
  std::vector<int> kept;
  for (int value : values) {
    const bool isRepeated = std::find(kept.begin(), kept.end(), value) != kept.end();
    if (!names.Name(value).empty() && (keepRepeated || !isRepeated)) kept.push_back(value);
  }
  values = std::move(kept);
}

}  // namespace QVJsonHelper::detail
