/*
 * Repeats one slide by switching its own object off and on. A timer ends each pause, puts the
 * object back at its start and shows it; Update then moves it until it arrives and hides it again.
 */
#include "game/effects/motion/translate.h"

#include "game/effects/motion/places.h"

namespace {

const RegisterComponent<Translate> s_class;

// The usual way of 5.3 units takes 71 frames.
constexpr float kStep = 0.075f;  // units a frame, however long it takes

struct Way {
  std::string_view name;
  glm::vec3 offset;
  float pause;  // seconds
};
constexpr Way kUsualWay = {"", {5.3f, 0, 0}, 2};
constexpr Way kWaysByParent[] = {{"fullupgradebutton", {7.6f, 0, 0}, 2}, {"vip_access_button", {6, 0, 0}, 2}};
constexpr Way kWaysByName[] = {{"qte_swipe_right_anim", {5, 0, 0}, 0.75f}, {"qte_swipe_up_anim", {0, 5, 0}, 0.75f}};

// The parent's name goes before the object's own, and the first match counts.
const Way& WayOf(const Object& object) {
  for (const Way& way : kWaysByParent) {
    if (object.Parent() && object.Parent()->Name() == way.name) return way;
  }
  for (const Way& way : kWaysByName) {
    if (object.Name() == way.name) return way;
  }
  return kUsualWay;
}

}  // namespace

void Translate::Start() {
  originalPoint = PlaceOf(*object);
  HideForAWhile();
}

void Translate::HideForAWhile() {
  object->SetActive(false);
  // Has to run on while the object is inactive, as nothing else here shows it again.
  In<&Translate::SetTranslate>(WayOf(*object).pause);
}

void Translate::SetTranslate() {
  object->SetPosition(originalPoint);
  targetPoint = originalPoint + WayOf(*object).offset;
  object->SetActive(true);
}

void Translate::Update() {
  if (IsAt(*object, targetPoint)) {
    HideForAWhile();
  } else {
    MoveTowards(*object, targetPoint, kStep);
  }
}
