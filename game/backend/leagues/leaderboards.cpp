/*
 * Requests leaderboards and turns the replies into boards of entries. A Page first finds the board
 * in the reply and the name of its scores, the Read functions make entries from its rows, and a
 * BoardFiller collects them. Where FNManager keeps a board, the filler works on a copy and writes
 * it back at the end, so a reply that fails to read leaves the kept board alone. The kept boards
 * are captured when the request is made, so an answer goes to the board that was kept then.
 */
#include "game/backend/leagues/leaderboards.h"

#include "game/backend/fn_manager.h"
#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Leaderboards;

namespace {

const char* NameOf(LBType type) {
  // Indexed by the enum's value, so the order must be that of LBType: LEVEL is 2 and gives
  // "level". A new type needs its name at the same place.
  constexpr const char* kNames[] = {"wins", "played", "level", "win_loss_ratio", "rp", "xp", "hp"};
  return kNames[static_cast<int>(type)];
}

/// The piece of a reply that is a board, and the name that it has there. The scores in its rows have the same name.
struct Page {
  Page(const Reply& reply, std::optional<LBType> type)
      : type(type), field(NameIn(reply)), data(reply[kBoards][field]) {}

  // A list that the reply lacks counts as empty, so the loops over rows need no check.
  std::vector<Reply> List(std::string_view name) const {
    const auto list = data.Find(name);
    return list ? list->List() : std::vector<Reply>();
  }

  // The order of these three matters, as members are initialized in it: NameIn reads the type, and
  // data is looked up by the field.
  std::optional<LBType> type;
  // Refers to a constant name or to a key inside the reply, so it mustn't be used after the reply
  // is gone. BoardFiller makes a string of it for that reason.
  std::string_view field;
  Reply data;

 private:
  static constexpr const char* kBoards = "leaderboards";

