#include "game/arena/tutorial/ingame_tutorial_screen.h"

#include "engine/content/content_check.h"
#include "engine/core/clock.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/effects/motion/impact_effect.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/controls/action_button.h"
#include "game/fight/controls/dpad_joystick.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"

using enum eIGTutorilScreen;

namespace {

const RegisterComponent<IngameTutorialScreen> s_class;

constexpr int kBlowsWanted = 3;                                              // of each kind
constexpr float OpponentHealthValue = 0.1f;                                  // is left to it for the finisher
constexpr double kTickIsShown = 1.5, kLastTickIsShown = 0.5, kPause = 0.25;  // seconds
constexpr double kUnread = 0.5;  // who presses something so soon still means the fight

/// What the player reads, and what lights up meanwhile: a template and the object on which it lies.
struct Lesson {
  const char* text = "";
  const char* glow = nullptr;
  const char* on = nullptr;
};
constexpr Lesson kLessons[] = {
    // by eIGTutorilScreen
    {},
    {"nav_button_tutorial_text", "TutJoyStickRightActive", "JoyStick"},
    {"LP_button_tutorial_text", "TutLeftPunchButtonGlow", "LeftPunchButton"},
    {"HP_button_tutorial_text", "TutRightPunchButtonGlow", "RightPunchButton"},
    {"block_button_tutorial_text", "TutBlockButtonGlow", "BlockButton"},
    {"FILL_SP_BAR_tutorial_text", "TutSp1Glow", "LeftBar"},
    {"SP_button_tutorial_text"},
    {"max_damage_tut_text"},
    {"max_defense_tut_text"},
    {"FILL_SP3_BAR_tutorial_text", "TutSp3Glow", "LeftBar"},
    {"SP3_button_tutorial_text"},
    {"End_Fight_tutorial_text"},
    {"Rip_off_tutorial_text"},
};
const Lesson& Of(eIGTutorilScreen step) { return kLessons[static_cast<size_t>(step)]; }
std::string PathOf(const Lesson& lesson) { return std::string("ingame_menuprefabs/tutorial_controls/") + lesson.glow; }

// A duel by swipes needs other words.
constexpr const char* kDamageBySwipes = "max_damage_tut_swipe_text";
constexpr const char* kDefenseBySwipes = "max_defense_tut_swipe_text";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const Lesson& lesson : kLessons) {
    if (*lesson.text) check.Wants("text", lesson.text);
    if (lesson.glow) check.WantsAsset<Template>(PathOf(lesson));
  }
  for (const char* text : {kDamageBySwipes, kDefenseBySwipes}) check.Wants("text", text);
});

bool IsExplanation(eIGTutorilScreen step) { return step == MAX_DAMAGE_TUTORIAL || step == MAX_DEFENSE_TUTORIAL; }

std::string TextOf(eIGTutorilScreen step) {
  if (!IsExplanation(step) || Globals::currSpecialMoveState != CharacterState::SpecialMove3) return Of(step).text;
  return step == MAX_DAMAGE_TUTORIAL ? kDamageBySwipes : kDefenseBySwipes;
}

}  // namespace

void IngameTutorialScreen::Start() {
  BaseScreen::Start();
  m_objIGControllerHandle = object->GetInParents<InGameController>();
  MakeGlows();
  HideScreen();
}

void IngameTutorialScreen::Destroyed() {
  if (const auto& robot = UserData::Instance().m_objSelectedRobot) robot->UpdateSpLevel();
}

// ---- Lessons ----

void IngameTutorialScreen::SetState(eIGTutorilScreen step) {
  // The player's own special move ends its lesson; the opponent's only interrupts one.
  if (step == MAX_DEFENSE_TUTORIAL && !IsExplanation(m_curTutorialScreen)) m_interrupted = m_curTutorialScreen;
  m_curTutorialScreen = step;
}

void IngameTutorialScreen::ShowScreen(int, int) {
  const eIGTutorilScreen step = m_curTutorialScreen;
  if (step == NONE) return HideScreen();
  IsActive = true;
  m_shownAt = Time::Real();
  object->SetActive(true);
  m_transTick->SetActive(false);
  const bool isExplanation = IsExplanation(step);
  m_transMaxDamageTutorial->SetActive(isExplanation);
  m_transTutorialObjective->SetActive(!isExplanation);
  Label& label = isExplanation ? *m_spTxtMaxDamage : *m_objTutObjText;
  label.SetText(GetValueText(TextOf(step)));
  SetTextFontSize(label, TextOf(step), 1);
  ShowControlsFor(step);
  ShowOnlyGlow(step);
}

