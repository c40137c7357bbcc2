#include "engine/render/picture.h"
#include "engine/storage/database.h"
#include "game/online/qv_user.h"
#include "game/online/qv_wallet.h"
#include "game/online/qv_www_request.h"
#include "tests/game/utils/plugins_and_services.h"

using namespace QV_Async;
using Fenwright::FNUser;
using Fenwright::SharedUser;

namespace {

SharedUser MakeUser(const std::string& name, std::initializer_list<std::pair<const char*, const char*>> attributes) {
  auto user = std::make_shared<FNUser>("username", name);
  for (const auto& [attribute, value] : attributes) user->SetAttribute(attribute, value);
  return user;
}

TEST(ProfileScores, ArePassedOnAsText) {
  const auto scores = QV_ProfileScores::Create(MakeUser("ann", {{"uType", "2"}, {"email", "a@b"}}));
  const std::string json = scores->ToJson();
  EXPECT_EQ(
      json,
      R"({"type":"QV_Async.QV_ProfileScores","userName":"ann","uType":2,"loggedInOn":"","name":"ann","rank":0,)"
      R"("level":0,"wins":0,"losses":0,"played":0,"aWins":0,"aLosses":0,"pWins":0,"pLosses":0,"country":"",)"
      R"("latitude":0.0,"longitude":0.0,"xp":0.0,"hp":0.0,"rp":0.0,"x1":0.0,"x2":0.0,"x3":0.0,"x4":0.0,"x5":0.0})");
  const auto read = QV_ProfileScores::Create(json);
  ASSERT_TRUE(read);
  EXPECT_EQ(read->ToJson(), json);
  EXPECT_EQ(read->email, "");
  EXPECT_EQ(read->GetUser()->profileScores, read);
  EXPECT_FALSE(QV_ProfileScores::Create("{broken"));
  EXPECT_FALSE(QV_GameData::Create("{}"));
}

TEST(OnlineUser, ReadsWhatOthersWrite) {
  const SharedUser user = MakeUser("bob", {{"first_name", "Bob"},
                                           {"last_name", "Bolt"},
                                           {"locked", "perhaps"},
                                           {"uType", "many"},
                                           {"latitude", "north"},
                                           {"longitude", "16.5"},
                                           {"display_name", "firstname_lastname"},
                                           {"roles", "Normal,Guest"},
                                           {"gameData_PlayerWinStreak", "3"}});
  user->profile_scores.scores["level"] = 12.9;
  user->profile_scores.scores["wins"] = 1e300;
  const auto record = QV_User::Create(user);
  EXPECT_EQ(record->name, "Bob Bolt");
  EXPECT_FALSE(record->bLocked);
  EXPECT_TRUE(record->bIsGuest);
  EXPECT_EQ(record->latitude, 0);
  EXPECT_EQ(record->longitude, 16.5);
  EXPECT_EQ(record->gameData->GetAttribute("PlayerWinStreak"), "3");
  EXPECT_EQ(record->profileScores->level, 12);
  EXPECT_EQ(QV_User::Create(record->ToJson())->ToJson(), record->ToJson());

  user->SetAttribute("display_name", "nickname");
  record->CopyFrom(user);
  EXPECT_EQ(record->name, "Bob");
  user->SetAttribute("gameData_PlayerWinStreak", "");
  record->CopyFrom(user);
  EXPECT_FALSE(record->gameData->GetAttribute("PlayerWinStreak"));
  const auto nameless = MakeUser("eve", {{"display_name", "FirstName_LastName"}});
  EXPECT_EQ(QV_User::Create(nameless)->name, "eve") << "and not a blank";
  EXPECT_FALSE(QV_User::Create(SharedUser()));
  EXPECT_FALSE(QV_User().GetFNUser());
}

TEST(OnlineWallet, AlwaysHasTheDefaultCurrency) {
  const SharedUser user = MakeUser("ann", {});
  EXPECT_FALSE(QV_Wallet::Create(user));
  user->wallet.currencies["gold"] = 2.5f;
  const auto wallet = QV_Wallet::Create(user);
  EXPECT_EQ(wallet->ToJson(), R"({"currencies":{"QV_currency":0.0,"gold":2.5},"type":"QV_Async.QV_Wallet",)"
                              R"("userName":"ann","QV_currency":0.0,"customData":""})");
  wallet->currencies.Clear();
  wallet->SetQV_currency(5);
  EXPECT_EQ(wallet->QV_currency(), 0);
}

class PictureQueue : public PluginsAndServices {
 protected:
  PictureQueue() { QV_WWWRequest::callingComponent = plugins; }

  void Ask(const std::string& file, const std::string& note) {
    std::make_shared<QV_WWWRequest>(
        file.empty() ? "" : site + "/data-files/" + file, "ann", [this, note](auto&) { answers += note + " "; },
        [this, note](auto&) { answers += note + "! "; })
        ->Start();
  }
  void Publish(const std::string& file, const std::string& content) {
    Database(DataFolder() / "services.db")
        .Run("INSERT OR REPLACE INTO data_files (name, content, in_bytes) VALUES (?, ?, 1)", file, content);
  }

  std::string answers;
};

TEST_F(PictureQueue, OneDownloadServesAllWhoWait) {
  Publish("ann.png", Picture::Make(3, 2)->ToPng());
  Ask("ann.png", "a");
  Ask("nowhere.png", "b");
  Ask("", "c");
  RunFramesUntil([&] { return answers.size() >= 6; });
  EXPECT_EQ(answers, "c b a ");
  EXPECT_EQ(QV_WWWRequest::GetTexture("ann")->Width(), 3);

  QV_User user;
  user.userName = "ann";
  user.LoadPicture(false);
  EXPECT_EQ(user.GetPic(), QV_WWWRequest::GetTexture("ann"));
}

TEST_F(PictureQueue, AFailureHoldsUpNobody) {
  Ask("", "a");
  EXPECT_EQ(answers, "a! ");
  Publish("ann.txt", "no picture");
  Ask("ann.txt", "b");
  Ask("ann.txt", "c");
  RunFramesUntil([&] { return answers.size() >= 9; });
  EXPECT_EQ(answers, "a! c! b! ");
  Publish("ann.png", Picture::Make(3, 2)->ToPng());
  Ask("ann.png", "d");
  RunFramesUntil([&] { return answers.size() >= 11; });
  EXPECT_EQ(answers, "a! c! b! d ");

  QV_WWWRequest::Clear();
  Ask("nowhere.png", "e");
  QV_WWWRequest::Clear();
  Ask("ann.png", "f");
  RunFramesUntil([&] { return answers.size() >= 13; });
  EXPECT_EQ(answers, "a! c! b! d f ") << "a download from before the logout answers nobody";
}

}  // namespace
