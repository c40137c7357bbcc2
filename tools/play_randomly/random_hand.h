#pragma once
#include <glm/vec2.hpp>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "engine/app/input_events.h"

/// A player without a plan: taps whatever can be tapped, gladly what he has tapped least, often twice, drags, types,
/// and strikes the keys of a fight.
class RandomHand {
 public:
  explicit RandomHand(unsigned seed) : m_random(seed) {}

  /// For each frame, before it runs.
  void Play();

 private:
  void Begin();
  void TapControl();
  void Drag();
  void Press(const std::string& key);
  void Type();
  glm::vec2 Anywhere() { return {Share(), Share()}; }
  float Share() { return std::uniform_real_distribution<float>(0, 1)(m_random); }
  int Below(size_t count) { return std::uniform_int_distribution<int>(0, static_cast<int>(count) - 1)(m_random); }
  void In(int frames, InputEvent event) { m_events.emplace_back(frames, std::move(event)); }
  void Tap(glm::vec2 place, int frames);

  std::mt19937
      m_random;  // its own: with the game's one source of chance, each change of the game would change all play
  std::vector<std::pair<int, InputEvent>> m_events;  // and the frames until they come
  std::map<std::string, int> m_taps;                 // by the names of the controls
  int m_backs = 0;                                   // back keys to come: he has had enough of where he is
  int m_rest = 0;                                    // frames until he does something again
};
