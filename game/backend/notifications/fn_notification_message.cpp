/*
 * Turns one JSON notification into an FNNotificationMessage. FNNotificationMessage::Read creates
 * the message and hands it to a MessageReader, which looks up the lower-cased "msg" word in
 * kKinds, sets the type and runs the reader of that kind. Typed content goes to data, players to
 * users and other fields to custom_attrs. A reader that returns false, or a kind without one,
 * falls through to the generic "event" and "custom" parts. The readers write straight into the
 * message, so an exception part-way ends the reading but keeps what was filled before.
 */
#include "game/backend/notifications/fn_notification_message.h"

#include "engine/core/text.h"
#include "game/backend/framework/guid.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

namespace {

using enum FNMsgType;

/// Both values of {"you": ..., "oppn": ...}.
struct Sides {
  explicit Sides(const Reply& data) : you(data["you"].Number()), oppn(data["oppn"].Number()) {}
  double you, oppn;
};

JsonValue MapOf(JsonValue you, JsonValue oppn) {
  JsonValue::Map map;
  map["you"] = std::move(you);
  map["oppn"] = std::move(oppn);
  return map;
}

/// "mode", "id" and "profile_scores"; all else is an attribute. None when this can't be read.
SharedUser ReadSender(const Reply& data) {
  // The three names are erased from a copy, so the message's own JSON keeps them. This runs ahead
  // of the try: a BadReply thrown here goes on to the caller instead of becoming a null user.
  JsonValue::Map attributes = data.Map();
  for (const char* name : {"mode", "id", "profile_scores"}) attributes.Erase(name);
  try {
    const auto user = std::make_shared<FNUser>(data["mode"].Text(), data["id"].Text());
    if (const auto scores = data.Find("profile_scores")) user->profile_scores.set(*scores);
    const JsonValue all(std::move(attributes));
    user->update_attribs(Reply(all, "sender"));
    return user;
  } catch (const BadReply&) {
    // The caller decides what null means: Sender refuses it, while ReadCustom, ReadHistory and
    // ReadMembership leave it as a null entry in users.
    return nullptr;
  }
}

// Gives back what GuidDigits makes of the text, not the text as it was sent.
std::string ReadGuid(const Reply& value) {
  const auto digits = GuidDigits(value.Text());
  if (!digits) throw BadReply(fmt::format("\"{}\" is no id", value.Text()));
  return *digits;
}

/// Reads one message. What throws leaves it as far as it is filled.
class MessageReader {
 public:
  MessageReader(FNNotificationMessage& message, const Reply& raw) : m(message), m_raw(raw) {}

  void Read();

 private:
  /// `read` tells whether the message holds nothing else.
  struct Kind {
    // Has to be lower case in the table, since Read lowers the incoming word before it compares.
    std::string_view word;
    FNMsgType type;
    // Null for a kind that has no reader of its own and needs just the generic parts.
    bool (MessageReader::*read)() = nullptr;
  };
  static const Kind kKinds[];

  // A name may come once in a message, across all the parts that are read. If a closed session has
  // "time" in its event and again in "custom", the second one throws and the fields after it are
  // not read.
  void Add(std::string_view name, JsonValue value) {
    if (m.custom_attrs.Has(name)) throw BadReply(fmt::format("\"{}\" is there twice", name));
    m.custom_attrs[name] = std::move(value);
  }
  const SharedUser& AddUser(std::string_view name, SharedUser user) {
    if (m.users.Has(name)) throw BadReply(fmt::format("\"{}\" is there twice", name));
    return m.users[name] = std::move(user);
  }

  // Reached when "msg" has left the type at MSG_TYPE_NONE, so that the event's own "type" has to
  // tell the kind. A type that isn't listed changes nothing, and Read still goes on to "custom".
  void ReadEvent(const Reply& event) {
    const std::string type = ToLower(event["type"].Text());
    if (type == "session_closed") {
      m.type = MSG_TYPE_SESSION_CLOSED;
      ReadClosed(event);
    } else if (type == "timer") {
      ReadTimer(event);
    } else if (type == "achievements_completed") {
      ReadAchievements(event);
    } else if (type == "league_started" || type == "upcoming_league" || type == "league_completed") {
      ReadLeague(event);
    } else if (type == "gift_requested") {
      m.type = MSG_TYPE_GIFT_REQUEST_RECEIVED;
      ReadGift(event["event"], FNGiftRequestDirection::GIFT_REQUEST);
    } else if (type == "gift_received") {
      m.type = MSG_TYPE_GIFT_RECEIVED;
      ReadGift(event["event"], FNGiftRequestDirection::GIFT_REPLY);
    }
  }

