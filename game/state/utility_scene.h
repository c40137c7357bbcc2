#pragma once
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/object.h"

class Clip;
class ParticleSystem;

/// Finds objects of a scene by name and changes whole trees of them: robots, screens, effects. "Below" always includes
/// the object itself. Each operation takes an empty object for nothing found, or nothing to do.
namespace Utility {

// ---- Searches ----
/// The first one of exactly that name at or below `parent`, depth-first, also among inactive ones.
Object* FindTransform(Object* parent, std::string_view name);
/// The first component of its class whose object has exactly that name.
template <class T>
T* FindComponentInChildren(Object* root, std::string_view name, bool includeInactive) {
  if (!root) return nullptr;
  for (T* component : root->GetAllBelow<T>(includeInactive)) {
    if (component->object->Name() == name) return component;
  }
  return nullptr;
}
template <class T>
T* FindComponentInChildren(Component* root, std::string_view name, bool includeInactive) {
  return root ? FindComponentInChildren<T>(root->object, name, includeInactive) : nullptr;
}
/// In any letter case.
ParticleSystem* FindChildComponentPE(Object* parentObj, std::string_view childName);
/// "Robot/Hips/Spine" for a child `Spine` of the animated `Robot`, as clips name it.
std::string GetCompleteBoneNameInHierarchy(const Object* AnimTrans, const Object* ChildTrans);

// ---- Changes ----
/// Takes the positions out of the clip for all nodes whose names hold "Robot" below `node`, which the clip calls
/// `nodename`: the robots' builds differ, and keep their own lengths. The whole robot's travel and its weapons' stay.
void ClearPositionCurveRecursively(const Object* node, const std::string& nodename, Clip& anim);
/// Put the object at that local depth, out of sight and reach or back.
void HideTransform(Object* trans, float zValue);
void UnhideTransform(Object* trans, float zValue);
void ChangeLayer(Object* Parent, std::string_view strLayerName);
void SetRobotLightProbes(Object* goObject, bool Value);
void PlayPEffect(Object* go);
/// Takes the main texture off all meshes of a robot that is about to go.
void UnloadRobotMaterial(Object* aRobotRoot);

// ---- Copies ----
/// An active copy beside the original, at the same place.
Object* CopyGameobject(const Object* go_org);
/// A copy of the template at that path, at this local place and scale.
Object* InstantiateTemplate(std::string_view path, Object* parent, const glm::vec3& pos, const glm::vec3& scale);
std::shared_ptr<Clip> LoadAnimClipFromAssetBunddle(std::string_view path, std::string_view clipname);

}  // namespace Utility
