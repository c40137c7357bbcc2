#include "game/fight/mini_games/special_move_qte_handler.h"

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/input/input.h"
#include "engine/ui/label.h"
#include "game/fight/controls/input_buffer.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/game_state_machine.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"
#include "game/state/upper_game.h"

using enum CharacterState;

static const RegisterComponent<SpecialMoveQTEHandler> s_class;

/// How the duel of one special move is fought.
struct SpecialMoveQTEHandler::Kind {
  CharacterState move, reaction;
  bool isSwiped;  // else tapped
  float leastStep;
  float opponentsPeriod;  // seconds between two tries, at speed 1
  int opponentsChance;    // percent
  float opponentsLeastStep;
  const char* prompt;  // the beginning of the text, and of the hint's name
  const char* hint;
  const char* keys[2];  // of a PC; the hint shows the first one
};

const SpecialMoveQTEHandler::Kind* SpecialMoveQTEHandler::FindKind() {
  static constexpr Kind kKinds[] = {
      {SpecialMove1, SpecialMove1Reaction, false, 0.05f, 1, 74, 0.05f, "tap_to_boost_", "qte_tap_anim_", {"J", "K"}},
      {SpecialMove2,
       SpecialMove2Reaction,
       true,
       0.13f,
       0.4f,
       91,
       0.005f,
       "swipe_to_right_boost_",
       "progressbar_right_",
       {"D", "Right"}},
      {SpecialMove3,
       SpecialMove3Reaction,
       true,
       0.17f,
       0.4f,
       94,
       0.005f,
       "swipe_to_up_boost_",
       "progressbar_up_",
       {"W", "Up"}},
  };
  const CharacterState state = Globals::currSpecialMoveState;
  const auto* kind =
      std::ranges::find_if(kKinds, [&](const Kind& k) { return k.move == state || k.reaction == state; });
  return kind == std::end(kKinds) ? nullptr : kind;
}

// ---- Start ----

void SpecialMoveQTEHandler::IntialiseTapping(ePlayerType attacker) {
  PlayerType = attacker;
  m_fOppnSpeed = m_fOppnSpeedBase * Random::Range(1.0f, 1.5f);
  m_balance = m_progress = 0;
  tug_of_war = false;
  m_bStartTapping = true;
  InputBuffer::bIsSpecialMoveSwipeActive = false;  // swipes count from now on
  m_percentOfDamage->SetActive(!IsDefence());
  m_percentOfDefence->SetActive(IsDefence());
  ShowHint();
  prevRealtime = Time::Real();
}

std::string SpecialMoveQTEHandler::Prompt() const {
  const Kind* kind = FindKind();
  return kind ? kind->prompt + std::string(IsDefence() ? "defense" : "damage") : "";
}

void SpecialMoveQTEHandler::ShowHint() {
  if (m_hint) m_hint->SetActive(false);
  const Kind* kind = FindKind();
  m_hint = kind ? object->FindDescendant(kind->hint + std::string(IsDefence() ? "defence" : "attack")) : nullptr;
  if (m_hint) m_hint->SetActive(true);
}

// ---- Each frame ----

void SpecialMoveQTEHandler::Update() {
  if (GameStateMachine::GetState() == GameState::GamePaused) return;
  const auto seconds = static_cast<float>(Time::Real() - std::exchange(prevRealtime, Time::Real()));
  if (m_bStartTapping && !tug_of_war) {
    PlayerTapping();
    OpponentTapping(seconds);
  }
  UpdateProgress(seconds);
}

/// One step a frame, however many fingers and keys there are.
void SpecialMoveQTEHandler::PlayerTapping() {
  const Kind* kind = FindKind();
  if (!kind) return;
  const bool isSwipe = InputBuffer::bIsSpecialMoveSwipeActive;
  if (kind->isSwiped) InputBuffer::bIsSpecialMoveSwipeActive = false;
  const bool isTap = !isSwipe && std::ranges::count(Input::Touches(), Touch::Phase::Began, &Touch::phase) > 0;
  const bool isKey = std::ranges::any_of(kind->keys, Input::IsKeyPressed);
  if (isKey || (kind->isSwiped ? isSwipe : isTap)) m_balance += std::max((1 - m_balance) / 10, kind->leastStep);
}

void SpecialMoveQTEHandler::OpponentTapping(float seconds) {
  m_fOppnIncrement += seconds;
  const Kind* kind = FindKind();
  if (!kind || m_fOppnIncrement < kind->opponentsPeriod / m_fOppnSpeed) return;
  m_fOppnIncrement = 0;
  if (Random::Range(0, 100) >= kind->opponentsChance || m_balance <= 0) return;
  m_balance -= std::max(m_balance / 10, kind->opponentsLeastStep);
}

void SpecialMoveQTEHandler::UpdateProgress(float seconds) {
  if (m_balance > 1 && !tug_of_war) ReachMaximum();
  m_balance = std::clamp(m_balance, 0.0f, 1.0f);
  m_progress += std::clamp(m_balance - m_progress, -seconds, seconds);
  ShowPercent();
}

void SpecialMoveQTEHandler::ReachMaximum() {
  tug_of_war = true;
  for (const auto& shown : {m_hint, Ref<Object>(m_percentOfDamage), Ref<Object>(m_percentOfDefence)}) {
    if (shown) shown->SetActive(false);
  }
  if (auto* screen = object->GetInParents<GameEventsScreen>()) screen->ShowQTEMsg(PlayerType);
  SoundManager::Play(IsDefence() ? SoundEffect::Maximum_Defense_VO : SoundEffect::Maximum_Damage_VO);
}

void SpecialMoveQTEHandler::ShowPercent() {
  const auto percent = static_cast<int>(m_progress * 100);
  const Object& holder = *(IsDefence() ? m_percentOfDefence : m_percentOfDamage);
  const char* text = IsDefence() ? "qte_defence_percent_text" : "qte_damage_percent_text";
  holder.Need<Label>("percentage_val_new")
      .SetText(fmt::format("{}{}{}", percent >= 1 ? "+" : "", percent, UpperGame::GetValueText(text)));
}
