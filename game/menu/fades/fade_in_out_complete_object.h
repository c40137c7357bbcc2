#pragma once
#include <functional>
#include <vector>

#include "engine/core/object.h"

/// Fades whole trees of widgets, any number at a time. The menu has one for all its screens, on "FadeInOutSystem".
/// Hidden objects keep their alpha. Several fades of one tree don't know of each other.
class FadeInOutCompleteObject final : public Component {
 public:
  using Callback = std::function<void()>;

  /// Duration and delay are seconds; with a duration of 0 it is done at once.
  void BeTransparent(Object* root, float duration, float delay = 0, Callback callback = {});
  void BeOpaque(Object* root, float duration, float delay = 0, Callback callback = {});
  /// Up and down for ever, beginning transparent after half the delay. The callback comes after the first way up.
  void Loop(Object* root, float duration, float delay = 0, Callback callback = {});
  void LoopBetween(Object* root, float minimum, float maximum, float duration, float delay = 0, Callback callback = {});
  /// Each loop ends with the way that it is on.
  void RemoveLoops();
  /// Ends the first fade of that tree, without its callback.
  void Remove(const Object* root);
  static void SetAlphaValuesForCompleteObject(Object* root, float alpha);

  void Update() override;

 private:
  struct Fade {
    Ref<Object> root;
    std::vector<Ref<Object>> parts;  // as the tree was when the fade began
    float alpha = 0, target = 0;
    float speed = 0;  // a second
    float delay = 0;
    Callback callback;
    bool isLoop = false, isOver = false;
    float minimum = 0, maximum = 1;  // of a loop
  };
  void Begin(Object* root, Fade fade, float duration);
  /// Answers the callback that is due.
  static Callback Advance(Fade& fade);

  std::vector<Fade> m_fades;
};
