// Shows the pages of the games service in front of the game, until the player leaves them.
#include "device/games_account.h"
#include "engine/app/window.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"

namespace {

using namespace GamesAccount;

struct Shown {
  Ref<Object> view;
  TapBlock backKey;  // the game's own screens don't hear it meanwhile
};

/// "first_round": "First round".
std::string TitleOf(std::string id) {
  std::ranges::replace(id, '_', ' ');
  if (!id.empty()) id[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(id[0])));
  return id;
}

void Add(ScrollList& list, const std::string& id, const std::string& value) {
  Object* entry = MakeFromTemplate("layouts/phone_games_entry");
  if (!entry) return;
  entry->Need<Label>("entry").SetText(TitleOf(id));
  entry->Need<Label>("value").SetText(value);
  list.Add(entry);
}

Shown Open(Page page) {
  Shown shown{MakeFromTemplate("layouts/phone_games"), {}};
  if (!shown.view) return shown;
  shown.view->MakePersistent();
  shown.backKey = TapBlock(shown.view->Get<Widget>(), Kit::Sprites);
  const bool isOfScores = page == Page::LEADERBOARDS;
  shown.view->Need<Label>("title").SetText(isOfScores ? "Leaderboards" : "Achievements");
  auto& entries = shown.view->Need<ScrollList>("entries");
  if (isOfScores) {
    for (const auto& [leaderboard, score] : Scores()) Add(entries, leaderboard, std::to_string(score));
  } else {
    for (const std::string& achievement : Achievements()) Add(entries, achievement, "Reached");
  }
  shown.view->Need("nothing").SetActive(entries.Count() == 0);
  shown.view->Need<Button>("close").clicked.Add([](Control&) { Pages().AnswerNext({}); });
  return shown;
}

void Show() {
  static Shown shown;
  static bool wasAsked = false;
  const Page* page = Window::IsOpen() ? Pages().Next() : nullptr;
  const bool isNew = !std::exchange(wasAsked, page != nullptr);
  if (!page) {
    if (shown.view) shown.view->Destroy();
    return;
  }
  if (isNew) return;  // what was reported just before comes in the next frame
  if (!shown.view) shown = Open(*page);
  if (!shown.view) Pages().AnswerNext({});
}

const bool s_step = (AddFrameStep(FrameStage::Layout, -97, &Show), true);

}  // namespace
