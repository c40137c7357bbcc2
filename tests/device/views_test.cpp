#include <gtest/gtest.h>

#include "device/app_store.h"
#include "device/busy_indicator.h"
#include "device/dialogs.h"
#include "device/games_account.h"
#include "device/permissions.h"
#include "device/toasts.h"
#include "engine/app/input_events.h"
#include "engine/app/window.h"
#include "engine/core/main_thread.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/input/input.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"

namespace {

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

void Tap(std::optional<glm::vec2> place) {
  ASSERT_TRUE(place) << "no finger reaches it";
  QueueInputEvent({InputEvent::Kind::TouchBegan, 0, *place});
  QueueInputEvent({InputEvent::Kind::TouchEnded, 0, *place});
  Frame(3);
}

TEST(PhoneViews, ThePlayerAnswersTheDialogInFront) {
  Window::Open(true);
  std::string answers;
  const auto note = [&](DialogButton button) { answers += NameOf(button) + " "; };
  Dialogs().Ask({"Save found", "Which game do you want to go on with?", "This phone", "Cloud", "Later"}, note);
  Dialogs().Ask({.message = "Leave?", .negative = "No", .isCancellable = true}, note);
  ShowToast("Saved", 2);
  BusySpinner() = {.turning = {{"HalvaneGamesPlugins/ProgressBar/loading_rotate.png", 2}},
                   .still = "HalvaneGamesPlugins/ProgressBar/loading_not_rotate.png",
                   .position = "RIGHT_BOTTOM",
                   .padding = 10,
                   .isShown = true};
  Frame(12);
  EXPECT_EQ(answers, "");
  EXPECT_FALSE(FindTapPoint("neutral")) << "the dialog behind can't be reached";
  QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = "Escape"});
  Frame();
  EXPECT_FALSE(Input::IsBackPressed()) << "the game behind the dialog hears nothing";
  Taps::SetBlocked(Kit::Canvas, true);  // by a screen of the game
  Tap(glm::vec2(0.1f));
  EXPECT_EQ(answers, "NONE ") << "a tap beside a dialog that can be cancelled";
  Frame(12);
  Tap(FindTapPoint("neutral"));
  EXPECT_EQ(answers, "NONE NEUTRAL ");
  const size_t objects = RootObjects().size();
  BusySpinner().isShown = false;
  Frame(60);
  EXPECT_EQ(RootObjects().size(), objects - 2) << "spinner and toast are gone";
}

TEST(PhoneViews, ADoubleTapAllowsNothing) {
  Window::Open(true);
  const std::string permission = "android.permission.POST_NOTIFICATIONS";
  Dialogs().Ask({.message = "The game can tell you when your energy is full.", .positive = "OK"},
                [&](DialogButton) { Permissions::Ask(permission, [](bool) {}); });
  Frame(15);
  const auto place = FindTapPoint("positive");
  for (int i = 0; i < 2; ++i) Tap(place);
  EXPECT_FALSE(Permissions::WasAsked(permission)) << "he hasn't read that question yet";
  Frame(10);
  Tap(place);
  EXPECT_TRUE(Permissions::IsGranted(permission));
}

TEST(PhoneViews, TheBackKeyCancelsAPurchase) {
  Window::Open(true);
  std::optional<AppStore::Payment> payment;
  AppStore::Buy("com.halvanegames.kdmarena.premiumcurrency1", [&](AppStore::Payment answer) { payment = answer; });
  Frame(3);
  for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
    QueueInputEvent({.kind = kind, .text = "Escape"});
    Frame(5);
  }
  EXPECT_EQ(payment, AppStore::Payment::CANCELLED);
}

TEST(PhoneViews, TheGamesServiceShowsWhatItKeeps) {
  Window::Open(true);
  GamesAccount::SignIns().Ask({}, nullptr);
  Frame(2);
  GamesAccount::AchievementReports().Ask({"first_bell"}, nullptr);
  GamesAccount::AchievementReports().Ask({"half_way", 50}, nullptr);
  for (const int score : {7, 12, 9}) GamesAccount::ScoreReports().Ask({"fights", score}, nullptr);
  const auto entries = [](GamesAccount::Page page) {
    bool hasLeft = false;
    QueueOnMainThread([&] {  // as a button does it
      GamesAccount::ScoreReports().Ask({"fights", 15}, nullptr);
      GamesAccount::Pages().Ask(page, [&](GamesAccount::Left) { hasLeft = true; });
    });
    Frame(3);
    std::string shown;
    for (const Label* label : FindComponents<Label>()) {
      const std::string& name = label->object->Name();
      if (name == "entry" || name == "value") shown += label->Text() + " ";
    }
    Tap(FindTapPoint("close"));
    EXPECT_TRUE(hasLeft);
    Frame(10);  // or else the next tap would be the second half of a double tap
    return shown;
  };
  EXPECT_EQ(entries(GamesAccount::Page::LEADERBOARDS), "Fights 15 ");
  EXPECT_EQ(entries(GamesAccount::Page::ACHIEVEMENTS), "First bell Reached ");
}

}  // namespace
