#include "game/career/screens/difficulty_dial.h"

#include "engine/core/clock.h"

namespace {

const RegisterComponent<DifficultyDial> s_class;

constexpr float kHardest = -180;  // degrees
constexpr float kHaste = 4;       // of the way to a new value, in a second

}  // namespace

float DifficultyDial::Compare(float player, float opponent) {
  constexpr float kEasiestFight = 0.07f, kEven = 0.5f, kHardestFight = 0.95f;  // also against somebody without any rank
  if (opponent < player) return std::max(kEven - (player - opponent) / opponent / 2, kEasiestFight);
  if (player < opponent) return std::min(kEven + (opponent - player) / player / 2, kHardestFight);
  return kEven;
}

void DifficultyDial::Show(float difficulty) {
  m_difficulty = difficulty;
  Turn(0, 1);
  m_turning->ended.Add([this] { Turn(1, m_difficulty); });
}

void DifficultyDial::Follow(float difficulty) {
  m_difficulty = difficulty;
  if (m_turning && m_turning->IsRunning()) return;
  SetNeedle(m_shown + (difficulty - m_shown) * std::min(kHaste * Time::Frame(), 1.0f));
}

void DifficultyDial::Turn(float from, float to) {
  if (m_turning) m_turning->Kill();
  m_turning = Tweens::Number(this, from, to, {1}, [this](float difficulty) { SetNeedle(difficulty); });
}

void DifficultyDial::SetNeedle(float difficulty) {
  m_shown = difficulty;
  needle->SetLocalAngles({0, 0, difficulty * kHardest});
}
