#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"
#include "game/utils/json_value.h"

namespace Fenwright {

/// A reply of the backend, or a piece of it. What isn't there, or is of another kind, throws `BadReply`: the request
/// then tells its caller that it failed. So a service reads all that it wants first, and changes the player afterwards.
class Reply {
 public:
  /// `name` is for what `BadReply` says; the text must outlive this.
  Reply(const JsonValue& value, std::string_view name) : m_value(&value), m_name(name) {}

  /// A member that must be there; it may be null.
  Reply operator[](std::string_view key) const;
  /// A member that is there and not null.
  std::optional<Reply> Find(std::string_view key) const;

  const std::string& Text() const;
  /// Empty for null.
  std::string TextOrNull() const { return m_value->IsNull() ? std::string() : Text(); }
  int64_t Int() const;
  /// Also a whole one.
  double Number() const;
  bool Bool() const;
  /// "2020-01-02 03:04:05 +05:30" as universal time.
  DateTime UtcTime() const;
  /// The elements of a list.
  std::vector<Reply> List() const;
  const JsonValue::Map& Map() const;
  const JsonValue& Json() const { return *m_value; }
  bool IsNull() const { return m_value->IsNull(); }
  /// Whatever it is as a text: "5", "2.5", "True"; empty for null, lists and maps as JSON.
  std::string AnyText() const;

 private:
  template <class T>
  const T& Expect(const T* value, const char* kind) const;

  const JsonValue* m_value;
  std::string_view m_name;
};

/// Tells what in a reply can't be read.
struct BadReply : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace Fenwright
