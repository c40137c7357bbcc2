#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/component_class.h"
#include "engine/core/ref.h"

/// A named node of the scene tree: a place in space, an active flag, components and children.
///
/// Axes: +y is up, an object looks along +z, and +x is at its right hand. Angles are in degrees and are applied in the
/// order z, x, y. "Local" values are relative to the parent, all others to the world.
class Object final : public Target {
 public:
  /// Makes an active object below `parent`, or at the top of the current scene.
  static Object* Make(std::string name, Object* parent = nullptr);
  /// The same outside of all scenes: nothing below it runs or is found until it is put below an object of a scene, or
  /// `EnterScene` is called. Templates and scenes under construction are made this way.
  static std::unique_ptr<Object> MakeDetached(std::string name);
  /// Copies a template or any other object with its components and children, not with handlers bound by code. Its local
  /// place is the template's; its name ends in "(Clone)". The copy's created callbacks run inside this call.
  static Object* Copy(const Object& original, Object* parent = nullptr);
  static Object* Copy(const Object& original, const glm::vec3& position, const glm::quat& rotation,
                      Object* parent = nullptr);
  ~Object() override;

  const std::string& Name() const { return m_name; }
  void SetName(std::string name) { m_name = std::move(name); }
  /// A number from 0 to 31, see engine/core/layers.h.
  int Layer() const { return m_layer; }
  void SetLayer(int layer) { m_layer = layer; }
  void SetLayerOfTree(int layer);
  const std::string& Tag() const { return m_tag; }
  void SetTag(std::string tag) { m_tag = std::move(tag); }

  // ---- Active ----
  /// Active itself, like all objects above it, and in a scene.
  bool IsActive() const { return m_active; }
  /// Its own flag alone.
  bool IsSelfActive() const { return m_selfActive; }
  void SetActive(bool active);
  /// A scene ends without it and its children.
  void MakePersistent();
  /// Puts a detached object, which hands itself over, at the top of the current scene.
  void EnterScene(std::unique_ptr<Object> self);
  /// The same for several, which all stand there before the first callback runs.
  static void EnterScene(std::vector<std::unique_ptr<Object>> objects);

  // ---- End ----
  /// The object goes at the end of the frame in which so many seconds of game time have passed. With 0 seconds, child
  /// counts, searches, taps and drawing leave it out from now on.
  void Destroy(double seconds = 0);
  /// When this returns, all references to the object, its components and children are empty.
  void DestroyNow();
  void DestroyChildren();
  bool IsBeingDestroyed() const { return m_leaving; }

  // ---- Tree ----
  Object* Parent() const { return m_parent; }
  /// With `keepWorldPlace` the object stays where it is seen, else its local values stay. One that is being destroyed
  /// moves nowhere.
  void SetParent(Object* parent, bool keepWorldPlace = true);
  size_t ChildCount() const { return m_children.size(); }
  Object* ChildAt(size_t index) const { return index < m_children.size() ? m_children[index] : nullptr; }
  /// A list of its own, so that a loop over it may change the tree.
  std::vector<Object*> Children() const { return m_children; }
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  /// "hall/ring/ropes": children of children, also inactive ones.
  Object* FindChild(std::string_view path) const;
  /// The first object of that name in this tree, itself first, then depth-first; also inactive ones.
  Object* FindDescendant(std::string_view name) const;
  /// Its component of that class.
  template <class T>
  T* FindDescendant(std::string_view name) const {
    Object* found = FindDescendant(name);
    if constexpr (std::is_same_v<T, Object>) {
      return found;
    } else {
      return found ? found->Get<T>() : nullptr;
    }
  }
  bool IsBelow(const Object* ancestor) const;

