#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/object.h"

/// Keeps the effects of blows, blocks and falls ready, so that no fight stops to load one. All robots of a fight share
/// it. An effect frees itself, see DestroyThisTimed; until then it may be hung on a bone.
class EffectsPool final : public Component {
 public:
  /// The one of this scene; it is made on first use.
  static EffectsPool& Instance();

  /// Makes two copies of each effect that is not there yet.
  void SetupPool(const std::vector<std::string>& effectname);
  /// Starts an effect by the path of its template. Null when there is none, which is logged once.
  Object* SpawnObject(const std::string& effectname, const glm::vec3& position, const glm::quat& rotation);

 private:
  using Copies = std::vector<Ref<Object>>;
  Object* AddCopy(const std::string& effectname, Copies& copies);

  std::map<std::string, Copies> poolMap;
};
