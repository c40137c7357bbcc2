#include "game/pvp/screens/league_cut_off.h"

#include "engine/content/content_check.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/pvp/opponent_search.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_data.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"

static const RegisterComponent<LeagueCutOff> s_class;
static const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"warning_title", "league_cutoff_time_msg"}) check.Wants("text", text);
});

void LeagueCutOff::LateUpdate() {
  PVPUIController* leagues = PVPUIController::Find();
  const PvPData::League league = PvPData::Instance().CurrentLeague();
  if (!leagues || !league || !PvPController::IsCutOff(*league)) return;
  OpponentSearch::Instance().Drop();
  if (const ePopupType popup = leagues->CurrentPopUpType(); popup != ePopupType::NONE) leagues->HideCustomPopUp(popup);
  if (PopupMessageScreen::m_bIsPopUpActive()) return;
  ScreenCalls::Tell("warning_title", "league_cutoff_time_msg",
                    [leagues] { leagues->ShowScreen(PVPScreenNames::PVP_LEAGUE_SELECTION_SCREEN); });
}

void LeagueCutOff::Disabled() { OpponentSearch::Instance().Drop(); }
