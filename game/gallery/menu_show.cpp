#include "game/gallery/menu_show.h"

#include <charconv>

#include "engine/app/program.h"
#include "engine/core/clock.h"
#include "engine/scene/scenes.h"
#include "game/challenges/ch_tutorial.h"
#include "game/gallery/gallery_event.h"
#include "game/gallery/gallery_ladder.h"
#include "game/gallery/gallery_result.h"
#include "game/gallery/popup_subjects.h"
#include "game/home/upper_home.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_popups.h"
#include "game/menu/mode_controller.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/save_keys.h"
#include "game/state/screen_return.h"

namespace {

using namespace Globals;

constexpr double kPatience = 5;  // seconds

std::string s_name;
int s_index = 0;

struct Place {
  const char* screen;  ///< what is meant, or what lies below the popup
  const MenuPopup* popup = nullptr;
  ModeController* mode = nullptr;  ///< null: the menu itself
};

/// Looks in two of the tables, and notes all names that would have done.
std::optional<Place> FindIn(std::span<const MenuRoute> screens, std::span<const MenuPopup> popups, ModeController* mode,
                            std::vector<std::string>& names) {
  const auto isMeant = [&](std::string_view name, std::string_view className) {
    names.emplace_back(name);
    return Equals(s_name, name) || Equals(s_name, className);
  };
  for (const MenuRoute& route : screens) {
    if (isMeant(route.screenName, route.className)) return Place{route.screenName, nullptr, mode};
  }
  for (const MenuPopup& popup : popups) {
    if (isMeant(NameOf(popup.type), popup.className)) return Place{screens.front().screenName, &popup, mode};
  }
  return {};
}

std::optional<Place> FindPlace() {
  std::vector<std::string> names;
  std::optional<Place> place = FindIn(MenuRoutes(), MenuPopups(), nullptr, names);
  for (ModeController* mode : FindComponents<ModeController>(true)) {
    if (!place) place = FindIn(mode->Mode().screens, mode->Mode().popups, mode, names);
  }
  if (place) return place;
  const bool isQuestion = s_name == "?";
  if (isQuestion) {
    fmt::print("{}\n", fmt::join(names, "\n"));
  } else {
    LogError("the menu has no screen {}; --screen \"?\" lists them", s_name);
  }
  Program::Quit(isQuestion);
  return place;
}

/// Its popup: the menu has those that a mode lacks.
bool IsOpen(const Place& place) {
  const Component* popup = place.mode ? place.mode->FindScreen(place.popup->className) : nullptr;
  if (!popup) popup = ScreenCalls::Menu().FindScreen(place.popup->className);
  return popup && popup->IsRunning();
}

Routine GoOn(Place place) {
  MainController& menu = ScreenCalls::Menu();
  co_await Until(
      [&] { return place.mode ? place.mode->HasOpenScreen() : menu.CurrentScreenName() != ScreenNames::NONE; });
  PopupManager& queue = PopupManager::Instance();
  queue.Clear();
  if (queue.PopupActive()) menu.EndPopup(queue.CurrentPopupActive()->PopupType);
  // Without an event these screens have led back to their list.
  const std::string_view screen = place.popup ? "" : place.screen;
  const bool isEventResult = screen == "EventResultScreen";
  const bool isOfEvent = isEventResult || screen == "EventPrefightScreen";
  if (!place.popup && !isOfEvent) co_return;

  const double end = Time::Real() + kPatience;
  bool isReady = false;
  co_await Until([&] {
    isReady = isOfEvent ? GalleryEvent::ChooseFirst() : PopupSubjects::Prepare(place.popup->type);
    return isReady || Time::Real() > end;
  });
  if (isReady && isEventResult) {
    Scenes::Load("gallery_event_result");
    co_return;
  }
  IGameController& controller = place.mode ? static_cast<IGameController&>(*place.mode) : menu;
  if (isReady && isOfEvent) controller.ShowScreen(place.screen, true);
  if (isReady && place.popup) controller.ShowCustomPopUp(place.popup->type, s_index);
  co_await NextFrame();
  if (!isReady || (place.popup && !IsOpen(place))) {
    LogError("{} has nothing to tell this player, or lacks the online services: ./run starts them, too", s_name);
  }
}

/// Whoever was left in the middle of building his first robot stays there, to show it.
void EndTutorials() {
  if (CurrTutorialState == eTutorialStates::TITLE_GAME_INTRODUCTION) {
    CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
    BYORTutorialModeActive = false;
  }
  if (BYORTutorialModeActive) return;
  bIsPaintShopTutorialActive = false;
  bIsMovesTutorialActive = false;
  bIsPersonalizeTutorialActive = false;
  bIsInboxTutorialActive = false;
  ChTutorial::Step = ChTutorial::eTUTORIAL_STEPS::eOVER;
  ChTutorial::IsPrefightOver = true;
}

/// Some screens are about a fight: the player's next one, which he wins for the screens after it.
void PrepareFight(std::string_view screen) {
  using namespace ScreenNames;
  const bool isResult = screen == REWARD || screen == CH_REWARD_SCREEN;
  if (screen == BYOR_PREFIGHT_SCREEN || screen == REWARD || screen == CAREER_SCREEN) {
    GalleryResult::ChooseFight(eGameModes::TOURNAMENT);
  } else if (screen == CHALLENGE_SCREEN || screen == CH_FIGHTS_SCREEN || isResult) {
    GalleryResult::ChooseFight(eGameModes::CHALLENGE);
  }
  if (isResult) GalleryResult::EndFight(true);
}

/// All screens stand, and the first one is about to open.
void ChooseFirstScreen() {
  const std::optional<Place> place = FindPlace();
  if (!place) return;
  // It comes with a fight's own end.
  if (!place->popup && place->screen == std::string_view("TagResultScreen")) {
    Scenes::Load("gallery_ladder_result");
    return;
  }
  PrepareFight(place->screen);
  if (place->screen == std::string_view("TagPrefightScreen")) GalleryLadder::PrepareFight(s_index > 0 ? s_index : -1);
  LastScreenInfo::m_CurrentScreen = place->screen;
  constexpr eController kMenu = eController::MENU_CONTROLLER;
  LastScreenInfo::m_Contoller = place->mode ? place->mode->Mode().recordedAs.value_or(kMenu) : kMenu;
  if (!place->popup) LastScreenInfo::m_iIndex = s_index;
  ScreenCalls::Menu().StartRoutine(GoOn(*place));
}

}  // namespace

void MenuShow::Open(const std::string& name) {
  const size_t colon = name.find(':');
  s_name = name.substr(0, colon);
  if (colon != name.npos) std::from_chars(name.data() + colon + 1, name.data() + name.size(), s_index);
  CustomPlayerPref::SetInt(PlayerPrefData::Key_CURRENT_LANGAUGE, 0, true);  // that of `--language`
  EndTutorials();
  UpperHome::IsChallengeToBeAnnounced = [](const std::string&) { return false; };
  UpperMenu::SubmitAchievements = [](eAchievementCause) { return std::vector<eAchievement>(); };
  static Event<>::Token s_started;
  s_started = UpperMenu::OnStarted.Add([] {
    UpperMenu::OnStarted.Remove(s_started);
    ChooseFirstScreen();
  });
}
