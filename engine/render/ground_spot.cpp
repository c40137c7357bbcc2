#include "engine/render/ground_spot.h"

#include "engine/core/members.h"

namespace {

const RegisterComponent<GroundSpot> s_class;
std::vector<GroundSpot*> s_all;

constexpr float kGoneAt = 0.6f;  // metres above the floor

}  // namespace

GroundSpot::GroundSpot() { s_all.push_back(this); }
GroundSpot::~GroundSpot() { s_all.erase(std::find(s_all.begin(), s_all.end(), this)); }

std::vector<glm::vec4> GroundSpot::All(size_t most) {
  std::vector<glm::vec4> spots;
  for (const GroundSpot* spot : s_all) {
    if (!spot->IsRunning() || spots.size() == most) continue;
    const glm::vec3 place = spot->object->Position();
    const float lifted = std::clamp((place.y - spot->height) / kGoneAt, 0.0f, 1.0f);
    const float radius = spot->radius * (1 + lifted);
    if (lifted < 1) spots.emplace_back(place.x, place.z, 1 / (radius * radius), spot->darkness * (1 - lifted));
  }
  return spots;
}

void GroundSpot::Describe(Members& m) { m("radius", radius)("darkness", darkness)("height", height); }