  void ReadCustom(const Reply& custom) {
    for (const auto& [key, value] : custom.Map()) {
      const std::string name = ToLower(key);
      // Both names end up as "oppn", so a message with the two of them throws at the second.
      if (name == "from" || name == "from_user") {
        AddUser("oppn", ReadSender(Reply(value, key)));
      } else {
        Add(key, value);
      }
    }
  }

  // ---- Fights and matches ----

  /// Who sent it, of whom a match needs more than nothing.
  SharedUser Sender(const Reply& custom) {
    // The entry is stored before it is checked: a sender that can't be read still leaves a null
    // "oppn" in users.
    const SharedUser& sender = AddUser("oppn", ReadSender(custom["from"]));
    if (!sender) throw BadReply("the sender can't be read");
    return sender;
  }
  void AddStates(const Reply& value) { Add("states", MapOf(value["you"].Text(), value["oppn"].Text())); }
  // The attributes get whole numbers, cut towards zero, while the caller gets the exact ones: for
  // 12.7 against 9.2, "sess_scores" holds 12 and 9, and ReadChallenge puts 12.7 and 9.2 into the
  // session.
  Sides AddSessionScores(const Reply& value) {
    const Sides scores(value);
    Add("sess_scores", MapOf(static_cast<int64_t>(scores.you), static_cast<int64_t>(scores.oppn)));
    return scores;
  }

  // Reads a new challenge as well as the answer to one, told apart by the type that Read has set
  // before the call. Without "custom" it returns false, and no session is made.
  bool ReadChallenge() {
    const auto custom = m_raw.Find("custom");
    if (!custom) return false;
    const bool isReply = m.type == MSG_TYPE_CHALLENGE_REPLY;
    const auto session = std::make_shared<FNSession>("", m.receiver);
    const SharedUser sender = Sender(*custom);
    // A reply answers a match that the receiver began; a new challenge was begun by its sender.
    session->current_initiator = isReply ? m.receiver : sender;
    session->Enter(m.receiver, "");
    session->Enter(sender, "");
    // Stored before the fields are read. The pointer is shared, so what the loop fills in shows in
    // the message, and a field that throws leaves the session with what came before it.
    m.data = session;
    if (isReply) {
      // The result is told from the receiver's side, so the sender gets the opposite one.
      const SessionResult result = ResultNamed(ToLower((*custom)["result"].Text()));
      session->round_scores[m.receiver].result = result;
      session->round_scores[sender].result = Opposite(result);
    }
    for (const auto& [key, json] : custom->Map()) {
      const Reply value(json, key);
      const std::string name = ToLower(key);
      // Sender has filed it under users already; without this line the last branch would add it to
      // the attributes too.
      if (name == "from") continue;
      if (name == "sess_scores") {
        const Sides scores = AddSessionScores(value);
        session->session_scores[m.receiver].score = static_cast<float>(scores.you);
        session->session_scores[sender].score = static_cast<float>(scores.oppn);
      } else if (name == "time_str") {
        if (!isReply) session->start_time = value.Text();
      } else if (name == "sessid") {
        Add(name, value.Text());
        session->sess_id = value.Text();
      } else if (name == "timestamp") {
        // A reply's are in milliseconds.
        Add(name, isReply ? value.Int() * 1000 : value.Int());
        if (!isReply) session->start_time_timestamp = static_cast<uint64_t>(value.Int());
      } else if (name == "states") {
        AddStates(value);
        session->users[m.receiver] = value["you"].Text();
        session->users[sender] = value["oppn"].Text();
      } else if (name == "score") {
        // A single number here, the sender's own score, unlike the pair that ReadHistory finds
        // under the same name.
        Add(name, value.Number());
        session->round_scores[sender].score = static_cast<float>(value.Number());
      } else {
        Add(key, json);
      }
    }
    return true;
  }

