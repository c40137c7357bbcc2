/*
 * Finds the settings of an effect and hands them to a pool that does the playing. Created must run
 * first: it sorts the scene's list into a table with one place per effect, which later lookups
 * read. The public ways to play meet in the private Play, most of them by way of PlaySoundAtPoint.
 * Update takes back finished sources and passes a new choice of volume on to SetVolume, which
 * rescales what is already running. The volume is static, so it outlives the scene's component.
 */
#include "game/sound/sound_manager.h"

#include "engine/core/object.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<SoundManager> s_class;

constexpr double kSamplesPerSecond = 44100;

}  // namespace

SoundManager* SoundManager::Find() {
  const Object* holder = FindObject("SoundManager");
  return holder ? holder->Get<SoundManager>() : nullptr;
}

void SoundManager::Play(SoundEffect snd) {
  if (SoundManager* sounds = Find()) sounds->PlaySound(snd);
}

void SoundManager::Describe(Members& m) { m("PoolSize", PoolSize)("sounds_specs", sounds_specs); }

void SoundManager::Created() {
  tempVol = Globals::gSFXVol;
  SetVolume(tempVol);
  for (size_t i = 0; i < kSoundCount; ++i) {
    const std::string clipName = Globals::ToLower(strSounds[i]);
    // The first entry whose clip name matches wins, and it is copied: later changes to the scene's
    // list reach nothing that plays. An effect without a match keeps an empty place, for which
    // GetSoundSpecs answers none.
    const auto found = std::find_if(sounds_specs.begin(), sounds_specs.end(), [&](const Sound_Specs& specs) {
      return specs.soundclip && Globals::ToLower(specs.soundclip->name) == clipName;
    });
    if (found != sounds_specs.end()) sounds_specs_Ordered[i] = *found;
  }
  m_pool.Fill(PoolSize);
}

void SoundManager::Update() {
  // Stands before the early return, so that finished sources are taken back in frames without a
  // change of volume too.
  m_pool.MoveToDeactivePool();
  // Compares with the last choice heeded and not with Volume, so a level set directly through
  // SetVolume stays until the player's choice itself changes.
  if (Globals::gSFXVol == tempVol) return;
  tempVol = Globals::gSFXVol;
  SetVolume(tempVol);
}

// ---- Playing ----

Object* SoundManager::Play(SoundEffect snd, float volume, const glm::vec3& pt, double delay) {
  const Sound_Specs* specs = GetSoundSpecs(snd);
  return specs && specs->soundclip ? m_pool.Play(*specs, volume, NameOf(snd), pt, delay) : nullptr;
}

Object* SoundManager::PlaySoundAtPoint(SoundEffect snd, const glm::vec3& pt, uint64_t delay) {
  QV::Debug::Debug::Log("SoundManger ----- SFX name : {0}", NameOf(snd));
  return Play(snd, Volume, pt, static_cast<double>(delay) / kSamplesPerSecond);
}

Object* SoundManager::PlaySoundwithVolume(SoundEffect snd, float vol) { return Play(snd, vol, {0, 0, 0}, 0); }

Object* SoundManager::PlaySound(SoundEffect snd, float delay) {
  // A negative delay becomes 0 before the cast, since a negative number has no defined value as an
  // unsigned one. Half a second becomes 22050 samples, which PlaySoundAtPoint divides back into
  // 0.5 seconds.
  return PlaySoundAtPoint(snd, {0, 0, 0}, static_cast<uint64_t>(std::max(delay, 0.0f) * kSamplesPerSecond));
}

Object* SoundManager::PlaySound(SoundEffect snd, const std::string& clipPath, float delay) {
  auto clip = LoadAsset<Sound>(clipPath);
  if (!clip) {
    QV::Debug::Debug::Log("Clip Not Found....!");
    return nullptr;
  }
  // Reached only with a loaded clip, so a wrong path leaves the effect's former clip in place.
  SetClip(snd, std::move(clip));
  return PlaySound(snd, delay);
}

Object* SoundManager::PlaySound(SoundEffect snd, std::shared_ptr<Sound> audClip) {
  SetClip(snd, std::move(audClip));
  return PlaySound(snd);
}

// ---- Clips ----

bool SoundManager::IsEffect(SoundEffect snd) { return static_cast<size_t>(snd) < kSoundCount; }

Sound_Specs* SoundManager::GetSoundSpecs(SoundEffect snd) {
  // NoSound is -1, which turns into a huge number as size_t, so the one comparison in IsEffect
  // refuses it along with values past the end.
  if (!IsEffect(snd)) return nullptr;
  auto& specs = sounds_specs_Ordered[static_cast<size_t>(snd)];
  return specs ? &*specs : nullptr;
}

void SoundManager::SetClip(SoundEffect snd, std::shared_ptr<Sound> clip) {
  if (!IsEffect(snd)) return;
  auto& specs = sounds_specs_Ordered[static_cast<size_t>(snd)];
  if (!specs) specs.emplace();  // a scene need not list what gets its clip here
  specs->soundclip = std::move(clip);
}

void SoundManager::LoadSFX(SoundEffect snd, const std::string& clipPath) {
  auto clip = LoadAsset<Sound>(clipPath);
  if (!clip) QV::Debug::Debug::Log("{0} Clip Not Found....!", clipPath);
  // Stores the missing clip as well, so that the effect falls silent and doesn't go on with the
  // clip of an earlier fight.
  SetClip(snd, std::move(clip));
}

void SoundManager::Release(SoundEffect snd) {
  // Volume, distances and the other settings stay for the next clip. Stop, Pause and Resume search
  // by the clip held here, so call them before this: afterwards they no longer find a sound
  // started with the old clip.
  if (Sound_Specs* specs = GetSoundSpecs(snd)) specs->soundclip = nullptr;
}

// ---- What is heard ----

void SoundManager::Stop(SoundEffect snd) {
  if (const Sound_Specs* specs = GetSoundSpecs(snd)) m_pool.Stop(specs->soundclip);
}

void SoundManager::Pause(SoundEffect snd) {
  if (const Sound_Specs* specs = GetSoundSpecs(snd)) m_pool.Pause(specs->soundclip);
}

void SoundManager::Resume(SoundEffect snd) {
  if (const Sound_Specs* specs = GetSoundSpecs(snd)) m_pool.Resume(specs->soundclip);
}

Object* SoundManager::IsAlreadyPlaying(SoundEffect snd) {
  const Sound_Specs* specs = GetSoundSpecs(snd);
  return specs ? m_pool.FindPlaying(specs->soundclip) : nullptr;
}

void SoundManager::SetVolume(float vol) {
  // Keeps Volume above 0. It is the divisor below, and a running sound multiplied by 0 could not
  // be made audible again by any factor.
  const float newVolume = vol > 0 ? vol : 0.01f;
  if (newVolume == Volume) return;
  // Walks a copy, because an observer may remove itself while it is being told. GetVolume still
  // answers the old value during these calls.
  for (SoundManagerObserver* observer : std::vector(observers)) {
    if (observer) observer->SoundManagerVolumeChanged(Volume, newVolume);
  }
  // Scales by the ratio, so each sound keeps its own share: one with share 0.8 plays at 0.4 under
  // volume 0.5, and a change to 1 doubles it to 0.8.
  m_pool.MultiplyVolume(newVolume / Volume);
  Volume = newVolume;
}

void SoundManager::RemoveObserver(SoundManagerObserver* observer) {
  // Takes out one entry per call, so an observer added twice has to be removed twice. An unknown
  // one is ignored.
  const auto found = std::find(observers.begin(), observers.end(), observer);
  if (found != observers.end()) observers.erase(found);
}
