// Plays the game at random, faster than the clock and without a window, and tells what went wrong on the way:
//
//     build/play_randomly DATA HOURS [SEED [LANGUAGE]]
//
// DATA is the folder of the save, which goes on from there. HOURS are those of the game. The same SEED plays the same
// way as long as the game answers the same. The program in `build-test/` finds more, and takes five times as long.
//
// Leagues, live events and teams open only to a player who is online and has come further:
//
//     build/services --data OTHER_FOLDER &
//     build/make_player DATA vantor,hexley,dunmere GOLD 3.2
//
// It prints the memory after each hour, and at the end or after Ctrl+C all warnings and errors, how often and how long
// each screen was seen and each mode was fought in, for how long home was out of reach, and the texts that are too long
// for their place.
#include <fmt/core.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <mutex>
#include <thread>

#include "engine/app/device_clock.h"
#include "engine/app/platform.h"
#include "engine/app/window_events.h"
#include "engine/core/background_work.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/workers.h"
#include "engine/core/world.h"
#include "engine/net/network.h"
#include "engine/scene/scenes.h"
#include "engine/storage/data_folder.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/widget.h"
#include "game/arena/in_game_controller.h"
#include "game/menu/game_controller.h"
#include "game/menu/screen_names.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/user_data.h"
#include "tools/play_randomly/random_hand.h"

namespace {

constexpr double kFrame = 1.0 / Platform::kFramesPerSecond;
constexpr int kHour = 3600 * Platform::kFramesPerSecond;  // frames

// ---- What the game says of itself ----

std::mutex s_lock;
std::map<std::string, int> s_complaints;  // without their numbers

void NoteLog(LogLevel level, std::string_view text) {
  if (level == LogLevel::Info) return;
  std::string kind;
  for (const char c : text) {
    const bool isDigit = c >= '0' && c <= '9';
    if (!isDigit || !kind.ends_with('#')) kind += isDigit ? '#' : c;
  }
  const std::lock_guard lock(s_lock);
  ++s_complaints[kind];
}

// ---- Where the player is ----

struct Stay {
  int visits = 0, seconds = 0;
};
std::map<std::string, Stay> s_places;
std::string s_place;
double s_lastHome = 0;
std::pair<double, std::string> s_longestWay;  // seconds without home, and where they ended

void NoteScreen() {
  const IGameController* menu = GameController::Instance().CurrentActiveController();
  std::string place = Scenes::CurrentName();
  if (FindComponent<InGameController>()) {
    place = "fight of " + NameOf(FightAnalysisData::Instance().m_eFightModePlayed);
  } else if (menu) {
    place = fmt::format("{} {}", NameOf(menu->Name()), menu->CurrentScreenName());
  }
  Stay& stay = s_places[place];
  ++stay.seconds;
  if (std::exchange(s_place, place) != place) ++stay.visits;
  s_longestWay = std::max(s_longestWay, {Time::Real() - s_lastHome, place});
  if (menu && menu->CurrentScreenName() == ScreenNames::TITLE) s_lastHome = Time::Real();
}

// ---- Texts ----

std::map<std::string, std::string> s_longTexts;  // by text and place

std::string PathOf(const Object* object) {
  std::string path = object->Name();
  for (int i = 0; i < 3 && object->Parent(); ++i) {
    object = object->Parent();
    path = object->Name() + "/" + path;
  }
  return path;
}

void NoteLongTexts() {
  constexpr float kReadable = 0.7f;  // of the wanted size
  for (const Layout::Layer& layer : Layout::Get().Layers()) {
    for (const Layout::Entry& entry : layer.entries) {
      Label* label = entry.widget ? entry.widget->object->Get<Label>() : nullptr;
      if (!label || !label->IsRunning() || entry.alpha <= 0) continue;
      const Label::Fit fit = label->FindFit();
      const bool isBeyond = fit.beyond.x > 3 || fit.beyond.y > label->FontSize() / 2;
      if (fit.size >= kReadable && !isBeyond) continue;
      s_longTexts[fmt::format("\"{}\" in {}", label->PlainText(), PathOf(label->object))] =
          isBeyond ? fmt::format("{:.0f} x {:.0f} points too large", fit.beyond.x, fit.beyond.y)
                   : fmt::format("letters {:.0f}% as large as wanted", fit.size * 100);
    }
  }
}

/// What the player reads at the end: if he was caught, this tells where.
void PrintSeenTexts() {
  fmt::print("\nAt the end he sees:");
  for (const Layout::Layer& layer : Layout::Get().Layers()) {
    for (const Layout::Entry& entry : layer.entries) {
      const Label* label = entry.widget && entry.alpha > 0 ? entry.widget->object->Get<Label>() : nullptr;
      if (label && !label->Text().empty()) fmt::print(" \"{}\"", label->PlainText());
    }
  }
  fmt::print("\n");
}

// ---- Time ----

/// He puts the phone away for some hours, or sets its clock to see what it brings.
void PassTime(std::mt19937& random) {
  const auto hours = [&](double from, double to) {
    return TimeSpan::Hours(std::uniform_real_distribution(from, to)(random));
  };
  World::Get().Pause(true);
  if (random() % 4 > 0) {
    DeviceClock::Set(DeviceClock::Now() + hours(0, 20));
  } else {
    DeviceClock::SetByPlayer(DeviceClock::Now() + hours(-72, 72));
  }
  World::Get().Pause(false);
}

/// He goes into a tunnel, or is out of it again.
void ChangeNetwork(std::mt19937& random) {
  SetNetworkReachability(random() % 8 > 0 ? Reachability::LocalNetwork : Reachability::None);
}

long Megabytes() {
  long pages = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> pages >> resident;
  return resident * sysconf(_SC_PAGESIZE) >> 20;
}

void CheckPurse() {
  // Whoever reads it earlier reads the robots, too, and without their catalogue the player would have none.
  if (!GameController::Instance().MainControllerHandle()) return;
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (std::min({purse.Coins(), purse.Cash(), purse.Steel()}) < 0) LogError("The purse holds less than nothing");
}

void Report() {
  fmt::print("\nVisits to each screen and to the fights of each mode, and their seconds:\n");
  for (const auto& [place, stay] : s_places) fmt::print("{:8} {:8} {}\n", stay.visits, stay.seconds, place);
  fmt::print("Longest time without home: {:.0f} minutes, up to {}\n", s_longestWay.first / 60, s_longestWay.second);
  fmt::print("\n{} texts are too long for their place:\n", s_longTexts.size());
  for (const auto& [text, fault] : s_longTexts) fmt::print("{}: {}\n", text, fault);
  const std::lock_guard lock(s_lock);
  fmt::print("\nWarnings and errors, with how often they came:\n");
  for (const auto& [text, count] : s_complaints) fmt::print("{:8} {}\n", count, text);
}

}  // namespace