  bool ReadHistory() {
    const auto custom = m_raw.Find("custom");
    if (!custom) return false;
    // The record lies inside the variant by value, and the reference below points into it.
    // Assigning m.data again within this method would leave that reference dangling.
    m.data = FNHistoryRecord{.owner = m.receiver};
    auto& record = std::get<FNHistoryRecord>(m.data);
    // The sender counts as opponent and as creator, and may be null here, as this doesn't go
    // through Sender.
    record.oppn = record.creator = AddUser("oppn", ReadSender((*custom)["from"]));
    record.result = (*custom)["result"].Text();
    for (const auto& [key, json] : custom->Map()) {
      const Reply value(json, key);
      const std::string name = ToLower(key);
      if (name == "from") continue;
      if (name == "league_id") {
        record.league_id = value.AnyText();
        Add(name, record.league_id);
      } else if (name == "sess_scores") {
        AddSessionScores(value);
      } else if (name == "time_str") {
        record.start_time = record.end_time = value.UtcTime();
      } else if (name == "sessid") {
        record.sess_id = value.Text();
        Add(name, record.sess_id);
      } else if (name == "timestamp") {
        record.start_time_timestamp = record.end_time_timestamp = static_cast<uint64_t>(value.Int());
        Add(name, value.Int());
      } else if (name == "states") {
        AddStates(value);
      } else if (name == "score") {
        const Sides scores(value);
        // Unlike the session scores, these keep their fractions in the attributes.
        Add(name, MapOf(scores.you, scores.oppn));
        record.my_score = scores.you;
        record.oppn_score = scores.oppn;
      } else {
        // Other names keep the spelling they came with; the result is filed in lower case, so it
        // can be looked up under one name.
        Add(name == "result" ? name : key, json);
      }
    }
    return true;
  }

  // Returns false so that Read goes on to "custom". The event isn't read a second time, because
  // the type is no longer MSG_TYPE_NONE.
  bool ReadClosed() {
    ReadClosed(m_raw["event"]);
    return false;
  }
  void ReadClosed(const Reply& event) {
    const auto inner = event.Find("event");
    // The details come either one level down, in an inner "event", or flat in this one. The flat
    // form must hold "by_user" or "sessid" to be taken for a closed match.
    const Reply closed = inner ? *inner : event;
    if (!inner && !event.Find("by_user") && !event.Find("sessid")) throw BadReply("it doesn't tell which match");
    const auto session = std::make_shared<FNSession>(closed["sessid"].Text());
    session->end_time = closed["time_str"].TextOrNull();
    session->end_time_timestamp = static_cast<uint64_t>(closed["time"].Int());
    m.data = session;
    for (const auto& [key, json] : closed.Map()) {
      if (ToLower(key) != "by_user") {
        Add(key, json);
        continue;
      }
      // This player is built from attributes alone, without the mode and id that ReadSender asks
      // for.
      const auto user = std::make_shared<FNUser>();
      user->update_attribs(Reply(json, key));
      session->user = AddUser("by_user", user);
    }
  }

  bool ReadMembership() {
    const Reply custom = m_raw["custom"];
    // Checked before anything is added, so a message without its match leaves no attributes
    // behind. The id itself isn't put into data: the loop files it under custom_attrs as "sessid".
    if (!custom.Map().Has("sessid")) throw BadReply("it doesn't tell which match");
    for (const auto& [key, json] : custom.Map()) {
      if (ToLower(key) == "user") {
        AddUser("user", ReadSender(Reply(json, key)));
      } else {
        Add(key, json);
      }
    }
    return true;
  }

  // ---- Timers, achievements, leagues ----

  bool ReadTimer() {
    ReadTimer(m_raw["event"]);
    return true;
  }
  void ReadTimer(const Reply& event) {
    const Reply timer = event["event"];
    // All four fields are read before the first change to the message, so a failure in one of them
    // leaves neither a type nor half a timer.
    const std::string& id = timer["timer_id"].Text();
    const std::string& status = timer["status"].Text();
    const int64_t time = timer["at_time"].Int();
    const std::string& type = timer["timer_type"].Text();
    // The comparison ignores case, but "status" is added below as it was sent. Any other status
    // leaves the type as it was.
    if (ToLower(status) == "cancelled") m.type = MSG_TYPE_TIMER_CANCELLED;
    if (ToLower(status) == "completed") m.type = MSG_TYPE_TIMER_COMPLETED;
    Add("timer_id", id);
    Add("status", status);
    Add("timestamp", time);
    Add("timer_type", type);
  }

  bool ReadAchievements() {
    ReadAchievements(m_raw["event"]);
    return true;
  }
  void ReadAchievements(const Reply& event) {
    // Repeats what kKinds has set when "msg" named the kind, but is needed when ReadEvent calls
    // this with the type still at MSG_TYPE_NONE.
    m.type = MSG_TYPE_ACHIEVEMENT_COMPLETED;
    const Reply reached = event["event"];
    for (const Reply& goal : reached["goals"].List()) {
      // Goals with the same achievement id gather in one list, in the order they came.
      m.goals[goal["achievement_id"].Text()].push_back(Achievements::Goal::Create(goal));
    }
  }

