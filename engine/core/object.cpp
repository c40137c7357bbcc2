/*
 * Builds, copies, moves and ends trees of objects with their components. A new object is detached
 * and owned by a unique_ptr; on joining a scene or a parent it becomes a plain pointer in the
 * world's roots or the parent's children. m_selfActive is the object's own switch, while m_active
 * also needs an active parent or, for a root, a place in a scene. When m_active changes, the whole
 * tree gets its flags before the components follow. Destroy queues an object with the world; End
 * switches it off, ends its components and hands over the memory.
 */
#include "engine/core/object.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/members.h"
#include "engine/core/world.h"

Object::Object(std::string name) : m_name(std::move(name)) {}

// Frees the whole tree. Ended objects come here with both lists cleared by End, since their parts
// are then owned one by one.
Object::~Object() {
  for (Component* component : m_components) delete component;
  for (Object* child : m_children) delete child;
}

std::unique_ptr<Object> Object::MakeDetached(std::string name) {
  return std::unique_ptr<Object>(new Object(std::move(name)));
}

Object* Object::Make(std::string name, Object* parent) {
  auto made = MakeDetached(std::move(name));
  Object* object = made.get();
  if (parent) {
    // The layer is taken over only here; a later SetParent leaves it as it is.
    object->m_layer = parent->m_layer;
    made.release()->SetParent(parent, false);
  } else {
    object->EnterScene(std::move(made));
  }
  return object;
}

void Object::EnterScene(std::unique_ptr<Object> self) {
  std::vector<std::unique_ptr<Object>> objects;
  objects.push_back(std::move(self));
  EnterScene(std::move(objects));
}

// All the objects are among the roots and have their flags before any component follows, so
// callbacks of the first can already find the last.
void Object::EnterScene(std::vector<std::unique_ptr<Object>> objects) {
  World& world = World::Get();
  std::vector<Component*> changed;
  for (std::unique_ptr<Object>& entering : objects) {
    Object* object = entering.release();
    object->m_scene = World::kCurrent;
    object->m_inScene = true;
    world.m_roots.push_back(object);
    object->CollectAndSetActive(true, changed);
  }
  for (Component* component : changed) component->FollowState();
}

namespace {

// Pairs both trees by index, so they need the same components and children in the same order.
void MapTree(const Object& original, Object& copy, ReferenceMap& mapped) {
  mapped[&original] = &copy;
  const auto originals = original.Components(), copies = copy.Components();
  for (size_t i = 0; i < originals.size(); ++i) mapped[originals[i]] = copies[i];
  for (size_t i = 0; i < original.ChildCount(); ++i) MapTree(*original.ChildAt(i), *copy.ChildAt(i), mapped);
}

}  // namespace

Object* Object::Copy(const Object& original, Object* parent) {
  return Copy(original, original.m_localPosition, original.m_localRotation, parent);
}

Object* Object::Copy(const Object& original, const glm::vec3& position, const glm::quat& rotation, Object* parent) {
  // First all objects and components, then their members, since these refer to each other.
  struct Copier {
    static std::unique_ptr<Object> Tree(const Object& from) {
      auto copy = MakeDetached(from.m_name);
      copy->m_tag = from.m_tag;
      copy->m_layer = from.m_layer;
      copy->m_selfActive = from.m_selfActive;
      copy->m_localPosition = from.m_localPosition;
      copy->m_localRotation = from.m_localRotation;
      copy->m_localScale = from.m_localScale;
      for (Component* component : from.m_components) copy->Add(*component->m_class)->m_enabled = component->m_enabled;
      for (Object* child : from.m_children) Tree(*child).release()->SetParent(copy.get(), false);
      return copy;
    }
  };
  auto made = Copier::Tree(original);
  ReferenceMap mapped;
  MapTree(original, *made, mapped);
  // The map is in order of addresses, not of the tree, which is enough because all copies exist by
  // now. Objects are skipped, since Tree has copied their fields.
  for (const auto& [from, to] : mapped) {
    auto* source = dynamic_cast<Component*>(const_cast<Target*>(from));
    auto* copy = dynamic_cast<Component*>(to);
    if (!source || !copy) continue;
    CopyMembers([&](Members& m) { source->Describe(m); }, [&](Members& m) { copy->Describe(m); }, mapped);
  }
  Object* object = made.get();
  object->m_name += "(Clone)";
  object->SetLocalPosition(position);
  object->SetLocalRotation(rotation);
  // Joining the tree comes last, so components that turn active have their members and place set.
  // Until then `made` frees the copy if something throws.
  if (parent) {
    made.release()->SetParent(parent, false);
  } else {
    object->EnterScene(std::move(made));
  }
  return object;
}

