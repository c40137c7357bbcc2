#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/ordered_map.h"
#include "game/backend/shared_user.h"

class JsonValue;

namespace Fenwright {

enum class LobbyFilter;
struct Activity;
struct FNLeaderboard;
struct FNQuest;
struct FNUserQuestProgress;
struct LBNeighbours;
struct LBPage;
struct Notification;
struct RandomSearch;

enum class ENVIRONMENT { SANDBOX, PRODUCTION };

enum class FNRuntimePlatform { GOOGLE_ANDROID, AMAZON_ANDROID, IOS, WIN_PHONE_8_0, WIN_PHONE_8_1, WIN_STORE_APPS_8_1 };

/// The root of the client of the backend: how to reach it, who is logged in, and the component on which all requests
/// run. The facade makes the one manager on an object of its own, sets it up before its first frame, and it outlives
/// all scenes. The calls that belong to no player start here; each is defined by its service.
class FNManager : public Component {
 public:
  /// Empty until there is one.
  static inline Ref<FNManager> instance;
  /// The player who logged in last.
  static inline SharedUser User;

  /// How replies write a date and time, and paths an id: 32 hexadecimal digits without hyphens.
  static constexpr const char* DEFAULT_DATE_FORMAT = "yyyy-MM-dd HH:mm:ss zzz";
  static constexpr const char* GUID_FORMAT_STRING = "N";

  /// A caller who keeps a board here gets the rows of its next replies into it.
  static inline std::shared_ptr<FNLeaderboard> global_board, friends_board, nearby_board, top_board;

  // What the facade sets.
  std::string app_id;
  std::string secret_key;
  std::string device_key;  ///< shows the backend that a player is at home on this device; never to be logged
  FNRuntimePlatform runtimePlatform = FNRuntimePlatform::GOOGLE_ANDROID;
  ENVIRONMENT env = ENVIRONMENT::SANDBOX;
  bool debug_output = false;            ///< logs each request
  int notification_poll_interval = 30;  ///< seconds
  int notification_msg_limit = 100;     ///< messages in one poll

  /// The address of the manager's environment.
  static const std::string& baseUrl();
  /// What the backend calls the platform when a device is registered for push messages.
  static const char* platformToString(FNRuntimePlatform platform);
  static std::string GetDeviceUniqueID();

  // ---- Calls, each answered by the events of its service, see `Events`. Those about one player are the same as the
  // operations of `FNUser` ----
  static void SearchProfiles(const OrderedMap<std::string>& queries, const std::string& TAG);

  static void FetchAppState(const SharedUser& user, const std::string& version,
                            const std::optional<std::vector<std::string>>& keys, const std::string& TAG);
  static void UpdateAppState(const SharedUser& user, const OrderedMap<std::string>& states, const std::string& version,
                             const std::string& TAG);
  static void ListAppStateKeys(const SharedUser& user, const std::string& version, const std::string& TAG);

  static void FindOpponents(const SharedUser& user, LobbyFilter filter, float delta, int start, int limit,
                            const std::string& TAG);
  static void FindRandomOpponents(const SharedUser& user, const RandomSearch& search, const std::string& TAG);

  static void FetchGlobalLeaderboards(const LBPage& page, const std::string& TAG);
  static void FetchUserLeaderboards(const SharedUser& user, const LBPage& page, const std::string& TAG);
  static void FetchUserLBEntry(const SharedUser& user, const std::string& lb_id,
                               const OrderedMap<std::string>& extra_params, const std::string& TAG);
  static void FetchUserLBNearbyEntries(const SharedUser& user, const std::string& lb_id, const LBNeighbours& wanted,
                                       const std::string& TAG);

  static void FetchRunningLeagues(const SharedUser& user, const std::string& TAG);
  static void FetchFutureLeagues(const SharedUser& user, unsigned start, unsigned limit, const std::string& TAG);
  static void FetchLeagueDetails(const std::string& league_id, const std::string& TAG);

  static void FetchAllAchievements(const std::string& TAG);
  static void FetchUserAchievements(const SharedUser& user, const std::string& TAG);

  /// All, or only those that are deleted, or aren't.
  static void FetchAllQuests(std::optional<bool> deleted, const std::string& TAG);
  /// Those of one of the statuses of `FNUserQuestProgress`, or "all".
  static void FetchUserQuests(const SharedUser& owner, const std::string& quest_status, const std::string& TAG);
  static void UpdateUserQuestStatus(const SharedUser& owner, const FNQuest& quest, const std::string& new_status,
                                    const std::string& TAG);
  static void UpdateUserQuestStatus(const FNUserQuestProgress& map, const std::string& new_status,
                                    const std::string& TAG);
  /// Changes this record when the answer is there.
  static void UpdateUserQuestProgress(const std::shared_ptr<FNUserQuestProgress>& map,
                                      const OrderedMap<double>& new_progress, const std::string& TAG);

  static void FetchAppActivityFeed(unsigned start, unsigned limit, const std::string& TAG);
  static void FetchUserActivityInbox(const SharedUser& user, unsigned start, unsigned limit, const std::string& TAG);
  static void FetchUserActivityOutbox(const SharedUser& user, unsigned start, unsigned limit, const std::string& TAG);
  /// For the eyes of everybody when no scopes are given.
  static void PostActivity(const SharedUser& user, const Activity& activity, const std::string& TAG);

  /// Asks for the player's messages, at once and then again and again. Each start begins another loop, also while one
  /// runs; all of them ask for this player now.
  static void StartNotificationLoop(const SharedUser& user, bool onetime, const std::string& TAG);
  /// Ends all loops when their next poll is due.
  static void StopNotificationLoop();
  static void RegisterDeviceForPushNotifications(const SharedUser& user, const std::string& device_token,
                                                 const std::string& TAG);
  static void UnregisterDeviceFromPushNotifications(const SharedUser& user, const std::string& TAG);
  static void PostNotification(const SharedUser& receiver, const Notification& notification, const std::string& TAG);
  static void PostNotification(const std::string& mode, const std::string& uid, const Notification& notification,
                               const std::string& TAG);

  void Created() override;
  void Start() override;
};

}  // namespace Fenwright
