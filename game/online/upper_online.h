#pragma once
#include "game/online/qv_async_multiplayer.h"

namespace QV_Async {
class QV_User;
}

/// What the online records ask the backend for. Who sends these calls puts its own answers here before `main`, as
/// game/state/upper_game.h tells; without them the records change on this device alone. Main thread only.
namespace UpperOnline {

/// Sends the player's game data.
inline void (*UpdateGameData)(const std::string& tag) = [](const std::string&) {};
/// Sends the map of the leagues that he fights in.
inline void (*UpdateExistingLeagues)(const std::string& tag) = [](const std::string&) {};
/// Asks for another player's level, wins and the like.
inline void (*GetProfileScores)(const std::shared_ptr<QV_Async::QV_User>& user, const std::string& tag) =
    [](const std::shared_ptr<QV_Async::QV_User>&, const std::string&) {};
/// Asks for a page of the player's friends.
inline void (*GetFriendList)(QV_AsyncMultiplayer::QV_Friend_Status filter, int start, int limit,
                             const std::string& tag) = [](QV_AsyncMultiplayer::QV_Friend_Status, int, int,
                                                          const std::string&) {};
/// Asks for a page of the requests for gifts that the player has got.
inline void (*GetPendingGiftRequests)(int start, int limit, const std::string& tag) = [](int, int, const std::string&) {
};
/// Asks for the player's messages, out of turn.
inline void (*PollNotificationsOnce)() = [] {};

}  // namespace UpperOnline
