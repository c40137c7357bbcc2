#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/plugins/inbox/reward.h"
#include "game/state/purse/reward_box.h"

/// Where the button of a message or of the news leads.
NAMED_ENUM(UIFeedNavigation, NONE, EVENTS, PVP_MODE, STORE_GOLD, STORE_SILVER, STORE_FEATURED)

/// A message of the inbox as its screen shows it: what the service or the game wrote into the record's data, taken
/// apart. It lives in a shared pointer.
class InboxMessage {
 public:
  explicit InboxMessage(std::shared_ptr<QVPlugins::InboxSystem::Reward> rwd);

  const std::shared_ptr<QVPlugins::InboxSystem::Reward> m_RefRewardMsg;
  bool m_bIsRewardMessage = false;
  std::vector<RewardItem> m_RewardItem;
  bool m_bIsTimerActive = false;  ///< the time left is shown
  std::string m_URL;
  std::string m_URLText;  ///< no link without it
  UIFeedNavigation navigate = UIFeedNavigation::NONE;
  std::string m_buttonName;
  std::string m_productId;  ///< of the store
  bool m_showPopup = false;

  /// Seconds until it expires, by the inbox's clock; 0 when it has, and when it never does.
  int64_t ElapseTime() const;
  /// There is something to claim.
  bool RewardValid() const;

  // ---- Its rewards as text, also in the tables of events: "Parts;kordath;HEAD;GOLD;;1" ----
  /// Nothing, with a line in the log, for a broken one.
  static std::optional<RewardItem> GetRewardItem(const std::string& rewardItemstring);
  static std::string Write(const RewardItem& item);

  // ---- For trying the inbox out ----
  static void PushMessage(const std::string& description);
  static void PushReward(const std::string& name, const std::string& description);

 private:
  void ReadList(const std::string& data);

  int64_t m_ExpiryTimeStampInSecs = 0;
};

/// What the player does with a message. Its row and its panel tell, the inbox's screen acts; the message lives on while
/// they do.
namespace InboxEvents {

using MessageEvent = Event<const std::shared_ptr<InboxMessage>&>;
inline MessageEvent OnInboxReadEvent;     ///< its row was tapped
inline MessageEvent OnInboxCollectEvent;  ///< claims what is in it
inline MessageEvent OnInboxDeleteEvent;
inline MessageEvent OnInboxURLClick;
inline MessageEvent OnInboxNavigateEvent;  ///< goes to its place in the game
/// Its time is over; comes each second while it is shown.
inline MessageEvent OnInboxExpireEvent;
inline Event<> OnBadgeRefresh;

}  // namespace InboxEvents

namespace Globals {

// The game's own messages; the badges count them.
void PushRewardToInBox(eRewardType rewardType, const std::string& item, int qty, const std::string& rwdName,
                       const std::string& rwdDiscription);
/// Analytics hear of `source` when the player claims it: his texts are in his language.
void PushRewardToInBox(const std::string& name, const std::string& description,
                       const std::vector<RewardItem>& rewardItems, const std::string& source = {});

}  // namespace Globals
