/*
 * Hands out copies of effects and uses them again. SpawnObject makes sure that the name has an
 * entry, drops copies that are gone, takes the first inactive one or adds another, then places and
 * activates it. Being inactive is the only sign that a copy is free.
 */
#include "game/effects/blows/effects_pool.h"

#include "engine/core/log.h"
#include "engine/scene/template.h"
#include "game/effects/blows/destroy_this_timed.h"

namespace {

const RegisterComponent<EffectsPool> s_class;

constexpr const char* kName = "EffectPool";
constexpr int kCopiesAtFirst = 2;

}  // namespace

EffectsPool& EffectsPool::Instance() {
  Object* object = FindObject(kName);
  return *(object ? object : Object::Make(kName))->GetOrAdd<EffectsPool>();
}

void EffectsPool::SetupPool(const std::vector<std::string>& effectname) {
  for (const std::string& name : effectname) {
    // The name is entered before its template is tried. One that cannot be loaded keeps an empty
    // entry, so later calls pass it by without another error.
    const auto [effect, isNew] = poolMap.try_emplace(name);
    if (!isNew) continue;
    if (!LoadAsset<Template>(name)) {
      LogError("There is no effect {}", name);
      continue;
    }
    for (int i = 0; i < kCopiesAtFirst; ++i) AddCopy(name, effect->second);
  }
}

Object* EffectsPool::AddCopy(const std::string& effectname, Copies& copies) {
  Object* copy = MakeFromTemplate(effectname, object);
  if (!copy) return nullptr;
  copy->GetOrAdd<DestroyThisTimed>()->doDeactivate = true;
  copy->SetActive(false);
  return copies.emplace_back(copy);
}

Object* EffectsPool::SpawnObject(const std::string& effectname, const glm::vec3& position, const glm::quat& rotation) {
  SetupPool({effectname});
  Copies& copies = poolMap[effectname];
  // This has to come before the search, which looks into each copy without testing it for null.
  std::erase_if(copies, [](const Ref<Object>& copy) { return !copy; });  // they went with the bones they hung on
  const auto free = std::find_if(copies.begin(), copies.end(), [](const auto& copy) { return !copy->IsSelfActive(); });
  Object* chosen = free == copies.end() ? AddCopy(effectname, copies) : free->Get();
  if (!chosen) return nullptr;
  // The copy may still hang on the bone of its last use, so it returns to the pool first. It is
  // activated last, when its new place is set.
  chosen->SetParent(object);
  chosen->SetPosition(position);
  chosen->SetRotation(rotation);
  chosen->SetActive(true);
  return chosen;
}
