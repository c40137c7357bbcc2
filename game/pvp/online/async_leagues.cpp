// The player's leagues: those that run, and his row in each, before the first screen opens; those that are over when he
// looks for them. One question follows the answer of the one before, and a league that can't be asked for is left out.
#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/online/qv_game_scores.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/pvp_tags.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"

using namespace QV_Async;
using enum ePopupType;

namespace {

constexpr const char *kLeagueList = PVPScreenNames::PVP_LEAGUE_SELECTION_SCREEN, *kClass = "PVPLeagueSelectionScreen";

PvPData& Data() { return PvPData::Instance(); }

/// Empty for a league without one.
std::string BoardOf(const QV_League& league) {
  return league.leaderboardConfigs.empty() ? "" : league.leaderboardConfigs.front()->id;
}

/// Among the leagues in which the player fights.
bool IsEntered(const QV_League& league) {
  const auto& player = QV_AsyncMultiplayer::CurrentPlayer;
  return player && player->existingLeagues && std::ranges::any_of(*player->existingLeagues, [&](const auto& entered) {
           return entered.second.substr(0, entered.second.find(QV_Player::CrossPlatformPostFix)) == league.id;
         });
}

}  // namespace

const AsyncController::LeagueList& AsyncController::RunningLeagues() {
  static const LeagueList s_none;
  const auto& player = Facade::CurrentPlayer;
  return player && player->leagues ? player->leagues->RunningLeagues() : s_none;
}

void AsyncController::SelectLeague(const League& league) {
  if (!league || !Facade::Instance()) return;
  Facade::Instance()->SelectLeague(league);
  Data().SetCurrentLeagueId(league->id);
}

// ---- Those that run ----

void AsyncController::OnGetRunningLeaguesSuccessEvent(const Leagues&, const LeagueList&, const std::string&) {
  Data().CheckForNewLeague();
  PvPResult::Instance().EnterUnsentSeries();
  constexpr int kUpcoming = 5;
  Facade::Instance()->GetUpcomingLeagues_QV(kUpcoming, PVPTags::GET_FUTURE_LEAGUES);
}

void AsyncController::OnGetRunningLeaguesFailureEvent(int code, const std::string&, const std::string& tag) {
  if (!EndWithoutLeagues(code)) OnGetRunningLeaguesSuccessEvent({}, {}, tag);
}

void AsyncController::OnGetFutureLeaguesSuccessEvent(const Leagues&, const LeagueList& upcoming,
                                                     const std::string& tag) {
  Data().FutureLeagues = upcoming;
  AskForOwnRows(tag);
}

void AsyncController::OnGetFutureLeaguesFailureEvent(int code, const std::string&, const std::string& tag) {
  DropStartedLeagues();
  if (!EndWithoutLeagues(code)) AskForOwnRows(tag);
}

/// The league server can't be reached, and nothing is known of before. An empty list would be a lie.
bool AsyncController::EndWithoutLeagues(int code) {
  if (!IsConnectionLost(code) || !RunningLeagues().empty()) return false;
  HandleConnectionLoss(code, "", PVPTags::GET_LEAGUES);
  return true;
}

void AsyncController::DropStartedLeagues() {
  std::erase_if(Data().FutureLeagues, [](const League& league) { return league->Status() != Status::UpComing; });
}

void AsyncController::AskForOwnRows(const std::string& tag) {
  if (!RunningLeagues().empty() || tag == PVPTags::GET_FUTURE_LEAGUES) AskForRunningRow(0);
}

void AsyncController::AskForRunningRow(size_t from) {
  const LeagueList& running = RunningLeagues();
  while (from < running.size() && BoardOf(*running[from]).empty()) ++from;
  iFetchedGameScoreCnt = from;
  if (from >= running.size()) return Land();
  Facade::Instance()->GetMyGameScores(BoardOf(*running[from]), PVPTags::GET_MY_GAMESCORE_RUNNUING_LEAGUES);
}

/// All is known that the screens show.
void AsyncController::Land() {
  bIsAyncPluginReady |= !RunningLeagues().empty();
  if (Ui()) Ui()->OpenFirstScreen();
  RefreshLeagueList();
  SendSessionData();
}

