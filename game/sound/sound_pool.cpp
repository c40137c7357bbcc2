/*
 * Moves audio sources between an idle and an active list. Play takes an idle source or makes one,
 * gives it the settings of the sound and puts it on the active list, where the other methods find
 * it by its clip. A source returns to the idle list only through MoveToDeactivePool, so without
 * that call each new sound would end up making another object. The lists hold references that turn
 * null when an object is gone, hence the checks in the loops.
 */
#include "game/sound/sound_pool.h"

#include "engine/core/object.h"

namespace {

AudioSource* MakeSource() {
  Object* object = Object::Make("SoundGO_empty");
  object->SetActive(false);
  return object->Add<AudioSource>();
}

}  // namespace

void Sound_Specs::Describe(Members& m) {
  m("soundclip", soundclip)("rolloffMode", rolloffMode)("sound_volume", sound_volume)("minDist", minDist);
  m("maxDist", maxDist)("priority", priority)("loop", loop)("multiplePlay", multiplePlay);
}

void SoundPool::Fill(int count) {
  for (int i = 0; i < count; ++i) deactivePool.emplace_back(MakeSource());
}

AudioSource* SoundPool::TakeIdle() {
  while (!deactivePool.empty()) {
    AudioSource* source = deactivePool.front();
    deactivePool.erase(deactivePool.begin());
    if (source) return source;  // else its scene has ended
  }
  return MakeSource();
}

Object* SoundPool::Play(const Sound_Specs& specs, float volume, const std::string& name, const glm::vec3& point,
                        double delay) {
  if (!specs.multiplePlay) {
    // The sound that is already heard goes on unchanged: volume, point and delay of this call are
    // dropped.
    if (Object* playing = FindPlaying(specs.soundclip)) return playing;
  }
  AudioSource* source = TakeIdle();
  source->object->SetActive(true);
  source->object->SetName("SoundGO_" + name);
  source->object->SetPosition(point);
  // A reused source still carries the values of its previous sound, so each setting is written
  // anew.
  source->SetClip(specs.soundclip);
  source->volume = specs.sound_volume * volume;
  source->minDistance = specs.minDist;
  source->maxDistance = specs.maxDist;
  source->rolloff = specs.rolloffMode;
  source->priority = specs.priority;
  source->loop = specs.loop;
  source->PlayDelayed(delay);
  activePool.emplace_back(source);
  return source->object;
}

Object* SoundPool::FindPlaying(const std::shared_ptr<Sound>& clip) const {
  for (AudioSource* source : activePool) {
    if (source && source->IsPlaying() && source->Clip() == clip) return source->object;
  }
  return nullptr;
}

void SoundPool::Stop(const std::shared_ptr<Sound>& clip) {
  for (AudioSource* source : activePool) {
    // Doesn't ask whether the source is playing, so a sound that still waits out its delay is
    // stopped too. The source stays on the active list until the next MoveToDeactivePool.
    if (source && source->Clip() == clip) source->Stop();
  }
}

void SoundPool::StopAll() {
  for (AudioSource* source : activePool) {
    if (source) source->Stop();
  }
}

void SoundPool::Pause(const std::shared_ptr<Sound>& clip) {
  for (AudioSource* source : activePool) {
    if (source && source->IsPlaying() && source->Clip() == clip) source->Pause();
  }
}

void SoundPool::Resume(const std::shared_ptr<Sound>& clip) {
  for (AudioSource* source : activePool) {
    // Touches paused sources only; one that has ended but was not yet taken back must not start
    // again.
    if (source && source->State() == AudioState::Paused && source->Clip() == clip) source->Play();
  }
}

void SoundPool::MultiplyVolume(float factor) {
  for (AudioSource* source : activePool) {
    if (source) source->volume *= factor;
  }
}

void SoundPool::MoveToDeactivePool() {
  std::erase_if(activePool, [this](const Ref<AudioSource>& source) {
    // Paused and delayed sounds have not ended, so they keep their source.
    if (source && source->State() != AudioState::Ended) return false;
    if (source) {
      // Lets go of the clip, so that an idle source doesn't keep it in memory.
      source->SetClip(nullptr);
      source->object->SetActive(false);
      deactivePool.push_back(source);
    }
    return true;
  });
}
