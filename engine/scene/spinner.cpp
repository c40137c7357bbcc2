/*
 * Multiplies speed by the frame's time and appends that turn on the right, so about the object's
 * own axes.
 */
#include "engine/scene/spinner.h"

#include "engine/core/angles.h"
#include "engine/core/clock.h"
#include "engine/core/members.h"
#include "engine/core/object.h"

static const RegisterComponent<Spinner> s_class;

void Spinner::Describe(Members& m) { m("speed", speed); }

void Spinner::Update() { object->SetLocalRotation(object->LocalRotation() * FromAngles(speed * Time::Frame())); }
