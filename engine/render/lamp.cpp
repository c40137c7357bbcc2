#include "engine/render/lamp.h"

namespace {

const RegisterComponent<Lamp> s_class;
std::vector<Lamp*> s_all;

}  // namespace

Lamp::Lamp() { s_all.push_back(this); }
Lamp::~Lamp() { s_all.erase(std::find(s_all.begin(), s_all.end(), this)); }

std::vector<Lamp*> Lamp::Running() {
  std::vector<Lamp*> running;
  for (Lamp* lamp : s_all) {
    if (lamp->IsRunning()) running.push_back(lamp);
  }
  std::stable_sort(running.begin(), running.end(), [](Lamp* a, Lamp* b) { return a->rank < b->rank; });
  return running;
}

void Lamp::Describe(Members& m) {
  m("color", color)("strength", strength)("angle", angle)("rank", rank);
  m("castsShadow", castsShadow)("shadowAngle", shadowAngle)("shadowNear", shadowNear)("shadowFar", shadowFar);
}