/// It goes on watching the fight.
void IngameTutorialScreen::HideScreen() {
  IsActive = false;
  m_transMaxDamageTutorial->SetActive(false);
  m_transTutorialObjective->SetActive(false);
  ShowOnlyGlow(NONE);
}

void IngameTutorialScreen::ShowControlsFor(eIGTutorilScreen step) {
  InGameController& fight = *m_objIGControllerHandle;
  if (step == CONTROL_NAV_TUTORIAL) {
    fight.HideAllControls();
    fight.ShowNavigationControl();
  } else if (step == CONTROL_LP_TUTORIAL) {
    fight.ShowLPButtons();
    fight.m_objLPButton->bIsControlEnabled = true;
  } else if (step == CONTROL_HP_TUTORIAL) {
    fight.ShowHPButtons();
    fight.m_objHPButton->bIsControlEnabled = true;
  } else if (step == CONTROL_BLOCK_TUTORIAL) {
    fight.ShowBlockButton();
    fight.EnableBlockButton();
  }
}

void IngameTutorialScreen::MakeGlows() {
  for (size_t i = 0; i < m_glows.size(); ++i) {
    const Lesson& lesson = kLessons[i];
    Object* under = lesson.glow ? m_objIGControllerHandle->object->FindDescendant(lesson.on) : nullptr;
    if (under) m_glows[i] = MakeFromTemplate(PathOf(lesson), under);
  }
}

void IngameTutorialScreen::ShowOnlyGlow(eIGTutorilScreen step) {
  for (size_t i = 0; i < m_glows.size(); ++i) {
    if (m_glows[i]) m_glows[i]->SetActive(i == static_cast<size_t>(step));
  }
}

void IngameTutorialScreen::Advance(eIGTutorilScreen next) {
  m_curTutorialScreen = next;
  m_roomForFinisher->SetActive(next == RIPOFF_TUTORIAL);  // its own prompt appears there
  m_blows = 0;
  m_tick.Stop();
  m_tick = StartRoutine(TickAnimation());
}

Routine IngameTutorialScreen::TickAnimation() {
  m_transTick->SetActive(true);
  m_transTick->Need<ImpactEffect>().SetEnable(true);
  co_await Seconds(m_curTutorialScreen == NONE ? kLastTickIsShown : kTickIsShown);
  HideScreen();
  co_await Seconds(kPause);
  ShowScreen(0, 0);
}

// ---- What the player does ----

void IngameTutorialScreen::Update() {
  if (!IsActive) {
    if (m_curTutorialScreen == CONTROL_BLOCK_TUTORIAL) SetDifficulty(1);
    return;
  }
  InGameController& fight = *m_objIGControllerHandle;
  if (!fight.m_acPlayer || !fight.m_acOpponent) return;
  if (IsExplanation(m_curTutorialScreen)) {
    if (Input::IsAnythingPressed() && Time::Real() > m_shownAt + kUnread) EndExplanation();
    return;
  }
  if (m_curTutorialScreen == CONTROL_NAV_TUTORIAL) WatchWalk();
  if (m_curTutorialScreen == CONTROL_LP_TUTORIAL && fight.m_objLPButton->GetPress()) ShowOnlyGlow(NONE);
  if (m_curTutorialScreen == CONTROL_HP_TUTORIAL && fight.m_objHPButton->GetPress()) ShowOnlyGlow(NONE);
  if (m_curTutorialScreen == CONTROL_BLOCK_TUTORIAL) WatchBlock();
  WatchGauge();
  WatchOpponent();
}

/// The fight goes on, with the lesson that the opponent has interrupted.
void IngameTutorialScreen::EndExplanation() {
  using namespace InGameScreenNames;
  HideScreen();
  m_curTutorialScreen = std::exchange(m_interrupted, NONE);
  m_objIGControllerHandle->ShowScreen(m_curTutorialScreen == NONE ? HUDSCREEN : INGAME_TUTORIAL_SCREEN);
  GameStateMachine::SetState(GameState::Fight_With_AI);
}

void IngameTutorialScreen::WatchWalk() {
  const DpadJoystick& stick = *m_objIGControllerHandle->m_objAnalogControl;
  if (stick.GetDown() && stick.GetAnalogState() == ANALOG_STATE::RIGHT) ShowOnlyGlow(NONE);
  AnimationController& player = *m_objIGControllerHandle->m_acPlayer;
  if (player.IsOpponentInRange(CharacterState::LeftPunch) && player.IsOpponentSufficientlyAligned() &&
      player.IsReadyToAct()) {
    Advance(CONTROL_LP_TUTORIAL);
  }
}

