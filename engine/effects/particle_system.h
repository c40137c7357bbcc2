#pragma once
#include <random>

#include "engine/render/world_quads.h"

/// Sparks, smoke, dust and drops that fly from its object along +z. Effects are templates with one or several of these,
/// see content/effects/impacts/small_attack.xml. For all systems of an effect loop over
/// `object->GetAllBelow<ParticleSystem>()`.
///
/// Pairs of numbers are the lowest and the highest value: each particle gets one in between by chance. Each time it is
/// played a system looks a little different.
class ParticleSystem final : public Renderer {
 public:
  // ---- When ----
  float duration = 1;  // seconds of one round
  bool isLooping = true;
  bool playsAtStart = true;  // each time its object is activated
  int burst = 0;             // so many at once when a round begins
  float rate = 0;            // and so many a second during it
  int most = 400;

  // ---- How each one begins ----
  glm::vec2 lifetime{0.5f, 1};
  glm::vec2 speed{1, 2};
  glm::vec2 size{0.05f, 0.1f};  // metres
  float spread = 25;            // degrees around +z; 180 is everywhere
  float radius = 0;             // they start in a ball of that size
  Color startColor;

  // ---- What becomes of it ----
  Color endColor{1, 1, 1, 0};  // times the start colour
  float endSize = 1;           // as a share of the first size
  float gravity = 0;           // share of the earth's
  float drag = 0;              // share of the speed that is lost each second
  float stretch = 0;           // shows the flight of so many seconds as a streak
  float turn = 0;              // degrees a second, to either side
  bool followsObject = false;  // else they stay where they flew

  ParticleSystem();

  /// Starts the first round anew; what is there flies on.
  void Play();
  /// No new ones; what is there flies on.
  void Stop();
  /// Removes all that are there.
  void Clear() { m_particles.clear(); }
  /// Shows it as it is so many seconds after its start, and holds it there until it is played.
  void Simulate(float seconds);
  /// Lets so much time pass for it, besides what the game's clock does.
  void Advance(float seconds);
  /// Switches new ones on and off while the rounds go on.
  void SetEmitting(bool emitting) { m_isEmitting = emitting; }
  bool IsEmitting() const { return m_isEmitting; }
  bool IsPlaying() const { return m_isPlaying; }
  /// New ones may come, or some are still there.
  bool IsAlive() const { return m_isPlaying || !m_particles.empty(); }
  int Count() const { return static_cast<int>(m_particles.size()); }

  void Describe(Members& m) override;
  void Enabled() override;
  void Update() override;
  Bounds WorldBounds() const override;
  void Collect(const Camera& camera, DrawList& list) override;

 private:
  struct Particle {
    glm::vec3 position;
    glm::vec3 velocity;
    float age;
    float life;
    float size;
    float angle;
    float turn;
  };

  void Restart();
  void Emit(float secondsAgo);
  void Move(Particle& particle, float seconds) const;
  float Between(const glm::vec2& ends);
  glm::vec3 InBall();

  std::vector<Particle> m_particles;
  std::minstd_rand m_chance;
  uint32_t m_seed = 1;
  float m_time = 0;  // since the start
  float m_due = 0;   // particles that the rate owes
  bool m_isPlaying = false;
  bool m_isEmitting = true;
  bool m_isHeld = false;  // by Simulate
  QuadList m_quads;
};
