// Watches the player's leagues while he is elsewhere in the game, from the menu's first start on. What it hears stands
// in `PvPData` when he comes to the scene of the leagues, where `AsyncController` takes over.
#include "game/menu/upper_menu.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/pvp_data.h"

using namespace QV_Async;
using Facade = QV_AsyncMultiplayer;
using Status = Facade::QV_LeagueStatus;

namespace {

PvPData& Data() { return PvPData::Instance(); }

/// Of the events that the scene's own controller hears too.
class AsyncMultiplayerObserver {
 public:
  static void Init() { static AsyncMultiplayerObserver s_observer; }

 private:
  AsyncMultiplayerObserver() {
    Facade::OnLeagueStatusChangedEvent.Add(this, &AsyncMultiplayerObserver::OnLeagueStatusChangedEvent);
    Facade::OnCanProcessLeagueRewards.Add(this, &AsyncMultiplayerObserver::OnCanProcessLeagueRewards);
    Facade::OnGetLeagueInfoSuccessEvent.Add(this, &AsyncMultiplayerObserver::OnGetLeagueInfoSuccessEvent);
    Facade::OnGetMyGameScoreSuccessEvent.Add(this, &AsyncMultiplayerObserver::OnGetMyGameScoreSuccessEvent);
  }

  void OnLeagueStatusChangedEvent(const SharedLeague& league, Status before, Status now, const std::string&) {
    const bool hasEnded = before == Status::Started && now == Status::Completed;
    const bool isSkipped = league->IsProcessSkipped(QV_SkipProcessingConfig::eProcessing::completed);
    if (!Data().bIsAsyncControllerOn && hasEnded && isSkipped) Data().bProcessRewards = true;
  }

  /// They stay unpaid, and come again with the next search.
  void OnCanProcessLeagueRewards(const Facade::Many<QV_LeagueRewardData>&) {
    if (!Data().bIsAsyncControllerOn) Data().bProcessRewards = true;
  }

  void OnGetLeagueInfoSuccessEvent(const SharedLeague& league, const std::string&) {
    const bool isOver = league->Status() == Status::Completed;
    if (Data().bIsAsyncControllerOn || !isOver || Data().HasCompletedLeagueInfo(league->id)) return;
    Data().CompletedLeagueInfo.push_back(league);
  }

  void OnGetMyGameScoreSuccessEvent(const std::shared_ptr<QV_GameScore>& row, const std::string&) {
    if (Data().bIsAsyncControllerOn || !row) return;
    const SharedLeague league = Facade::CurrentPlayer->leagues->GetLeague_wrt_lb_id(row->id);
    if (league) Data().TakeNewerScore(league->id, row);
  }
};

const bool s_isWatching = (UpperMenu::OnStarted.Add(&AsyncMultiplayerObserver::Init), true);

}  // namespace
