#include "engine/physics/physics_world.h"

#include <btBulletDynamicsCommon.h>

#include <glm/gtx/quaternion.hpp>

#include "engine/core/clock.h"
#include "engine/core/layers.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/physics/physics.h"

namespace {

btVector3 ToBullet(const glm::vec3& v) { return {v.x, v.y, v.z}; }
btQuaternion ToBullet(const glm::quat& q) { return {q.x, q.y, q.z, q.w}; }
btTransform ToBullet(const glm::vec3& position, const glm::quat& rotation) {
  return btTransform(ToBullet(rotation), ToBullet(position));
}
glm::vec3 FromBullet(const btVector3& v) {
  return {static_cast<float>(v.x()), static_cast<float>(v.y()), static_cast<float>(v.z())};
}
glm::quat FromBullet(const btQuaternion& q) {
  return {static_cast<float>(q.w()), static_cast<float>(q.x()), static_cast<float>(q.y()), static_cast<float>(q.z())};
}

std::unique_ptr<btCollisionShape> MakeShape(const Collider::Shape& shape) {
  if (shape.radius > 0) return std::make_unique<btCapsuleShape>(shape.radius, 2 * shape.core.y);
  auto box = std::make_unique<btBoxShape>(ToBullet(shape.core));
  // The library rounds a box's edges by its margin, which must be less than the box.
  box->setMargin(std::min(0.02f, 0.1f * std::min({shape.core.x, shape.core.y, shape.core.z})));
  return box;
}

const auto s_step = [] {
  AddFrameStep(FrameStage::FixedStep, 0, [] { PhysicsWorld::Get().Step(); });
  return true;
}();

}  // namespace

struct PhysicsWorld::Library {
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  btSequentialImpulseConstraintSolver solver;
  btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
};

struct PhysicsWorld::Body {
  Body(btDynamicsWorld& world, Component& owner, RigidBody* rigidBody, std::span<const Part> parts,
       const std::array<uint32_t, 32>& collidingLayers);
  ~Body() { world.removeRigidBody(body.get()); }

  /// False: something has changed that the library can't take over into a body that exists.
  bool IsMadeOf(std::span<const Part> newParts) const;
  static int LayerOf(const Object& object, std::span<const Part> parts) {
    return (parts.empty() ? object : *parts[0].collider->object).Layer();
  }
  static float MassOf(const RigidBody* body) { return body && !body->isKinematic ? std::max(body->mass, 0.001f) : 0; }

  void TakeObjectPlace();
  void TakeVelocities();

  btDynamicsWorld& world;
  Object* const object;
  RigidBody* const rigidBody;  // none for a collider on its own
  const float mass;            // 0 for what does not fall
  const bool isDynamic;
  const int layer;
  const std::vector<Part> parts;
  std::vector<std::unique_ptr<btCollisionShape>> shapes;
  btCompoundShape compound;
  std::unique_ptr<btRigidBody> body;
  glm::vec3 centreOfMass{0};  // from the object's origin, in the object's axes
  uint32_t placeVersion = 0;
  uint32_t round = 0;                         // of the last look at the components that found it
  glm::vec3 velocity{0}, angularVelocity{0};  // as the component last had them
};

struct PhysicsWorld::Joint {
  Joint(btDynamicsWorld& world, Body& own, Body& other, const CharacterJoint& joint);
  ~Joint() { world.removeConstraint(constraint.get()); }

  btDynamicsWorld& world;
  const Body* own;
  const Body* other;
  std::unique_ptr<btConeTwistConstraint> constraint;
};

// ---- One body ----

