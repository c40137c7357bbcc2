#pragma once
#include <functional>

#include "engine/core/routine.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"

class TimerAnimation;

/// Shows 3, 2, 1, FIGHT before a fight, each popping up with the announcer's voice. Whoever opens the fight makes it
/// from the template "countdown/countdown", says what follows, and lets it play. In a ladder fight the time limit is
/// shown meanwhile, which then flies to the fight's clock.
class Countdown final : public BaseScreen {
 public:
  /// After the last word, once. It may destroy the countdown.
  std::function<void()> delegateActionAfterFadeOut;
  void play();

  void Describe(Members& m) override;
  void Update() override;

 private:
  void GenrateCountdownText();
  void ShowTimeLimit();
  void PlaySoundOf(const std::string& word);
  void ScaleTo(size_t step);
  Routine ShowNextAfterGap();

  float CountdownTime = 0.02f;  // seconds for each size of a word
  std::vector<float> scaleFactorPerFrame{1, 1.2f, 1.6f, 2, 2.4f, 2.1f, 2.2f};
  std::vector<std::string> numbersText{"3", "2", "1", "FIGHT"};

  Ref<Object> number;  // the word that is shown
  Ref<Object> timer;   // the time limit
  float currentTime = 0;
  size_t numberCount = 0;
  size_t currentFrame = 0;
  bool pauseUpdate = false;  // between two words
};
