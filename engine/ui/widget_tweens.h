#pragma once
#include "engine/render/color.h"
#include "engine/tween/tween.h"
#include "engine/tween/tweener.h"
#include "engine/ui/widget.h"

// What changes over a time about widgets, besides their places: see engine/tween/tween.h.
namespace Tweens {

/// The alpha of all that is drawn at and below the object.
TweenHandle Fade(const Ref<Object>& target, float alpha, const TweenCourse& course = {});
/// The colour of a text, or the tint of a panel or picture.
TweenHandle Tint(const Ref<Object>& target, const Color& color, const TweenCourse& course = {});
/// How much of a progress bar, panel or picture is filled, from 0 to 1.
TweenHandle Fill(const Ref<Object>& target, float share, const TweenCourse& course = {});

}  // namespace Tweens

/// Fades a tree of widgets, see Tweener.
class AlphaTweener : public Tweener {
 public:
  float from = 1, to = 1;

  float Value() const { return object->Need<Widget>().alpha; }
  void SetValue(float alpha) { object->Need<Widget>().alpha = alpha; }

  AlphaTweener();
  void Describe(Members& m) override;
  void Sample(float factor, bool) override { SetValue(from + (to - from) * factor); }
  void SetStartToCurrent() override { from = Value(); }
  void SetEndToCurrent() override { to = Value(); }
};

/// Moves a widget as PositionTweener does, but counts places in points: so a layout's pattern serves both kits.
class PointsTweener final : public PositionTweener {
 public:
  void Sample(float factor, bool isFinished) override;
  void SetStartToCurrent() override;
  void SetEndToCurrent() override;
};