PhysicsWorld::Body::Body(btDynamicsWorld& world, Component& owner, RigidBody* rigidBody, std::span<const Part> parts,
                         const std::array<uint32_t, 32>& collidingLayers)
    : world(world),
      object(owner.object),
      rigidBody(rigidBody),
      mass(MassOf(rigidBody)),
      isDynamic(mass > 0),
      layer(LayerOf(*object, parts)),
      parts(parts.begin(), parts.end()) {
  for (const Part& part : parts) {
    shapes.push_back(MakeShape(part.shape));
    compound.addChildShape(ToBullet(part.position, part.rotation), shapes.back().get());
  }
  btVector3 inertia(0, 0, 0);
  if (isDynamic) {
    if (parts.empty()) {
      // A bone without any collider still falls and hangs on its joint. This gives it something to turn.
      btSphereShape(0.1).calculateLocalInertia(mass, inertia);
    } else {
      btVector3 lowest, highest;
      compound.getAabb(btTransform::getIdentity(), lowest, highest);
      centreOfMass = FromBullet((lowest + highest) / 2);
      for (int i = 0; i < compound.getNumChildShapes(); ++i) {
        btTransform place = compound.getChildTransform(i);
        place.setOrigin(place.getOrigin() - ToBullet(centreOfMass));
        compound.updateChildTransform(i, place, i + 1 == compound.getNumChildShapes());
      }
      compound.calculateLocalInertia(mass, inertia);
    }
  }
  btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, &compound, inertia);
  info.m_friction = 0.6;
  info.m_restitution = 0.15;  // steel on wood
  info.m_angularDamping = 0.05;
  body = std::make_unique<btRigidBody>(info);
  body->setUserPointer(this);
  if (!isDynamic) {
    body->setCollisionFlags(body->getCollisionFlags() | btCollisionObject::CF_KINEMATIC_OBJECT);
    body->setActivationState(DISABLE_DEACTIVATION);
  } else if (rigidBody->isContinuous && !parts.empty()) {
    btVector3 lowest, highest;
    compound.getAabb(btTransform::getIdentity(), lowest, highest);
    const btVector3 size = highest - lowest;
    const btScalar thinnest = size[size.minAxis()];
    body->setCcdMotionThreshold(thinnest / 2);
    body->setCcdSweptSphereRadius(thinnest / 4);
  }
  TakeObjectPlace();
  body->setInterpolationWorldTransform(body->getWorldTransform());
  if (isDynamic) TakeVelocities();
  const uint32_t colliding = parts.empty() ? 0 : collidingLayers[static_cast<size_t>(layer)];
  world.addRigidBody(body.get(), static_cast<int>(1u << layer), static_cast<int>(colliding));
  if (isDynamic && !rigidBody->useGravity) body->setGravity({0, 0, 0});
}

bool PhysicsWorld::Body::IsMadeOf(std::span<const Part> newParts) const {
  return mass == MassOf(rigidBody) && layer == LayerOf(*object, newParts) &&
         std::equal(newParts.begin(), newParts.end(), parts.begin(), parts.end(),
                    [](const Part& a, const Part& b) { return a.IsSame(b); });
}

void PhysicsWorld::Body::TakeObjectPlace() {
  const glm::quat rotation = glm::normalize(object->Rotation());
  body->setWorldTransform(ToBullet(object->Position() + rotation * centreOfMass, rotation));
  placeVersion = object->PlaceVersion();
}

void PhysicsWorld::Body::TakeVelocities() {
  velocity = rigidBody->velocity;
  angularVelocity = rigidBody->angularVelocity;
  body->setLinearVelocity(ToBullet(velocity));
  body->setAngularVelocity(ToBullet(angularVelocity));
  body->activate(true);
}

PhysicsWorld::Joint::Joint(btDynamicsWorld& world, Body& own, Body& other, const CharacterJoint& joint)
    : world(world), own(&own), other(&other) {
  constraint = std::make_unique<btConeTwistConstraint>(
      *own.body, *other.body, ToBullet(-own.centreOfMass, glm::quat()),
      ToBullet(joint.m_socket->position - other.centreOfMass, joint.m_socket->rotation));
  const btScalar swing = glm::radians(joint.swingLimit);
  constraint->setLimit(swing, swing, glm::radians(joint.twistLimit));
  world.addConstraint(constraint.get(), true);
}

// ---- The world ----

PhysicsWorld& PhysicsWorld::Get() {
  static auto* world = new PhysicsWorld;  // components may leave it until the process ends
  return *world;
}

PhysicsWorld::PhysicsWorld() : m_library(std::make_unique<Library>()) {
  m_collidingLayers.fill(Layers::kAll);
  m_library->world.setGravity({0, -9.81, 0});
}

void PhysicsWorld::Remove(Collider& collider) {
  std::erase(m_colliders, &collider);
  for (const auto& [turn, body] : m_bodies) {
    for (const Part& part : body->parts) {
      if (part.collider == &collider) return Drop(turn);
    }
  }
}
void PhysicsWorld::Remove(RigidBody& body) {
  std::erase(m_rigidBodies, &body);
  Drop(body.m_turn);
}
void PhysicsWorld::Remove(CharacterJoint& joint) {
  std::erase(m_joints, &joint);
  m_madeJoints.erase(joint.m_turn);
}

