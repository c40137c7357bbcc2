#pragma once
#include "game/backend/leagues/fn_league.h"
#include "game/online/league_configs.h"

namespace QV_Async {

/// A league in which players fight each other for some time, with its clock: it starts and ends by itself.
class QV_League : public TaggedRecord<QV_League>, public std::enable_shared_from_this<QV_League> {
 public:
  using QV_LeagueStatus = QV_AsyncMultiplayer::QV_LeagueStatus;
  static constexpr const char* kType = "QV_Async.QV_League";
  /// Seconds that the game lets a league run on, so that the backend has ended it before the game asks.
  static constexpr int64_t TimeOffset = 30;

  std::string type = kType;
  std::string id;
  std::string userName;
  std::string type_id;  ///< of all leagues that follow each other
  std::optional<std::string> game_id, device;
  bool bIsEligible = false;  ///< the league server has listed it for this player
  bool bIsCrossPlatform = false;
  QV_AsyncMultiplayer::QV_LeagueCategory Category = QV_AsyncMultiplayer::QV_LeagueCategory::fn;
  std::string LeagueHashCode;                      ///< by which the league server knows what the game has
  int64_t startTimeStamp = -1, endTimeStamp = -1;  ///< seconds since 1970; 0 for a league without end
  /// Seconds until it starts or, once it has, ends. -1: it is over, or the backend told no time; -2: it is to come, and
  /// the time isn't worked out yet.
  double timeRemaining = -1;
  std::string name, description;

  std::vector<std::shared_ptr<QV_EligiblityConfig>> eligiblityConfigs;
  std::shared_ptr<QV_SkipProcessingConfig> skipProcessingConfig;
  std::vector<std::shared_ptr<QV_RewardConfig>> rewardConfigs;
  std::vector<std::shared_ptr<QV_CustomConfig>> customConfigs;
  std::vector<std::shared_ptr<QV_LeaderboardConfig>> leaderboardConfigs;
  std::vector<std::shared_ptr<QV_PlatformConfig>> platformConfigs;

  using TaggedRecord::Create;
  /// Null for a league without a start.
  static std::shared_ptr<QV_League> Create(const Fenwright::FNLeague& l);
  void CopyFrom(const Fenwright::FNLeague& l);

  QV_LeagueStatus Status() const { return m_status; }
  /// Tells the game when it had another one before.
  void SetStatus(QV_LeagueStatus status);
  /// By the time that came with a league which was asked for by its id.
  void UpdateStatus();

  bool IsInHouse() const;
  bool IsEndless() const { return endTimeStamp == 0 && timeRemaining == 0; }
  /// It can be played on this device, with this edition of the game.
  bool IsValidLeague() const;
  bool IsProcessSkipped(QV_SkipProcessingConfig::eProcessing process) const;
  /// "01D : 02H : 03M : 04S", or empty.
  std::string TimeRemainingStr() const;

  /// Works out the time after the backend's clock was set anew.
  void RefreshTimeRemaining();
  /// The time of a league that has just come from the backend.
  void StartClock();
  /// So many seconds later.
  void Update(double delta);
  /// Names and id stay.
  void Clear();

  void Describe(Members& m);

 private:
  void calculateTimeRemaining();
  void CountDownTo(int64_t timestamp);
  void ReadConfigs(const std::vector<Fenwright::FNLeagueConfig>& configs);

  QV_LeagueStatus m_status{};
};

using SharedLeague = std::shared_ptr<QV_League>;

}  // namespace QV_Async
