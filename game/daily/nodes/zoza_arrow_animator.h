#pragma once
#include "engine/core/component.h"
#include "engine/core/routine.h"
#include "engine/render/color.h"

/// The arrows along the reward track: again and again a light runs through them, from the far end to the player's node.
/// Its object has the arrows' grounds, and each of these the arrow.
class ZozaArrowAnimator final : public Component {
 public:
  /// Of the grounds; a text that is no colour hides them.
  void SetArrowBGColor(const std::string& text);

  void Describe(Members& m) override;
  void Enabled() override { StartRoutine(StartArrowAniamte()); }

 private:
  Routine StartArrowAniamte();

  float ArrowTraversingDuration = 4;  // seconds
  Color baseColor;                    // of an arrow without the light
};
