#include "device/java_class.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <ranges>

struct JavaClass::Entry {
  std::string name;
  std::vector<std::pair<std::string, Code>> methods = {};
  std::map<std::string, JavaValue> fields = {};

  static std::map<std::string, Entry, std::less<>>& All() {
    static std::map<std::string, Entry, std::less<>> all;
    return all;
  }
};

JavaClass::JavaClass(std::string_view name)
    : m_entry(&Entry::All().try_emplace(std::string(name), Entry{std::string(name)}).first->second) {}

JavaClass JavaClass::Find(std::string_view name) {
  const auto found = Entry::All().find(name);
  if (found == Entry::All().end()) throw JavaError(fmt::format("the phone has no Java class {}", name));
  return JavaClass(&found->second);
}

void JavaClass::Add(std::string name, Code code) const {
  m_entry->methods.emplace_back(std::move(name), std::move(code));
}

JavaValue JavaClass::Call(std::string_view method, const JavaArguments& arguments) const {
  for (const auto& [name, code] : m_entry->methods | std::views::reverse) {
    if (name != method || !code.fits(arguments)) continue;
    const auto call = code.call;  // it may add methods
    return call(arguments);
  }
  throw JavaError(fmt::format("{} has no method {} for such {} arguments", m_entry->name, method, arguments.size()));
}

JavaValue& JavaClass::Field(const std::string& name) const { return m_entry->fields[name]; }
