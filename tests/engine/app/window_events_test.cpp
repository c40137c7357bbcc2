#include "engine/app/window_events.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/app/window.h"
#include "engine/audio/audio.h"
#include "engine/audio/audio_source.h"
#include "engine/core/object.h"
#include "engine/core/world.h"

namespace {

class Watcher : public Component {
 public:
  std::string seen;
  void Paused(bool paused) override { seen += paused ? "pause " : "resume "; }
  void Focused(bool focused) override { seen += focused ? "focus " : "blur "; }
};

void PushWindowEvent(Uint8 kind) {
  SDL_Event event{};
  event.type = SDL_WINDOWEVENT;
  event.window.event = kind;
  SDL_PushEvent(&event);
}

TEST(WindowEvents, HoldAllSoundsWhileTheWindowIsMinimized) {
  Window::Open(true);
  Audio::UseSilentDevice();
  auto* music = Object::Make("music")->Add<AudioSource>();
  music->SetClip(std::make_shared<Sound>("hum", std::vector<float>(44100, 0.5f), 1, 44100));
  music->loop = true;
  music->Play();
  const auto isHeard = [] {
    HandleWindowEvents();
    for (int i = 0; i < 3; ++i) World::Get().RunFrame(0.1);
    return std::ranges::any_of(Audio::LastPlayed(), [](float sample) { return sample > 0.1f; });
  };
  EXPECT_TRUE(isHeard());
  PushWindowEvent(SDL_WINDOWEVENT_MINIMIZED);
  EXPECT_FALSE(isHeard());
  PushWindowEvent(SDL_WINDOWEVENT_RESTORED);
  EXPECT_TRUE(isHeard());
}

TEST(WindowEvents, ReachTheGame) {
  Window::Open(true);
  HandleWindowEvents();
  TakeInputEvents();
  auto* watcher = Object::Make("watcher")->Add<Watcher>();
  World::Get().RunFrame(0.1);

  for (Uint8 kind : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_MINIMIZED,
                     SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_FOCUS_GAINED}) {
    PushWindowEvent(kind);
  }
  SDL_Event click{};
  click.button = {.type = SDL_MOUSEBUTTONDOWN, .windowID = 1, .button = SDL_BUTTON_LEFT, .x = 320, .y = 180};
  SDL_PushEvent(&click);
  SDL_Event key{};
  key.key.type = SDL_KEYUP;
  key.key.keysym.sym = SDLK_ESCAPE;
  SDL_PushEvent(&key);
  EXPECT_TRUE(HandleWindowEvents());
  EXPECT_EQ(watcher->seen, "blur pause resume focus ");

  const std::vector<InputEvent> events = TakeInputEvents();
  ASSERT_EQ(events.size(), 2u);
  EXPECT_EQ(events[0].kind, InputEvent::Kind::TouchBegan);
  EXPECT_NEAR(events[0].position.x, 0.25, 0.001);
  EXPECT_NEAR(events[0].position.y, 0.75, 0.001) << "from the lower edge";
  EXPECT_EQ(events[1].kind, InputEvent::Kind::KeyUp);
  EXPECT_EQ(events[1].text, "Escape");

  SetCloseQuestion([] { return true; });
  PushWindowEvent(SDL_WINDOWEVENT_CLOSE);
  EXPECT_TRUE(HandleWindowEvents()) << "the player is asked first";
  SDL_Event quit{};
  quit.type = SDL_QUIT;
  SDL_PushEvent(&quit);
  EXPECT_FALSE(HandleWindowEvents());
}

TEST(WindowEvents, KeysLieInTheSamePlacesOnForeignKeyboards) {
  Window::Open(true);
  const struct {
    const char* layout;
    SDL_Keycode symbol;
    SDL_Scancode place;
    const char* name;
  } cases[] = {{"Russian", 0x43e, SDL_SCANCODE_J, "J"},         {"Greek", SDLK_SEMICOLON, SDL_SCANCODE_Q, "Q"},
               {"French", SDLK_AMPERSAND, SDL_SCANCODE_1, "1"}, {"French", SDLK_q, SDL_SCANCODE_A, "Q"},
               {"any", SDLK_LEFT, SDL_SCANCODE_LEFT, "Left"},   {"any", SDLK_SPACE, SDL_SCANCODE_SPACE, "Space"}};
  for (const auto& [layout, symbol, place, name] : cases) {
    HandleWindowEvents();
    TakeInputEvents();
    SDL_Event key{};
    key.key.type = SDL_KEYDOWN;
    key.key.keysym = {.scancode = place, .sym = symbol};
    SDL_PushEvent(&key);
    HandleWindowEvents();
    const std::vector<InputEvent> events = TakeInputEvents();
    ASSERT_EQ(events.size(), 1u);
    EXPECT_EQ(events[0].text, name) << layout;
  }
}

}  // namespace
