#include <httplib.h>

#include "engine/net/network.h"
#include "game/plugins/codes/qv_qr_code_manager.h"
#include "game/plugins/codes/reedem_reward.h"
#include "game/utils/crypto_util.h"
#include "game/utils/json_value.h"
#include "game/utils/project_manager.h"
#include "generated/shared_key.h"
#include "services/service.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using namespace QVPlugins::ReedemRewardAPI;
namespace QrCodes = QVPlugins::Utilities::QVQRCodeManager;

/// What the test's own services answer, and what they were asked.
std::string s_claimReply, s_ackReply;
std::atomic<int> s_claims = 0, s_acks = 0;
std::string s_qrReply, s_qrRequest;

std::string ForQr(std::string_view text) {
  return *CryptoUtil::EncryptData(text, QrCodeKey, QrCodeVector, PaddingMode::PKCS7);
}
std::string FromQr(std::string_view text) {
  return CryptoUtil::DecryptData(text, QrCodeKey, QrCodeVector, PaddingMode::PKCS7).value_or("");
}

const Service s_service([](const ServiceHost& host) {
  host.http.Post("/test/qvgamesapi/redeemReward", [](const httplib::Request& request, httplib::Response& response) {
    const bool isClaim = request.body.find(R"("requestType":"reedemReward")") != request.body.npos;
    response.set_content(*CryptoUtil::EncryptData(isClaim ? s_claimReply : s_ackReply), "text/plain");
    ++(isClaim ? s_claims : s_acks);  // only now: the test then changes the replies
  });
  host.http.Post("/test/qr(.*)", [](const httplib::Request& request, httplib::Response& response) {
    s_qrRequest = *Json::Deserialize(request.body)["data"].AsText();
    response.set_content(s_qrReply, "text/plain");
  });
});

class CodesTest : public PluginTest {
 protected:
  CodesTest() {
    ProjectManager::Instance()->redeemUrlDomain = site + "/test";
    ProjectManager::Instance()->qrCodeUrlDomain = site + "/test/";
  }
  ReedemRewardData Redeem(const char* code) {
    std::vector<ReedemRewardData> answers;
    ReedemReward::Reedem(code, [&](const ReedemRewardData& reward) { answers.push_back(reward); });
    RunFramesUntil([&] { return !answers.empty(); });
    return answers.front();
  }
  static std::string Result(const ReedemRewardData& reward) {
    return fmt::format("{} {} {}", reward.IsError() ? NameOf(reward.ErrorCode()) : "good", reward.ErrorDesc(),
                       reward.DeveloperData());
  }
};

TEST_F(CodesTest, ReadsTheRepliesOfTheService) {
  struct Case {
    const char* reply;
    const char* result;
  };
  const std::vector<Case> cases = {
      {R"({"status":"OK","developerData":"gold"})", "good  gold"},
      {R"({"status":"error","code":"E002","message":"sorry"})", "E002 sorry "},
      {R"({"status":"error","code":"E002","message":""})", "E002 Entry Not Present In Database "},
      {R"({"status":"error","code":"E9"})", "E000 Error in Network Connection "},
      {R"({"status":"error"})", "0  "},
      {R"({"status":"maybe","developerData":"gold"})", "0  "},
      {"no JSON", "0  "},
  };
  for (size_t i = 0; i < cases.size(); ++i) {
    s_claimReply = cases[i].reply;
    EXPECT_EQ(Result(Redeem(std::to_string(i).c_str())), cases[i].result) << cases[i].reply;
  }
}

TEST_F(CodesTest, GivesARewardOnceAndNeverLosesIt) {
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(Result(Redeem("a")), "E000 Error in Network Connection ");
  SetNetworkReachability(Reachability::LocalNetwork);

  s_claimReply = R"({"status":"ok","developerData":"gold"})";
  s_ackReply = R"({"status":"error","message":"no such token"})";
  EXPECT_EQ(Result(Redeem("a")), "good  gold");
  RunFramesUntil([] { return s_acks == 1; });
  // The game was stopped before it gave the reward. The service would refuse the code now.
  s_claimReply = R"({"status":"error","code":"E003"})";
  s_ackReply = R"({"status":"OK"})";
  ReedemRewardData reward = Redeem("a");
  EXPECT_EQ(Result(reward), "good  gold");
  RunFramesUntil([&] { return reward.DidSendAckToServer(); });
  reward.SetIsCollected(true);
  EXPECT_EQ(Result(Redeem("a")), "E003 Reward Already Claimed ");
  EXPECT_EQ(s_claims, 1);
  EXPECT_EQ(s_acks, 2);

  EXPECT_EQ(Result(Redeem("b")), "E003 Reward Already Claimed ");
  EXPECT_EQ(Result(Redeem("b")), "E003 Reward Already Claimed ");
  EXPECT_EQ(s_claims, 2) << "that answer holds for good";
}

TEST_F(CodesTest, AsksForQrCodes) {
  const auto check = [] {
    std::optional<std::optional<QrCodes::ServerResponse>> answer;
    QrCodes::CheckQRCodeWithServer("scanned", "me@home", [&](const auto& response) { answer = response; });
    RunFramesUntil([&] { return answer.has_value(); });
    return *answer ? (*answer)->status + (*answer)->developerData : "none";
  };
  s_qrReply = ForQr(R"({"status":"ok ","developerData":"gold","errorCode":null})");
  EXPECT_EQ(check(), "ok gold");
  EXPECT_EQ(FromQr(s_qrRequest).find(R"({"code":"scanned","uniqueId":)"), 0u);
  s_qrReply = "nonsense";
  EXPECT_EQ(check(), "none");

  const auto confirm = [] {
    std::optional<bool> isSent;
    QrCodes::SendAckToServer("7", "me@home", [&](bool success) { isSent = success; });
    RunFramesUntil([&] { return isSent.has_value(); });
    return *isSent;
  };
  EXPECT_TRUE(confirm());
  const JsonValue sent = Json::Deserialize(s_qrRequest);
  ASSERT_TRUE(sent.AsText()) << "JSON within JSON";
  EXPECT_NE(FromQr(*sent.AsText()).find(R"("email":"me@home"})"), std::string::npos);
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(check(), "");
  EXPECT_FALSE(confirm());
}

}  // namespace
