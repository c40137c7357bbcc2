/*
 * Copies an orb several times below its object and lets each copy follow a sine path around it.
 * Start fills charges and offsets in step, so an index means the same orb in both. Update advances
 * rotTracker by scaled game time and then calls MoveOrbs, which a subclass may replace. The garage
 * variant runs the same start and afterwards switches off the sound of each copy.
 */
#include "game/effects/blows/charge_orbs.h"

#include "engine/audio/audio_source.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/scene/template.h"

namespace {

const RegisterComponent<QuantumChargeGarageVfx> s_class;

glm::vec3 Draw(const glm::vec3& low, const glm::vec3& high) {
  const float x = Random::Range(low.x, high.x), y = Random::Range(low.y, high.y);
  return {x, y, Random::Range(low.z, high.z)};
}

}  // namespace

void ChargeOrbs::Describe(Members& m) {
  m("orb", orb)("numOfcharges", numOfcharges)("rotationRad", rotationRad)("rotValsMin", rotValsMin)(
      "rotValsMax", rotValsMax)("minOffsets", minOffsets)("maxOffsets", maxOffsets)("rotTrackerSpeed", rotTrackerSpeed)(
      "rotSpeed", rotSpeed)("lerpSpeed", lerpSpeed);
}

void ChargeOrbs::Start() {
  for (int i = 0; orb && i < numOfcharges; ++i) {
    charges.emplace_back(Object::Copy(orb->Root(), object));
    offsets.push_back(Draw(minOffsets, maxOffsets));
  }
  EnableDisableAggressiveTrail(false);
}

void ChargeOrbs::Update() {
  rotTracker += Time::Frame() * rotTrackerSpeed;
  MoveOrbs();
}

void ChargeOrbs::Circle() {
  for (size_t i = 0; i < charges.size(); ++i) {
    // Each axis has its own sine. With a factor and an offset of 1, a tracker of 1.57 gives about
    // 1, which is the full radius; an orb with the offset 2 is then near sin(3.14), so back at the
    // centre.
    const glm::vec3 way = glm::sin(Draw(rotValsMin, rotValsMax) * rotTracker * offsets[i]);
    if (charges[i]) Follow(*charges[i], object->Position() + rotationRad * way, rotSpeed * lerpSpeed);
  }
}

void ChargeOrbs::Follow(Object& orb, const glm::vec3& target, float speed) {
  // At a speed of 5 a frame of 0.02 seconds makes up a tenth of the distance. The cap matters in
  // frames longer than 0.2 seconds, where the orb would otherwise shoot past its target.
  orb.SetPosition(glm::mix(orb.Position(), target, std::min(speed * Time::Frame(), 1.0f)));
}

void ChargeOrbs::EnableDisableAggressiveTrail(bool isAggressive) {
  for (Object* charge : charges) {
    if (!charge) continue;
    if (Object* red = charge->FindDescendant("Red")) red->SetActive(isAggressive);
    if (Object* green = charge->FindDescendant("Green")) green->SetActive(!isAggressive);
  }
}

void QuantumChargeGarageVfx::Start() {
  ChargeOrbs::Start();
  for (Object* charge : charges) {
    if (auto* hum = charge->Get<AudioSource>()) hum->SetEnabled(false);
  }
}
