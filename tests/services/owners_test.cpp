// Who may do what with a player: every copy of the game knows the secret of the calls and the names of all players.
#include "services/backend/owners.h"

#include <gtest/gtest.h>

#include "engine/net/http.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/sha1.h"
#include "engine/storage/sha256.h"
#include "generated/shared_key.h"
#include "services/backend/players.h"
#include "services/server.h"

namespace {

struct Sender {
  std::string device, person;
};
const Sender kAnn = {"key of ann's phone", ""}, kEve = {"key of eve's phone", "13"}, kNobody;

class OwnersTest : public testing::Test {
 protected:
  OwnersTest() {
    for (const auto& [name, sender] : {std::pair("ann", kAnn), {"eve", kEve}}) {
      const HttpFields device = {{"attrib:device_id", "d1"}, {"attrib:qv_device_id", "d1"}};  // as the game sends it
      EXPECT_EQ(Call(sender, true, fmt::format("profile/username/{}/new", name), device), 0);
    }
    Call(kAnn, true, "profile/username/ann", {{"attrib:email", "ann@mail"}});
  }
  static std::string SocialKey(const std::string& person) { return person + "." + Sha256Of(person + SharedKey); }
  /// The code of the error, or 0. The whole reply is in `reply`.
  int Call(const Sender& sender, bool isPost, const std::string& path, HttpFields fields = {}) {
    fields.emplace_back("secret_key", BackendSecret);
    HttpRequest request = FormRequest(server.Address() + "/v1/app/1/" + path, fields);
    if (!isPost) {
      request.url += "?" + request.body;
      request.method = HttpMethod::Get;
    }
    if (!sender.device.empty()) request.headers.emplace_back("Authorization", "Bearer " + sender.device);
    if (!sender.person.empty()) request.headers.emplace_back("X-Social-Key", SocialKey(sender.person));
    const HttpResponse answer = SendAndWait(request);
    reply = BackendJson::parse(answer.body, nullptr, false);
    return reply.contains("error") ? reply["error"]["code"].get<int>() : answer.IsSuccess() ? 0 : answer.status;
  }

