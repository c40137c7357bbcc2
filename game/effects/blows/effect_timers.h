#pragma once
#include "engine/core/component.h"

// Small helpers that templates and scenes put on their objects.

/// Shows its object for a while: it is hidden at first, seen from `startTime` on, and hidden again at `endTime`. Both
/// are seconds of game time, and -1 means never.
class VFXTimeManager final : public Component {
 public:
  float startTime = -1;
  float endTime = -1;

  void Describe(Members& m) override;
  void Start() override;

 private:
  void Show();
  void Hide();
};

/// Hides or destroys its object after so many seconds.
class DestroyOrDisableTimer final : public Component {
 public:
  bool disable = false;
  float disableTime = 0;  ///< 0 is never
  bool destroy = false;
  float destroyTime = 0;

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;
  /// At once; clip events and buttons may call it.
  void DestroySelf();
};

/// Its object outlives scenes.
class DontDestroy final : public Component {
 public:
  void Start() override;
};
