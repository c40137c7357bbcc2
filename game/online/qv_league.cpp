/*
 * Fills a league from the backend's data and runs its clock from UpComing through Started to
 * Completed. CopyFrom takes the times and sorts the configs into typed lists; SetStatus or
 * UpdateStatus then gives it a status, and StartClock fits timeRemaining to that, so it has to
 * come after the status. Update counts down and, below zero, moves the status one step on, which
 * raises an event and may poll for notifications. RefreshTimeRemaining works the time out from the
 * timestamps again.
 */
#include "game/online/qv_league.h"

#include <strings.h>

#include <cmath>

#include "game/online/qv_extern_declarations.h"
#include "game/online/qv_player.h"
#include "game/online/upper_online.h"

namespace QV_Async {

using Processing = QV_SkipProcessingConfig::eProcessing;

SharedLeague QV_League::Create(const Fenwright::FNLeague& l) {
  return l.start_time == DateTime() ? nullptr : MakeFrom<QV_League>(l);
}

void QV_League::CopyFrom(const Fenwright::FNLeague& l) {
  if (l.start_time == DateTime()) return;
  id = l.league_id;
  name = l.name;
  description = l.description;
  startTimeStamp = l.start_time_timestamp;
  endTimeStamp = l.end_time_timestamp;
  timeRemaining = static_cast<double>(l.remaining_time);
  ReadConfigs(l.configs);
}

void QV_League::ReadConfigs(const std::vector<Fenwright::FNLeagueConfig>& configs) {
  // The reading below appends, so without clearing, each refresh of a league would list its
  // entries twice.
  leaderboardConfigs.clear();
  rewardConfigs.clear();
  eligiblityConfigs.clear();
  customConfigs.clear();
  platformConfigs.clear();
  if (skipProcessingConfig) skipProcessingConfig->Clear();

  // The steps that are left out come first: they change how the others are read.
  const auto isOfType = [](const char* type) {
    return [type](const Fenwright::FNLeagueConfig& c) { return strcasecmp(c.config_type.c_str(), type) == 0; };
  };
  const auto skipped = std::ranges::find_if(configs, isOfType("skip_processing"));
  // Only the first config of this type counts, and of that only its first entry. When there is
  // none, an object from before stays, but cleared.
  if (skipped != configs.end() && !skipped->config_data.empty()) {
    skipProcessingConfig = QV_SkipProcessingConfig::Create(skipped->config_data.front());
  }

  const auto read = [&]<class Config>(const char* type, std::vector<std::shared_ptr<Config>>& list) {
    for (const Fenwright::FNLeagueConfig& config : configs) {
      if (!isOfType(type)(config)) continue;
      for (const JsonValue& entry : config.config_data) {
        // Several configs of one type are joined in their order. Entries that give no record are
        // left out, so the lists hold no null and the loops over them needn't check.
        if (auto record = Config::Create(entry)) list.push_back(std::move(record));
      }
    }
  };
  read("leaderboards", leaderboardConfigs);
  read("rewards", rewardConfigs);
  read("eligibility", eligiblityConfigs);
  read("custom", customConfigs);
  read("platform", platformConfigs);

  if (IsProcessSkipped(Processing::completed)) {
    for (const auto& board : leaderboardConfigs) board->you.reset();
  }
  // A refresh can set this but not take it back; Clear does that.
  bIsCrossPlatform |= std::ranges::any_of(platformConfigs, [](const auto& p) { return p->IsCrossPlatform(); });
}

void QV_League::SetStatus(QV_LeagueStatus status) {
  // The new status is stored before the event goes out, so a listener that asks Status() gets the
  // new one. The first status after None raises no event.
  const QV_LeagueStatus old = std::exchange(m_status, status);
  if (old == status || old == QV_LeagueStatus::None) return;
  // shared_from_this needs a league that a shared_ptr already owns. The listener may clear this
  // very league before the call returns.
  QV_AsyncMultiplayer::OnLeagueStatusChangedEvent(shared_from_this(), old, status, "");
}

void QV_League::UpdateStatus() {
  // A status that is already set stays. A time of 0 fits none of the cases below and leaves it at
  // None.
  if (m_status != QV_LeagueStatus::None) return;
  if (timeRemaining == -2) {
    CountDownTo(startTimeStamp);
    m_status = QV_LeagueStatus::UpComing;
  } else if (timeRemaining == -1) {
    m_status = QV_LeagueStatus::Completed;
  } else if (timeRemaining > 0) {
    m_status = QV_LeagueStatus::Started;
  }
}

bool QV_League::IsInHouse() const {
  return Category == QV_AsyncMultiplayer::QV_LeagueCategory::inhouse || id.starts_with("QV");
}

bool QV_League::IsValidLeague() const {
  const std::shared_ptr<QV_Player>& player = QV_AsyncMultiplayer::CurrentPlayer;
  // Without a player or login this is empty and matches no platform, as those without a device are
  // ruled out below. Then only a cross-platform entry makes the league valid, and a league without
  // platform configs never is.
  const std::string ownDevice = player && player->login ? player->login->device : "";
  return std::ranges::any_of(platformConfigs, [&](const auto& platform) {
    const std::string &game = platform->game_id, &on = platform->device;
    QV_ExternDeclarations::NativeLog(fmt::format("{}game_id {} device {} IsCrossPlatform {}",
                                                 QV_AsyncMultiplayer::log_prefix, game, on,
                                                 platform->IsCrossPlatform() ? "True" : "False"));
    const bool isForThis = !game.empty() && !on.empty() && game == QV_ServerLayer::Instance().QV_GameID &&
                           strcasecmp(on.c_str(), ownDevice.c_str()) == 0;
    return platform->IsCrossPlatform() || isForThis;
  });
}

bool QV_League::IsProcessSkipped(Processing process) const {
  return skipProcessingConfig && skipProcessingConfig->IsSkipped(process);
}

std::string QV_League::TimeRemainingStr() const {
  if (timeRemaining <= -1) return "";
  // Rounded to milliseconds first: 59.9996 becomes 60 and reads "00D : 00H : 01M : 00S".
  const TimeSpan left = TimeSpan::Seconds(std::round(timeRemaining * 1000) / 1000);
  return fmt::format("{:02}D : {:02}H : {:02}M : {:02}S", left.Days(), left.Hours(), left.Minutes(), left.Seconds());
}

void QV_League::CountDownTo(int64_t timestamp) {
  const int64_t left = timestamp - QV_AsyncMultiplayer::TimeInSeconds();
  // A timestamp of 1000 at the time 940 gives 60 + 30 = 90 seconds. One that has been reached gets
  // no offset and gives 0 or less, so that Update soon moves the league on.
  timeRemaining = static_cast<double>(left >= 1 ? left + TimeOffset : left);
}

void QV_League::calculateTimeRemaining() {
  // For an end that is past, or 0, the time from the backend stays.
  if (endTimeStamp - QV_AsyncMultiplayer::TimeInSeconds() >= 1) CountDownTo(endTimeStamp);
}

void QV_League::StartClock() {
  if (m_status == QV_LeagueStatus::Started) {
    // 50 seconds from the backend become 80. If the end is known and still ahead, the next call
    // replaces this sum, so the offset isn't counted twice. Without such an end, each further call
    // would add another 30.
    if (timeRemaining > 0) timeRemaining += TimeOffset;
    calculateTimeRemaining();
  } else if (m_status == QV_LeagueStatus::UpComing && timeRemaining < 0) {
    // Only a negative time, such as the -1 or -2 of a league without a known one, is worked out
    // here; one from the backend is kept as it is.
    CountDownTo(startTimeStamp);
  }
}

void QV_League::RefreshTimeRemaining() {
  if (m_status == QV_LeagueStatus::UpComing) {
    CountDownTo(startTimeStamp);
  } else if (m_status == QV_LeagueStatus::Started && endTimeStamp == 0) {
    // Together with an end of 0 this is what IsEndless asks for.
    timeRemaining = 0;
  } else if (m_status == QV_LeagueStatus::Started) {
    CountDownTo(endTimeStamp);
  }
}

void QV_League::Update(double delta) {
  const bool hasStarted = m_status == QV_LeagueStatus::Started;
  if (!hasStarted && m_status != QV_LeagueStatus::UpComing) return;
  // An endless league stays at 0; counting on would complete it at the first step.
  if (hasStarted && endTimeStamp == 0) return;
  timeRemaining -= delta;
  if (timeRemaining >= 0) return;

  timeRemaining = 0;
  // Done before SetStatus so that listeners already see the time until the end. With a start at
  // 1000 and an end at 4600, the start is counted down to 1030; then 3570 + 30 = 3600 seconds
  // remain, up to 4630.
  if (!hasStarted && endTimeStamp != 0) CountDownTo(endTimeStamp);
  // One call moves the status a single step, however large delta is. An end that has passed as
  // well leaves a negative time, and the next call completes the league.
  const QV_LeagueStatus next = hasStarted ? QV_LeagueStatus::Completed : QV_LeagueStatus::Started;
  SetStatus(next);
  if (m_status != next) return;  // who heard of it has logged the player out
  if (!IsProcessSkipped(hasStarted ? Processing::completed : Processing::started)) UpperOnline::PollNotificationsOnce();
}

void QV_League::Clear() {
  eligiblityConfigs.clear();
  skipProcessingConfig.reset();
  rewardConfigs.clear();
  customConfigs.clear();
  leaderboardConfigs.clear();
  platformConfigs.clear();
  type_id.clear();
  // Set directly, so no event is raised. An Update that is waiting for its listeners sees by this
  // that the league was cleared.
  m_status = QV_LeagueStatus::None;
  // Not 0, which would stand for a league without end.
  startTimeStamp = endTimeStamp = -1;
  timeRemaining = -1;
  bIsEligible = bIsCrossPlatform = false;
}

void QV_League::Describe(Members& m) {
  m("type", type)("id", id)("userName", userName)("type_id", type_id)("game_id", game_id)("device", device);
  m("bIsEligible", bIsEligible)("bIsCrossPlatform", bIsCrossPlatform)("Status", m_status)("Category", Category);
  m("LeagueHashCode", LeagueHashCode)("startTimeStamp", startTimeStamp)("endTimeStamp", endTimeStamp);
  m("timeRemaining", timeRemaining)("name", name)("description", description);
  m("eligiblityConfigs", eligiblityConfigs)("skipProcessingConfig", skipProcessingConfig);
  m("rewardConfigs", rewardConfigs)("customConfigs", customConfigs)("leaderboardConfigs", leaderboardConfigs);
  m("platformConfigs", platformConfigs);
  m.ReadOnly("IsInHouse", [&] { return IsInHouse(); }).ReadOnly("IsEndless", [&] { return IsEndless(); });
  m.ReadOnly("TimeRemainingStr", [&] { return TimeRemainingStr(); });
}

}  // namespace QV_Async
