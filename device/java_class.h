#pragma once
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "device/java_value.h"

/// What a Java call can fail with: no such class or method, or an exception of the method itself.
struct JavaError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// A class of static methods on the phone's Java side. Each source file of device/java adds its classes, with methods
/// that look like the Java ones:
///
///     static const JavaClass s_util = JavaClass("com.example.Util").Method("add", [](int a, int b) { return a + b; });
///
/// Methods may share a name and differ in their arguments. Of equal ones the one added last counts, so that a test can
/// choose an answer or look at the arguments. Texts, arrays and objects may be null, which reads as empty.
class JavaClass {
 public:
  /// Names the class, and makes it if there is none.
  explicit JavaClass(std::string_view name);

  template <class Function>
  const JavaClass& Method(std::string name, Function function) const {
    Add(std::move(name), Wrap(std::function(std::move(function))));
    return *this;
  }

  /// Throws JavaError.
  static JavaClass Find(std::string_view name);
  JavaValue Call(std::string_view method, const JavaArguments& arguments) const;
  /// Static fields: null until somebody sets them.
  JavaValue& Field(const std::string& name) const;

 private:
  struct Entry;
  struct Code {
    std::function<bool(const JavaArguments&)> fits;
    std::function<JavaValue(const JavaArguments&)> call;
  };
  explicit JavaClass(Entry* entry) : m_entry(entry) {}
  void Add(std::string name, Code code) const;

  template <class T>
  static bool Fits(const JavaValue& value) {
    if (std::holds_alternative<T>(value)) return true;
    return value.index() == 0 && !std::is_arithmetic_v<T>;
  }
  template <class Result, class... Args>
  static Code Wrap(std::function<Result(Args...)> function) {
    return Wrap(std::move(function), std::index_sequence_for<Args...>());
  }
  template <class Result, class... Args, size_t... Index>
  static Code Wrap(std::function<Result(Args...)> function, std::index_sequence<Index...>) {
    auto fits = [](const JavaArguments& given) {
      return given.size() == sizeof...(Args) && (Fits<std::decay_t<Args>>(given[Index]) && ...);
    };
    auto call = [function = std::move(function)](const JavaArguments& given) -> JavaValue {
      if constexpr (std::is_void_v<Result>) {
        function(FromJava<std::decay_t<Args>>(given[Index])...);
        return {};
      } else if constexpr (std::is_same_v<Result, std::optional<std::string>>) {
        return ToJava(function(FromJava<std::decay_t<Args>>(given[Index])...));
      } else {
        return function(FromJava<std::decay_t<Args>>(given[Index])...);
      }
    };
    return {fits, call};
  }

  Entry* m_entry;
};
