#include "game/loading/window_questions.h"

#include "device/dialogs.h"
#include "engine/app/program.h"
#include "engine/core/world.h"
#include "engine/storage/preferences.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"

namespace {

std::string Text(const char* key) { return BaseScreen::GetValueText(key); }

/// By the time the menu opens, the start has written something.
const bool s_tellsWhenNothingIsSaved = [] {
  UpperMenu::OnStarted.Add([] {
    static bool s_isTold = false;
    if (Preferences::Shared().Save() || std::exchange(s_isTold, true)) return;
    Dialogs().Ask({Text("not_saved_title"), Text("not_saved_text"), Text("ok_text")}, [](DialogButton) {});
  });
  return true;
}();

}  // namespace

bool WindowQuestions::AskBeforeClosing() {
  static bool s_isAsking = false;
  const std::string title = Text("exit_confirmation_title");
  if (s_isAsking || title == "NULL") return false;
  s_isAsking = true;
  World::Get().Focus(false);
  Dialogs().Ask({.title = title,
                 .message = Text(ScreenCalls::SaveBeforeQuitting()),
                 .positive = Text("yes_text"),
                 .negative = Text("no_text"),
                 .isCancellable = true},
                [](DialogButton answer) {
                  s_isAsking = false;
                  World::Get().Focus(true);
                  if (answer == DialogButton::POSITIVE) Program::Quit();
                });
  return true;
}
