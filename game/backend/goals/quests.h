#pragma once
#include <vector>

#include "engine/core/date_time.h"
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

/// A task that the backend sets to all players for some time.
struct FNQuest {
  std::string id;  ///< 32 hexadecimal digits
  std::string name;
  std::string description;
  std::string image_url;
  std::string quest_type;
  std::string eligibility;
  std::string rewards;
  DateTime start_time, end_time;  ///< by the clock of this device
  std::vector<OrderedMap<std::string>> criteria;
  bool repeatable = false;
  bool deleted = false;

  /// What the reply doesn't name stays as it was. Throws BadReply.
  void update(const Reply& quest_data);
};

/// How far one player has come with a quest.
struct FNUserQuestProgress : std::enable_shared_from_this<FNUserQuestProgress> {
  static constexpr std::array VALID_STATUS_STRS = {"complete", "active", "in_progress", "inactive"};

  SharedUser owner;
  FNQuest quest;
  std::string status;
  OrderedMap<double> progress;
  int64_t completion_count = 0;

  /// The answer brings a record of its own; this one stays as it is.
  void UpdateStatus(const std::string& new_status, const std::string& TAG) const;
  void UpdateProgress(const OrderedMap<double>& new_progress, const std::string& TAG);
  /// Throws BadReply.
  void update(const Reply& quest_data);
};

namespace Events {
struct Quests {
  using Progress = std::shared_ptr<FNUserQuestProgress>;
  static inline HubEvent<std::vector<FNQuest>> OnQuestsListRetrieved{"OnQuestsListRetrieved"};
  static inline HubEvent<FNException> OnQuestsListFailed{"OnQuestsListFailed"};
  static inline HubEvent<std::vector<Progress>> OnUserQuestsListRetrieved{"OnUserQuestsListRetrieved"};
  static inline HubEvent<FNException> OnUserQuestsListFailed{"OnUserQuestsListFailed"};
  static inline HubEvent<Progress> OnUserQuestStatusUpdated{"OnUserQuestStatusUpdated"};
  static inline HubEvent<FNException> OnUserQuestStatusUpdateFailed{"OnUserQuestStatusUpdateFailed"};
  static inline HubEvent<Progress> OnUserQuestProgressUpdated{"OnUserQuestProgressUpdated"};
  static inline HubEvent<FNException> OnUserQuestProgressUpdateFailed{"OnUserQuestProgressUpdateFailed"};
};
}  // namespace Events

}  // namespace Fenwright
