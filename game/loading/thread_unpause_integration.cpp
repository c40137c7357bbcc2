#include "game/loading/thread_unpause_integration.h"

#include "engine/app/window_events.h"
#include "engine/core/clock.h"
#include "engine/core/component_class.h"
#include "engine/core/log.h"
#include "engine/core/members.h"
#include "engine/core/object.h"
#include "engine/core/routine.h"

static const RegisterComponent<ThreadUnpauseIntegration> s_class;

void ThreadUnpauseIntegration::Describe(Members& m) {
  m("enableAutoUnpause", enableAutoUnpause)("enableLogging", enableLogging)("unpauseDelay", unpauseDelay);
}

void ThreadUnpauseIntegration::Created() { object->MakePersistent(); }

void ThreadUnpauseIntegration::Log(const std::string& line) const {
  if (enableLogging) LogInfo("[ThreadUnpauseIntegration] {}", line);
}

void ThreadUnpauseIntegration::SetAutoUnpause(bool enable) {
  enableAutoUnpause = enable;
  Log(enable ? "Auto-unpause: Enabled" : "Auto-unpause: Disabled");
}

void ThreadUnpauseIntegration::Focused(bool hasFocus) { OnChange("OnApplicationFocus", hasFocus, hasFocus); }
void ThreadUnpauseIntegration::Paused(bool isPaused) { OnChange("OnApplicationPause", isPaused, !isPaused); }

void ThreadUnpauseIntegration::OnChange(const char* what, bool isOn, bool isBack) {
  if (!enableAutoUnpause) return;
  Log(fmt::format("{}: {}", what, isOn));
  if (isBack) StartRoutine(UnpauseLater());
}

Routine ThreadUnpauseIntegration::UnpauseLater() {
  co_await RealSeconds(unpauseDelay);
  UnpauseMainThread();
}

/// Layout and memory see to themselves.
void ThreadUnpauseIntegration::UnpauseMainThread() {
  if (Time::Scale() <= 0) Time::SetScale(1);
  SetRunsWithoutFocus(true);
  Log("Main thread unpaused successfully");
}
