#pragma once
#include <string>
#include <vector>

#include "engine/core/component.h"

class AudioSource;

/// What the music of the menus and that of the fights have in common: a source for each piece, and the volume that the
/// player chose.
class MusicSources : public Component {
 public:
  void Describe(Members& m) override;
  void Start() override;

 protected:
  AudioSource* SourceAt(int place) const;
  /// In seconds; 0 without a clip.
  static float Length(const AudioSource* source);
  static bool IsPlaying(const AudioSource* source);
  static bool SetClip(AudioSource* source, const std::string& path);
  /// The player may have changed it.
  void FollowVolume(AudioSource* current);

  std::vector<Ref<AudioSource>> AudioSourcePool;
  float fadeTime = 0.5f;  // seconds between the full volume and silence
  float vol = 0;
};

/// `Piece` is an enumeration: a piece's number is the place of its source in the list.
template <class Piece>
class Music : public MusicSources {
 public:
  virtual void Play(Piece piece) = 0;
  /// With another clip. Nothing changes when there is none at that path.
  void Play(Piece piece, const std::string& path) {
    if (SetClip(Source(piece), path)) Play(piece);
  }
  void LoadMusic(Piece piece, const std::string& path) { SetClip(Source(piece), path); }

  float GetMusicLength(Piece piece) const { return Length(Source(piece)); }
  bool IsPlaying(Piece piece) const { return MusicSources::IsPlaying(Source(piece)); }

 protected:
  AudioSource* Source(Piece piece) const { return SourceAt(static_cast<int>(piece)); }
};