void PhysicsWorld::Drop(uint64_t turn) {
  const auto found = m_bodies.find(turn);
  if (found == m_bodies.end()) return;
  std::erase_if(m_madeJoints, [&](const auto& made) {
    return made.second->own == found->second.get() || made.second->other == found->second.get();
  });
  m_bodies.erase(found);
}

bool PhysicsWorld::Part::IsSame(const Part& other) const {
  constexpr float kTolerance = 1e-4f;      // a place relative to another object is never exactly the same again
  constexpr float kTurnTolerance = 1e-6f;  // of a cosine: half the square of 0.0014 radians
  const glm::vec3 way = position - other.position;
  return collider == other.collider && shape == other.shape && glm::dot(way, way) < kTolerance * kTolerance &&
         std::abs(glm::dot(rotation, other.rotation)) > 1 - kTurnTolerance;
}

void PhysicsWorld::CollectParts() {
  std::map<const Object*, RigidBody*> rigidBodies;
  for (RigidBody* body : m_rigidBodies) rigidBodies[body->object] = body;
  m_parts.clear();
  for (Collider* collider : m_colliders) {
    const Collider::Shape shape = collider->ScaledShape(collider->object->Scale());
    if (!shape.isSolid) continue;
    Part part{collider, collider->m_turn, collider, shape, collider->center * collider->object->Scale(), glm::quat()};
    for (const Object* node = collider->object; node; node = node->Parent()) {
      const auto found = rigidBodies.find(node);
      if (found == rigidBodies.end()) continue;
      part.owner = found->second;
      part.turn = found->second->m_turn;
      if (node != collider->object) {
        const glm::quat toOwner = glm::inverse(node->Rotation());
        part.position = toOwner * (collider->object->ToWorld(collider->center) - node->Position());
        part.rotation = toOwner * collider->object->Rotation();
      }
      break;
    }
    m_parts.push_back(part);
  }
  std::stable_sort(m_parts.begin(), m_parts.end(), [](const Part& a, const Part& b) { return a.turn < b.turn; });
}

void PhysicsWorld::Sync() {
  ++m_round;
  CollectParts();
  for (auto first = m_parts.begin(); first != m_parts.end();) {
    const auto last = std::find_if(first, m_parts.end(), [&](const Part& part) { return part.owner != first->owner; });
    SyncBody(*first->owner, first->turn, dynamic_cast<RigidBody*>(first->owner), {first, last});
    first = last;
  }
  for (RigidBody* body : m_rigidBodies) {
    const auto made = m_bodies.find(body->m_turn);
    if (made == m_bodies.end() || made->second->round != m_round) SyncBody(*body, body->m_turn, body, {});
  }
  std::vector<uint64_t> emptied;  // colliders that joined a rigid body, or have no size any more
  for (const auto& [turn, body] : m_bodies) {
    if (body->round != m_round) emptied.push_back(turn);
  }
  for (uint64_t turn : emptied) Drop(turn);
  SyncJoints();
}

void PhysicsWorld::SyncBody(Component& owner, uint64_t turn, RigidBody* rigidBody, std::span<const Part> parts) {
  const auto made = m_bodies.find(turn);
  if (made == m_bodies.end() || !made->second->IsMadeOf(parts)) {
    Drop(turn);
    const bool isDynamic = rigidBody && !rigidBody->isKinematic;
    if (parts.empty() && !isDynamic) return;
    m_bodies[turn] = std::make_unique<Body>(m_library->world, owner, rigidBody, parts, m_collidingLayers);
    m_bodies[turn]->round = m_round;
    return;
  }
  Body& body = *made->second;
  body.round = m_round;
  if (body.placeVersion != body.object->PlaceVersion()) {
    body.TakeObjectPlace();
    m_library->world.updateSingleAabb(body.body.get());
    if (body.isDynamic) body.body->activate(true);
  }
  if (body.isDynamic && (rigidBody->velocity != body.velocity || rigidBody->angularVelocity != body.angularVelocity)) {
    body.TakeVelocities();
  }
}

void PhysicsWorld::SyncJoints() {
  for (CharacterJoint* joint : m_joints) {
    const auto* ownBody = joint->object->Get<RigidBody>();
    if (m_madeJoints.contains(joint->m_turn) || !ownBody || !joint->connectedBody) continue;
    const auto own = m_bodies.find(ownBody->m_turn);
    const auto other = m_bodies.find(joint->connectedBody->m_turn);
    if (own == m_bodies.end() || other == m_bodies.end() || own == other) continue;
    if (!joint->m_socket) {
      const Object& socket = *joint->connectedBody->object;
      const glm::quat toSocket = glm::inverse(socket.Rotation());
      joint->m_socket = {toSocket * (joint->object->Position() - socket.Position()),
                         toSocket * joint->object->Rotation()};
    }
    m_madeJoints[joint->m_turn] = std::make_unique<Joint>(m_library->world, *own->second, *other->second, *joint);
  }
}