  std::string_view NameIn(const Reply& reply) const {
    if (type) return NameOf(*type);
    // Without a type, the first board in the reply is taken and others are ignored.
    const auto& boards = reply[kBoards].Map();
    if (boards.IsEmpty()) throw BadReply("\"leaderboards\" is empty");
    return boards.begin()->first;
  }
};

/// A player's own entry, from an object in which all may be missing.
LBEntry ReadOwn(const SharedUser& user, const std::optional<Reply>& data, std::string_view scoreName) {
  LBEntry entry{.user = user};
  // A player without an entry still gets one with himself in it, rank 0, score 0 and no delta.
  if (!data) return entry;
  if (const auto value = data->Find("rank_global")) entry.rank = static_cast<uint64_t>(value->Int());
  if (const auto value = data->Find("rank_friends")) entry.rank_friends = static_cast<uint64_t>(value->Int());
  if (const auto value = data->Find(scoreName)) entry.score = value->Number();
  if (const auto value = data->Find("global_delta")) entry.pos_delta = value->Int();
  return entry;
}

// Makes a new user for the row, so the entry has one even if the reply tells nothing about him.
// The name of the delta is a parameter because it is "delta" on the general boards and
// "global_delta" among nearby and top entries.
LBEntry ReadRow(const Reply& data, std::string_view field, const char* deltaName) {
  LBEntry entry{.user = std::make_shared<FNUser>()};
  entry.rank = static_cast<uint64_t>(data["rank"].Int());
  entry.score = data[field].Number();
  if (const auto value = data.Find(deltaName)) entry.pos_delta = value->Int();
  const Reply user = data["user"];
  if (user.Map().IsEmpty()) return entry;
  entry.user->update_attribs(user["attribs"]);
  entry.user->update_is_bot(user);
  return entry;
}

LBEntry ReadRowWithScores(const Reply& data, std::string_view field) {
  LBEntry entry = ReadRow(data, field, "delta");
  if (const auto scores = data["user"].Find("profile_scores")) entry.user->profile_scores.set(*scores);
  return entry;
}

/// Friends stand there without an object of their own: what is nothing else is an attribute.
LBEntry ReadFriend(const Reply& data, std::string_view field) {
  LBEntry entry{.user = std::make_shared<FNUser>()};
  entry.rank = static_cast<uint64_t>(data["rank"].Int());
  if (const auto value = data.Find(field)) entry.score = value->Number();
  if (const auto scores = data.Find("profile_scores")) entry.user->profile_scores.set(*scores);
  // A copy, so that erasing doesn't touch the reply. From a row with "rank", "xp" and "name" on
  // the board "xp", just "name" is left as an attribute.
  JsonValue::Map attributes = data.Map();
  for (const std::string_view name : {std::string_view("rank"), std::string_view("profile_scores"), field}) {
    attributes.Erase(name);
  }
  const JsonValue all(std::move(attributes));
  entry.user->update_attribs(Reply(all, "friend"));
  return entry;
}

/// Fills a new board, or the one that a caller keeps for this: rows of the same board are added to those it has.
class BoardFiller {
 public:
  // Decides whether earlier rows stay. If the kept board holds 100 rows of type XP and the page is
  // again XP, new rows follow as the 101st and on; if it is HP, the old ones go first. Rows aren't
  // compared, so fetching the same page twice adds them twice.
  BoardFiller(const SharedLeaderboard& kept, const Page& page, const std::string& lb_id) : m_kept(kept) {
    if (kept) m_board = *kept;
    // Left empty for a board with a type, as the type tells enough; otherwise the field is what
    // tells boards apart.
    const std::string field(page.type ? "" : page.field);
    if (m_board.type != page.type || m_board.field != field) m_board.entries.clear();
    m_board.type = page.type;
    m_board.field = field;
    m_board.lb_id = lb_id;
    if (const auto total = page.data.Find("total_entries")) m_board.total_entries = total->Int();
  }
  // For replies that replace the rows instead of continuing them. The id and the total stay.
  void Restart() { m_board.entries.clear(); }
  void Add(LBEntry entry) { m_board.entries.push_back(std::move(entry)); }
  /// Once the whole reply is read.
  SharedLeaderboard Finish() {
    // Moves the rows out, so a filler can be finished once.
    if (!m_kept) return std::make_shared<FNLeaderboard>(std::move(m_board));
    *m_kept = std::move(m_board);
    // The kept object is overwritten in place, so whoever holds this pointer sees the new rows
    // too.
    return m_kept;
  }

 private:
  SharedLeaderboard m_kept;
  FNLeaderboard m_board;
};

void AddPage(BaseRequest& request, const LBPage& page) {
  if (page.type) request.AddField("type", NameOf(*page.type));
  request.AddField("start", std::to_string(page.start));
  request.AddField("limit", std::to_string(page.limit));
  // An id doesn't suppress the type: if both are set, both are sent.
  if (!page.lb_id.empty()) request.AddField("lb_id", page.lb_id);
  request.AddFields("", page.extra_params);
}

/// A board that has an id is found by its place in the reply.
std::optional<LBType> TypeInReply(const LBPage& page) { return page.lb_id.empty() ? page.type : std::nullopt; }

}  // namespace

void FNManager::FetchGlobalLeaderboards(const LBPage& page, const std::string& TAG) {
  BaseRequest request("leaderboards", {}, TAG);
  AddPage(request, page);
  request.Execute(Hub::OnGlobalLBRetrieved, Hub::OnGlobalLBFailed, [page, kept = global_board](const Reply& reply) {
    // With an id, the type is dropped for reading, even if it was sent, and the board's name comes
    // from the reply.
    const Page read(reply, TypeInReply(page));
    BoardFiller board(kept, read, page.lb_id);
    for (const Reply& row : read.List("all")) board.Add(ReadRowWithScores(row, read.field));
    return board.Finish();
  });
}