  void ReadLeague(const Reply& event) {
    const std::string& type = event["type"].Text();
    if (type == "league_completed") m.type = MSG_TYPE_LEAGUE_COMPLETED;
    if (type == "upcoming_league") m.type = MSG_TYPE_LEAGUE_UPCOMING;
    if (type == "league_started") m.type = MSG_TYPE_LEAGUE_STARTED;
    const Reply told = event["event"];
    if (const auto data = told.Find("league")) {
      FNLeague league;
      league.Update(*data);
      m.data = std::move(league);
    }
    // This takes in "league" too, so its JSON stays among the attributes beside the FNLeague in
    // data.
    for (const auto& [key, json] : told.Map()) Add(key, json);
  }

  // ---- Friends, gifts, groups ----

  bool ReadFriendRequest() {
    // Without a sender this returns false, and Read files whatever "custom" holds as attributes.
    const auto custom = m_raw.Find("custom");
    const auto from = custom ? custom->Find("from") : std::nullopt;
    if (!from) return false;
    const auto sender = std::make_shared<FNUser>();
    sender->update_attribs(*from);
    // Has to follow update_attribs, since the identity is taken from the attributes set there.
    sender->TakeIdentityFromAttributes();
    m.data = FNFriendRequest{.req_id = (*custom)["req_id"].Text(), .sender = sender, .expiry = {}};
    return true;
  }

  void ReadGift(const Reply& gift, FNGiftRequestDirection direction) {
    const Reply from = gift["from"];
    FNGiftRequest request{.sender = std::make_shared<FNUser>(from["mode"].Text(), from["id"].Text()),
                          .request_id = gift["req_id"].Text(),
                          .dir = direction,
                          .items = {}};
    request.sender->update_attribs(from["attribs"]);
    if (const auto items = gift.Find("extra")) {
      for (const Reply& item : items->List()) request.items.push_back(FNGiftItem::Read(item));
    }
    // A gift that has arrived is marked with -1 and any expiry time sent along is ignored. A
    // request takes its time from the reply, or keeps the default if there is none.
    if (direction == FNGiftRequestDirection::GIFT_REPLY) {
      request.expiry_timestamp = -1;
    } else if (const auto expiry = gift.Find("expiry_time")) {
      request.expiry_timestamp = (*expiry)["timestamp"].Int();
    }
    // Stored as the last step, so a gift that fails part-way leaves data empty, though ReadEvent
    // has set the type by then.
    m.data = std::move(request);
  }

  template <class Group>
  static std::shared_ptr<Group> ReadGroup(const Reply& data) {
    const auto group = std::make_shared<Group>();
    group->update(data);
    return group;
  }

  bool ReadGroupInvite() {
    const Reply custom = m_raw["custom"], data = custom["invite"];
    // Both the id and the sent time are required; the expiry time below is optional.
    Groups::FNGroupInvite invite{.id = ReadGuid(data["id"]), .sent_time = data["sent_time"].UtcTime()};
    if (const auto time = data.Find("expiry_time")) invite.expiry_time = time->UtcTime();
    const std::string word = ToLower(m_raw["msg"].Text());
    if (word == "clan_invite") invite.group = ReadGroup<Groups::FNClan>(custom["clan"]);
    if (word == "faction_invite") invite.group = ReadGroup<Groups::FNFaction>(custom["faction"]);
    m.data = std::move(invite);
    return true;
  }

  /// The answer to a player who wants to join.
  bool ReadMembershipAnswer() {
    const Reply custom = m_raw["custom"];
    const std::string word = ToLower(m_raw["msg"].Text());
    // The start of the word picks the type of group and the field it is read from. Whether the
    // answer was yes or no is told by m.type alone, which kKinds has set.
    if (word.starts_with("clan")) m.data = ReadGroup<Groups::FNClan>(custom["clan"]);
    if (word.starts_with("faction")) m.data = ReadGroup<Groups::FNFaction>(custom["faction"]);
    return true;
  }

