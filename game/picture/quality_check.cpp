/*
 * Lets the choice of picture quality run once, however many of these components are created.
 */
#include "game/picture/quality_check.h"

#include "game/picture/quality_level.h"

static const RegisterComponent<QualityCheck> s_class;

void QualityCheck::Created() {
  static bool s_isDone = false;
  if (!std::exchange(s_isDone, true)) QualityLevel::Initialize();
}
