#pragma once
#include <functional>

#include "engine/core/component.h"

/// Base of the widgets that fade in and out: the alpha runs evenly to its end, and in the frame after that the callback
/// is called once. A new fade takes the place of the running one.
class TwoWayFade : public Component {
 public:
  using Callback = std::function<void()>;

  /// Opaque when it begins.
  void Start() override {
    if (!m_isFading) Set(1);
  }
  void Update() override;

 protected:
  /// From 0 to 1 when `rises`. Without a callback, that of an earlier fade to the same side which never ended stays.
  void Fade(bool rises, float seconds, Callback callback);
  void Stop() { m_isFading = false; }
  void Set(float alpha);
  virtual void Show(float alpha) = 0;

  /// It goes on while the game's clock stands still.
  bool m_isInRealTime = false;

 private:
  float m_alpha = 1;
  float m_speed = 1;  // a second
  bool m_rises = false;
  bool m_isFading = false;
  std::array<Callback, 2> m_callbacks;  // of falling and rising
};
