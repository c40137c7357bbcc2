/*
 * Hangs copies of an effect on anchors and turns the emission of their particles on and off.
 * SpawnEffects fills m_copies with silent copies; after that SetEmitting reaches all of them,
 * EnableParticleSystem one by its number, and StartVFX and StopVFX those of all spawners found in
 * a tree. DestroyEffects also drops the template and the anchors, so a later SpawnEffects makes
 * nothing unless they are set again.
 */
#include "game/effects/blows/dynamic_vfx.h"

#include "engine/core/members.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/template.h"

static const RegisterComponent<DynamicVFX> s_class;

void DynamicVFX::MeshStruct::Describe(Members& m) { m("meshTransform", meshTransform)("localPosition", localPosition); }
void DynamicVFX::Describe(Members& m) {
  m("legacyVFXToSpawn", legacyVFXToSpawn)("spawnVFXOnMeshes", spawnVFXOnMeshes)("SpawnedVFX", SpawnedVFX);
}

void DynamicVFX::SpawnEffects() {
  DestroyCopies();
  if (!legacyVFXToSpawn) return;
  for (const MeshStruct& anchor : spawnVFXOnMeshes) {
    if (!anchor.meshTransform) continue;
    Object* copy = Object::Copy(legacyVFXToSpawn->Root());
    // The offset does not turn with the anchor: one at (1, 2, 0) with the offset (0, 0.5, 0) gets
    // its copy at (1, 2.5, 0), however it is rotated.
    copy->SetPosition(anchor.meshTransform->Position() + anchor.localPosition);
    copy->SetParent(anchor.meshTransform);
    // An anchor without an object takes no number. If the second of three is empty, copy 1 belongs
    // to the third.
    EnableParticleSystemInGO(m_copies.emplace_back(copy), false);
  }
}

void DynamicVFX::EnableParticleSystem(size_t count, bool enable) {
  if (count < m_copies.size()) EnableParticleSystemInGO(m_copies[count], enable);
}
void DynamicVFX::EnableParticleSystemInGO(const Object* object, bool enable) {
  if (!object) return;
  const bool alsoHidden = true;
  for (ParticleSystem* system : object->GetAllBelow<ParticleSystem>(alsoHidden)) system->SetEmitting(enable);
}
void DynamicVFX::SetEmitting(bool emitting) {
  for (const Ref<Object>& copy : m_copies) EnableParticleSystemInGO(copy, emitting);
}

void DynamicVFX::DestroyCopies() {
  // The list is emptied before the first copy is destroyed, so a repeated call finds nothing left
  // to do.
  for (const Ref<Object>& copy : std::exchange(m_copies, {})) {
    if (copy) copy->Destroy();
  }
}
void DynamicVFX::DestroyEffects() {
  legacyVFXToSpawn.reset();
  spawnVFXOnMeshes.clear();
  DestroyCopies();
  for (const Ref<Object>& effect : std::exchange(SpawnedVFX, {})) {
    if (effect) effect->Destroy();
  }
}

void DynamicVFX::StartVFX(const Object* tree) {
  if (!tree) return;
  for (DynamicVFX* spawner : tree->GetAllBelow<DynamicVFX>()) spawner->StartEmitting();
}
void DynamicVFX::StopVFX(const Object* tree) {
  if (!tree) return;
  for (DynamicVFX* spawner : tree->GetAllBelow<DynamicVFX>()) spawner->StopEmitting();
}
