#include "game/fight/clip_events/torn_part.h"

#include "engine/core/layers.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/mesh_renderer.h"
#include "game/robots/model/mesh_merger.h"
#include "game/robots/model/robot_bones.h"

RigidBody* TearOff(const Object& robot, std::span<const char* const> bones) {
  Object* own = RobotBones::Find(robot, bones.front());
  if (!own || !own->IsActive()) return nullptr;
  MeshCombiner::BreakMesh(robot);
  Object* torn = Object::Copy(*own, own->Position(), own->Rotation());
  own->SetActive(false);
  torn->SetLayerOfTree(Layers::Of("BodyPart"));
  const bool hasBareNeck = robot.Name().find("ostrel") != std::string::npos;
  for (const MeshRenderer* renderer : torn->GetAllBelow<MeshRenderer>()) {
    if (hasBareNeck && renderer->object->Name() == "Neck") continue;
    const Bounds& bounds = renderer->GetMesh()->GetBounds();
    renderer->object->Add<BoxCollider>()->FitTo(bounds.low, bounds.high);
  }
  RigidBody* first = nullptr;
  RigidBody* last = nullptr;
  for (const std::string_view name : bones) {
    Object* bone = first ? torn->FindDescendant(RobotBones::Name(robot, name)) : torn;
    if (!bone || !bone->GetBelow<MeshRenderer>()) continue;
    auto* body = bone->Add<RigidBody>();
    body->isContinuous = true;
    if (last && !name.ends_with("Toe0")) bone->Add<CharacterJoint>()->connectedBody = last;
    if (!first) first = body;
    last = body;
  }
  return first;
}
