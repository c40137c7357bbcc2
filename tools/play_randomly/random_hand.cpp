#include "tools/play_randomly/random_hand.h"

#include "engine/core/clock.h"
#include "engine/render/screen.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/layout.h"
#include "engine/ui/widget.h"
#include "game/arena/in_game_controller.h"

using Kind = InputEvent::Kind;

void RandomHand::Play() {
  if (--m_rest < 0) Begin();
  std::erase_if(m_events, [](auto& planned) {
    if (planned.first-- > 0) return false;
    QueueInputEvent(std::move(planned.second));
    return true;
  });
}

void RandomHand::Begin() {
  // In a fight he mostly strikes: else he would pause it and begin anew for ever.
  const bool isFighting = FindComponent<InGameController>() && Time::Scale() > 0 && Share() < 0.97f;
  const int chance = isFighting ? 99 : Below(100);
  if (Share() < 0.01f) m_backs = 10;
  if (!isFighting && m_backs > 0) {
    --m_backs;
    Press("Escape");
  } else if (chance < 66) {
    TapControl();
  } else if (chance < 74) {
    Tap(Anywhere(), 0);
  } else if (chance < 82) {
    Drag();
  } else if (chance < 88) {
    Press("Escape");
  } else if (chance < 90) {
    Type();
  } else {
    constexpr std::array kOfFights = {"A", "D", "W", "S", "J", "J", "K", "K", "L", "Space", "1", "2", "3", "Q", "E"};
    for (int blow = 0; blow < 5; ++blow) Press(kOfFights[static_cast<size_t>(Below(kOfFights.size()))]);
  }
  // Mostly at once, now and then he waits for what comes.
  m_rest = Share() < 0.1f ? 150 : 3 + Below(27);
}

void RandomHand::Tap(glm::vec2 place, int frames) {
  In(frames, {Kind::TouchBegan, 0, place});
  In(frames + 2, {Kind::TouchEnded, 0, place});
}

void RandomHand::TapControl() {
  std::vector<std::pair<std::string, glm::vec2>> controls;  // by name, with their places
  for (const Layout::Layer& layer : Layout::Get().Layers()) {
    for (const Layout::Entry& entry : layer.entries) {
      const Widget* widget = entry.widget.Get();
      const Control* control = widget ? widget->object->Get<Control>() : nullptr;
      if (!control || !control->IsRunning() || !control->IsInteractable()) continue;
      const glm::vec2 pixel = widget->ToScreen(widget->Size() * (glm::vec2(0.5f) - widget->rules.pivot));
      const Widget* met = Taps::WidgetAt(pixel);
      if (!met || !met->object->IsBelow(widget->object)) continue;  // a popup lies in front
      controls.emplace_back(widget->object->Name(), pixel / glm::vec2(Screen::Width(), Screen::Height()));
    }
  }
  if (controls.empty()) return Tap(Anywhere(), 0);
  // Cards of one kind share a name: in their order the curious would only ever take the first, and fight no tournament.
  std::ranges::shuffle(controls, m_random);
  // Chance alone would hardly ever lead him into modes that begin behind many screens.
  const bool isCurious = Share() < 0.5f;
  const auto& [name, place] =
      isCurious ? *std::ranges::min_element(controls, {}, [this](const auto& control) { return m_taps[control.first]; })
                : controls.front();
  ++m_taps[name];
  Tap(place, 0);
  if (Share() < 0.25f) Tap(place, 4);  // a double tap
}

void RandomHand::Drag() {
  const glm::vec2 from = Anywhere(), to = Anywhere();
  constexpr int kFrames = 6;
  In(0, {Kind::TouchBegan, 0, from});
  for (int i = 1; i <= kFrames; ++i) {
    In(i, {Kind::TouchMoved, 0, from + (to - from) * (static_cast<float>(i) / static_cast<float>(kFrames))});
  }
  In(kFrames + 1, {Kind::TouchEnded, 0, to});
}

void RandomHand::Press(const std::string& key) {
  const int start = Below(20);
  In(start, {.kind = Kind::KeyDown, .text = key});
  In(start + 1 + Below(10), {.kind = Kind::KeyUp, .text = key});
}

void RandomHand::Type() {
  constexpr std::array kTexts = {"Ada",          "99999999999",          "-1",       "\" ; DROP",
                                 "[#FF0000]{0}", "été 机器人 🤖", "a|b~c,d;e"};
  In(0, {.kind = Kind::Text, .text = kTexts[static_cast<size_t>(Below(kTexts.size()))]});
  Press("Return");
}