  // ---- Components ----
  template <class T>
  T* Add() {
    return static_cast<T*>(Add(ClassOf<T>()));
  }
  Component* Add(const ComponentClass& componentClass);
  /// The first component of a class or interface, or none.
  template <class T>
  T* Get() const {
    for (Component* component : m_components) {
      if (T* found = As<T>(component)) return found;
    }
    return nullptr;
  }
  /// What a layout must have: the component here, or the object or component of that name below. When it is missing
  /// this throws, so that a typo in a file ends one callback and not the game.
  template <class T>
  T& Need() const {
    T* found = Get<T>();
    if (!found) ThrowMissing(TypeName<T>(), m_name);
    return *found;
  }
  template <class T = Object>
  T& Need(std::string_view name) const {
    T* found = FindDescendant<T>(name);
    if (!found) ThrowMissing(TypeName<T>(), name);
    return *found;
  }
  template <class T>
  T* GetOrAdd() {
    T* found = Get<T>();
    return found ? found : Add<T>();
  }
  template <class T>
  T* GetInParents() const {
    for (const Object* node = this; node; node = node->m_parent) {
      if (T* found = node->Get<T>()) return found;
    }
    return nullptr;
  }
  /// The first one at or below this object, depth-first.
  template <class T>
  T* GetBelow(bool alsoInactive = false) const {
    if (!m_active && !alsoInactive) return nullptr;
    if (T* found = Get<T>()) return found;
    for (Object* child : m_children) {
      if (T* found = child->GetBelow<T>(alsoInactive)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetAllBelow(bool alsoInactive = false) const {
    std::vector<T*> all;
    CollectBelow(all, alsoInactive);
    return all;
  }
  std::vector<Component*> Components() const { return m_components; }
  /// Runs an operation by name on all components that registered one, with no argument or one. False: none knows it.
  bool Call(std::string_view operation, const CallArgument& argument = {});
  bool HasOperation(std::string_view operation) const;

  // ---- Place ----
  const glm::vec3& LocalPosition() const { return m_localPosition; }
  const glm::quat& LocalRotation() const { return m_localRotation; }
  const glm::vec3& LocalScale() const { return m_localScale; }
  glm::vec3 LocalAngles() const;
  void SetLocalPosition(const glm::vec3& position);
  void SetLocalRotation(const glm::quat& rotation);
  void SetLocalScale(const glm::vec3& scale);
  void SetLocalAngles(const glm::vec3& degrees);
  glm::vec3 Position() const { return glm::vec3(WorldMatrix()[3]); }
  glm::quat Rotation() const;
  glm::vec3 Scale() const;
  glm::vec3 Angles() const;
  void SetPosition(const glm::vec3& position);
  void SetRotation(const glm::quat& rotation);
  void SetAngles(const glm::vec3& degrees);
  glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
  glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
  glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
  void LookAt(const glm::vec3& point, const glm::vec3& up = {0, 1, 0});
  /// Turns about an axis of the world that runs through `point`.
  void RotateAround(const glm::vec3& point, const glm::vec3& axis, float degrees);
  const glm::mat4& WorldMatrix() const;
  glm::vec3 ToWorld(const glm::vec3& localPoint) const;
  glm::vec3 ToLocal(const glm::vec3& worldPoint) const;
  /// Grows with each change of the place, for those who keep something worked out from it.
  uint32_t PlaceVersion() const { return m_placeVersion; }

 private:
  friend class Component;
  friend class World;

  explicit Object(std::string name);
  [[noreturn]] void ThrowMissing(std::string_view type, std::string_view name) const;
  void CollectAndSetActive(bool parentActive, std::vector<Component*>& changed);
  void UpdateActive();
  void LeaveParent();
  void End();
  void PlaceChanged();
  /// Nearly all components that a search meets are of other classes, and asking for that each time costs a fight a
  /// sixth of its time: each T remembers which classes are none.
  template <class T>
  static T* As(Component* component) {
    if constexpr (std::is_base_of_v<T, Component>) {
      return component;
    } else {
      static std::vector<bool> others;
      const ComponentClass* itsClass = component->m_class;
      if (itsClass && itsClass->number < others.size() && others[itsClass->number]) return nullptr;
      T* found = dynamic_cast<T*>(component);
      if (!found && itsClass) {
        if (others.size() <= itsClass->number) others.resize(itsClass->number + 1);
        others[itsClass->number] = true;
      }
      return found;
    }
  }
  template <class T>
  void CollectBelow(std::vector<T*>& all, bool alsoInactive) const {
    if (!m_active && !alsoInactive) return;
    for (Component* component : m_components) {
      if (T* found = As<T>(component)) all.push_back(found);
    }
    for (Object* child : m_children) child->CollectBelow(all, alsoInactive);
  }

  std::string m_name;
  std::string m_tag;
  Object* m_parent = nullptr;
  std::vector<Object*> m_children;  // owned, like the components; World frees both at the end of a frame
  std::vector<Component*> m_components;
  int m_scene = 0;  // of objects without a parent, see World
  int m_layer = 0;
  bool m_inScene = false;  // stands at the top of a scene
  bool m_selfActive = true;
  bool m_active = false;
  bool m_leaving = false;

  glm::vec3 m_localPosition{0};
  glm::quat m_localRotation{1, 0, 0, 0};
  glm::vec3 m_localScale{1};
  mutable glm::mat4 m_worldMatrix{1};
  mutable bool m_matrixStands = false;
  uint32_t m_placeVersion = 0;
};

// ---- Searches over all scenes and the persistent objects ----

/// The first active object of exactly that name, or none.
Object* FindObject(std::string_view name);
/// The objects without a parent.
std::vector<Object*> RootObjects();

template <class T>
T* FindComponent(bool alsoInactive = false) {
  for (Object* root : RootObjects()) {
    if (T* found = root->GetBelow<T>(alsoInactive)) return found;
  }
  return nullptr;
}
template <class T>
std::vector<T*> FindComponents(bool alsoInactive = false) {
  std::vector<T*> all;
  for (Object* root : RootObjects()) {
    for (T* found : root->GetAllBelow<T>(alsoInactive)) all.push_back(found);
  }
  return all;
}

void LogMissingChild(const Component& owner, const char* name);

template <class T>
void Child<T>::Find(void* self, Component& owner) {
  auto* child = static_cast<Child*>(self);
  if (T* target = owner.object->FindDescendant<T>(child->m_name)) {
    *child = target;
  } else {
    LogMissingChild(owner, child->m_name);
  }
}
