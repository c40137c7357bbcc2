#include "game/backend/player/storage.h"

#include "engine/net/network.h"
#include "game/backend/player/fn_user.h"
#include "game/backend/player/user_profile.h"
#include "tests/game/backend/backend_test.h"

using namespace Fenwright;
using Hub = Events::Storage;

namespace {

class StorageTest : public BackendTest {
 protected:
  StorageTest() {
    Listen("fetched", Hub::OnStateRetrieved);
    Listen("not fetched", Hub::OnStateRetrievalFailed);
    Listen("stored", Hub::OnStateUpdated);
    Listen("not stored", Hub::OnStateUpdateFailed);
    Listen("keys", Hub::OnStateKeysRetrieved);
    m_token = Hub::OnStateRetrieved.Add([this](const SharedUser&, const std::string&, const FNAppState& state,
                                               const std::string&) { fetched = state; });
  }
  ~StorageTest() override { Hub::OnStateRetrieved.Remove(m_token); }

  FNAppState fetched;
  const SharedUser player = std::make_shared<FNUser>("username", "Rosa");

 private:
  uint64_t m_token;
};

TEST_F(StorageTest, ALargeSaveComesBackAfterTheServerHasRestarted) {
  Listen("created", Events::UserProfile::OnProfileCreated);
  After([] { FNUser::Create("username", "Rosa", {}, "new"); });
  EXPECT_EQ(After([&] { player->FetchAppState("latest", {}, "f"); }),
            "not fetched: -130001 E_STORAGE_NO_STATE This player has stored nothing [f]");

  OrderedMap<std::string> save;
  save["robots"] = std::string(300'000, '"') + "\\ \u00e4\u4e2d \n\t";
  save["coins"] = "48250";
  EXPECT_EQ(After([&] { player->UpdateAppState(save, "latest", "s"); }), "stored: latest [s]");
  {
    const Server restarted(DataFolder());
    setenv("ROBOT_BOXING_SERVICES", restarted.Address().c_str(), 1);
    EXPECT_EQ(After([&] { player->FetchAppState("latest", {}, "f"); }), "fetched: latest [f]");
  }
  ASSERT_EQ(fetched.entries.size(), 2u);
  EXPECT_TRUE(*fetched.entries[0].value.AsText() == *save.Find("robots"));
  EXPECT_EQ(fetched.entries[1].key, "coins");
}

TEST_F(StorageTest, AnEarlierSaveDoesNotOvertakeALaterOne) {
  Listen("created", Events::UserProfile::OnProfileCreated);
  After([] { FNUser::Create("username", "Rosa", {}, "new"); });
  OrderedMap<std::string> save;
  save["robots"] = std::string(1'000'000, 'x');
  save["coins"] = "1";
  heard.clear();
  player->UpdateAppState(save, "latest", "earlier");
  SetNetworkReachability(Reachability::None);
  player->UpdateAppState(save, "latest", "never sent");
  SetNetworkReachability(Reachability::LocalNetwork);
  save["robots"] = "";
  save["coins"] = "2";
  player->UpdateAppState(save, "latest", "later");
  WaitForEvents(3);
  heard.erase(heard.begin());
  EXPECT_EQ(heard, (std::vector<std::string>{"stored: latest [earlier]", "stored: latest [later]"}));
  After([&] { player->FetchAppState("latest", {{"coins"}}, "f"); });
  EXPECT_EQ(*fetched.entries[0].value.AsText(), "2");
}

TEST_F(StorageTest, ReadsWhatOthersHaveStored) {
  Choose("storage/*", R"({"status":"ok","version":"7","states":[{"key":"n","value":5}]})");
  EXPECT_EQ(After([&] { player->FetchAppState("latest", {{"a", "\u00e4", "c"}}, "f"); }), "fetched: latest [f]");
  EXPECT_EQ(Sent(),
            "GET /v1/app/1042/storage/username/Rosa/latest?secret_key=***&keys=%5b%22a%22%2c%22%c3%a4%22%2c%22c%22%5d");
  EXPECT_EQ(fetched.version, "7");
  EXPECT_EQ(*fetched.entries[0].value.AsInt(), 5);

  Choose("storage/*", R"({"status":"ok","updated_states":[]})");
  EXPECT_EQ(After([&] { player->UpdateAppState({}, "latest", "s"); }, 2),
            "not stored: -20 E_SERVER_ERROR Invalid JSON in output [s]");
  Choose("storage/*/keys", R"({"status":"ok"})");
  EXPECT_EQ(After([&] { player->ListAppStateKeys("latest", "k"); }), "keys: latest [k]");
}

}  // namespace
