/*
 * Gives each mesh of a body a hidden twin with the same shape and the effect's material, and
 * switches these twins on and off together. `ReplicateMeshEffect` must come first, and again after
 * pieces were exchanged.
 */
#include "game/robots/model/mesh_effect_replicator.h"

#include "engine/render/mesh_renderer.h"

namespace {

const RegisterComponent<MeshEffectReplicator> s_class;

}  // namespace

void MeshEffectReplicator::Describe(Members& m) { m("effect", meshEffectToReplicate); }

void MeshEffectReplicator::ReplicateMeshEffect(const Object& body) {
  // Before the search below, which also finds hidden meshes: old twins would otherwise get twins
  // themselves. Those that went with their piece are null here.
  for (Object* duplicate : m_meshEffectDuplicates) {
    if (duplicate) duplicate->DestroyNow();
  }
  m_meshEffectDuplicates.clear();
  if (!meshEffectToReplicate) meshEffectToReplicate = Material::Make("mesh_effect");
  for (const MeshRenderer* renderer : body.GetAllBelow<MeshRenderer>(true)) {
    Object* duplicate = Object::Make("Mesh_MeshEffect", renderer->object);
    duplicate->SetActive(false);
    duplicate->SetLayer(renderer->object->Layer());
    auto* glow = duplicate->Add<MeshRenderer>();
    glow->SetMesh(renderer->GetMesh());
    glow->SetSharedMaterial(meshEffectToReplicate);
    glow->castsShadow = false;
    m_meshEffectDuplicates.emplace_back(duplicate);
  }
}

void MeshEffectReplicator::EnableDisableMeshEffect(bool isOn) {
  for (Object* duplicate : m_meshEffectDuplicates) {
    if (duplicate) duplicate->SetActive(isOn);
  }
}
