#pragma once
#include "engine/tween/tweener.h"

// Tweeners of the game's layouts that change one number of a widget on the same object, see Tweener.

/// What they have in common.
class ValueTweener : public Tweener {
 public:
  float from = 1, to = 1;

  virtual float Value() const = 0;
  virtual void SetValue(float value) = 0;

  void Describe(Members& m) override;
  void Sample(float factor, bool) override { SetValue(from + (to - from) * std::clamp(factor, 0.0f, 1.0f)); }
  void SetStartToCurrent() override { from = Value(); }
  void SetEndToCurrent() override { to = Value(); }

 protected:
  /// Runs from the present value; without a duration it is there at once.
  template <class T>
  static T* BeginFromCurrent(Object& object, float duration, float value) {
    T* tweener = Tweener::Begin<T>(object, duration);
    tweener->from = tweener->Value();
    tweener->to = value;
    if (duration <= 0) {
      tweener->Show(1, true);
      tweener->SetEnabled(false);
    }
    return tweener;
  }
};

/// The alpha of a text.
class TweenAlphaText final : public ValueTweener {
 public:
  static TweenAlphaText* Begin(Object& object, float duration, float alpha) {
    return BeginFromCurrent<TweenAlphaText>(object, duration, alpha);
  }
  float Value() const override;
  void SetValue(float alpha) override;
};

/// The alpha of a picture.
class TweenAlpha_UGUI final : public ValueTweener {
 public:
  static TweenAlpha_UGUI* Begin(Object& object, float duration, float alpha) {
    return BeginFromCurrent<TweenAlpha_UGUI>(object, duration, alpha);
  }
  float Value() const override;
  void SetValue(float alpha) override;
};

/// How full a progress bar is: the time until a robot of a team may be changed again.
class TweenProgressFill final : public ValueTweener {
 public:
  /// Shows the bar and runs from its start.
  void PlayAnimation();

  void SetCurrentValueToStart() { from = Value(); }
  void SetCurrentValueToEnd() { to = Value(); }
  // These two set 0, not the present value.
  void SetStartToCurrent() override { from = 0; }
  void SetEndToCurrent() override { to = 0; }

  void EnableSelf() { object->SetActive(true); }
  void DisableSelf() { object->SetActive(false); }
  void EnableParent() { SetParentActive(true); }
  void DisableParent() { SetParentActive(false); }

  float Value() const override;
  void SetValue(float value) override;

 private:
  void SetParentActive(bool isActive);
};