/// The opponent attacks him more while he holds the block.
void IngameTutorialScreen::WatchBlock() {
  const bool isHeld = m_objIGControllerHandle->m_objBlockButton->GetDown();
  if (isHeld) ShowOnlyGlow(NONE);
  SetDifficulty(isHeld ? 0 : 1);
}

void IngameTutorialScreen::WatchGauge() {
  const BattleGauge& gauge = *m_objIGControllerHandle->m_acPlayer->battleGauge;
  if (IsFirstSpecialMove && gauge.IsInSpecial()) {
    IsFirstSpecialMove = false;
    Advance(SP_TUTORIAL);
  }
  if (m_curTutorialScreen == SP_TUTORIAL && IsFirstSPSucessful) Advance(FILL_SP3_BAR_TUTORIAL);
  if (IsThirdSpecialMove && gauge.IsInSpecial3()) {
    IsThirdSpecialMove = false;
    Advance(SP3_TUTORIAL);
  }
  if (m_curTutorialScreen == SP3_TUTORIAL && IsFirstSP3Sucessful) {
    Advance(FIGHT_END_TUTORIAL);
    WeakenOpponent();
  }
}

void IngameTutorialScreen::WatchOpponent() {
  const bool isDown = m_objIGControllerHandle->m_acOpponent->m_objHealthSystem->CurrentHealth() <= 0;
  if (m_curTutorialScreen == FIGHT_END_TUTORIAL && isDown) Advance(RIPOFF_TUTORIAL);
}

// ---- What happens in the ring ----

void IngameTutorialScreen::UpdateIngameTutorialParam(ePlayerType side) {
  const AnimationController* player = m_objIGControllerHandle->m_acPlayer;
  if (!player) return;
  if (m_curTutorialScreen == CONTROL_LP_TUTORIAL) {
    CountBlow(player->IsInLPAttack(), CONTROL_HP_TUTORIAL);
  } else if (m_curTutorialScreen == CONTROL_HP_TUTORIAL) {
    CountBlow(player->IsInHPAttack(), CONTROL_BLOCK_TUTORIAL);
  } else if (m_curTutorialScreen == CONTROL_BLOCK_TUTORIAL && side == ePlayerType::USER_ROBOT &&
             player->IsInBlockReaction()) {
    Advance(FILL_SP_BAR_TUTORIAL);
    SetDifficulty(1);
  }
}

void IngameTutorialScreen::CountBlow(bool isBlow, eIGTutorilScreen next) {
  const AnimationController* opponent = m_objIGControllerHandle->m_acOpponent;
  if (isBlow && opponent && opponent->IsInReaction() && ++m_blows >= kBlowsWanted) Advance(next);
}

void IngameTutorialScreen::SpecialMoveLanded() {
  if (!std::exchange(IsFirstSPSucessful, true)) {
    m_curTutorialScreen = SP_TUTORIAL;
  } else if (!std::exchange(IsFirstSP3Sucessful, true)) {
    m_curTutorialScreen = SP3_TUTORIAL;
  }
}

void IngameTutorialScreen::RipOffQTESuccess() {
  if (m_curTutorialScreen != NONE) Advance(NONE);
}

void IngameTutorialScreen::SetDifficulty(int index) {
  const AnimationController* opponent = m_objIGControllerHandle->m_acOpponent;
  NewAIController* mind = opponent ? opponent->m_objAIComponent.Get() : nullptr;
  if (mind && mind->GetDifficulty() != index) mind->SetDiffculty(index);
}

void IngameTutorialScreen::WeakenOpponent() {
  SetDifficulty(0);
  AnimationController& opponent = *m_objIGControllerHandle->m_acOpponent;
  if (opponent.m_objAIComponent) opponent.m_objAIComponent->SetEnabled(false);
  opponent.m_objHealthSystem->SetCurrentHealth(opponent.m_objHealthSystem->MaxHealth() * OpponentHealthValue);
}

void IngameTutorialScreen::EndIngameTutorial() {
  if (!m_objIGControllerHandle->LeavesNow()) return;
  TolmarMobileAnalyticsManager::getInstance().SendEvent("FTUE", "Intro_Fight_Complete", "", "", "");
  Globals::TutorialScreenInfo::TutorialNotification = eTutorialNotification::TN_3;
  GameStateMachine::SetState(GameState::Init);
  ChangeScene(eLoadingType::LOADING3, "Menu3Dscene");
}
