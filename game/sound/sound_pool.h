#pragma once
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/audio_source.h"

/// How one sound is played. Scenes list these for their sound players.
struct Sound_Specs {
  std::shared_ptr<Sound> soundclip;
  AudioRolloff rolloffMode = AudioRolloff::Logarithmic;
  float sound_volume = 1;  ///< its share of the volume in force
  float minDist = 50;
  float maxDist = 500;
  int priority = 0;  ///< 0 is heard before all others
  bool loop = false;
  bool multiplePlay = true;  ///< false: not again while it is heard

  void Describe(Members& m);
};

/// Plays short sounds on objects with one source each, which are used again and again. Players of the fight's and the
/// menus' sounds keep one. Sounds are told apart by their clips.
class SoundPool {
 public:
  /// Makes so many idle objects, for a start without hitches. More are made when they are needed.
  void Fill(int count);
  /// Begins after so many seconds and answers the object that plays. One that must not be heard twice goes on instead.
  Object* Play(const Sound_Specs& specs, float volume, const std::string& name, const glm::vec3& point, double delay);

  /// One that plays the clip, or none. A sound that waits out its delay does not play yet.
  Object* FindPlaying(const std::shared_ptr<Sound>& clip) const;
  void Stop(const std::shared_ptr<Sound>& clip);
  void StopAll();
  void Pause(const std::shared_ptr<Sound>& clip);
  void Resume(const std::shared_ptr<Sound>& clip);
  /// Of all that plays or will.
  void MultiplyVolume(float factor);
  /// Takes back the objects whose sounds have ended, for the next ones. To be called now and then.
  void MoveToDeactivePool();

 private:
  AudioSource* TakeIdle();

  std::vector<Ref<AudioSource>> activePool, deactivePool;
};
