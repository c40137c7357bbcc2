// The messages that the backend keeps for the player: who has fought against him, which leagues start and end, who
// wants to be his friend or a gift.
#include "game/backend/notifications/notifications.h"

#include "game/backend/fn_manager.h"
#include "game/backend/player/fn_user.h"
#include "game/online/qv_friend_requests.h"
#include "game/online/qv_gift_requests.h"
#include "game/online/qv_gifts.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/online/qv_sessions.h"

using namespace QV_Async;
using Fenwright::FNException;
using Fenwright::FNManager;
using Fenwright::FNMsgType;
using Fenwright::FNNotificationMessage;
using Fenwright::NotificationMessages;

/// What the messages of one answer have brought.
struct QV_AsyncMultiplayer::News {
  // A flag is enough for fights, because TellNews hands out the recent sessions from the player's
  // own collection and not a list of the new ones.
  bool hasFights = false;
  // These hold the objects that StoreLeagues returned, not the data of the message itself.
  Many<QV_League> started, completed, upcoming;
  Many<QV_FriendRequest> friendRequests;
  Many<QV_GiftRequest> giftRequests;
};

// A pollInterval of zero or less keeps the interval that the manager already has. The flag set
// here is also what PollNotificationsOnce asks for, so without a started loop there is no poll out
// of turn.
void QV_AsyncMultiplayer::StartPollingNotifications(int pollInterval, const std::string& tag) {
  if (!isPlayerValid() || !currentPlayerUser) return;
  if (pollInterval > 0) FNManager::instance->notification_poll_interval = pollInterval;
  bPollNotificationsActive = true;
  constexpr bool kOneTime = false;
  FNManager::StartNotificationLoop(currentPlayerUser, kOneTime, tag);
}

// One poll out of turn at a time: s_pollInProgress holds its tag from here until EndPoll clears
// it, after success as well as failure.
void QV_AsyncMultiplayer::PollNotificationsOnce(const std::string& tag) {
  if (s_pollInProgress || !bPollNotificationsActive || !isPlayerValid() || !currentPlayerUser) return;
  if (!InitialCheck(tag)) return;
  // The tag is kept only once InitialCheck has agreed. Kept earlier, a refused request would leave
  // it behind, and with no answer to clear it all later polls would be turned away.
  s_pollInProgress = tag;
  constexpr bool kOneTime = true;
  FNManager::StartNotificationLoop(currentPlayerUser, kOneTime, tag);
}

// s_pollInProgress stays as it is, so EndPoll can still match the answer that is on its way and
// close its request.
void QV_AsyncMultiplayer::StopPollingNotifications() {
  if (!isPlayerValid() || !currentPlayerUser) return;
  bPollNotificationsActive = false;  // a poll out of turn still gets its answer
  FNManager::StopNotificationLoop();
}

void QV_AsyncMultiplayer::PostNotification(const std::string& uName, const std::string& msg, int config, bool bPushOnly,
                                           const OrderedMap<std::string>& customData, const std::string& tag) {
  if (!IsLoginCreated() || uName.empty() || msg.empty() || !InitialCheck(tag)) return;
  // The wish for push only counts just when config isn't -1: with bPushOnly true, a config of 0
  // gives push_only true and a config of -1 gives false.
  FNManager::PostNotification(
      GetUser(QV_Login_Type::UserName, uName),
      {.msg = msg, .custom_data = customData, .push = config, .push_only = bPushOnly && config != -1}, tag);
}

void QV_AsyncMultiplayer::OnPostNotificationSuccess(const std::string& tag) {
  OnSuccess(tag);
  OnPostNotificationSuccessEvent(tag);
}

void QV_AsyncMultiplayer::OnNotificationMsgsReceivedEvent(const NotificationMessages& messages,
                                                          const std::string& tag) {
  Log("OnNotificationMsgsReceivedEvent tag " + tag);
  // The news of the whole answer is gathered first and told afterwards, so three friend requests
  // in one answer make one event with three entries, not three events.
  News news;
  for (const auto& message : messages) {
    Log("msg.type " + NameOf(message->type));
    // A message for another receiver, or one that comes when no player is valid, is logged and
    // then passed over.
    if (isPlayerValid() && message->receiver && IsNamed(*message->receiver, CurrentPlayer->userName)) {
      TakeMessage(*message, news);
    }
  }
  const bool isAskingForLeagues = TellNews(news, tag);
  // EndPoll is true for the poll out of turn, so OnSuccess gets false for that one and true for an
  // answer of the loop.
  OnSuccess(tag, !EndPoll(tag));
  // The exchange sets the flag and gives back its old value, so what follows runs for the first
  // answer only. Without a valid player the condition ends before the exchange, and the flag stays
  // free for a later answer.
  if (!isPlayerValid() || std::exchange(bNotificationPollCalledOnce, true)) return;
  OnNotificationPollCalledOnce();
  // TellNews may have asked for the running leagues already; this asks only if it hasn't, so that
  // the first answer doesn't lead to the same request twice.
  if (!isAskingForLeagues) GetRunningLeagues_QV("");
}

