#include "game/arena/crowd/crowd_sfx_manager.h"

#include "engine/core/object.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<CrowdSFXManager> s_class;

constexpr std::array strSounds = {"hlx_sfx_crowd_intro", "hlx_sfx_crowd_ingame", "hlx_sfx_crowd_vantor_chants"};

}  // namespace

void CrowdSFXManager::Describe(Members& m) { m("PoolSize", PoolSize)("sounds_specs", sounds_specs); }

void CrowdSFXManager::Created() {
  tempVol = Globals::gCrowdVol;
  SetVolume(tempVol);
  for (size_t i = 0; i < strSounds.size(); ++i) {
    for (const Sound_Specs& specs : sounds_specs) {
      if (specs.soundclip && Globals::Equals(specs.soundclip->name, strSounds[i])) {
        sounds_specs_Ordered[i] = specs;
        break;
      }
    }
  }
  m_pool.Fill(PoolSize);
}

void CrowdSFXManager::Update() {
  m_pool.MoveToDeactivePool();
  if (Globals::gCrowdVol == tempVol) return;
  tempVol = Globals::gCrowdVol;
  SetVolume(tempVol);
}

const Sound_Specs* CrowdSFXManager::GetSoundSpecs(CrowdSoundEffect sound) const {
  const auto place = static_cast<size_t>(sound);
  return place < sounds_specs_Ordered.size() && sounds_specs_Ordered[place] ? &*sounds_specs_Ordered[place] : nullptr;
}

Object* CrowdSFXManager::PlaySoundAtPoint(CrowdSoundEffect sound, const glm::vec3& point) {
  const Sound_Specs* specs = GetSoundSpecs(sound);
  return specs ? m_pool.Play(*specs, Volume, NameOf(sound), point, 0) : nullptr;
}

void CrowdSFXManager::Stop(CrowdSoundEffect sound) {
  if (const Sound_Specs* specs = GetSoundSpecs(sound)) m_pool.Stop(specs->soundclip);
}

Object* CrowdSFXManager::IsAlreadyPlaying(CrowdSoundEffect sound) const {
  const Sound_Specs* specs = GetSoundSpecs(sound);
  return specs ? m_pool.FindPlaying(specs->soundclip) : nullptr;
}

void CrowdSFXManager::SetVolume(float volume) {
  const float newVolume = volume > 0 ? volume : 0.01f;
  m_pool.MultiplyVolume(newVolume / Volume);
  Volume = newVolume;
}