  FNNotificationMessage& m;
  Reply m_raw;
};

// Some readers have an overload that takes the event; the type of Kind::read picks the one without
// parameters. The timer starts as MSG_TYPE_NONE because its status decides the type.
constexpr MessageReader::Kind MessageReader::kKinds[] = {
    {"session_closed", MSG_TYPE_SESSION_CLOSED, &MessageReader::ReadClosed},
    {"session_joined", MSG_TYPE_USER_JOINED_SESSION, &MessageReader::ReadMembership},
    {"session_left", MSG_TYPE_USER_LEFT_SESSION, &MessageReader::ReadMembership},
    {"user_action", MSG_TYPE_USER_ACTION},
    {"new_challenge", MSG_TYPE_NEW_CHALLENGE, &MessageReader::ReadChallenge},
    {"challenge_reply", MSG_TYPE_CHALLENGE_REPLY, &MessageReader::ReadChallenge},
    {"new_completed_session", MSG_TYPE_NEW_COMPLETED_SESSION, &MessageReader::ReadHistory},
    {"new_completed_challenge", MSG_TYPE_NEW_COMPLETED_SESSION, &MessageReader::ReadHistory},
    {"timer", MSG_TYPE_NONE, &MessageReader::ReadTimer},
    {"achievements_completed", MSG_TYPE_ACHIEVEMENT_COMPLETED, &MessageReader::ReadAchievements},
    {"friend_request", MSG_TYPE_FRIEND_REQUEST, &MessageReader::ReadFriendRequest},
    {"clan_invite", MSG_TYPE_GROUP_INVITE, &MessageReader::ReadGroupInvite},
    {"team_invite", MSG_TYPE_GROUP_INVITE, &MessageReader::ReadGroupInvite},
    {"faction_invite", MSG_TYPE_GROUP_INVITE, &MessageReader::ReadGroupInvite},
    {"clan_membership_accepted", MSG_TYPE_GROUP_MEMB_REQ_ACCEPTED, &MessageReader::ReadMembershipAnswer},
    {"team_membership_accepted", MSG_TYPE_GROUP_MEMB_REQ_ACCEPTED, &MessageReader::ReadMembershipAnswer},
    {"faction_membership_accepted", MSG_TYPE_GROUP_MEMB_REQ_ACCEPTED, &MessageReader::ReadMembershipAnswer},
    {"clan_membership_rejected", MSG_TYPE_GROUP_MEMB_REQ_REJECTED, &MessageReader::ReadMembershipAnswer},
    {"team_membership_rejected", MSG_TYPE_GROUP_MEMB_REQ_REJECTED, &MessageReader::ReadMembershipAnswer},
    {"faction_membership_rejected", MSG_TYPE_GROUP_MEMB_REQ_REJECTED, &MessageReader::ReadMembershipAnswer},
    {"test_msg", MSG_TYPE_TEST},
};

void MessageReader::Read() {
  // A "msg" that is absent or no text becomes an empty word, which matches no entry, so the
  // message is read by its generic parts.
  const std::string* word = m_raw.Json()["msg"].AsText();
  const auto kind = std::ranges::find(kKinds, word ? ToLower(*word) : "", &Kind::word);
  bool isFinished = false;
  if (kind != std::end(kKinds)) {
    // Set before the reader runs, because ReadChallenge looks at it and ReadTimer may replace it.
    m.type = kind->type;
    if (kind->read) isFinished = (this->*kind->read)();
  }
  if (isFinished) return;
  if (const auto event = m_raw.Find("event"); event && m.type == MSG_TYPE_NONE) ReadEvent(*event);
  if (const auto custom = m_raw.Find("custom")) ReadCustom(*custom);
}

}  // namespace

std::shared_ptr<FNNotificationMessage> FNNotificationMessage::Read(const Reply& raw, const SharedUser& receiver) {
  const auto message = std::make_shared<FNNotificationMessage>();
  // Receiver and raw JSON are set ahead of the reading: the readers use m.receiver, and both are
  // there even when the rest fails.
  message->receiver = receiver;
  message->raw_msg = raw.Json();
  try {
    MessageReader(*message, raw).Read();
  } catch (const std::exception& error) {
    LogError("A notification can't be read: {}", error.what());
    LogError("NOTIFICATION DATA: {}", raw.Json().ToJson());
  }
  // Done after the try, so the record also gets the attributes of a message that broke off
  // half-way. It is a copy: later changes to custom_attrs don't reach it.
  if (auto* record = std::get_if<FNHistoryRecord>(&message->data)) record->oppn_custom_data = message->custom_attrs;
  return message;
}

}  // namespace Fenwright
