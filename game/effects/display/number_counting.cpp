/*
 * Steps a shown number towards its target, frame by frame. SetMaxNumber notes the direction and
 * works out the step; Update goes that far, but not beyond the target. The direction flags add up
 * over several calls until the count arrives. If both are set, the target has moved to the other
 * side meanwhile, and Update jumps to it.
 */
#include "game/effects/display/number_counting.h"

#include "engine/core/clock.h"
#include "engine/ui/label.h"
#include "game/sound/sound_manager.h"

namespace {

const RegisterComponent<NumberCounting> s_class;

/// What is added in each frame, by how far the count goes. Up to 500 the last count's step stays.
int StepFor(int64_t distance, int last) {
  if (distance > 500'000) return 10'000;
  if (distance > 250'000) return 5'000;
  if (distance > 25'000) return 1'000;
  if (distance > 5'000) return 500;
  return distance > 500 ? 100 : last;
}

}  // namespace

void NumberCounting::Describe(Members& m) { m("countInTime", countInTime)("timeInSeconds", timeInSeconds); }

void NumberCounting::Created() {
  m_compSpriteText = object->Get<Label>();
  m_compSoundManger = SoundManager::Find();
}

void NumberCounting::SetCurrentNumber(int number) {
  m_iCurrentNumber = number;
  if (m_compSpriteText) m_compSpriteText->SetText(std::to_string(number));
}

void NumberCounting::SetMaxNumber(int number) {
  m_iMaxNumber = number;
  m_isCountUp |= number > m_iCurrentNumber;
  m_isCountDown |= number < m_iCurrentNumber;
  // The difference is taken in 64 bits, as that of two large numbers with opposite signs does not
  // fit an int.
  const int64_t distance = std::abs(int64_t{number} - m_iCurrentNumber);
  // A distance of 300 in 2 seconds gives 150 a second, which is 3 in a frame of 0.02 seconds. The
  // lower limit on the time prevents a division by zero.
  m_iChangingFactor = countInTime ? static_cast<int>(static_cast<double>(distance) / std::max(timeInSeconds, 0.01f))
                                  : StepFor(distance, m_iChangingFactor);
  SetCurrentNumber(m_iCurrentNumber);
}

void NumberCounting::Update() {
  if (m_iCurrentNumber == m_iMaxNumber) {
    m_isCountUp = m_isCountDown = false;
    return;
  }
  const auto inTime = static_cast<int>(Time::Frame() * static_cast<float>(m_iChangingFactor));
  // At least 1, or a slow count would stand still: 10 a second in a frame of 0.02 seconds is 0.2,
  // which is cut to 0.
  const int64_t step = countInTime ? std::max(inTime, 1) : m_iChangingFactor;
  const int64_t left = int64_t{m_iMaxNumber} - m_iCurrentNumber;
  const bool hasTurned = m_isCountUp && m_isCountDown;
  SetCurrentNumber(hasTurned ? m_iMaxNumber : static_cast<int>(m_iCurrentNumber + std::clamp(left, -step, step)));
  // This is tested after the step, so the one that reaches the target is silent.
  const bool ticks = m_iCurrentNumber != m_iMaxNumber && m_compSoundManger;
  if (ticks) m_compSoundManger->PlaySound(SoundEffect::Coins_Reduced);
}
