// The maker's social server: who plays the game, how well, and what friends ask each other for. The game names players
// by their ids on the social network, on which everybody here is everybody's friend. Those of
// content/services/people.txt are there from the start, and send what they are asked for at once.
#include <fmt/format.h>
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/content/content_files.h"
#include "engine/content/text_lines.h"
#include "engine/storage/database.h"
#include "services/backend/owners.h"
#include "services/queued_transaction.h"
#include "services/request_json.h"
#include "services/service.h"
#include "services/service_content.h"

using nlohmann::json;

namespace {

void SetScore(Database& database, const std::string& person, const std::string& type, int64_t score) {
  database.Run("INSERT INTO social_scores VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET score = excluded.score", person,
               type, score);
}

void EnterPeople(Database& database) {
  constexpr const char* kPeople = "services/people.txt";
  ReadLines({kPeople, ContentFiles::Read(kPeople).value_or("")}, [&database](const std::string& line) {
    Words words(line);
    const std::string id = words.Next("an id"), firstName = words.Next("a first name"),
                      lastName = words.Next("a last name");
    words.Next("an e-mail address");
    const std::string robot = words.Next("a robot");
    if (words.IsEmpty()) return;  // the player: the game enters him
    database.Run("INSERT OR IGNORE INTO social_people VALUES (?, ?, ?, ?, 0)", id, firstName, lastName,
                 PictureAddress("byor/legend_thumbnails/" + robot));
    for (const char* type : {"PlayerLevel", "RobotsOwned", "PrizeMoneyEarned"}) {
      SetScore(database, id, type, static_cast<int64_t>(words.Number(type)));
    }
  });
}

void MakeTables(Database& database) {
  for (const char* statement :
       {"CREATE TABLE IF NOT EXISTS social_people (id TEXT PRIMARY KEY, first_name TEXT, last_name TEXT, picture TEXT, "
        "seen INTEGER)",  // 0: he has never played here
        "CREATE TABLE IF NOT EXISTS social_scores (person TEXT, type TEXT, score INTEGER, PRIMARY KEY (person, type))",
        "CREATE TABLE IF NOT EXISTS social_feeds (person TEXT PRIMARY KEY, message TEXT)",
        "CREATE TABLE IF NOT EXISTS social_tickets (sender TEXT, receiver TEXT, type TEXT, status TEXT, "
        "PRIMARY KEY (sender, receiver, type))"}) {
    database.Run(statement);
  }
}

/// Of all rows: each is an object with these members, in the order of the columns.
json ListOf(Rows rows, std::initializer_list<const char*> members) {
  json list = json::array();
  while (rows.Next()) {
    json element;
    int column = -1;
    for (const char* member : members) {
      ++column;
      rows.IsInt(column) ? element[member] = rows.Int(column) : element[member] = rows.Text(column);
    }
    list.push_back(std::move(element));
  }
  return list;
}

// ---- People ----

json EnterPlayer(Database& database, const json& question) {
  const std::string id = question.at("FacebookId");
  database.Run("INSERT OR REPLACE INTO social_people VALUES (?, ?, ?, ?, unixepoch())", id,
               question.at("FirstName").get<std::string>(), question.at("LastName").get<std::string>(),
               question.at("PicUrl").get<std::string>());
  return ListOf(database.Query("SELECT id, first_name, last_name, picture FROM social_people WHERE id != ?", id),
                {"FacebookId", "FirstName", "LastName", "PicUrl"});
}

/// Up to here JSON knows each whole number.
constexpr int64_t kHighestScore = int64_t{1} << 53;

json TakeScore(Database& database, const json& question) {
  SetScore(database, question.at("FacebookId"), question.at("ScoreType"),
           WholeNumber(question.at("Score"), 0, kHighestScore));
  return "OK";
}

json TakeFeed(Database& database, const json& question) {
  database.Run("INSERT OR REPLACE INTO social_feeds VALUES (?, ?)", question.at("FacebookId").get<std::string>(),
               question.at("Message").get<std::string>());
  return "OK";
}

// ---- What the game asks of some people ----

/// `query` goes on with " IN " and their ids; it may have a value of its own as "?2".
template <class... Values>
Rows Ask(Database& database, const json& question, std::string_view query, std::string_view rest = {},
         const Values&... values) {
  return database.Query(fmt::format("{} IN (SELECT value ->> 'FacebookId' FROM json_each(?1)) {}", query, rest),
                        question.at("Ids").dump(), values...);
}

json FindPlayers(Database& database, const json& question) {
  return ListOf(Ask(database, question, "SELECT id FROM social_people WHERE id"), {"FacebookId"});
}
json Scores(Database& database, const json& question) {
  return ListOf(Ask(database, question, "SELECT person, score FROM social_scores WHERE person",
                    "AND type = ?2 ORDER BY score DESC", question.at("ScoreType").get<std::string>()),
                {"FacebookId", "Score"});
}
json Feeds(Database& database, const json& question) {
  return ListOf(Ask(database, question, "SELECT person, message FROM social_feeds WHERE person"),
                {"FacebookId", "Message"});
}
json FindInactive(Database& database, const json& question) {
  const int64_t hours = WholeNumber(ReadRequest(question.at("InactiveTime").get<std::string>()), 0, kHighestScore);
  return ListOf(
      Ask(database, question, "SELECT id FROM social_people WHERE id", "AND seen < unixepoch() - ?2 * 3600", hours),
      {"FacebookId"});
}

// ---- Tickets: what friends ask each other for ----

json TakeRequest(Database& database, const json& question) {
  for (const json& friendOfHis : question.at("To")) {
    database.Run(
        "INSERT OR REPLACE INTO social_tickets SELECT ?1, id, ?2, iif(seen = 0, 'ACCEPTED', 'PENDING') "
        "FROM social_people WHERE id = ?3",
        question.at("From").get<std::string>(), question.at("Type").get<std::string>(),
        friendOfHis.at("FacebookId").get<std::string>());
  }
  return "OK";
}

/// For each ticket under "Data", with its sender, receiver and type.
json ForTickets(Database& database, const json& question, std::string_view statement) {
  for (const json& ticket : question.at("Data")) {
    database.Run(statement, ticket.at("From").get<std::string>(), ticket.at("To").get<std::string>(),
                 ticket.at("Type").get<std::string>());
  }
  return "OK";
}
json TakeAnswers(Database& database, const json& question) {
  return ForTickets(database, question,
                    "UPDATE social_tickets SET status = 'ACCEPTED' WHERE sender = ? AND receiver = ? AND type = ?");
}
json ForgetTickets(Database& database, const json& question) {
  return ForTickets(database, question, "DELETE FROM social_tickets WHERE sender = ? AND receiver = ? AND type = ?");
}

/// What others ask of him, and what he was given of the kinds that he names.
json Tickets(Database& database, const json& question) {
  return ListOf(
      database.Query(
          "SELECT sender, a.first_name, a.last_name, a.picture, receiver, b.first_name, b.last_name, b.picture, type, "
          "status FROM social_tickets JOIN social_people a ON a.id = sender JOIN social_people b ON b.id = receiver "
          "WHERE (receiver = ?1 AND status = 'PENDING') OR (sender = ?1 AND status = 'ACCEPTED' "
          "AND type IN (SELECT value ->> 'Type' FROM json_each(?2)))",
          question.at("FacebookId").get<std::string>(), question.at("AcceptStatusType").dump()),
      {"From", "FromFirstName", "FromLastName", "FromPicUrl", "To", "ToFirstName", "ToLastName", "ToPicUrl", "Type",
       "Status"});
}
json CountTickets(Database& database, const json& question) { return Tickets(database, question).size(); }

json Invitations(Database& database, const json& question) {
  return ListOf(database.Query("SELECT sender, receiver, type, status FROM social_tickets "
                               "WHERE type = 'freerobot' AND ? IN (sender, receiver)",
                               question.at("FacebookId").get<std::string>()),
                {"From", "To", "Type", "Status"});
}

struct Route {
  const char* name;
  json (*answer)(Database&, const json& question);
  const char* asker = nullptr;  ///< the member that names him; null: anybody may ask
  bool isOfTickets = false;     ///< each ticket under "Data" has that member, not the question
};
constexpr Route kRoutes[] = {
    {"submitUserInfo", &EnterPlayer, "FacebookId"},
    {"submitUserInfoEx", &EnterPlayer, "FacebookId"},
    {"submitData", &TakeScore, "FacebookId"},
    {"submitFeed", &TakeFeed, "FacebookId"},
    {"getFriend", &FindPlayers},
    {"getData", &Scores},
    {"getFeed", &Feeds},
    {"getInactiveFriends", &FindInactive},
    {"sendTicketRequest", &TakeRequest, "From"},
    {"sendTicketResponse", &TakeAnswers, "To", true},
    {"sendTicketAck", &ForgetTickets, "From", true},
    {"getTicket", &Tickets, "FacebookId"},
    {"getTicketEx", &Tickets, "FacebookId"},
    {"getTicketCount", &CountTickets, "FacebookId"},
    {"getInviteTicket", &Invitations, "FacebookId"},
};

/// Ids are no secret: friends know them.
void CheckAsker(const Route& route, const json& question, const std::string& socialKey) {
  if (!route.asker) return;
  const std::string person = Owners::PersonOf(socialKey);
  for (const json& named : route.isOfTickets ? question.at("Data") : json::array({question})) {
    if (person.empty() || named.at(route.asker) != person) throw BadRequest("this isn't the person who asks");
  }
}

const Service s_social([](const ServiceHost& host) {
  {
    Database database(host.databaseFile);
    MakeTables(database);
    EnterPeople(database);
  }
  for (const Route& route : kRoutes) {
    host.http.Post(fmt::format("/Facebook/{}.php", route.name),
                   [file = host.databaseFile, &route](const httplib::Request& request, httplib::Response& response) {
                     const json question = ReadRequest(request.body);
                     CheckAsker(route, question, request.get_header_value("X-Social-Key"));
                     Database database(file);
                     QueuedTransaction transaction(database);
                     const json status = route.answer(database, question);
                     transaction.Commit();
                     response.set_content(json{{"Status", status}}.dump(), "application/json");
                   });
  }
});

}  // namespace
