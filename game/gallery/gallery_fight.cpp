/*
 * Stages a fight between two robots that computers lead, until the first input hands the player's
 * robot over to the controls. Created builds the pair, their computers and the input controller;
 * Update begins the fight, watches for that input and finishes a dazed opponent when there are no
 * real fight screens. As the observer of both robots it passes their events on to both computers,
 * whether these are enabled or not.
 */
#include "game/gallery/gallery_fight.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/controls/action_button.h"
#include "game/fight/controls/user_input_controller.h"
#include "game/fight/critical_damage_system.h"
#include "game/fight/fighters.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/new_ai_controller.h"
#include "game/gallery/shown_fighters.h"
#include "game/state/fight_analysis_data.h"

using enum CharacterState;

namespace {

const auto s_class = RegisterComponent<GalleryFight>();

constexpr const char* kCriticalHits = "critical_damage/sparring.txt";
constexpr float kDazed = 0.7f;  // seconds before the opponent is torn apart

}  // namespace

void GalleryFight::Describe(Members& m) { m("player", player)("opponent", opponent); }

void GalleryFight::Created() {
  GameStateMachine::SetState(GameState::Init);
  // The pair isn't cleared here, so it holds for later fights too until a program replaces it.
  if (s_nextFighters) std::tie(player, opponent) = *s_nextFighters;
  m_player = ShownFighters::Make(player, ePlayerType::USER_ROBOT, FindObject("Player"));
  m_opponent = ShownFighters::Make(opponent, ePlayerType::OPPONENT_ROBOT, FindObject("Opponent"));
  if (!m_player || !m_opponent) return;
  m_player->observer = m_opponent->observer = this;
  CriticalDamageSystem::Instance().ChooseTable(kCriticalHits);
  ShownFighters::Pair(*m_player, *m_opponent);
  m_playersComputer = &Fighters::AddComputer(*m_player);
  m_opponentsComputer = &Fighters::AddComputer(*m_opponent);
  MakeControls();
  m_hands = m_player->object->Add<UserInputController>();
  m_hands->InitController(m_player->object->Name(), m_opponent->object->Name());
  m_hands->SetEnabled(false);
}

/// There are no screens of a real fight.
bool GalleryFight::IsAlone() const { return FindObject("ingame_menu") == object; }

// Makes buttons only when the object found as "ingame_menu" is this one. Otherwise m_controls and
// m_specialButton stay null, which Finish and Update check for.
void GalleryFight::MakeControls() {
  if (!IsAlone()) return;
  m_controls = MakeFromTemplate("ingame_menuprefabs/controls/controls");
  if (!m_controls) return;
  m_controls->SetParent(object, false);
  for (ActionButton* button : m_controls->GetAllBelow<ActionButton>()) {
    button->bIsControlEnabled = true;
    if (button->object->Name() == "SpecialButton") m_specialButton = button->object;
  }
}

// The computers are null when Created gave up for want of a robot. After the takeover, enabling
// this component again wakes only the opponent's computer, so that the player's robot never has
// two leaders.
void GalleryFight::EnableComputers(bool areEnabled) {
  if (m_opponentsComputer) m_opponentsComputer->SetEnabled(areEnabled);
  if (m_playersComputer) m_playersComputer->SetEnabled(areEnabled && !m_isPlayed);
}

void GalleryFight::Update() {
  if (!m_player || !m_opponent) return;
  if (!m_isPlayed && Input::IsAnythingPressed()) {
    // Has to be set before EnableComputers, which reads it to switch the player's computer off
    // while the opponent's goes on.
    m_isPlayed = true;
    EnableComputers(true);
    m_hands->SetEnabled(true);
  }
  if (m_specialButton) m_specialButton->SetActive(m_player->battleGauge->IsInSpecial());
  // The player's state stands for both: as soon as it has left None, this block is passed over.
  // The state of the game, Init since Created, changes along with the two robots.
  if (m_player->GetState() == None) {
    m_player->SetState(Stance);
    m_opponent->SetState(Stance);
    GameStateMachine::SetState(GameState::Fight_With_AI);
  }
  // Finish is called again in each frame in which the opponent is still in WeakStance; that is how
  // it can wait without a timer.
  if (m_opponent->GetState() == WeakStance && IsAlone()) Finish();
}

void GalleryFight::StateSet(CharacterState state, AnimationController* controller) {
  m_playersComputer->StateSet(state, controller);
  m_opponentsComputer->StateSet(state, controller);
}
void GalleryFight::Collided() {
  m_playersComputer->Collided();
  m_opponentsComputer->Collided();
}
void GalleryFight::OnHitFrame(AnimationController* controller) {
  m_playersComputer->OnHitFrame(controller);
  m_opponentsComputer->OnHitFrame(controller);
}
// One answer is needed here, so only the opponent's computer is asked, unlike in the events above.
bool GalleryFight::RipCondition() { return m_opponentsComputer->RipCondition(); }

/// The opponent is dazed: nobody strikes it any more, and soon it is torn apart.
void GalleryFight::Finish() {
  m_playersComputer->SetEnabled(false);
  if (m_controls) m_controls->SetActive(false);
  // The time of the opponent's clip serves as the clock: at 0.5 s only the switching off above
  // happens, and past 0.7 s the player's robot tears it apart.
  if (m_opponent->ClipTime() > kDazed) m_player->PerformRipOffOnQTESuccess();
}

// In place of a screen, its name goes to the log, with the figures of the user's robot alone.
void GalleryFight::ShowScreen(const std::string& name) {
  const RobotFightAnalysis& record = FightAnalysisData::Instance().m_objUserRobotAnalysisData;
  LogInfo("{} after {:.1f} s: {} has {:.0f} health left, landed {} of {} blows and took {}", name, Time::Game(), player,
          record.m_iHealthRemaining, record.m_iTotalHitsLanded, record.m_iTotalHits, record.m_iTotalHitsTaken);
}