int main(int argc, char** argv) {
  if (argc < 3) {
    fmt::print(stderr,
               "Name the folder of the save and the hours to play: play_randomly DATA HOURS [SEED [LANGUAGE]]\n");
    return 1;
  }
  const unsigned seed = argc > 3 ? static_cast<unsigned>(std::atoi(argv[3])) : 1;
  if (argc > 4) Platform::SetLanguage(argv[4]);
  if (!ClaimDataFolder(argv[1]) || !SetDataFolder(argv[1])) return 1;
  Random::SetSeed(seed);
  KeepConsoleQuiet();
  AddLogReader(&NoteLog);
  RandomHand hand(seed);
  std::mt19937 random(seed);

  static volatile std::sig_atomic_t isStopped = 0;
  for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { isStopped = 1; });

  Scenes::Load("Permission");
  const int frames = static_cast<int>(std::atof(argv[2]) * kHour);
  for (int frame = 1; frame <= frames && !isStopped; ++frame) {
    // Servers and loads don't get faster with the game.
    if (BackgroundWork::IsUnderWay()) std::this_thread::sleep_for(std::chrono::duration<double>(kFrame));
    hand.Play();
    World::Get().RunFrame(kFrame);
    if (frame % Platform::kFramesPerSecond == 0) {
      NoteScreen();
      NoteLongTexts();
      CheckPurse();
    }
    if (random() % (kHour / 2) == 0) PassTime(random);
    if (random() % (kHour / 30) == 0) ChangeNetwork(random);
    if (frame % kHour == 0) {
      fmt::print("Hour {}: {} MB\n", frame / kHour, Megabytes());
      std::fflush(stdout);
    }
  }
  PrintSeenTexts();
  World::Get().Quit();
  SaveEverything();
  EndWorkers();
  Report();
}
