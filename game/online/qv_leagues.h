#pragma once
#include "game/online/qv_league.h"

namespace QV_Async {

/// All leagues that the player has heard of since he logged in.
class QV_Leagues : public Record<QV_Leagues> {
 public:
  using QV_LeagueStatus = QV_AsyncMultiplayer::QV_LeagueStatus;
  using List = std::vector<SharedLeague>;

  std::string type = "QV_Async.QV_Leagues";
  std::string userName;
  List leagueList;  ///< in the order in which they came
  int count() const { return static_cast<int>(leagueList.size()); }

  /// Adds a league, or takes over what is new about it. Answers its place in the list, or -1 for one without a start or
  /// not for this device.
  int AddLeague(const Fenwright::FNLeague& leg, QV_LeagueStatus legStatus);
  SharedLeague GetLeague(const std::string& leagueId) const;
  SharedLeague GetLeague_wrt_lb_id(const std::string& lb_id) const { return GetLeague(lb_id, leagueList); }
  /// The first one with that leaderboard.
  static SharedLeague GetLeague(const std::string& lbId, const List& list);

  // Those to show. Each is one list, which the next call fills anew.
  const List& RunningLeagues() const;
  const List& UpComingLeagues() const;
  const List& CompletedgLeagues() const;
  /// For the league server: which state of which league the game has.
  const OrderedMap<std::string>& GetLeagueHashCode() const;

  /// So many seconds later.
  void Update(double delta);
  void Clear();
  void Describe(Members& m);

 private:
  const List& Fill(List& view, QV_LeagueStatus status, bool onlyEligible) const;

  Ids m_ids;
  mutable List m_running, m_upcoming, m_completed;
  mutable OrderedMap<std::string> m_hashCodes;
};

/// A league that is over and owes the player a reward for his place.
class QV_LeagueRewardData {
 public:
  std::string userName;
  SharedLeague league;
  std::shared_ptr<QV_GameScore> you;
  bool bIsRewarded = false;

  /// The league's board gets this row when it is newer than its own.
  QV_LeagueRewardData(SharedLeague l, std::shared_ptr<QV_GameScore> y);
};

}  // namespace QV_Async
