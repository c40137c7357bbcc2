#pragma once
#include <string>

#include "engine/core/component.h"
#include "engine/core/routine.h"

/// Sets a game going again that stood still when the player came back to it. By itself it would also end the pause that
/// he has chosen in a fight, so the first scene, which holds it, lets it wait for a call.
class ThreadUnpauseIntegration final : public Component {
 public:
  bool enableAutoUnpause = true;  ///< whenever the player comes back
  bool enableLogging = false;
  float unpauseDelay = 0.1f;  ///< real seconds

  void SetAutoUnpause(bool enable);
  void ForceUnpauseNow() { UnpauseMainThread(); }

  void Describe(Members& m) override;
  void Created() override;
  void Focused(bool hasFocus) override;
  void Paused(bool isPaused) override;

 private:
  void OnChange(const char* what, bool isOn, bool isBack);
  Routine UnpauseLater();
  void UnpauseMainThread();
  void Log(const std::string& line) const;
};
