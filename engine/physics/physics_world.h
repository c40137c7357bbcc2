#pragma once
#include <array>
#include <glm/gtc/quaternion.hpp>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/physics/collider.h"
#include "engine/physics/rigid_body.h"

class Object;

/// Keeps the library's picture of the scene: a body for each rigid body with its colliders, and one for each collider
/// that belongs to none. Before each question and each fixed step it looks at the components afresh, so they may be
/// changed without telling anyone; of a rigid body only its gravity and whether it is continuous, and of a joint all,
/// stay as they were when it was made. Only the files of this folder know it.
class PhysicsWorld {
 public:
  static PhysicsWorld& Get();

  void Add(Collider& collider) { Take(m_colliders, collider); }
  void Add(RigidBody& body) { Take(m_rigidBodies, body); }
  void Add(CharacterJoint& joint) { Take(m_joints, joint); }
  void Remove(Collider& collider);
  void Remove(RigidBody& body);
  void Remove(CharacterJoint& joint);

  void Step();
  bool CapsuleCast(const glm::vec3& end1, const glm::vec3& end2, float radius, const glm::vec3& way, uint32_t layers,
                   const Object* caster);
  void LetPass(int layer, int otherLayer);

 private:
  PhysicsWorld();
  struct Library;
  struct Body;
  struct Joint;
  /// A collider in the axes of the object that carries its body.
  struct Part {
    Component* owner;
    uint64_t turn;  // the owner's
    Collider* collider;
    Collider::Shape shape;
    glm::vec3 position;
    glm::quat rotation;
    bool IsSame(const Part& other) const;
  };

  template <class T>
  void Take(std::vector<T*>& all, T& one) {
    one.m_turn = ++m_turn;
    all.push_back(&one);
  }
  void Sync();
  void CollectParts();
  void SyncBody(Component& owner, uint64_t turn, RigidBody* rigidBody, std::span<const Part> parts);
  void SyncJoints();
  void Drop(uint64_t turn);
  void MoveObjects();

  std::unique_ptr<Library> m_library;
  std::vector<Collider*> m_colliders;
  std::vector<RigidBody*> m_rigidBodies;
  std::vector<CharacterJoint*> m_joints;
  std::vector<Part> m_parts;  // sorted by turn
  // By the turn in which their components came, and not by their addresses: the library works bodies out in the order
  // in which they were made, and the same fight is to fall apart in the same way each time.
  std::map<uint64_t, std::unique_ptr<Body>> m_bodies;
  std::map<uint64_t, std::unique_ptr<Joint>> m_madeJoints;
  uint64_t m_turn = 0;
  std::array<uint32_t, 32> m_collidingLayers;
  uint32_t m_round = 0;
};
