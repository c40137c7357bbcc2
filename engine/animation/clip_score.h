#pragma once
#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/clip.h"
#include "engine/animation/pose_book.h"

/// The way from one key to the next.
enum class KeyEase { Smooth, In, Out, Over, Linear, Flow };

/// Values at moments of a clip, and the ways between them.
class KeyLine {
 public:
  struct Key {
    double frame;
    glm::vec3 value;
    KeyEase ease;  // of the way to this key
  };
  /// Replaces a key at that frame.
  void Add(double frame, const glm::vec3& value, KeyEase ease);
  void Change(double slower, const glm::vec3& factors);
  bool IsEmpty() const { return m_keys.empty(); }
  /// `loop` is the length of a looping clip, else 0: ways that flow then run on from its end to its beginning.
  glm::vec3 At(double frame, double loop) const;

 private:
  glm::vec3 SpeedAt(size_t key, double loop) const;
  std::vector<Key> m_keys;
};

/// A clip as it is written: poses on a line of time, or places of single nodes. content/robots/animation/README.md
/// explains the text.
class ClipScore {
 public:
  /// Reads the lines of a .clip file.
  explicit ClipScore(const AssetFile& file) : ClipScore(file, 0) {}
  std::shared_ptr<Clip> Perform(std::string name) const;

 private:
  struct NodeLines {
    KeyLine position;
    KeyLine look;  // the point that it faces; angles then turn it from there
    KeyLine angles;
    KeyLine scale;
  };

  ClipScore(const AssetFile& file, int depth);
  void ReadLine(Words& words, int depth);
  void ReadPoseKey(double frame, Words& words);
  void ReadNodeKey(double frame, Words& words);
  void ReadEvent(Words& words);
  /// All of another clip, changed as the words say.
  void TakeOver(Words& words, int depth);
  Pose PoseAt(int frame) const;

  std::shared_ptr<PoseBook> m_book;
  double m_length = 0;  // like all times here in frames
  bool m_loops = false;
  std::array<KeyLine, kPoseChannels> m_channels;
  std::array<double, kPoseChannels> m_lag{};
  std::string m_node;
  bool m_hasNode = false;
  std::map<std::string, NodeLines> m_nodes;
  std::vector<ClipEvent> m_events;
};
