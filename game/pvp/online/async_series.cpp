// Whom the player fights, and how it went: series are reported until the backend has counted them.
#include "engine/content/content_check.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/online/qv_session.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/pvp_tags.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"

using namespace QV_Async;
using namespace PVPScreenNames;

namespace {

const ContentQuestions s_questions([](ContentCheck& check) {
  check.Wants("text", "pvp_no_opponents_msg");
  check.Wants("text", "pvp_report_refused_msg");
});

QV_AsyncMultiplayer::QV_Result_Type ResultOf(const SeriesReport& report) {
  using Result = QV_AsyncMultiplayer::QV_Result_Type;
  if (report.result == ePvPResult::DRAW) return Result::Tie;
  return report.result == ePvPResult::WON ? Result::Win : Result::Loss;
}

/// By the backend's numbers of errors. Those of the player's account concern all series, and can be mended.
bool IsRefusedForGood(int code) {
  constexpr int kOfBoards = -11, kOfFights = -50, kOfLeagues = -60;  // thousands
  const int kind = code / 1000;
  return kind == kOfBoards || kind == kOfFights || kind == kOfLeagues;
}

}  // namespace

// ---- Opponents ----

void AsyncController::OnOpponentSearchEnded(const OpponentSearch::Bill* bill) {
  if (!bill && !PopupMessageScreen::m_bIsPopUpActive()) ScreenCalls::Tell("warning_title", "pvp_no_opponents_msg");
  if (!bill) return;
  if (IsShown(PVP_ROBOT_SELECTION_SCREEN)) {
    Ui()->ShowScreen(PVP_OPPONENT_SELECTION_SCREEN);
  } else if (IsShown(PVP_OPPONENT_SELECTION_SCREEN)) {
    ScreenCalls::Call("PVPOpponentSelectionScreen", "UpdateScreen");
  }
}

// ---- Results ----

void AsyncController::SendSessionData() {
  if (SendNextReport()) PvPData::Instance().UpdatePlayerAttributes();
}

bool AsyncController::SendNextReport() {
  const SeriesReport* report = m_report.empty() ? PvPResult::Instance().NextReport() : nullptr;
  if (!report || !Facade::IsInitialized()) return false;
  Facade& facade = *Facade::Instance();
  const League league = Facade::CurrentPlayer->leagues->GetLeague(report->leagueId);
  if (!league) return false;
  // By its id the backend knows a series that it has counted, when only the answer was lost.
  if (!facade.CurrentSession() || facade.CurrentSession()->customData != report->id) {
    facade.SelectOpponent(report->opponent, league, "");
  }
  const std::shared_ptr<QV_Session> session = facade.CurrentSession();
  if (!session || report->opponent.empty() || session->to->userName != report->opponent) {
    DropReport(std::string(report->id));
    return SendNextReport();
  }
  session->customData = report->id;
  session->result = ResultOf(*report);
  session->from->score = report->score;
  session->bTempSession = true;
  m_report = report->id;
  facade.SendSession(session, PVPTags::RESULT_SESSION_DATA);
  return true;
}

void AsyncController::OnSendSessionSuccessEvent(const std::shared_ptr<QV_Session>& session, int, const std::string&) {
  // The player may have left the scene and come back, and the series was sent twice. The next one hasn't counted yet.
  if (session && !session->customData.empty() && session->customData != m_report) return;
  const League league = session ? Facade::CurrentPlayer->leagues->GetLeague(session->leagueId) : nullptr;
  m_milestone = PvPResult::Instance().ReportAccepted(std::exchange(m_report, ""));
  // When he entered it, the league before it may still have had its place there, with a reward to pay.
  if (league) Facade::CurrentPlayer->AddExistingLeague(league);
  AskForScore(league);
  if (Ui()) Ui()->UpdateUserDataOnScreen();
  if (m_milestone && IsShown(PVP_RESULT_SCREEN)) ScreenCalls::Call("PVPResultScreen", "ShowMileStoneReward");
  SendNextReport();
}

void AsyncController::OnSendSessionFailureEvent(int code, const std::string& message, const std::string& tag) {
  if (m_report.empty()) return;  // he knows the reason
  if (!IsRefusedForGood(code)) return HandleConnectionLoss(code, message, tag);
  DropReport(std::exchange(m_report, ""));
  SendNextReport();
}

/// The next one must not wait for it.
void AsyncController::DropReport(const std::string& id) {
  AskForScore(Facade::CurrentPlayer->leagues->GetLeague(PvPResult::Instance().ReportRefused(id)));
  ScreenCalls::Tell("warning_title", "pvp_report_refused_msg");
}

/// The game has added the series to it by itself, and the backend's word holds.
void AsyncController::AskForScore(const League& league) {
  if (!league || league->leaderboardConfigs.empty()) return;
  Facade::Instance()->GetMyGameScores(league->leaderboardConfigs.front()->id, PVPTags::GET_MY_GAMESCORE_SCORE_SUBMIT);
}