void PhysicsWorld::Step() {
  const bool anyFalls =
      std::any_of(m_rigidBodies.begin(), m_rigidBodies.end(), [](const RigidBody* body) { return !body->isKinematic; });
  if (!anyFalls) return;
  Sync();
  m_library->world.stepSimulation(Time::kFixedStep, 0);
  MoveObjects();
}

void PhysicsWorld::MoveObjects() {
  struct Moved {
    int depth;
    Body* body;
  };
  std::vector<Moved> moved;
  for (const auto& [turn, body] : m_bodies) {
    if (!body->isDynamic || !body->body->isActive()) continue;
    int depth = 0;
    for (const Object* node = body->object->Parent(); node; node = node->Parent()) ++depth;
    moved.push_back({depth, body.get()});
  }
  // Parents first: they carry their children along.
  std::stable_sort(moved.begin(), moved.end(), [](const Moved& a, const Moved& b) { return a.depth < b.depth; });
  for (const auto& [depth, body] : moved) {
    const btTransform& place = body->body->getWorldTransform();
    const glm::quat rotation = FromBullet(place.getRotation());
    body->object->SetRotation(rotation);
    body->object->SetPosition(FromBullet(place.getOrigin()) - rotation * body->centreOfMass);
    body->velocity = body->rigidBody->velocity = FromBullet(body->body->getLinearVelocity());
    body->angularVelocity = body->rigidBody->angularVelocity = FromBullet(body->body->getAngularVelocity());
  }
  for (const auto& [turn, body] : m_bodies) {
    if (body->isDynamic) body->placeVersion = body->object->PlaceVersion();
  }
}

void PhysicsWorld::LetPass(int layer, int otherLayer) {
  m_collidingLayers[static_cast<size_t>(layer)] &= ~(1u << otherLayer);
  m_collidingLayers[static_cast<size_t>(otherLayer)] &= ~(1u << layer);
  m_madeJoints.clear();
  m_bodies.clear();  // made anew with the next question or step
}

// ---- Casts ----

bool PhysicsWorld::CapsuleCast(const glm::vec3& end1, const glm::vec3& end2, float radius, const glm::vec3& way,
                               uint32_t layers, const Object* caster) {
  struct Callback : btCollisionWorld::ConvexResultCallback {
    btVector3 direction;
    uint32_t layers;
    const Object* caster;

    bool needsCollision(btBroadphaseProxy* proxy) const override {
      const auto* body = static_cast<Body*>(static_cast<btCollisionObject*>(proxy->m_clientObject)->getUserPointer());
      return ((1u << body->layer) & layers) && !(caster && body->object->IsBelow(caster));
    }
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool) override {
      // Sliding along something is no hit, or two robots that touch could never pass each other.
      constexpr btScalar kGrazing = 0.01;
      if (result.m_hitNormalLocal.dot(direction) > -kGrazing) return m_closestHitFraction;
      return m_closestHitFraction = result.m_hitFraction;
    }
  } callback;
  callback.direction = ToBullet(glm::normalize(way));
  callback.layers = layers;
  callback.caster = caster;

  Sync();
  const glm::vec3 axis = end2 - end1;
  const float length = glm::length(axis);
  const glm::quat turn = length > 0 ? glm::rotation(glm::vec3(0, 1, 0), axis / length) : glm::quat();
  const glm::vec3 middle = (end1 + end2) / 2.0f;
  const btCapsuleShape capsule(std::max(radius, 0.001f), length);
  m_library->world.convexSweepTest(&capsule, ToBullet(middle, turn), ToBullet(middle + way, turn), callback);
  return callback.hasHit();
}

bool Physics::CapsuleCast(const glm::vec3& end1, const glm::vec3& end2, float radius, const glm::vec3& direction,
                          float distance, uint32_t layers, const Object* caster) {
  const float length = glm::length(direction);
  if (!(length > 0) || !(distance > 0)) return false;
  return PhysicsWorld::Get().CapsuleCast(end1, end2, radius, direction / length * distance, layers, caster);
}

void Physics::LetPass(std::string_view layer, std::string_view otherLayer) {
  PhysicsWorld::Get().LetPass(Layers::Of(layer), Layers::Of(otherLayer));
}
