/*
 * Checks how callers wait for the player's id and profile. The platform's answers are given by
 * hand, so a test can look at the state between a question and its answer.
 */
#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "game/plugins/games_service/qv_gpgs_plugin.h"

namespace {

using GamesAccount::SignIn;
using QVPlugins::GPGSUserInfo;

void Frames() {
  for (int i = 0; i < 10; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(GpgsPlugin, AsksAgainAfterEachErrorOfTheService) {
  GamesAccount::SignIns().AnswerByHand();
  std::string answers;
  // Both callers share one sign-in: the test ends with three requests for three answers, not six.
  for (int i = 0; i < 2; ++i) {
    QVPlugins::QV_GPGSPlugin::Instance().GetPlayerID([&answers](const auto& id) { answers += id.value_or("none "); });
  }
  // An internal error leads to a new request while the callers keep waiting. A cancelled sign-in
  // is final and answers both with no id.
  for (const SignIn status : {SignIn::INTERNAL_ERROR, SignIn::INTERNAL_ERROR, SignIn::CANCELED}) {
    Frames();
    EXPECT_EQ(answers, "");
    GamesAccount::SignIns().AnswerNext(status);
  }
  Frames();
  EXPECT_EQ(answers, "none none ");
  EXPECT_EQ(GamesAccount::SignIns().Requests().size(), 3u);
}

TEST(GpgsPlugin, KeepsTheLastPlayerWithAnId) {
  auto& plugin = QVPlugins::QV_GPGSPlugin::Instance();
  std::string answers;
  const auto ask = [&](const char* name) {
    plugin.GetUserInfo([&answers, name](const std::optional<GPGSUserInfo>& info) {
      answers += fmt::format("{}: {}\n", name, info ? info->ToString() : "");
    });
  };
  GamesAccount::Profiles().AnswerByHand();
  // Nobody has asked yet, so this profile is not kept.
  plugin.OnGPGSUserInfoFetched(R"({"id":"early"})");
  // A profile without an id gives nothing, and a broken one leaves player 7 in place. A later
  // question replaces the earlier one, which gets no answer. The text holds neither null fields
  // nor the secrets.
  for (const char* data : {R"({"id":"","displayName":"Nobody"})",
                           R"({"id":"7","title":null,"serverAuthCode":"secret","idToken":"secret"})", "{broken"}) {
    ask("earlier");
    ask("later");
    plugin.OnGPGSUserInfoFetched(data);
  }
  EXPECT_EQ(answers, "later: \nlater: {\"id\":\"7\"}\nlater: {\"id\":\"7\"}\n");
}

}  // namespace
