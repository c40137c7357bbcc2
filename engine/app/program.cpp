#include "engine/app/program.h"

#include <fmt/format.h>

#include "engine/app/device_clock.h"
#include "engine/app/input_events.h"
#include "engine/app/options.h"
#include "engine/app/platform.h"
#include "engine/app/window.h"
#include "engine/app/window_events.h"
#include "engine/audio/audio.h"
#include "engine/core/background_work.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/workers.h"
#include "engine/core/world.h"
#include "engine/net/network.h"
#include "engine/render/quality.h"
#include "engine/render/screen.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/storage/data_folder.h"

namespace {

using WallClock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

constexpr double kFrame = 1.0 / Platform::kFramesPerSecond;
constexpr double kLongestPause = 1;  // the program was in the background: the game goes on where it was

bool s_quits = false, s_isWell = true;

/// Waits until the next frame is due, and tells how many seconds it moves the clocks.
class Pacer {
 public:
  explicit Pacer(std::optional<double> speed) : m_speed(speed) {}

  double NextFrame() {
    double pause = kFrame;
    // Servers and loads don't get faster with the game, so their time-outs must not either.
    if (m_speed && !BackgroundWork::IsUnderWay()) pause = *m_speed > 0 ? kFrame / *m_speed : 0;
    Quality::NoteFrame(Seconds(WallClock::now() - m_last).count() / kFrame);
    std::this_thread::sleep_until(m_last + Seconds(pause));
    const auto now = WallClock::now();
    const double passed = std::min(Seconds(now - m_last).count(), kLongestPause);
    m_last = now;
    return m_speed ? kFrame : passed;
  }

 private:
  std::optional<double> m_speed;
  std::chrono::time_point<WallClock, Seconds> m_last = WallClock::now();
};

/// False: there is no such widget now.
bool DoTap(const Options::Tap& tap) {
  const glm::vec2 size = Window::Size();
  glm::vec2 place(tap.pixel.x / size.x, 1 - tap.pixel.y / size.y);
  if (!tap.widget.empty()) {
    const auto found = FindTapPoint(tap.widget);
    if (!found) {
      LogError("--tap {}@{}: there is no such widget to tap at that moment", tap.widget, tap.time);
      return false;
    }
    place = *found;
  }
  QueueInputEvent({InputEvent::Kind::TouchBegan, 0, place});
  QueueInputEvent({InputEvent::Kind::TouchEnded, 0, place});
  return true;
}

/// The frames of the program, up to its end. False: something that the options asked for went wrong.
bool RunFrames(Options options) {
  if (!options.shot.empty() && !options.seconds) options.seconds = 1;
  std::stable_sort(options.taps.begin(), options.taps.end(), [](auto& a, auto& b) { return a.time < b.time; });
  size_t tapsDone = 0;
  DeviceClock::SaveTrusted();  // the player may change the clock after the program was killed
  Pacer pacer(options.speed);
  while (HandleWindowEvents() && !s_quits) {
    const double step = pacer.NextFrame();
    for (; tapsDone < options.taps.size() && options.taps[tapsDone].time <= Time::Real(); ++tapsDone) {
      s_isWell &= DoTap(options.taps[tapsDone]);
    }
    const bool isLast = options.seconds && Time::Real() + step >= *options.seconds;
    if (isLast && !options.shot.empty()) Window::LookAtNextFrame();
    World::Get().RunFrame(step);
    if (isLast && !options.shot.empty()) Window::SaveShot(options.shot);
    Window::Present();
    if (isLast) break;
  }
  World::Get().Quit();
  SaveEverything();  // whoever loses patience while the workers end must not lose progress
  EndWorkers();
  return s_isWell;
}

std::optional<std::string> FindLayout(const std::string& name) {
  for (const std::string& path : {name, "layouts/" + name}) {
    if (LoadAsset<Template>(path)) return path;
  }
  return std::nullopt;
}

}  // namespace

void Program::Quit(bool isWell) {
  s_quits = true;
  s_isWell &= isWell;
}

int Program::Run(int argc, char** argv) const {
  try {
    const Options options = Options::Read({argv + 1, argv + argc});
    if (options.help) {
      fmt::print("{}\n\n{}", title, Options::Help());
      return 0;
    }
    const bool isWholeGame = options.scene.empty() && options.layout.empty() && options.screen.empty();
    if (isWholeGame && !Platform::kIsDevelopmentBuild) KeepConsoleQuiet();
    const bool isSaveAtStake = isWholeGame || !options.data.empty();  // shows may run side by side
    const auto home = !options.data.empty() ? options.data : UserDataHome(isWholeGame ? name : name + "-shows");
    if (isSaveAtStake && !ClaimDataFolder(home)) {
      throw BadOption(
          fmt::format("The game already runs with the progress in {}. Go on in its window, or start with "
                      "--data and another folder.",
                      home.native()));
    }
    const bool isSaved = SetDataFolder(home);
    if (isWholeGame && isSaved)
      fmt::print(stderr, "Your progress is saved in {}\n", DataFolder().parent_path().native());
    if (!options.link.empty()) Platform::OpenLink(options.link);
    if (options.offline) SetNetworkReachability(Reachability::None);
    if (options.seed) Random::SetSeed(*options.seed);
    if (!options.language.empty()) Platform::SetLanguage(options.language);
    if (!options.chip.empty()) Platform::GetGraphics().chip = options.chip;
    DeviceClock::FollowFrames(options.speed.has_value());

    const bool isMenu = options.scene.empty() && !options.screen.empty();
    const std::string scene = isWholeGame ? firstScene : isMenu ? menuScene : options.scene;
    if (!scene.empty() && !Scenes::Exists(scene)) throw BadOption(fmt::format("There is no scene {}.", scene));
    const auto layout = options.layout.empty() ? std::nullopt : FindLayout(options.layout);
    if (!options.layout.empty() && !layout) throw BadOption(fmt::format("There is no layout {}.", options.layout));

    Window::Open(options.offscreen, title, options.size);
    Window::SetIcon(icon);
    SetCloseQuestion(askBeforeClosing);
    const bool isSlow = !options.offscreen && Screen::IsSoftware();
    Quality::SetThrifty(isSlow);
    if (isSlow && options.chip.empty()) Platform::GetGraphics().chip = Platform::kPlainChip;
    if (!options.offscreen) Audio::UseSpeakers();
    if (!isWholeGame && !scene.empty()) startAlone(scene);
    if (!options.screen.empty()) openScreen(options.screen);
    if (!scene.empty()) Scenes::Load(scene);
    if (layout) MakeFromTemplate(*layout);
    return RunFrames(options) ? 0 : 1;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 2;
  }
}
