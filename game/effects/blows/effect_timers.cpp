/*
 * Small components that end or keep their objects. VFXTimeManager books its showing and hiding as
 * delayed calls at the start. DestroyOrDisableTimer counts down to the hiding in Update, but hands
 * the destruction and its delay to the object.
 */
#include "game/effects/blows/effect_timers.h"

#include "engine/core/clock.h"
#include "engine/core/members.h"
#include "engine/core/object.h"

static const RegisterComponent<VFXTimeManager> s_timeManager;
static const auto s_timer =
    RegisterComponent<DestroyOrDisableTimer>().Operation("DestroySelf", &DestroyOrDisableTimer::DestroySelf);
static const RegisterComponent<DontDestroy> s_dontDestroy;

void VFXTimeManager::Describe(Members& m) { m("startTime", startTime)("endTime", endTime); }
void VFXTimeManager::Start() {
  Hide();
  // Both delays begin here, so a start of 2 and an end of 5 show the object for three seconds.
  if (startTime != -1) In<&VFXTimeManager::Show>(startTime);
  if (endTime != -1) In<&VFXTimeManager::Hide>(endTime);
}
void VFXTimeManager::Show() { object->SetActive(true); }
void VFXTimeManager::Hide() { object->SetActive(false); }

void DestroyOrDisableTimer::Describe(Members& m) {
  m("disable", disable)("disableTime", disableTime)("destroy", destroy)("destroyTime", destroyTime);
}
void DestroyOrDisableTimer::Start() {
  if (destroy) object->Destroy(destroyTime);
}
void DestroyOrDisableTimer::Update() {
  // A timer that has run out stays at or below 0, so it does not hide the object again when
  // something shows it later.
  if (!disable || disableTime <= 0) return;
  disableTime -= Time::Frame();
  if (disableTime <= 0) object->SetActive(false);
}
void DestroyOrDisableTimer::DestroySelf() { object->Destroy(); }

void DontDestroy::Start() { object->MakePersistent(); }