void Object::SetLayerOfTree(int layer) {
  m_layer = layer;
  for (Object* child : m_children) child->SetLayerOfTree(layer);
}

// ---- Active ----

void Object::SetActive(bool active) {
  if (m_selfActive == active) return;
  m_selfActive = active;
  UpdateActive();
}

void Object::UpdateActive() {
  // A detached root counts as outside the world, so nothing in its tree turns active.
  const bool inWorld = m_parent ? m_parent->m_active : m_inScene;
  std::vector<Component*> changed;
  CollectAndSetActive(inWorld, changed);
  for (Component* component : changed) component->FollowState();
}

void Object::CollectAndSetActive(bool parentActive, std::vector<Component*>& changed) {
  const bool active = parentActive && m_selfActive;
  // Nothing changes for the objects below either, so the walk ends here. A child that is switched
  // off itself stays so when its parent turns active.
  if (active == m_active) return;
  m_active = active;
  changed.insert(changed.end(), m_components.begin(), m_components.end());
  for (Object* child : m_children) child->CollectAndSetActive(active, changed);
}

void Object::MakePersistent() {
  SetParent(nullptr);
  // Has to follow SetParent, which sets m_scene to that of the old root.
  m_scene = World::kPersistent;
}

// ---- Tree ----

void Object::LeaveParent() {
  auto& siblings = m_parent ? m_parent->m_children : World::Get().m_roots;
  siblings.erase(std::remove(siblings.begin(), siblings.end(), this), siblings.end());
}

void Object::SetParent(Object* parent, bool keepWorldPlace) {
  // A detached object has no parent either, and m_inScene tells it from a root: SetParent(nullptr)
  // does nothing for a root but makes a detached object one.
  if (m_leaving || (parent == m_parent && (parent || m_inScene))) return;
  // IsBelow counts the object itself, so it can't become its own parent either.
  if (parent && parent->IsBelow(this)) {
    LogError("{} can't be put below {}, which is a part of it", m_name, parent->m_name);
    return;
  }
  // Read before the tree changes, to be restored below the new parent.
  const glm::mat4 place = keepWorldPlace ? WorldMatrix() : glm::mat4(1);
  const glm::quat rotation = keepWorldPlace ? Rotation() : glm::quat();
  const glm::vec3 scale = keepWorldPlace ? Scale() : glm::vec3(1);
  if (m_parent || m_inScene) LeaveParent();
  // Walks up the old parents, so it must come before m_parent changes. An object moved out to the
  // roots thus keeps the scene of the tree it was in.
  const Object* root = this;
  while (root->m_parent) root = root->m_parent;
  m_scene = root->m_scene;
  m_parent = parent;
  m_inScene = !parent;
  (parent ? parent->m_children : World::Get().m_roots).push_back(this);
  PlaceChanged();
  if (keepWorldPlace) {
    const glm::vec3 parentScale = parent ? parent->Scale() : glm::vec3(1);
    // A scale of 6 below a parent of 2 becomes 3. Below a parent of 0 no factor could restore it,
    // and the division is left out.
    for (int i = 0; i < 3; ++i) m_localScale[i] = parentScale[i] != 0 ? scale[i] / parentScale[i] : scale[i];
    SetRotation(rotation);
    SetPosition(glm::vec3(place[3]));
  }
  // Comes last, so that components that switch on or off find the new place.
  UpdateActive();
}

