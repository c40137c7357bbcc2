#include "engine/effects/particle_system.h"

#include <glm/gtc/constants.hpp>

#include "engine/core/clock.h"
#include "engine/render/draw_list.h"

namespace {

const RegisterComponent<ParticleSystem> s_class;

constexpr float kEarth = 9.81f;
constexpr float kStep = 1.0f / 30;  // the longest step in which the flight is worked out

const Material& SparkMaterial() {
  static const auto material = Material::Make("spark");
  return *material;
}

}  // namespace

ParticleSystem::ParticleSystem() { castsShadow = false; }

void ParticleSystem::Describe(Members& m) {
  Renderer::Describe(m);
  m("duration", duration)("isLooping", isLooping)("playsAtStart", playsAtStart)("burst", burst)("rate", rate)("most",
                                                                                                              most);
  m("lifetime", lifetime)("speed", speed)("size", size)("spread", spread)("radius", radius)("startColor", startColor);
  m("endColor", endColor)("endSize", endSize)("gravity", gravity)("drag", drag)("stretch", stretch)("turn", turn);
  m("followsObject", followsObject);
}

void ParticleSystem::Enabled() {
  if (!playsAtStart) return;
  Clear();
  Play();
}

void ParticleSystem::Play() {
  static uint32_t s_played = 0;
  m_seed = ++s_played;
  Restart();
  m_isPlaying = true;
  m_isHeld = false;
}

void ParticleSystem::Stop() { m_isPlaying = false; }

void ParticleSystem::Simulate(float seconds) {
  if (!m_isHeld || seconds < m_time) {
    Clear();
    Restart();
  }
  m_isHeld = true;
  m_isPlaying = true;
  Advance(seconds - m_time);
}

void ParticleSystem::Restart() {
  m_chance.seed(m_seed);
  m_chance.discard(8);  // the first numbers of neighbouring seeds are alike
  m_time = 0;
  // Neighbours don't emit in step.
  m_due = static_cast<float>(burst) + (rate > 0 ? Between({0, 1}) : 0);
}

void ParticleSystem::Update() {
  if (!m_isHeld) Advance(Time::Frame());
}

void ParticleSystem::Advance(float seconds) {
  while (seconds > 1e-5f) {
    const float step = std::min(seconds, kStep);
    seconds -= step;
    for (Particle& particle : m_particles) Move(particle, step);
    std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.life; });
    if (!m_isPlaying) continue;
    const float length = std::max(duration, kStep);
    const bool isNewRound = std::floor(m_time / length) != std::floor((m_time + step) / length);
    m_time += step;
    if (isNewRound && !isLooping) {
      m_isPlaying = false;
      continue;
    }
    m_due += rate * step + (isNewRound ? static_cast<float>(burst) : 0);
    for (; m_due >= 1; --m_due) {
      if (m_isEmitting && Count() < most) Emit(Between({0, step}));
    }
  }
}

void ParticleSystem::Emit(float secondsAgo) {
  // Even over the cap of a ball around +z.
  const float height = Between({std::cos(glm::radians(std::clamp(spread, 0.0f, 180.0f))), 1});
  const float around = Between({0, 2 * glm::pi<float>()}), across = std::sqrt(std::max(1 - height * height, 0.0f));
  const glm::vec3 direction(across * std::cos(around), across * std::sin(around), height);
  Particle particle{};
  particle.position = InBall() * radius;
  particle.velocity = direction * Between(speed);
  particle.life = std::max(Between(lifetime), 0.01f);
  particle.size = Between(size);
  particle.angle = turn != 0 ? Between({0, 360}) : 0;
  particle.turn = Between({-turn, turn});
  if (!followsObject) {
    particle.position = object->ToWorld(particle.position);
    particle.velocity = object->Rotation() * particle.velocity;
  }
  Move(particle, secondsAgo);
  m_particles.push_back(particle);
}

void ParticleSystem::Move(Particle& particle, float seconds) const {
  particle.velocity *= std::exp(-drag * seconds);
  particle.velocity.y -= gravity * kEarth * seconds;
  particle.position += particle.velocity * seconds;
  particle.angle += particle.turn * seconds;
  particle.age += seconds;
}

float ParticleSystem::Between(const glm::vec2& ends) {
  // The numbers of std::uniform_real_distribution, without its long sums.
  constexpr float kBelowOne = 0.99999994f;
  const float share = std::min(static_cast<float>(m_chance() - 1) / static_cast<float>(m_chance.max()), kBelowOne);
  return share * (ends.y - ends.x) + ends.x;
}

glm::vec3 ParticleSystem::InBall() {
  glm::vec3 place;
  do {
    place = {Between({-1, 1}), Between({-1, 1}), Between({-1, 1})};
  } while (glm::dot(place, place) > 1);
  return place;
}

Bounds ParticleSystem::WorldBounds() const {
  Bounds bounds;
  for (const Particle& particle : m_particles) bounds.Add(particle.position);
  if (bounds.IsEmpty()) return bounds;
  bounds.low -= size.y + speed.y * stretch;
  bounds.high += size.y + speed.y * stretch;
  return followsObject ? bounds.In(object->WorldMatrix()) : bounds;
}

void ParticleSystem::Collect(const Camera& camera, DrawList& list) {
  if (m_particles.empty()) return;
  m_quads.Clear();
  for (const Particle& particle : m_particles) {
    const float share = particle.age / particle.life;
    const auto mix = [share](float start, float end) { return start * glm::mix(1.0f, end, share); };
    const Color color{mix(startColor.r, endColor.r), mix(startColor.g, endColor.g), mix(startColor.b, endColor.b),
                      mix(startColor.a, endColor.a)};
    const float width = mix(particle.size, endSize);
    const glm::vec3 place = followsObject ? object->ToWorld(particle.position) : particle.position;
    if (stretch > 0) {
      const glm::vec3 flight = (followsObject ? object->Rotation() * particle.velocity : particle.velocity) * stretch;
      m_quads.AddLine(camera, place - flight * 0.5f, place + flight * 0.5f, width, color, color);
    } else {
      m_quads.AddCard(camera, place, {width, width}, color, particle.angle);
    }
  }
  const Material* material = SharedMaterial() ? SharedMaterial() : &SparkMaterial();
  list.Add(m_quads.Fill(), 0, *material, glm::mat4(1));
}
