/*
 * Plays permission requests through with a scripted player and checks which questions appear and
 * what the callbacks get. A request goes from the utility to the Java side, the dialogs are
 * answered as AnswerWith has set, and the result comes back as a message in later frames. Each
 * test therefore initialises the native manager if it asks anything, sends its request and then
 * runs frames. When there is nothing to ask, the answer comes inside the call.
 */
#include "device/permissions.h"

#include <gtest/gtest.h>

#include "device/dialogs.h"
#include "device/java_class.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "game/utils/android_permission_util.h"
#include "game/utils/loose_value.h"
#include "game/utils/qv_android_native_manager.h"

namespace {

using Util = AndroidPermissionUtil;
using Records = std::optional<std::vector<PermissionData>>;
constexpr const char* kMicrophone = Util::PERMISSION_RECORD_AUDIO;

void Frame(int count = 10) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

/// What the player read since the last call.
std::string TakeQuestions() {
  // The index outlives the call, so a question is returned once; this relies on the list of
  // requests just growing.
  static size_t read = 0;
  std::string questions;
  for (; read < Dialogs().Requests().size(); ++read) questions += Dialogs().Requests()[read].message + "|";
  return questions;
}

TEST(Permissions, ThePlayerMayRefuseTwiceAndChangeTheSettings) {
  QVAndroidNativeManager::Initilize();
  int answers = 0;
  // Returns whether the permission is granted after ten frames. The callback counts its calls, and
  // the five calls of this function must give five answers, granted or not.
  const auto ask = [&] {
    Util::RequestSelectiveAndroidPermission("why", "how", kMicrophone, [&](const Records& records) {
      ++answers;
      EXPECT_EQ(records.value().at(0).name, kMicrophone);
    });
    Frame();
    return Util::IsPermissionGranted(kMicrophone);
  };
  Dialogs().AnswerWith(DialogButton::NEGATIVE);
  EXPECT_FALSE(ask());
  EXPECT_EQ(TakeQuestions(), "why|Allow this app to record audio?|");
  EXPECT_TRUE(Util::CanAskPermissionRational(kMicrophone));
  EXPECT_FALSE(ask());
  // The second refusal is final for the platform's own question. From here on the player sees the
  // "how" text, which leads to the settings.
  EXPECT_FALSE(Util::CanAskForPermission(kMicrophone));
  // Throws away the questions of the second request, so that the next check sees those of the
  // third alone.
  TakeQuestions();
  EXPECT_FALSE(ask());
  EXPECT_EQ(TakeQuestions(), "how|");
  Dialogs().AnswerWith(DialogButton::POSITIVE);
  EXPECT_TRUE(ask());
  EXPECT_EQ(TakeQuestions(), "how|This app may not use:\nMicrophone|");
  EXPECT_TRUE(ask());
  EXPECT_EQ(TakeQuestions(), "") << "nothing left to ask";
  EXPECT_EQ(answers, 5);
}

TEST(Permissions, EachRequestGetsItsOwnAnswer) {
  QVAndroidNativeManager::Initilize();
  std::string answers;
  const auto ask = [&](const char* permission, std::function<void()> then) {
    // The follow-up is captured by value because the callback runs in a later frame, when the
    // parameters of this call are gone.
    Util::RequestSelectiveAndroidPermission("", "", permission, [&, then](const Records& records) {
      answers += *records.value().at(0).displayableName + " ";
      if (then) then();
    });
  };
  ask(kMicrophone, [&] { ask(Util::PERMISSION_PUSH_NOTIFICATION, {}); });
  ask(Util::PERMISSION_CAMERA, {});
  // The request for notifications is made from inside the first answer, so it lines up behind the
  // camera, which was waiting already. That makes three rounds, hence more frames than usual.
  Frame(20);
  EXPECT_EQ(answers, "Microphone Camera Notifications ");
  EXPECT_EQ(FindObject("QVPermissionPluginObject"), nullptr) << "the receiver goes with the last answer";

  // Replaces the Java method with one that replies with text that is no JSON. The callback must
  // still be called, with no records, or the caller would wait for ever.
  JavaClass("com.halvanegames.plugins.permission.PermissionManager")
      .Method("askSelectivePermission",
              [](JavaObject, std::string object, std::string operation, std::string, std::string, std::string) {
                SendEngineMessage(object, operation, "no json");
              });
  bool isMissing = false;
  Util::RequestSelectiveAndroidPermission("", "", kMicrophone, [&](const Records& records) { isMissing = !records; });
  Frame();
  EXPECT_TRUE(isMissing);
}

TEST(Permissions, AtTheStartOfTheGame) {
  QVAndroidNativeManager::Initilize();
  std::string answers;
  Util::AskAndroidPermissionsOnStart();  // the answer finds no callback
  Frame();
  Util::onAllRequiredPermissionGrantedCallback = [&](bool mayStart) { answers += mayStart ? "start " : "wait "; };
  Util::AskAndroidPermissionsOnStart();
  EXPECT_EQ(answers, "start ");
  Util::AskOnlyOptionalPermissions({kMicrophone, Util::PERMISSION_CAMERA});
  // Both permissions need a question here, so nothing is added until frames have run.
  EXPECT_EQ(answers, "start ");
  Frame();
  EXPECT_EQ(answers, "start start ");
  EXPECT_TRUE(Util::IsAllPermissionsGranted({kMicrophone, Util::PERMISSION_CAMERA}));
  Util::AskOnlyOptionalPermissions({kMicrophone});
  EXPECT_EQ(answers, "start start start ") << "nothing to ask, so at once";
  // With an empty list "all" is true and "any" is false.
  EXPECT_TRUE(Util::IsAllPermissionsGranted({}));
  EXPECT_FALSE(Util::IsAnyPermissionsGranted({}));
}

// An empty text gives no record, while an empty object gives a record whose permission is unset.
// Flags may come as texts: " TRUE" is read as true in spite of the space and the capitals, a
// missing flag is false, and "maybe" throws.
TEST(Permissions, TheOlderAnswerIsRead) {
  EXPECT_FALSE(Util::ParsePermissionData(""));
  EXPECT_EQ(Util::ParsePermissionData("{}")->permission, std::nullopt);
  const auto record = Util::ParsePermissionData(R"({"permission":"x","isRationalAsked":" TRUE","isExitClicked":true})");
  EXPECT_EQ(record->permission, "x");
  EXPECT_TRUE(record->isRationalAsked && record->isExitClicked && !record->canShowRationalDialog);
  EXPECT_THROW(Util::ParsePermissionData(R"({"isExitClicked":"maybe"})"), ConversionError);
}

}  // namespace