int Object::SiblingIndex() const {
  const auto& siblings = m_parent ? m_parent->m_children : World::Get().m_roots;
  return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
  auto& siblings = m_parent ? m_parent->m_children : World::Get().m_roots;
  const auto self = std::find(siblings.begin(), siblings.end(), this);
  if (self == siblings.end()) return;
  siblings.erase(self);
  // The object is out of the list by now, so the size is the last place: with three siblings,
  // index 9 gives 2.
  siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
}

Object* Object::FindChild(std::string_view path) const {
  const std::string_view name = path.substr(0, path.find('/'));
  for (Object* child : m_children) {
    if (child->m_name != name) continue;
    if (name.size() == path.size()) return child;
    // The search goes on if this child lacks the rest: for "a/b" a second child "a" is tried too.
    if (Object* found = child->FindChild(path.substr(name.size() + 1))) return found;
  }
  return nullptr;
}

Object* Object::FindDescendant(std::string_view name) const {
  if (m_name == name) return const_cast<Object*>(this);
  for (Object* child : m_children) {
    if (Object* found = child->FindDescendant(name)) return found;
  }
  return nullptr;
}

void Object::ThrowMissing(std::string_view type, std::string_view name) const {
  throw std::runtime_error(fmt::format("there is no {} {} in {}", type, name, m_name));
}

bool Object::IsBelow(const Object* ancestor) const {
  for (const Object* node = this; node; node = node->m_parent) {
    if (node == ancestor) return true;
  }
  return false;
}

std::vector<Object*> RootObjects() { return World::Get().m_roots; }

namespace {

Object* FindActive(Object* node, std::string_view name) {
  // Objects below an inactive one are inactive too, so the whole branch is left out.
  if (!node->IsActive()) return nullptr;
  if (node->Name() == name) return node;
  for (size_t i = 0; i < node->ChildCount(); ++i) {
    if (Object* found = FindActive(node->ChildAt(i), name)) return found;
  }
  return nullptr;
}

}  // namespace

Object* FindObject(std::string_view name) {
  for (Object* root : RootObjects()) {
    if (Object* found = FindActive(root, name)) return found;
  }
  return nullptr;
}

// ---- Components ----

bool Object::Call(std::string_view operation, const CallArgument& argument) {
  return component_class_detail::CallOperation(Components(), operation, argument);
}
bool Object::HasOperation(std::string_view operation) const {
  return component_class_detail::HasOperation(m_components, operation);
}

// ---- End ----

void Object::Destroy(double seconds) {
  if (m_leaving) return;
  if (!m_parent && !m_inScene) {
    LogError("{} is outside of all scenes: its owner frees it", m_name);
    return;
  }
  if (seconds <= 0) {
    m_leaving = true;
    // The tree no longer lists it from here on, though its components have not ended yet.
    LeaveParent();
  }
  // With a delay the object stays in the tree until then: Destroy(3) at game time 10 notes 13.
  World::Get().m_leaving.push_back({this, seconds <= 0 ? 0 : Time::Game() + seconds});
}

void Object::DestroyNow() {
  if (!m_leaving) LeaveParent();
  // Set before End, so that callbacks can neither give it a new parent nor queue it again.
  m_leaving = true;
  End();
}

void Object::DestroyChildren() {
  // Destroy takes the child out of m_children, so the loop must not run over that list itself.
  for (Object* child : Children()) child->Destroy();
}

void Object::End() {
  if (!GetHandle().IsAlive()) return;  // has ended, and keeps its memory for the rest of the frame
  // Switched off first, so active components follow to inactive before their own End.
  m_selfActive = false;
  UpdateActive();
  for (Component* component : GetAllBelow<Component>(true)) component->End();
  if (!GetHandle().IsAlive()) return;  // one of these callbacks has destroyed it
  struct Ender {
    static void Expire(Object* object, std::vector<std::unique_ptr<Target>>& ended) {
      for (Component* component : object->m_components) {
        component->Expire();
        ended.emplace_back(component);
      }
      for (Object* child : object->m_children) Expire(child, ended);
      // Each part has its own owner in `ended` now; lists left filled would make ~Object free the
      // parts a second time.
      object->m_components.clear();
      object->m_children.clear();
      object->Target::Expire();
      ended.emplace_back(object);
    }
  };
  Ender::Expire(this, World::Get().m_ended);
}
