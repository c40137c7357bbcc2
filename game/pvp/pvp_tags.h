#pragma once

/// The tags with which the leagues ask the online services, and by which they know the answers.
namespace PVPTags {

inline constexpr char LOGIN[] = "LOGIN";
inline constexpr char CREATE_LOGIN[] = "CREATE_LOGIN";
inline constexpr char ALREADY_LOGGED_IN[] = "ALREADY_LOGGED_IN";
inline constexpr char SEARCH_FB_PROFILE[] = "SEARCH_FB_PROFILE";
inline constexpr char LINK_FB_ACCOUNT[] = "LINK_FB_ACCOUNT";
inline constexpr char LINK_APPLE_ACCOUNT[] = "LINK_APPLE_ACCOUNT";
inline constexpr char GET_PROFILESCORES[] = "GET_PROFILESCORES";
inline constexpr char UPDATE_PROFILESCORES[] = "UPDATE_PROFILESCORES";
inline constexpr char COMBAT_TOKEN_TRANSACTION[] = "COMBAT_TOKEN_TRANSACTION";

inline constexpr char GET_LEAGUES[] = "GET_LEAGUES";
inline constexpr char GET_FUTURE_LEAGUES[] = "GET_FUTURE_LEAGUES";
inline constexpr char GET_COMPLETED_LEAGUES[] = "GET_COMPLETED_LEAGUES";
inline constexpr char GET_MY_INFO_COMPLEATED_LEAGUES[] = "GET_MY_INFO_COMPLEATED_LEAGUES";
inline constexpr char NO_RUNNING_LEAGUES_FOUND[] = "E_NO_LEAGUE_DATA_FOUND";

inline constexpr char POLL_NOTIFICATIONS[] = "POLL_NOTIFICATIONS";
inline constexpr char GET_USERS[] = "GET_USERS";
inline constexpr char GET_SESSIONS[] = "GET_SESSIONS";
inline constexpr char RESULT_SESSION_DATA[] = "RESULT_SESSION_DATA";

inline constexpr char GET_LEADERBOARD[] = "GET_LEADERBOARD";
inline constexpr char GET_MY_GAMESCORE_RUNNUING_LEAGUES[] = "GET_MY_GAMESCORE_RUNNUING_LEAGUES";
inline constexpr char GET_MY_GAMESCORE_COMPLETED_LEAGUES[] = "GET_MY_GAMESCORE_COMPLETED_LEAGUES";
inline constexpr char GET_MY_GAMESCORE_SCORE_SUBMIT[] = "GET_MY_GAMESCORE_SCORE_SUBMIT";

}  // namespace PVPTags
