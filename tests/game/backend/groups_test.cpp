#include "game/backend/groups/clan.h"
#include "game/backend/groups/faction.h"
#include "game/backend/player/fn_user.h"
#include "tests/game/backend/backend_test.h"

using namespace Fenwright;
using namespace Fenwright::Groups;
using Clans = Events::Groups::Clan;
using Factions = Events::Groups::Faction;

namespace {

constexpr const char* kId = "00112233445566778899aabbccddeeff";
constexpr const char* kHyphenated = "00112233-4455-6677-8899-AABBCCDDEEFF";

class GroupsTest : public BackendTest {
 protected:
  GroupsTest() {
    const std::pair<const char*, HubEvent<FNException>*> failures[] = {
        {"not joined", &Clans::OnClanJoinFailed},           {"not deleted", &Clans::OnClanDeletionFailed},
        {"not created", &Clans::OnClanCreationFailed},      {"no admins", &Clans::OnClanAdminsUpdateFailed},
        {"not told", &Clans::OnClanMembershipUpdateFailed}, {"not posted", &Clans::OnClanActivityPostFailed},
        {"not invited", &Clans::OnClanInvitesFailed},       {"no clan", &Clans::OnClanDetailsFailed},
        {"no faction", &Factions::OnFactionDetailsFailed},  {"no message", &Factions::OnFactionMsgPostFailed},
        {"no feed", &Factions::OnFactionActivityFeedFailed}};
    for (const auto& [name, event] : failures) Listen(name, *event);
  }

  const SharedUser rosa = std::make_shared<FNUser>("username", "Rosa");
  const SharedClan clan = std::make_shared<FNClan>(kHyphenated);
  const SharedFaction faction = std::make_shared<FNFaction>(kHyphenated);
};

TEST_F(GroupsTest, RequestsHaveTheFieldsThatTheBackendExpects) {
  JsonValue::Map attributes, message;
  attributes["name"] = "Iron";
  attributes["size"] = 5;
  message["text"] = "Hi";
  PlayerList players(1);
  players[0]["mode"] = "username";
  players[0]["id"] = "Otto";
  const FNClanMembershipRequest asked{.request_id = kId, .user = rosa, .expiry = {}};
  const std::string path = std::string("groups/clan/") + kId, user = "mode=username&id=Rosa";
  const struct {
    std::function<void()> call;
    std::string sent;
  } cases[] = {
      {[&] { clan->Join(rosa, kHyphenated, "t"); }, path + "/user/username/Rosa/join invite_id=" + kId},
      {[&] { clan->Delete(rosa, true, "t"); }, path + "/delete " + user + "&force=1"},
      {[&] { FNClan::Create(rosa, attributes, "t"); }, "groups/clan/user/username/Rosa/new name=\"Iron\"&size=5"},
      {[&] { clan->RemoveAdmins(rosa, players, "t"); },
       path + "/admins " + user + "&users=[{\"mode\":\"username\",\"id\":\"Otto\"}]"},
      {[&] { clan->UpdateMemberships(rosa, {asked}, {}, "t"); },
       path + "/membership/requests " + user + "&requests=[{\"accept\":true,\"request_ids\":[\"" + kId + "\"]}]"},
      {[&] {
         clan->PostActivity(rosa, {"win", {{ActivityScope::ALL, ActivityScope::FRIENDS}}}, "t");
       },
       path + "/activities " + user + "&type=WIN&scopes=all,friends"},
      {[&] { Manager::GetFactionDetails(kId, "t"); }, "groups/faction/00112233-4455-6677-8899-aabbccddeeff?"},
      {[&] { faction->PostMessage(rosa, message, "t"); },
       std::string("groups/faction/") + kId + "/msg/post sender:mode=username&sender:id=Rosa&msg={\"text\":\"Hi\"}"},
      {[&] { Manager::FetchFactionActivities(faction, 0, 100, "t"); },
       std::string("groups/faction/") + kId + "/activities?start=0&limit=100"},
  };
  for (const auto& [call, sent] : cases) {
    Choose("*", R"({"status":"error","error":{"code":1,"code_str":"E_ODD","message":"why"}})");
    EXPECT_TRUE(After(call).ends_with(": 1 E_ODD why [t]")) << heard.back();
    EXPECT_EQ(SentFields(), sent);
  }
}

TEST_F(GroupsTest, WhatMakesNoSenseIsNotSent) {
  PlayerList players(2);
  players[0]["mode"] = "username";
  players[0]["id"] = "Otto";
  players[1]["id"] = "";
  EXPECT_EQ(After([&] { clan->SendInvites(rosa, players, "t"); }),
            "not invited: -30 E_INVALID_REQUEST mode key missing [t]");
  EXPECT_EQ(After([&] { clan->Delete(nullptr, false, "t"); }),
            "not deleted: -30 E_INVALID_REQUEST user object is null? [t]");
  EXPECT_EQ(After([&] { clan->Join(rosa, "soon", "t"); }),
            "not joined: -30 E_INVALID_REQUEST \"soon\" is no id of an invitation [t]");
  EXPECT_THROW(Manager::GetClanDetails("", "t"), std::invalid_argument);
}

TEST_F(GroupsTest, ReadsClansAndFactions) {
  Listen("clan", Clans::OnClanDetailsRetrieved);
  Listen("faction", Factions::OnFactionDetailsRetrieved);
  Listen("members", Clans::OnClanMemberListRetrieved);
  const std::string group = fmt::format(
      R"("id":"{}","name":"Iron","description":null,"image_url":"","membership":"open","attributes":{{"a":1}},)"
      R"("member_count":3)",
      kId);
  clan->join_credits = "5";
  Choose("*", R"({"status":"ok","clan":{)" + group + R"(,"admin_count":1,"min_member_count":1,"max_member_count":9,
      "join_credits":null,"profile_scores":{"wins":4},"owner":{"attribs":{"username":"Rosa"}}}})");
  EXPECT_EQ(After([&] { Manager::GetClanDetails(clan, "t"); }), "clan: [t]");
  EXPECT_EQ(clan->max_member_count, 9u);
  EXPECT_EQ(clan->join_credits, "5");
  EXPECT_EQ(*clan->scores.Find("wins"), 4);
  EXPECT_EQ(clan->owner->is_bot, false);

  Choose("*", R"({"status":"ok","clan":{)" + group + "}}");
  EXPECT_EQ(After([&] { Manager::GetClanDetails(clan, "t"); }, 2),
            "no clan: -20 E_SERVER_ERROR Invalid JSON in output [t]");
  Choose("*", R"({"status":"ok","faction":{)" + group + R"(,"geo_auto_allocate":-1}})");
  EXPECT_EQ(After([&] { Manager::GetFactionDetails(faction, "t"); }), "faction: [t]");
  EXPECT_EQ(faction->member_count, 3u);
  EXPECT_FALSE(faction->geo_auto_allocate);

  Choose("*", R"({"status":"ok","members":[{"attribs":{"username":"Rosa"},"profile_scores":null}]})");
  EXPECT_EQ(After([&] { clan->ListMembers("t"); }), "members: [t]");
}

}  // namespace