void AsyncController::RefreshLeagueList() {
  if (IsShown(kLeagueList)) ScreenCalls::Call(kClass, "RefreshScreen");
}

// ---- Those that are over ----

void AsyncController::FetchCompletedLeagues() {
  Data().GetCompletedLeagueInfoFromQVAsyncMultipler();
  AskForCompletedLeague(0);
}

void AsyncController::AskForCompletedLeague(int from) {
  const int next = Data().FetchCompleteLeagueInfoCnt = Data().GetNextCompletedLeagueInfoIndex(from);
  if (next < 0) return AskForCompletedRow(0);
  Facade::Instance()->GetLeagueInfo(Data().CompletedLeagueList[static_cast<size_t>(next)],
                                    PVPTags::GET_MY_INFO_COMPLEATED_LEAGUES);
}

void AsyncController::AskForCompletedRow(int from) {
  m_completedRow = Data().GetNextCompletedLeagueGameScoreIndex(from);
  if (m_completedRow < 0) return ShowCompletedLeagues();
  const QV_League& league = *Data().CompletedLeagueInfo[static_cast<size_t>(m_completedRow)];
  Facade::Instance()->GetMyGameScores(BoardOf(league), PVPTags::GET_MY_GAMESCORE_COMPLETED_LEAGUES);
}

void AsyncController::ShowCompletedLeagues() {
  if (IsShown(kLeagueList)) ScreenCalls::Call(kClass, "ShowCompletedLeagues");
}

void AsyncController::OnGetLeagueInfoSuccessEvent(const League& league, const std::string& tag) {
  if (tag != PVPTags::GET_MY_INFO_COMPLEATED_LEAGUES) return;
  if (!Data().HasCompletedLeagueInfo(league->id)) Data().CompletedLeagueInfo.push_back(league);
  AskForCompletedLeague(Data().FetchCompleteLeagueInfoCnt + 1);
}

void AsyncController::OnGetLeagueInfoFailureEvent(int code, const std::string&, const std::string& tag) {
  if (tag != PVPTags::GET_MY_INFO_COMPLEATED_LEAGUES || IsConnectionLost(code)) return;
  AskForCompletedLeague(Data().FetchCompleteLeagueInfoCnt + 1);
}

// ---- The player's rows ----

void AsyncController::OnGetMyGameScoreSuccessEvent(const Row& row, const std::string& tag) {
  auto& rows = Data().m_objLeagueGameScores;
  const League league = row ? Facade::CurrentPlayer->leagues->GetLeague_wrt_lb_id(row->id) : nullptr;
  if (tag == PVPTags::GET_MY_GAMESCORE_RUNNUING_LEAGUES) {
    if (league) rows.try_emplace(league->id, row);
    AskForRunningRow(iFetchedGameScoreCnt + 1);
  } else if (tag == PVPTags::GET_MY_GAMESCORE_COMPLETED_LEAGUES) {
    if (const League over = row ? QV_Leagues::GetLeague(row->id, Data().CompletedLeagueInfo) : nullptr) {
      Data().TakeNewerScore(over->id, row);
    }
    AskForCompletedRow(m_completedRow + 1);
  } else if (league && tag == PVPTags::GET_MY_GAMESCORE_SCORE_SUBMIT) {
    rows[league->id] = row;
    if (IsShown(kLeagueList)) ScreenCalls::Call(kClass, "ShowStandings");
  } else if (league && league->Status() == Status::Completed && tag.find(Facade::rewardsTag) != tag.npos) {
    rows[league->id] = row;
  }
}

void AsyncController::OnGetMyGameScoreFailureEvent(int code, const std::string&, const std::string& tag) {
  if (IsConnectionLost(code)) return;
  if (tag == PVPTags::GET_MY_GAMESCORE_RUNNUING_LEAGUES) AskForRunningRow(iFetchedGameScoreCnt + 1);
  if (tag == PVPTags::GET_MY_GAMESCORE_COMPLETED_LEAGUES) AskForCompletedRow(m_completedRow + 1);
}