void FNManager::FetchUserLeaderboards(const SharedUser& user, const LBPage& page, const std::string& TAG) {
  BaseRequest request("leaderboards/user/{0}/{1}", {user->mode, user->id}, TAG);
  AddPage(request, page);
  request.Execute(Hub::OnUserLBRetrieved, Hub::OnUserLBFailed,
                  [user, page, keptAll = global_board, keptFriends = friends_board](const Reply& reply) {
                    const Page read(reply, TypeInReply(page));
                    BoardFiller all(keptAll, read, page.lb_id), friends(keptFriends, read, page.lb_id);
                    const LBEntry own = ReadOwn(user, read.data.Find("you"), read.field);
                    for (const Reply& row : read.List("global")) all.Add(ReadRowWithScores(row, read.field));
                    for (const Reply& row : read.List("friends")) friends.Add(ReadFriend(row, read.field));
                    // Both boards are finished after the last row is read, so a bad row among the
                    // friends changes neither of them.
                    return std::tuple(own, all.Finish(), friends.Finish());
                  });
}

void FNManager::FetchUserLBEntry(const SharedUser& user, const std::string& lb_id,
                                 const OrderedMap<std::string>& extra_params, const std::string& TAG) {
  BaseRequest request("leaderboards/user/{0}/{1}/{2}/entry", {user->mode, user->id, lb_id}, TAG);
  request.AddFields("", extra_params);
  request.Execute(Hub::OnUserLBEntryRetrieved, Hub::OnUserLBEntryFailed, [user, lb_id](const Reply& reply) {
    const auto total = reply.Find("total_entries");
    // The entry stands alone here, without a board whose name its score could have, hence the
    // fixed "score".
    return std::tuple(ReadOwn(user, reply["you"], "score"), total ? total->Int() : -1, lb_id);
  });
}

void FNManager::FetchUserLBNearbyEntries(const SharedUser& user, const std::string& lb_id, const LBNeighbours& wanted,
                                         const std::string& TAG) {
  BaseRequest request("leaderboards/user/{0}/{1}/{2}/nearby", {user->mode, user->id, lb_id}, TAG);
  request.AddField("limit", std::to_string(wanted.limit));
  request.AddField("top", std::to_string(wanted.top_count));
  // -1 isn't sent, but 0 is: higher_count 0 and lower_count -1 send "higher" as 0 and no "lower".
  if (wanted.higher_count != -1) request.AddField("higher", std::to_string(wanted.higher_count));
  if (wanted.lower_count != -1) request.AddField("lower", std::to_string(wanted.lower_count));
  request.AddFields("", wanted.extra_params);
  request.Execute(Hub::OnUserLBNearbyEntriesRetrieved, Hub::OnUserLBNearbyEntriesFailed,
                  [user, lb_id, keptNear = nearby_board, keptTop = top_board](const Reply& reply) {
                    const Page read(reply, std::nullopt);
                    BoardFiller near(keptNear, read, lb_id), top(keptTop, read, lb_id);
                    // The players around someone are no next page of those fetched before, so the
                    // kept rows are dropped. The same goes for the top.
                    near.Restart();
                    top.Restart();
                    const LBEntry own = ReadOwn(user, read.data.Find("you"), read.field);
                    for (const Reply& row : read.List("global")) near.Add(ReadRow(row, read.field, "global_delta"));
                    for (const Reply& row : read.List("top")) top.Add(ReadRow(row, read.field, "global_delta"));
                    return std::tuple(own, near.Finish(), top.Finish());
                  });
}

// This and the two methods below need a user who is owned by a shared pointer, or
// shared_from_this() throws.
void FNUser::FetchLeaderboards(const LBPage& page, const std::string& TAG) {
  FNManager::FetchUserLeaderboards(shared_from_this(), page, TAG);
}
void FNUser::FetchMyLBEntry(const std::string& lb_id, const std::string& TAG) {
  FNManager::FetchUserLBEntry(shared_from_this(), lb_id, {}, TAG);
}
void FNUser::FetchMyLBNearbyEntries(const std::string& lb_id, const LBNeighbours& wanted, const std::string& TAG) {
  FNManager::FetchUserLBNearbyEntries(shared_from_this(), lb_id, wanted, TAG);
}

}  // namespace Fenwright
