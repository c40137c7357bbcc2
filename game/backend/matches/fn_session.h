#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/backend/framework/reply.h"
#include "game/backend/matches/player_table.h"

namespace Fenwright {

enum class SessionResult { WIN, LOSS, TIE };

/// "win", as it is sent.
const char* NameOf(SessionResult result);
/// What `name` means, in exactly this spelling; all that is neither "win" nor "loss" is a tie.
SessionResult ResultNamed(std::string_view name);
/// The same match as the other player sees it.
SessionResult Opposite(SessionResult result);

struct SessionScore {
  std::weak_ptr<FNUser> user;
  int32_t xp = 0, rp = 0, hp = 0;
  float score = 0;
};

struct RoundScore {
  std::weak_ptr<FNUser> user;
  bool creator = false;  ///< he began the round
  int32_t xp = 0, hp = 0, rp = 0;
  float score = 0;
  SessionResult result = SessionResult::TIE;
  OrderedMap<std::string> extra;  ///< whatever the game has sent along
};

/// A match between players as the backend knows it: one that they play in turns, a challenge, or a fight that is over
/// and is reported whole. The game needs only the last, `NewCompletedSession`.
///
/// Operations with a TAG ask the backend and answer with `Events::Sessions`; they are in session_calls.cpp.
class FNSession : public std::enable_shared_from_this<FNSession> {
 public:
  using Fields = OrderedMap<std::string>;

  /// `user` is the player from whose side the match is seen.
  explicit FNSession(std::string sess_id, const SharedUser& user = nullptr);

  std::weak_ptr<FNUser> user;
  std::string sess_id;
  std::string start_time, end_time;  ///< as the backend writes them
  uint64_t start_time_timestamp = 0, end_time_timestamp = 0;
  bool has_rounds = false;
  bool is_turn_based = true;
  PlayerTable<std::string> users;  ///< with the state of each: "play", "waiting", ...
  Fields attribs;
  JsonValue sess_attribs;  ///< a map, or null
  PlayerTable<SessionScore> session_scores;
  PlayerTable<RoundScore> round_scores;
  std::weak_ptr<FNUser> current_initiator;  ///< who began the round
  std::string league_id;

  // What it knows of a player, whom it may hold as another object; nothing when he doesn't play here.
  const std::string* getStateForUser(const FNUser& player) const;
  SessionScore* getSessScoreForUser(const FNUser& player);
  RoundScore* getRoundScoreForUser(const FNUser& player);
  /// The first player whom these attributes may describe: no name, device or account differs.
  SharedUser find_user_with_attribs(const Fields& attrs) const;
  /// By his mode and id.
  SharedUser find_user_with_id(const FNUser& player) const;

  /// Takes over what a reply tells of the match. Throws BadReply, and then nothing has changed.
  void update(const Reply& data);
  /// Gives a player his state, his scores and their owner.
  void Enter(const SharedUser& player, const std::string& state);
  /// Whoever had to play now waits, and this one plays.
  void PassTurnTo(const FNUser& next);

  // ---- Fights that are over ----
  struct Completed {
    SharedUser sender, oppn;
    double my_score = 0, oppn_score = 0;
    SessionResult result = SessionResult::TIE;  ///< of the sender
    std::string league_id = {};
    bool is_reply = false;
    Fields custom_attribs = {};
    bool generate_notification = false;  ///< tells the opponent
  };
  static void NewCompletedSession(const Completed& fight, const std::string& TAG);

  // ---- Matches in turns ----
  static void Create(const SharedUser& owner, const Fields& sess_attrs, bool turn_based, bool auto_switch_turn,
                     const std::string& league_id, const std::string& TAG);
  void UpdateAttribs(const SharedUser& sender, const Fields& attribs, bool send_notification, const std::string& TAG);
  void JoinSession(const SharedUser& user, const std::string& TAG);
  void LeaveSession(const SharedUser& user, const std::string& TAG);
  struct Action {
    std::string action;
    Fields custom_data = {};
    std::optional<double> score = {};
    std::optional<std::string> result = {};
    bool switch_turn = false;
    bool send_notification = false;
  };
  void PostAction(const SharedUser& user, const Action& action, const std::string& TAG);
  /// Without `next` the backend chooses.
  void SwitchTurn(const SharedUser& user, const SharedUser& next, const std::string& TAG);
  void Close(const SharedUser& user, const std::string& TAG);
  static void BulkClose(const SharedUser& user, const std::vector<std::string>& sess_ids, const std::string& TAG);

  // ---- Challenges ----
  static void NewChallenge(const SharedUser& sender, const SharedUser& oppn, float score, const Fields& custom_attribs,
                           bool generate_notification, const std::string& TAG);
  void ReplyChallenge(const SharedUser& oppn, float score, const Fields& custom_attribs, bool generate_notification,
                      const std::string& TAG);

 private:
  void Take(const Reply& data);
  void TakeUsers(const Reply& list);
  void TakeSessionScores(const Reply& list);
  void TakeRoundScores(const Reply& list);
  SharedUser KnownAs(const SharedUser& player) const;
};

using SharedSession = std::shared_ptr<FNSession>;

}  // namespace Fenwright
