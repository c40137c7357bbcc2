#include "engine/core/component_class.h"

#include <fmt/core.h>

#include <charconv>
#include <map>
#include <unordered_map>

#include "engine/core/log.h"
#include "engine/core/object.h"

namespace {

// Filled by static objects of all source files, in any order.
std::map<std::string_view, const ComponentClass*>& Classes() {
  static std::map<std::string_view, const ComponentClass*> classes;
  return classes;
}
std::unordered_map<std::string, std::vector<component_class_detail::Caller>>& Operations() {
  static std::unordered_map<std::string, std::vector<component_class_detail::Caller>> operations;
  return operations;
}

}  // namespace

const ComponentClass* FindComponentClass(std::string_view name) {
  const auto found = Classes().find(name);
  return found == Classes().end() ? nullptr : found->second;
}

void component_class_detail::AddClass(const ComponentClass& componentClass) {
  if (!Classes().emplace(componentClass.name, &componentClass).second) {
    LogError("two component classes are called {}", componentClass.name);
  }
}

void component_class_detail::AddOperation(std::string name, Caller caller) {
  Operations()[std::move(name)].push_back(std::move(caller));
}

bool component_class_detail::CallOperation(const std::vector<Component*>& components, std::string_view name,
                                           const CallArgument& argument) {
  bool isKnown = false;
  if (const auto found = Operations().find(std::string(name)); found != Operations().end()) {
    for (Component* component : components) {
      for (const Caller& caller : found->second) {
        if (!component->GetHandle().IsAlive()) break;  // an earlier one removed it
        bool called = true;
        Guarded(name, [&] { called = caller(*component, argument); });
        isKnown |= called;
        if (called) break;  // a base class may have registered the same operation
      }
    }
  }
  if (!isKnown && !components.empty()) {
    LogWarning("no component of {} has an operation {}", components.front()->object->Name(), name);
  }
  return isKnown;
}

std::string component_class_detail::ArgumentAsText(const CallArgument& argument) {
  if (auto* text = std::get_if<std::string>(&argument)) return *text;
  if (auto* number = std::get_if<double>(&argument)) return fmt::format("{}", *number);
  return {};
}

double component_class_detail::ArgumentAsNumber(const CallArgument& argument) {
  if (auto* number = std::get_if<double>(&argument)) return *number;
  double number = 0;
  if (auto* text = std::get_if<std::string>(&argument)) {
    std::from_chars(text->data(), text->data() + text->size(), number);
  }
  return number;
}
