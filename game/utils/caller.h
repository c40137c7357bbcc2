#pragma once
#include <source_location>
#include <string>
#include <string_view>

/// Who wrote a log line. Static helpers count as classes by the name of their namespace. A lambda belongs to the
/// operation it stands in, and template arguments are left out: names hold neither blanks nor braces.
struct Caller {
  std::string className;  // empty for a free function
  std::string method;

  static Caller Of(const std::source_location& where) { return Parse(where.function_name()); }
  /// Reads what the compiler calls a function: "void Inbox::Refresh(int)::(anonymous class)::operator()() const".
  static Caller Parse(std::string_view function);
};
