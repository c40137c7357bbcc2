#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/ref.h"
#include "engine/core/type_name.h"

class Component;

/// What the engine knows of a class of components.
struct ComponentClass {
  enum Callback : unsigned { kFixedStep = 1, kUpdate = 2, kLateUpdate = 4, kPaused = 8, kFocused = 16, kQuitting = 32 };

  std::string_view name;
  Component* (*make)();
  int order;
  unsigned callbacks;       // those that the class has written: the others are never called
  size_t number = Count();  // from 0 on, in the order of first use

 private:
  static size_t Count();
};

/// The one argument that an operation called by name may take.
using CallArgument = std::variant<std::monostate, std::string, double, Target*>;

namespace component_class_detail {

// `&T::Update` names the base's operation when T has none of its own. When T's own is private, it can't be named here.
template <class T>
constexpr unsigned Callbacks() {
  unsigned written = 0;
#define WRITTEN(Operation, Bit, ...)                                                                \
  if constexpr (requires { &T::Operation; }) {                                                      \
    if (!std::is_same_v<decltype(&T::Operation), void (Component::*)(__VA_ARGS__)>) written |= Bit; \
  } else {                                                                                          \
    written |= Bit;                                                                                 \
  }
  WRITTEN(FixedStep, ComponentClass::kFixedStep)
  WRITTEN(Update, ComponentClass::kUpdate)
  WRITTEN(LateUpdate, ComponentClass::kLateUpdate)
  WRITTEN(Paused, ComponentClass::kPaused, bool)
  WRITTEN(Focused, ComponentClass::kFocused, bool)
  WRITTEN(Quitting, ComponentClass::kQuitting)
#undef WRITTEN
  return written;
}

template <class T>
constexpr int Order() {
  if constexpr (requires { T::kOrder; }) {
    return T::kOrder;
  } else {
    return 0;
  }
}

/// As one class has registered it, for itself and those that derive from it.
struct NamedOperation {
  bool (*isOf)(const Component& component);
  std::function<void(Component&, const CallArgument&)> run;
};
void AddClass(const ComponentClass& componentClass);
void AddOperation(std::string name, NamedOperation operation);
bool HasOperation(const std::vector<Component*>& components, std::string_view name);
bool CallOperation(const std::vector<Component*>& components, std::string_view name, const CallArgument& argument);

std::string ArgumentAsText(const CallArgument& argument);
double ArgumentAsNumber(const CallArgument& argument);

template <class Wanted>
std::decay_t<Wanted> ArgumentAs(const CallArgument& argument) {
  using Value = std::decay_t<Wanted>;
  if constexpr (std::is_pointer_v<Value>) {
    auto* target = std::get_if<Target*>(&argument);
    return target ? dynamic_cast<Value>(*target) : nullptr;
  } else if constexpr (std::is_arithmetic_v<Value>) {
    return static_cast<Value>(ArgumentAsNumber(argument));
  } else {
    return Value(ArgumentAsText(argument));
  }
}

}  // namespace component_class_detail

template <class T>
const ComponentClass& ClassOf() {
  static const ComponentClass known{TypeName<T>(), []() -> Component* { return new T; },
                                    component_class_detail::Order<T>(), component_class_detail::Callbacks<T>()};
  return known;
}

/// Makes a class known by its name, so that scene and layout files can use it, and names the operations that clip
/// events, layouts and native answers may call. One line in the class's source file:
///
///     static const auto s_class = RegisterComponent<Spinner>().Operation("Spin", &Spinner::Spin);
template <class T>
class RegisterComponent {
 public:
  RegisterComponent() { component_class_detail::AddClass(ClassOf<T>()); }

  template <class Base>
  RegisterComponent& Operation(std::string name, void (Base::*operation)()) {
    return Add(std::move(name), [operation](T& self, const CallArgument&) { (self.*operation)(); });
  }
  template <class Base, class Argument>
  RegisterComponent& Operation(std::string name, void (Base::*operation)(Argument)) {
    return Add(std::move(name), [operation](T& self, const CallArgument& argument) {
      (self.*operation)(component_class_detail::ArgumentAs<Argument>(argument));
    });
  }

 private:
  template <class Run>
  RegisterComponent& Add(std::string name, Run run) {
    component_class_detail::AddOperation(
        std::move(name),
        {[](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; },
         [run](Component& component, const CallArgument& argument) { run(dynamic_cast<T&>(component), argument); }});
    return *this;
  }
};

/// The class registered under that name, or none.
const ComponentClass* FindComponentClass(std::string_view name);
/// Whether any class has registered an operation of that name. For checks of files that call some.
bool IsOperation(std::string_view name);
