#include "game/state/utility_scene.h"

#include <strings.h>

#include "engine/animation/clip.h"
#include "engine/core/layers.h"
#include "engine/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/template.h"
#include "game/utils/debug.h"

Object* Utility::FindTransform(Object* parent, std::string_view name) {
  return parent ? parent->FindDescendant(name) : nullptr;
}

ParticleSystem* Utility::FindChildComponentPE(Object* parentObj, std::string_view childName) {
  if (!parentObj) return nullptr;
  for (ParticleSystem* particles : parentObj->GetAllBelow<ParticleSystem>()) {
    if (strcasecmp(particles->object->Name().c_str(), std::string(childName).c_str()) == 0) return particles;
  }
  return nullptr;
}

std::string Utility::GetCompleteBoneNameInHierarchy(const Object* AnimTrans, const Object* ChildTrans) {
  std::string path;
  for (const Object* node = ChildTrans; node; node = node->Parent()) {
    path = path.empty() ? node->Name() : node->Name() + "/" + path;
    if (node == AnimTrans) break;
  }
  return path;
}

void Utility::ClearPositionCurveRecursively(const Object* node, const std::string& nodename, Clip& anim) {
  for (const Object* child : node->Children()) {
    if (child->Name().find("Robot") == std::string::npos) continue;
    ClearPositionCurveRecursively(child, nodename.empty() ? child->Name() : nodename + "/" + child->Name(), anim);
  }
  if (nodename == "Robot" || nodename.find("Weapon Dummy") != std::string::npos) return;
  for (Clip::Node& moved : anim.nodes) {
    if (moved.path == nodename) moved.positions.clear();
  }
}

void Utility::HideTransform(Object* trans, float zValue) {
  if (trans) trans->SetLocalPosition({trans->LocalPosition().x, trans->LocalPosition().y, zValue});
}

void Utility::UnhideTransform(Object* trans, float zValue) { HideTransform(trans, zValue); }

void Utility::ChangeLayer(Object* Parent, std::string_view strLayerName) {
  if (Parent) Parent->SetLayerOfTree(Layers::Of(strLayerName));
}

void Utility::SetRobotLightProbes(Object* goObject, bool Value) {
  if (!goObject) return;
  for (MeshRenderer* renderer : goObject->GetAllBelow<MeshRenderer>()) renderer->usesLightProbes = Value;
}

void Utility::PlayPEffect(Object* go) {
  if (!go) return;
  for (ParticleSystem* particles : go->GetAllBelow<ParticleSystem>()) particles->Play();
}

void Utility::UnloadRobotMaterial(Object* aRobotRoot) {
  if (!aRobotRoot) return;
  if (QVPluginsLogs::DebugLogEnabled()) LogInfo("UnloadRobotMaterial....");
  for (MeshRenderer* renderer : aRobotRoot->GetAllBelow<MeshRenderer>()) {
    if (Material* material = renderer->OwnMaterial()) material->SetTexture("_MainTex", nullptr);
  }
}

Object* Utility::CopyGameobject(const Object* go_org) {
  if (!go_org) return nullptr;
  Object* copy = Object::Copy(*go_org, go_org->Parent());
  copy->SetActive(true);
  return copy;
}

Object* Utility::InstantiateTemplate(std::string_view path, Object* parent, const glm::vec3& pos,
                                     const glm::vec3& scale) {
  Object* made = MakeFromTemplate(path, parent);
  if (!made) return nullptr;
  made->SetLocalPosition(pos);
  made->SetLocalScale(scale);
  return made;
}

std::shared_ptr<Clip> Utility::LoadAnimClipFromAssetBunddle(std::string_view path, std::string_view clipname) {
  const auto holder = LoadAsset<ClipHolder>(path);
  return holder ? holder->Find(clipname) : nullptr;
}
