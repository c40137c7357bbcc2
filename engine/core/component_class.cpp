/*
 * Keeps two tables by name, one of component classes and one of operations that can be called on
 * components by text. Registration fills them through AddClass and AddOperation, and the lookups
 * read them later. CallOperation goes through a list of components, picks for each living one the
 * operation registered for its class, and passes one variant argument on; ArgumentAsText and
 * ArgumentAsNumber turn that argument into what a parameter needs.
 */
#include "engine/core/component_class.h"

#include <fmt/core.h>

#include <charconv>
#include <map>
#include <unordered_map>

#include "engine/core/log.h"
#include "engine/core/object.h"

using component_class_detail::NamedOperation;

namespace {

// Filled by static objects of all source files, in any order.
std::map<std::string_view, const ComponentClass*>& Classes() {
  // Made on the first call, so a registration finds it however early it runs. The keys are views:
  // the text of a class's name has to outlive the map.
  static std::map<std::string_view, const ComponentClass*> classes;
  return classes;
}
std::unordered_map<std::string, std::vector<NamedOperation>>& Operations() {
  static std::unordered_map<std::string, std::vector<NamedOperation>> operations;
  return operations;
}

/// A base class may have registered the same one: the first counts.
const NamedOperation* FindOperation(const Component& component, std::string_view name) {
  const auto found = Operations().find(std::string(name));
  if (found == Operations().end()) return nullptr;
  const auto own =
      std::ranges::find_if(found->second, [&](const NamedOperation& known) { return known.isOf(component); });
  // Points into the table, so it holds only until another operation of that name is registered.
  return own == found->second.end() ? nullptr : &*own;
}

}  // namespace

const ComponentClass* FindComponentClass(std::string_view name) {
  const auto found = Classes().find(name);
  return found == Classes().end() ? nullptr : found->second;
}

size_t ComponentClass::Count() {
  static size_t count = 0;
  return count++;
}

void component_class_detail::AddClass(const ComponentClass& componentClass) {
  // An existing entry stays as it is, so the first class keeps the name. Only the address is
  // stored: the description must stay alive, as the static in ClassOf does.
  if (!Classes().emplace(componentClass.name, &componentClass).second) {
    LogError("two component classes are called {}", componentClass.name);
  }
}

void component_class_detail::AddOperation(std::string name, NamedOperation operation) {
  Operations()[std::move(name)].push_back(std::move(operation));
}

bool IsOperation(std::string_view name) { return Operations().contains(std::string(name)); }

bool component_class_detail::HasOperation(const std::vector<Component*>& components, std::string_view name) {
  return std::ranges::any_of(components, [&](const Component* component) { return FindOperation(*component, name); });
}

bool component_class_detail::CallOperation(const std::vector<Component*>& components, std::string_view name,
                                           const CallArgument& argument) {
  bool isKnown = false;
  for (Component* component : components) {
    if (!component->GetHandle().IsAlive()) continue;  // an earlier one removed it
    const NamedOperation* operation = FindOperation(*component, name);
    if (!operation) continue;
    isKnown = true;
    Guarded(name, [&] { operation->run(*component, argument); });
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
    // Stops at the first character that doesn't fit: "12px" gives 12, while "px" and "+5" leave
    // the 0.
    std::from_chars(text->data(), text->data() + text->size(), number);
  }
  return number;
}