  Server server{DataFolder()};
  Database database{DataFolder() / "services.db"};
  BackendJson reply;
};

TEST_F(OwnersTest, NobodyActsForSomebodyElse) {
  const std::string save = R"([{"key":"coins","value":"9"}])";
  const struct {
    bool isPost;
    const char* path;
    HttpFields fields = {};
  } cases[] = {
      {false, "profile/username/ann/login"},
      {true, "profile/username/ann", {{"attrib:username", "stolen"}}},
      {true,
       "storage/username/ann/latest",
       {{"states", save}, {"checksum", Sha1Of(save)}, {"checksum_method", "sha1"}}},
      {false, "storage/username/ann/latest"},
      {false, "storage/username/ann/latest/keys"},
      {true, "scores/profile/username/ann/set", {{"level", "99"}}},
      {true, "session/username/ann/new_completed", {{"oppn:mode", "username"}, {"oppn:id", "eve"}, {"result", "loss"}}},
      {false, "profile/username/ann/history"},
      {false, "notifications/username/ann"},
      {false, "social/graph/username/ann"},
      {true, "social/graph/username/ann/friend_requests", {{"friends", R"([{"mode":"username","id":"eve"}])"}}},
      {false, "social/graph/username/ann/friend_requests"},
      {true, "social/graph/username/ann/friend_requests/reply", {{"req_id", "1"}, {"reply", "accept"}}},
      {false, "profile/username/ann/logout"}};
  for (const auto& [isPost, path, fields] : cases) {
    for (const Sender& sender : {kEve, kNobody}) EXPECT_EQ(Call(sender, isPost, path, fields), -10003) << path;
  }
  for (const auto& [isPost, path, fields] : cases) {
    if (!std::string_view(path).ends_with("reply") && fields != cases[1].fields) {
      EXPECT_EQ(Call(kAnn, isPost, path, fields), 0) << path << reply;
    }
  }
  // Others may know how good she is, but not how to find her.
  EXPECT_EQ(Call(kEve, false, "profile/username/ann"), 0);
  EXPECT_EQ(reply["attribs"], BackendJson({{"username", "ann"}, {"email", "ann"}}));
  Call(kAnn, false, "profile/username/ann");
  EXPECT_EQ(reply["attribs"]["device_id"], "d1");
  // Eve says that she plays on the same device.
  Call(kAnn, true, "profile/search", {{"query", "device_id=d1"}});
  EXPECT_EQ(reply["count"], 1) << reply;
  EXPECT_EQ(reply["profiles"][0]["attribs"]["username"], "ann");
}

/// When the answer to the first call got lost, the game sends it again.
TEST_F(OwnersTest, WhoIsMadeTwiceKeepsHisName) {
  EXPECT_EQ(Call(kEve, true, "profile/username/ann/new"), -10004);
  EXPECT_EQ(Call(kNobody, true, "profile/username/ann/new"), -10004);
  Players::SetAttribute(database, Players::Add(database, 1), "username", "old");
  EXPECT_EQ(Call(kAnn, true, "profile/username/old/new"), -10004) << "he has no device yet";
  EXPECT_EQ(Call(kAnn, true, "profile/username/ann/new"), 0);
  EXPECT_EQ(Call(kAnn, false, "profile/username/ann/login"), 0);
  EXPECT_EQ(Call(kAnn, true, "profile/username/ann/new"), -10004) << "he may have a save there";
}

TEST_F(OwnersTest, APlayerIsAtHomeOnAllHisDevices) {
  const Sender phone = {"key of ann's second phone", ""}, phoneWithNetwork = {phone.device, "7"};
  const auto logIn = [this](const Sender& sender) { return Call(sender, false, "profile/username/ann/login"); };
  EXPECT_EQ(logIn(phoneWithNetwork), -10003) << "nobody has linked her with this person";
  EXPECT_EQ(Call(kEve, true, "profile/username/eve", {{"attrib:fbid", "7"}}), -10007);
  EXPECT_EQ(Call(kEve, true, "profile/fb/7/new"), -10007);
  EXPECT_EQ(Call({kAnn.device, "7"}, true, "profile/username/ann", {{"attrib:fbid", "7"}}), 0);
  EXPECT_EQ(logIn(phone), -10003);
  EXPECT_EQ(logIn(phoneWithNetwork), 0);
  EXPECT_EQ(logIn(phone), 0);
  EXPECT_EQ(logIn(kAnn), 0);
  EXPECT_FALSE(database.Query("SELECT 1 FROM player_devices WHERE key LIKE '%phone%'").Next());

  // Players of earlier days have no device yet. Those whom nobody plays never get one.
  const int64_t old = Players::Add(database, 1), rival = Players::Add(database, 1);
  Players::SetAttribute(database, old, "username", "old");
  Players::SetAttribute(database, rival, "username", "rival");
  database.Run("INSERT INTO rivals VALUES (?)", rival);
  EXPECT_EQ(Call(kAnn, false, "profile/username/old/login"), 0);
  EXPECT_EQ(Call(kEve, false, "profile/username/old/login"), -10003);
  EXPECT_EQ(Call(kEve, false, "profile/username/rival/login"), -10003);
  for (const char* key : {"7", "7.", ".", "7.0123"}) EXPECT_EQ(Owners::PersonOf(key), "");
}

TEST_F(OwnersTest, NobodyAsksFriendsInTheNameOfSomebodyElse) {
  const std::pair<const char*, const char*> cases[] = {
      {"submitData", R"({"FacebookId":"7","ScoreType":"PlayerLevel","Score":1,"Data":[]})"},
      {"sendTicketRequest", R"({"From":"7","Type":"battery","To":[],"Data":[{"From":"13"}]})"},
      {"sendTicketResponse", R"({"To":"13","Data":[{"From":"13","To":"7","Type":"battery"}]})"},
      {"sendTicketAck", R"({"From":"13","Data":[{"From":"7","To":"13","Type":"battery"}]})"},
      {"getTicket", R"({"FacebookId":"7","AcceptStatusType":[]})"}};
  for (const auto& [path, question] : cases) {
    for (const char* person : {"7", "13", ""}) {
      const HttpRequest request = {.url = fmt::format("{}/Facebook/{}.php", server.Address(), path),
                                   .method = HttpMethod::Post,
                                   .headers = {{"X-Social-Key", SocialKey(person)}},
                                   .body = question};
      EXPECT_EQ(SendAndWait(request).status, std::string(person) == "7" ? 200 : 400) << path << " " << person;
    }
  }
}

}  // namespace