/// Data of another type than the message should have are left alone.
void QV_AsyncMultiplayer::TakeMessage(const FNNotificationMessage& message, News& news) {
  // The caller has to check isPlayerValid for each message before it comes here, since the player
  // is used without another look.
  QV_Player& player = *CurrentPlayer;
  // A message without a sender doesn't count as the player's own.
  const auto isOwn = [&](const Fenwright::SharedUser& sender) { return sender && IsNamed(*sender, player.userName); };
  const auto takeLeague = [&](QV_LeagueStatus status, Many<QV_League>& list) {
    const auto* league = std::get_if<Fenwright::FNLeague>(&message.data);
    if (!league) return;
    // Only what StoreLeagues returns is announced: if it gives back nothing for this league, the
    // list stays as it is.
    for (const SharedLeague& stored : StoreLeagues({*league}, status)) list.push_back(stored);
  };
  const auto* gift = std::get_if<Fenwright::FNGiftRequest>(&message.data);
  const bool isGiftOfOther = gift && !isOwn(gift->sender);
  switch (message.type) {
    case FNMsgType::MSG_TYPE_NEW_COMPLETED_SESSION: {
      const auto* record = std::get_if<Fenwright::FNHistoryRecord>(&message.data);
      // A session that the player already has is dropped here, so a repeated message neither adds
      // it again nor counts as news.
      if (!record || player.sessions->GetSession(record->sess_id)) return;
      Log(fmt::format("record.sess_id {} record.league_id {}", record->sess_id, record->league_id));
      const int place = player.sessions->AddSession(*record, 0);
      // A negative place means that there is no entry to go on with. Otherwise it is an index into
      // sessionList, which is why the cast below is sound.
      if (place < 0) return;
      player.sessions->sessionList[static_cast<size_t>(place)]->LoadOppnPicture();
      news.hasFights = true;
      return;
    }
    case FNMsgType::MSG_TYPE_LEAGUE_STARTED:
      return takeLeague(QV_LeagueStatus::Started, news.started);
    case FNMsgType::MSG_TYPE_LEAGUE_COMPLETED:
      return takeLeague(QV_LeagueStatus::Completed, news.completed);
    case FNMsgType::MSG_TYPE_LEAGUE_UPCOMING:
      return takeLeague(QV_LeagueStatus::UpComing, news.upcoming);
    case FNMsgType::MSG_TYPE_FRIEND_REQUEST: {
      const auto* request = std::get_if<Fenwright::FNFriendRequest>(&message.data);
      if (!request || isOwn(request->sender)) return;
      const int place = player.friendRequests->AddFriendRequest(*request);
      // The event gets the entry from the player's list, not the data of the message, so listeners
      // and list share one object.
      if (place >= 0) news.friendRequests.push_back(player.friendRequests->requestList[static_cast<size_t>(place)]);
      return;
    }
    case FNMsgType::MSG_TYPE_GIFT_REQUEST_RECEIVED: {
      // Requests and replies arrive in the same data type, so the direction has to fit the message
      // type as well.
      if (!isGiftOfOther || gift->dir != Fenwright::FNGiftRequestDirection::GIFT_REQUEST) return;
      const int place = player.giftRequests->AddGiftRequest(*gift);
      if (place >= 0) news.giftRequests.push_back(player.giftRequests->requestList[static_cast<size_t>(place)]);
      return;
    }
    case FNMsgType::MSG_TYPE_GIFT_RECEIVED:
      // A gift goes straight to the player's gifts. News has no place for it, and TellNews raises
      // no event for it.
      if (isGiftOfOther && gift->dir == Fenwright::FNGiftRequestDirection::GIFT_REPLY) player.gifts->AddGift(*gift);
      return;
    default:
      return;
  }
}

/// Answers whether the league server was asked for the leagues that run now. Who hears of one thing may log the player
/// out before the next.
bool QV_AsyncMultiplayer::TellNews(const News& news, const std::string& tag) {
  bool isAskingForLeagues = false;
  const auto askForLeagues = [&] {
    // Started and completed leagues may come in one answer. Both blocks below call this, but only
    // the first call sends a request.
    if (!std::exchange(isAskingForLeagues, true)) GetRunningLeagues_QV("");
  };
  if (news.hasFights && isPlayerValid()) {
    // This own pointer keeps the sessions alive while listeners run, even if one of them logs the
    // player out.
    const std::shared_ptr<QV_Sessions> fights = CurrentPlayer->sessions;
    fights->CheckForRevengeTaken();
    OnGetSessionsSuccessEvent(fights, fights->RecentSessions().value_or(QV_Sessions::List()), tag);
  }
  if (!news.started.empty() && isPlayerValid()) {
    OnLeaguesStartedEvent(One<QV_Leagues>(CurrentPlayer->leagues), news.started, tag);
    askForLeagues();
  }
  if (!news.completed.empty() && isPlayerValid()) {
    OnLeaguesCompletedEvent(One<QV_Leagues>(CurrentPlayer->leagues), news.completed, tag);
    askForLeagues();
    CheckForLeagueRewards({}, false);
  }
  if (!news.upcoming.empty() && isPlayerValid()) {
    // Upcoming leagues are only announced. They don't run yet, so they are no reason to ask for
    // the running ones.
    OnLeaguesUpcomingEvent(One<QV_Leagues>(CurrentPlayer->leagues), news.upcoming, tag);
  }
  if (!news.friendRequests.empty() && isPlayerValid()) {
    OnGetPendingFriendRequestsSuccessEvent(One<QV_FriendRequests>(CurrentPlayer->friendRequests), news.friendRequests,
                                           tag);
  }
  if (!news.giftRequests.empty() && isPlayerValid()) {
    OnGetPendingGiftRequestsSuccessEvent(One<QV_GiftRequests>(CurrentPlayer->giftRequests), news.giftRequests, tag);
  }
  return isAskingForLeagues;
}

void QV_AsyncMultiplayer::OnNotificationReqFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnNotificationReqFailedEvent {} tag {}", exception.what(), tag));
  OnFaliure(exception, tag, !EndPoll(tag));
}

/// Answers whether this was the poll out of turn: only that one counts as a request.
bool QV_AsyncMultiplayer::EndPoll(const std::string& tag) {
  // While a poll with the tag "a" is under way, an answer with the tag "b" gives false and leaves
  // the poll pending.
  if (s_pollInProgress != tag) return false;
  s_pollInProgress.reset();
  return true;
}
