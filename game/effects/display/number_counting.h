#pragma once
#include "engine/core/component.h"

class Label;
class SoundManager;

/// Lets the number of a text run up or down to a new one, with a tick: the player's coins and cash.
class NumberCounting final : public Component {
 public:
  int CurrentNumber() const { return m_iCurrentNumber; }
  /// Shows it at once.
  void SetCurrentNumber(int number);
  int MaxNumber() const { return m_iMaxNumber; }
  /// Counts from the current number to this one. A count that has to turn round is there at once.
  void SetMaxNumber(int number);
  /// Shows it without counting.
  void ShowAtOnce(int number) {
    SetCurrentNumber(number);
    SetMaxNumber(number);
  }

  void Describe(Members& m) override;
  void Created() override;
  void Update() override;

 private:
  int m_iCurrentNumber = 0;
  int m_iMaxNumber = 0;
  int m_iChangingFactor = 10;  // a frame, or with countInTime a second
  bool m_isCountUp = false;
  bool m_isCountDown = false;
  bool countInTime = false;  // it takes about so long:
  float timeInSeconds = 2;
  Ref<Label> m_compSpriteText;
  Ref<SoundManager> m_compSoundManger;
};
