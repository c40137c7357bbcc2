#pragma once
#include <source_location>
#include <string>
#include <string_view>

/// Who wrote a log line. Static helpers count as classes by the name of their namespace, and free functions belong to
/// their file: "qv_image_util". A lambda belongs to the operation it stands in, and template arguments are left out:
/// names hold neither blanks nor braces.
struct Caller {
  std::string className;
  std::string method;

  static Caller Of(const std::source_location& where);
  /// Reads what the compiler calls a function: "void Inbox::Refresh(int)::(anonymous class)::operator()() const". A
  /// free function has no class.
  static Caller Parse(std::string_view function);
};
