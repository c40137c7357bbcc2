#pragma once
#include <memory>
#include <vector>

#include "engine/core/object.h"

class Template;

/// Hangs a copy of an effect on each of its anchors, and switches their particles on and off. Parts of robots that have
/// an element carry one.
class DynamicVFX final : public Component {
 public:
  struct MeshStruct {
    Ref<Object> meshTransform;
    glm::vec3 localPosition{0};  ///< metres along the world's axes
    void Describe(Members& m);
  };
  std::shared_ptr<Template> legacyVFXToSpawn;
  std::vector<MeshStruct> spawnVFXOnMeshes;
  std::vector<Ref<Object>> SpawnedVFX;  ///< further objects that end with it

  /// The copies emit nothing yet. Those of an earlier call are destroyed.
  void SpawnEffects();
  void StartEmitting() { SetEmitting(true); }
  void StopEmitting() { SetEmitting(false); }
  /// Of one copy; nothing happens when there is none of that number.
  void EnableParticleSystem(size_t count, bool enable);
  static void EnableParticleSystemInGO(const Object* object, bool enable);
  void DestroyEffects();

  // For all spawners in a tree, which may be null.
  static void StartVFX(const Object* tree);
  static void StopVFX(const Object* tree);

  void Describe(Members& m) override;
  void Destroyed() override { DestroyEffects(); }

 private:
  void SetEmitting(bool emitting);
  void DestroyCopies();

  std::vector<Ref<Object>> m_copies;
};
