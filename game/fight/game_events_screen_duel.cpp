// What the screen shows of the duel of a special move.
#include "engine/content/content_check.h"
#include "engine/ui/label.h"
#include "engine/ui/tint.h"
#include "game/fight/controls/input_buffer.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/mini_games/special_move_qte_handler.h"

namespace {

constexpr Color MAX_DAMAGE_COLOR{0.87f, 0.02f, 0.15f, 1};
constexpr Color MAX_DEFENSE_COLOR{0.31f, 0.88f, 0.02f, 1};

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"qte_max_damage", "qte_max_defence", "qte_min_damage", "qte_min_defense",
                           "qte_damage_percent_text", "qte_defence_percent_text"}) {
    check.Wants("text", text);
  }
  for (const char* way : {"tap_to_boost_", "swipe_to_right_boost_", "swipe_to_up_boost_"}) {
    for (const char* what : {"damage", "defense"}) check.Wants("text", std::string(way) + what);
  }
});

}  // namespace

void GameEventsScreen::StartSpecialMoveTapping(ePlayerType attacker) {
  Tell(m_objInGameControllerHandle.Get(), &FightScreens::HideControls);
  if (!m_objSpecialMoveQTEhandle) return;
  ShowDuel(true);
  m_objSpecialMoveQTEhandle->IntialiseTapping(attacker);
  object->Need<Label>("specialmove_tapping_text").SetText(GetValueText(m_objSpecialMoveQTEhandle->Prompt()));
}

void GameEventsScreen::StopSpecialMoveTapping() {
  InputBuffer::ResetSpecialMoveSwipeData();
  if (m_objSpecialMoveQTEhandle) {
    m_objSpecialMoveQTEhandle->m_bStartTapping = false;
    ShowDuel(false);
  }
  Tell(m_objInGameControllerHandle.Get(), &FightScreens::ShowControls);
}

void GameEventsScreen::ShowDuel(bool isShown) {
  m_objSpecialMoveQTEhandle->object->SetActive(isShown);
  object->Need("special_move_text_bg").SetActive(isShown);
}

void GameEventsScreen::ShowRunningDuel(bool isShown) {
  if (m_objSpecialMoveQTEhandle && m_objSpecialMoveQTEhandle->m_bStartTapping) ShowDuel(isShown);
}

float GameEventsScreen::SpecaialMoveHealthDamageFactor() {
  return m_objSpecialMoveQTEhandle ? m_objSpecialMoveQTEhandle->SpecaialMoveHealthDamageFactor() : 0;
}

void GameEventsScreen::ShowQTEMsg(ePlayerType attacker) { ShowStatus(attacker, "qte_max_damage", "qte_max_defence"); }
void GameEventsScreen::Min_ShowQTEMsg(ePlayerType attacker) {
  ShowStatus(attacker, "qte_min_damage", "qte_min_defense");
}

void GameEventsScreen::ShowStatus(ePlayerType attacker, const char* damageText, const char* defenceText) {
  if (m_objSpecialMoveQTEhandle) m_objSpecialMoveQTEhandle->m_bStartTapping = false;
  object->Need("special_move_text_bg").SetActive(false);
  const bool isDefence = attacker == ePlayerType::OPPONENT_ROBOT;
  Object& status = object->Need("special_move_status_bg");
  status.SetActive(true);
  SetTint(status, isDefence ? MAX_DEFENSE_COLOR : MAX_DAMAGE_COLOR);
  status.Need<Label>("special_move_status_text").SetText(GetValueText(isDefence ? defenceText : damageText));
  status.Need<TranslateAndFade>().SetTranslateEffect({0, 0, 0}, kRest);
}
