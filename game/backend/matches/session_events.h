#pragma once
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/matches/fn_session.h"

namespace Fenwright::Events {

/// Answers to the operations of `FNSession`. The game hears the last two.
struct Sessions {
  using Failures = std::vector<std::pair<std::string, FNException>>;  // by the match's id

  static inline HubEvent<SharedUser, std::string, SharedSession> OnNewSessionCreated{"OnNewSessionCreated"};
  static inline HubEvent<FNException> OnNewSessionFailed{"OnNewSessionFailed"};
  static inline HubEvent<SharedSession> OnSessionAttribsUpdated{"OnSessionAttribsUpdated"};
  static inline HubEvent<FNException> OnSessionAttribsUpdateFailed{"OnSessionAttribsUpdateFailed"};
  static inline HubEvent<> OnSessionJoined{"OnSessionJoined"};
  static inline HubEvent<FNException> OnSessionJoinFailed{"OnSessionJoinFailed"};
  static inline HubEvent<> OnSessionLeft{"OnSessionLeft"};
  static inline HubEvent<FNException> OnSessionLeaveFailed{"OnSessionLeaveFailed"};
  /// What he did, who plays next, if the backend tells, and what was sent along.
  static inline HubEvent<std::string, SharedUser, FNSession::Fields> OnUserActionSubmitted{"OnUserActionSubmitted"};
  static inline HubEvent<FNException> OnUserActionFailed{"OnUserActionFailed"};
  static inline HubEvent<SharedSession, SharedUser> OnSwitchTurnSuccess{"OnSwitchTurnSuccess"};
  static inline HubEvent<FNException> OnSwitchTurnFailed{"OnSwitchTurnFailed"};
  static inline HubEvent<SharedSession> OnSessionClosed{"OnSessionClosed"};
  static inline HubEvent<FNException> OnSessionCloseFailed{"OnSessionCloseFailed"};
  /// The ids of those that are closed, and why others are not.
  static inline HubEvent<std::vector<std::string>, Failures> OnBulkSessionsClosed{"OnBulkSessionsClosed"};
  static inline HubEvent<FNException> OnBulkSessionsCloseFailed{"OnBulkSessionsCloseFailed"};
  static inline HubEvent<SharedSession, SharedUser> OnNewChallengeSent{"OnNewChallengeSent"};
  static inline HubEvent<FNException> OnNewChallengeFailed{"OnNewChallengeFailed"};
  /// With the result as the backend writes it.
  static inline HubEvent<SharedSession, SharedUser, std::string> OnChallengeReplied{"OnChallengeReplied"};
  static inline HubEvent<FNException> OnChallengeReplyFailed{"OnChallengeReplyFailed"};
  /// The match, who reported it, his result, and whether he called it a reply.
  static inline HubEvent<SharedSession, SharedUser, SessionResult, bool> OnNewCompletedSessionSent{
      "OnNewCompletedSessionSent"};
  static inline HubEvent<FNException> OnNewCompletedSessionFailed{"OnNewCompletedSessionFailed"};
};

}  // namespace Fenwright::Events
