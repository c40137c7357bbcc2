/*
 * Shows native dialogs, calls Java classes made for the test and reads toasts and asset files
 * through AndroidUtil. A dialog's answer arrives as text at the QVPluginManager object, whose
 * component parses it and hands the button to the waiting callback, which takes some frames. The
 * bridge must be initialized first; one check shows the neutral answer before that.
 */
#include "game/utils/android_util.h"

#include <gtest/gtest.h>

#include "device/java_class.h"
#include "device/toasts.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "game/utils/qv_android_native_manager.h"

namespace {

/// Takes the answers of the plugins' dialogs, as the plugin manager does.
class Manager : public Component {
 public:
  void OnAndroidNativeDialogClicked(std::string data) {
    AndroidUtil::InvokeNativeDialogCallback(AndroidUtil::ParseStringToDialogButton(data));
  }
};
// Registered while the program starts, before any test makes the component. The text is the name
// under which the answer finds the method.
const auto s_manager =
    RegisterComponent<Manager>().Operation("OnAndroidNativeDialogClicked", &Manager::OnAndroidNativeDialogClicked);

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(AndroidUtil, EachDialogAnswersWhoeverShowedIt) {
  QVAndroidNativeManager::Initilize();
  Object::Make("QVPluginManager")->Add<Manager>();
  // Keeps the dialogs open until the test answers them, so that two can wait at once.
  Dialogs().AnswerByHand();
  std::string answers;
  AndroidUtil::ShowNativeDialog("first", "Yes", "No", "", [&](DialogButton button) {
    answers += "first:" + NameOf(button) + " ";
    // A callback may itself show a dialog, so the new callback must survive the end of the one
    // that is running.
    AndroidUtil::ShowNativeDialog("third", "OK", "", "", [&](DialogButton) { answers += "third"; });
  });
  AndroidUtil::ShowNativeDialog("second", "Yes", "No", "",
                                [&](DialogButton button) { answers += "second:" + NameOf(button) + " "; });
  EXPECT_EQ(Dialogs().Next()->message, "second") << "it lies in front";
  // The newest dialog is answered first, then the one beneath it, whose callback opens the third.
  // The frames after each answer let it reach its callback.
  Dialogs().AnswerNext(DialogButton::NEGATIVE);
  Frame(3);
  Dialogs().AnswerNext(DialogButton::POSITIVE);
  Frame(3);
  Dialogs().AnswerNext(DialogButton::POSITIVE);
  Frame(3);
  EXPECT_EQ(answers, "second:NEGATIVE first:POSITIVE third");
}

TEST(AndroidUtil, JavaFailuresAreNeutralAnswers) {
  EXPECT_EQ(AndroidNativeManager::GetAppDataDir(), "") << "no bridge yet";
  QVAndroidNativeManager::Initilize();
  EXPECT_FALSE(AndroidNativeManager::CallStatic<bool>("com.example.None", "any"));
  // The two methods of one name are told apart by their arguments. Two numbers give 5, while an
  // empty value counts as a text and adds nothing to "a".
  JavaClass("com.example.Counter")
      .Method("add", [](int a, int b) { return a + b; })
      .Method("add", [](std::string a, std::string b) { return a + b; })
      .Method("fail", []() -> std::string { throw JavaError("on purpose"); });
  EXPECT_EQ(AndroidNativeManager::CallStatic<int>("com.example.Counter", "add", {2, 3}), 5);
  EXPECT_EQ(AndroidNativeManager::CallStatic<std::string>("com.example.Counter", "add", {"a", JavaValue()}), "a");
  EXPECT_EQ(AndroidNativeManager::CallStatic<int>("com.example.Counter", "add", {2, true}), 0) << "no such arguments";
  // An optional result tells a failure from an empty text, which a plain string could not.
  EXPECT_EQ(AndroidNativeManager::CallStatic<std::optional<std::string>>("com.example.Counter", "fail"), std::nullopt);
}

TEST(AndroidUtil, ToastsAndFiles) {
  QVAndroidNativeManager::Initilize();
  AndroidUtil::ShowToast("saved");
  AndroidUtil::ShowToast("sent", ToastDuration::LENGTH_LONG);
  ASSERT_EQ(Toasts().size(), 2u);
  // 70 frames of 1/30 second are about 2.3 seconds, enough for the short toast to go and leave the
  // long one.
  Frame(70);
  ASSERT_EQ(Toasts().size(), 1u) << "one after the other";
  EXPECT_EQ(Toasts().front().text, "sent");
  const std::string picture = "HalvaneGamesPlugins/ProgressBar/loading_rotate.png";
  EXPECT_TRUE(AndroidUtil::IsFileExistInAssetFolder(picture));
  EXPECT_TRUE(AndroidUtil::ReadFileBytesFromAndroidAssetFolder(picture).value().starts_with("\x89PNG"));
  // A folder is not a file, and a path that climbs out of the asset folder gets no data.
  EXPECT_FALSE(AndroidUtil::IsFileExistInAssetFolder("HalvaneGamesPlugins/"));
  EXPECT_FALSE(AndroidUtil::ReadFileDataFromAndroidAssetFolder("../layouts/controls.xml"));
}

}  // namespace