void AsyncController::ViewRewards(const League& league) {
  if (!league) return;
  m_viewedLeague = league;
  if (BoardOf(*league).empty()) return ShowRewardsWithoutRanking();
  constexpr int kRows = 5;  // of the best, and on each side of the player
  Facade::Instance()->GetNearByGameScores(BoardOf(*league), kRows, kRows, kRows, PVPTags::GET_LEADERBOARD);
}

void AsyncController::OnGetNearByGameScoresSuccessEvent(const std::shared_ptr<QV_GameScores>& scores,
                                                        const std::string& tag) {
  if (tag != PVPTags::GET_LEADERBOARD || !m_viewedLeague || scores->id != BoardOf(*m_viewedLeague)) return;
  if (scores->you) Data().m_objLeagueGameScores[m_viewedLeague->id] = scores->you;
  m_objGameScore = scores;
  if (Ui()) Ui()->ShowCustomPopUp(PVP_REWARD_POPUP);
}

void AsyncController::OnGetNearByGameScoresFailureEvent(int, const std::string&, const std::string& tag) {
  if (tag == PVPTags::GET_LEADERBOARD && m_viewedLeague) ShowRewardsWithoutRanking();
}

/// The league itself says what it pays, and his own row may be known from before.
void AsyncController::ShowRewardsWithoutRanking() {
  m_objGameScore = std::make_shared<QV_GameScores>();
  const auto own = Data().m_objLeagueGameScores.find(m_viewedLeague->id);
  if (own != Data().m_objLeagueGameScores.end()) m_objGameScore->you = own->second;
  if (Ui()) Ui()->ShowCustomPopUp(PVP_REWARD_POPUP);
}

// ---- Leagues start and end ----

void AsyncController::OnLeaguesCompletedEvent(const Leagues&, const LeagueList& over, const std::string&) {
  for (const League& league : over) Data().AddToCompletedLeagues(league->id);
  Data().UpdatePlayerAttributes();
  const League current = Facade::Instance()->CurrentLeague();
  if (!current || !Ui() || !Ui()->HasOpenScreen()) return;
  for (const League& league : over) {
    if (league->id == current->id && !IsShown(kLeagueList)) {
      Ui()->HideCustomPopUp(Ui()->CurrentPopUpType());
      PopupMessageScreen::ClosePopUpMessage();
      Ui()->ShowScreen(kLeagueList);
    }
    const bool isViewed = m_viewedLeague && m_viewedLeague->id == league->id;
    if (isViewed && Ui()->CurrentPopUpType() == PVP_REWARD_POPUP) Ui()->HideCustomPopUp(PVP_REWARD_POPUP);
  }
}

void AsyncController::OnLeagueStatusChangedEvent(const League& league, Status before, Status now, const std::string&) {
  const bool hasEnded = before == Status::Started && now == Status::Completed;
  if (hasEnded && IsEntered(*league)) {
    // The backend sends no message of its end.
    if (league->IsProcessSkipped(QV_SkipProcessingConfig::eProcessing::completed)) {
      leagueInfoDict.try_emplace(league->id, fmt::format("{};{};", Facade::rewardsTag, league->id));
    }
    return;
  }
  if (Data().LeagueData.Erase(league->id)) Data().UpdatePlayerAttributes();
  const bool hasStarted = before == Status::UpComing && now == Status::Started;
  if (hasStarted) {  // else the list would have it twice
    DropStartedLeagues();
    Data().CheckForNewLeague();
  }
  if (hasStarted || hasEnded) RefreshLeagueList();
  m_mayHaveSuccessor |= hasEnded;
}

/// All players' games see the end of such a league in the same second: each asks at a moment of its own.
void AsyncController::LateUpdate() {
  if (!Facade::IsInitialized() || checkLeagueInfoTimestamp >= Time::Real()) return;
  constexpr int kShortest = 3, kLongest = 14;  // seconds

  checkLeagueInfoTimestamp = Time::Real() + Random::Range(kShortest, kLongest + 1);
  if (std::exchange(m_mayHaveSuccessor, false)) Facade::Instance()->GetRunningLeagues_QV("");
  if (leagueInfoDict.empty()) return;  // the next one has to wait all the same
  const auto next = leagueInfoDict.extract(leagueInfoDict.begin());
  Facade::Instance()->GetLeagueInfo(next.key(), next.mapped());
}
