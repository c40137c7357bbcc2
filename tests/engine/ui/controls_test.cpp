#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/state_button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/text_field.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget_tweens.h"

namespace {

std::string s_calls;

std::string TakeCalls() { return std::exchange(s_calls, {}); }
void Note(const std::string& call) { s_calls += (s_calls.empty() ? "" : " ") + call; }

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

void Touch(InputEvent::Kind kind, glm::vec2 place) { QueueInputEvent({kind, 0, place}); }

/// Taps the widget of that name, as `--tap` does. False: a finger can't reach it.
bool Tap(std::string_view name) {
  Frame();
  const auto place = FindTapPoint(name);
  if (!place) return false;
  Touch(InputEvent::Kind::TouchBegan, *place);
  Touch(InputEvent::Kind::TouchEnded, *place);
  Frame(2);
  return true;
}

Object* Screen(Kit kit, int order = 0) {
  Object* screen = Object::Make("screen");
  auto* canvas = screen->Add<Canvas>();
  canvas->kit = kit;
  canvas->order = order;
  return screen;
}

/// A control of 100 x 50 points.
template <class T>
T* Make(const std::string& name, Object* parent, glm::vec3 place = {0, 0, 0}) {
  Object* object = Object::Make(name, parent);
  object->SetLocalPosition(place);
  T* control = object->Add<T>();
  control->widget.SetSize(100, 50);
  control->changed.Add([](Control& used) {
    const bool isToggle = dynamic_cast<Toggle*>(&used) != nullptr;
    Note(used.object->Name() + (!isToggle ? "" : used.IsOn() ? "+" : "-"));
  });
  return control;
}

// ---- Groups ----

struct GroupCase {
  const char* what;
  void (*act)(Toggle& a, Toggle& b, Toggle& c);
  const char* calls[2];  // in the canvas kit and in the sprite kit
};

TEST(Toggle, HandlersRunInOrder) {
  const GroupCase cases[] = {
      {"the one that goes off first", [](Toggle&, Toggle& b, Toggle&) { b.SetOn(true); }, {"a- b+", "a- b+"}},
      {"nothing new", [](Toggle& a, Toggle& b, Toggle&) { a.SetOn(true), b.SetOn(false), a.Tap(); }, {"", ""}},
      {"silently", [](Toggle&, Toggle& b, Toggle&) { b.SetOnSilently(true); }, {"", "a-"}},
      {"all off", [](Toggle& a, Toggle&, Toggle&) { a.SetOn(false); }, {"a-", "a-"}},
      {"a hidden one clears the group",
       [](Toggle&, Toggle& b, Toggle&) {
         b.object->SetActive(false);
         b.SetOnSilently(true);
       },
       {"", "a-"}},
      {"a handler chooses another one",
       [](Toggle& a, Toggle& b, Toggle& c) {
         a.changed.Add([&](Control&) { c.SetOn(true); });
         b.SetOn(true);
       },
       {"a- b- c+", "a- b- c+"}},
      {"a handler takes the choice back",
       [](Toggle& a, Toggle& b, Toggle&) {
         b.changed.Add([&](Control&) { a.SetOn(true); });
         b.SetOn(true);
       },
       {"a- b+ b- a+", "a- b+ b- a+"}},
      {"a handler ends the list",
       [](Toggle& a, Toggle& b, Toggle&) {
         a.changed.Add([&](Control&) { a.object->Parent()->DestroyNow(); });
         b.SetOn(true);
       },
       {"a-", "a-"}},
      {"by number, with others elsewhere",
       [](Toggle& a, Toggle& b, Toggle& c) {
         a.GroupByNumber(5), b.GroupByNumber(5), c.GroupByNumber(6);
         b.object->SetParent(nullptr);
         c.SetOn(true), b.SetOn(true);
       },
       {"c+ a- b+", "c+ a- b+"}},
      {"without a group",
       [](Toggle& a, Toggle& b, Toggle&) {
         a.Ungroup();
         b.SetOn(true);
       },
       {"b+", "b+"}},
  };
  for (const GroupCase& test : cases) {
    for (Kit kit : {Kit::Canvas, Kit::Sprites}) {
      SCOPED_TRACE(std::string(test.what) + " " + NameOf(kit));
      Object* screen = Screen(kit);
      auto* a = Make<RadioButton>("a", screen);
      auto* b = Make<RadioButton>("b", screen);
      auto* c = Make<RadioButton>("c", screen);
      a->SetOn(true);
      TakeCalls();
      test.act(*a, *b, *c);
      EXPECT_EQ(TakeCalls(), test.calls[kit == Kit::Sprites]);
      for (Object* root : RootObjects()) root->DestroyNow();
      TakeCalls();
      Frame();
    }
  }
}

TEST(Toggle, GroupsWithAnotherParentsChildrenAndForgetsThoseOnTheirWayOut) {
  Object* screen = Screen(Kit::Canvas);
  Object* tiles = Object::Make("tiles", screen);
  auto* empty = Make<Toggle>("empty", screen);
  empty->GroupWithChildrenOf(tiles);
  auto* old = Make<RadioButton>("old", tiles);
  old->SetOn(true);
  tiles->DestroyChildren();
  auto* tile = Make<RadioButton>("tile", tiles);
  TakeCalls();
  tile->SetOn(true);
  empty->SetOn(true);
  EXPECT_EQ(TakeCalls(), "tile+ tile- empty+");
}

TEST(StateButton, CallsItsHandlersWheneverItIsTold) {
  Object* screen = Screen(Kit::Sprites);
  auto* state = Make<StateButton>("sale", screen);
  state->SetStates({{"none", "small", "dim"}});
  state->SetStateNumber(0, true);
  state->SetStateName("small");
  state->SetStateNumber(7, true);
  EXPECT_EQ(TakeCalls(), "sale");
  EXPECT_TRUE(Tap("sale") && Tap("sale"));
  EXPECT_EQ(TakeCalls(), "sale sale");
  EXPECT_EQ(state->StateName(), "none");
}

// ---- Taps ----

struct Counter : Component {
  int count = 0;
  void Add(Control&) { ++count; }
};

TEST(Taps, AButtonIsClickedOnRelease) {
  Object* screen = Screen(Kit::Canvas);
  auto* button = Make<Button>("ok", screen);
  auto* counter = screen->Add<Counter>();
  button->clicked.Add(counter, &Counter::Add);
  button->clicked.Add(counter, &Counter::Add);
  button->pointerDown.Add([](Control&) { Note("down"); });
  button->pointerUp.Add([](Control&) { Note("up"); });
  EXPECT_TRUE(Tap("ok"));
  EXPECT_EQ(TakeCalls(), "down up ok");
  EXPECT_EQ(counter->count, 1) << "the same handler counts once";

  const auto place = *FindTapPoint("ok");
  Touch(InputEvent::Kind::TouchBegan, place);
  Frame();
  EXPECT_EQ(button->State(), ControlState::Pressed);
  Touch(InputEvent::Kind::TouchMoved, {0.9f, 0.9f});
  Frame();
  EXPECT_EQ(button->State(), ControlState::Normal);
  Touch(InputEvent::Kind::TouchEnded, {0.9f, 0.9f});
  Frame();
  EXPECT_EQ(TakeCalls(), "down up") << "lifted outside";

  button->SetInteractable(false);
  EXPECT_TRUE(Tap("ok"));
  EXPECT_EQ(TakeCalls(), "");
  button->SetInteractable(true);
  button->SetTouchArea(false);
  EXPECT_FALSE(Tap("ok"));
  Frame(10);
  EXPECT_EQ(button->object->LocalScale(), glm::vec3(1));
}

TEST(Taps, TheWidgetInFrontKeepsThem) {
  Object* sprites = Screen(Kit::Sprites);
  Make<Button>("near", sprites, {0, 0, -2});
  auto* far = Make<Button>("far", sprites, {0.2f, 0, -1});
  EXPECT_TRUE(Tap("near"));
  EXPECT_FALSE(Tap("far"));
  sprites->FindChild("near")->SetLocalPosition({0, 0, Widget::kHiddenDepth});
  EXPECT_FALSE(Tap("near")) << "out of reach at a depth of -50";
  Frame(10);  // or else it would be a double tap
  EXPECT_TRUE(Tap("far"));
  EXPECT_EQ(TakeCalls(), "near far");

  Object* overlay = Screen(Kit::Canvas, 1);
  auto* veil = Make<Button>("veil", overlay);
  veil->widget.SetSize(2000, 2000);
  EXPECT_FALSE(Tap("far")) << "across both kits";
  far->object->Add<Canvas>()->kit = Kit::Sprites;
  far->object->Get<Canvas>()->order = 2;
  EXPECT_TRUE(Tap("far")) << "lifted above the overlay by a canvas of its own";
  EXPECT_EQ(TakeCalls(), "far");
}

TEST(Taps, BlocksStopOneKit) {
  Object* screen = Screen(Kit::Canvas);
  Make<Button>("plain", screen, {-200, 0, 0});
  auto* tutorial = Make<Button>("tutorial", screen, {200, 0, 0});
  tutorial->object->Add<Canvas>()->order = 1;
  Make<Button>("sprite", Screen(Kit::Sprites), {0, 3, 0});
  const auto reached = [] {
    std::string names;
    for (const char* name : {"plain", "tutorial", "sprite"}) names += Tap(name) ? std::string(1, *name) : "-";
    TakeCalls();
    return names;
  };
  EXPECT_EQ(reached(), "pts");
  Taps::SetBlocked(Kit::Canvas, true);
  EXPECT_EQ(reached(), "-ts");
  Taps::SetBlocked(Kit::Sprites, true);
  EXPECT_EQ(reached(), "-t-");
  Taps::SetBlocked(Kit::Sprites, false);

  Object* reveal = Object::Make("reveal");
  auto* owner = reveal->Add<Counter>();
  TapBlock first(owner, Kit::Canvas), second(owner, Kit::Canvas);
  Taps::SetBlocked(Kit::Canvas, false);
  EXPECT_EQ(reached(), "-ts") << "a cleared flag does not end an owned block";
  first.Release();
  EXPECT_FALSE(Taps::ArePassing(Kit::Canvas));
  reveal->SetActive(false);
  reveal->SetActive(true);
  EXPECT_EQ(reached(), "pts") << "the owner was hidden";
  TapBlock third(owner, Kit::Canvas);
  reveal->DestroyNow();
  EXPECT_TRUE(Taps::ArePassing(Kit::Canvas));
}

TEST(Taps, TheSecondHalfOfADoubleTapMeansNothingNew) {
  for (const float opening : {1.0f / 30, 2.0f}) {  // seconds, also on a slow computer
    Object* screen = Screen(Kit::Canvas);
    Make<Button>("open", screen)->clicked.Add([&](Control&) {
      Make<Button>("buy", screen)->clicked.Add([](Control&) { Taps::EndDoubleTap(); });
      Make<Button>("next", screen, {0, 60, 0});
    });
    TakeCalls();
    Tap("open");
    World::Get().RunFrame(opening);
    Tap("buy");
    EXPECT_EQ(TakeCalls(), "open") << "he hasn't seen it yet";
    Tap("next");
    EXPECT_EQ(TakeCalls(), "next") << "a quick player goes on";
    Frame(10);
    Tap("buy");
    Tap("buy");
    EXPECT_EQ(TakeCalls(), "buy");
    screen->DestroyNow();
    Frame(10);
  }
}

TEST(Taps, AHandlerMayEndItsScreen) {
  Object* screen = Screen(Kit::Canvas);
  auto* button = Make<Button>("close", screen);
  button->clicked.Add([&](Control&) { screen->DestroyNow(); });
  button->clicked.Add([](Control&) { throw std::runtime_error("on purpose"); });
  EXPECT_TRUE(Tap("close"));
  EXPECT_EQ(TakeCalls(), "close");
  Frame(10);  // or else it would be a double tap
  Make<Button>("next", Screen(Kit::Canvas));
  EXPECT_TRUE(Tap("next"));
  EXPECT_EQ(TakeCalls(), "next") << "input goes on";
}

TEST(Taps, ReachTheControlsOfALayoutFile) {
  std::string faults;
  AddLogReader([&](LogLevel level, std::string_view line) {
    if (level != LogLevel::Info) faults += std::string(line) + "\n";
  });
  Object* page = MakeFromTemplate("layouts/controls");
  ASSERT_TRUE(page);
  const auto looks = [&](const char* name) { return page->FindDescendant(name)->Get<Panel>()->shape.fill.from.Text(); };
  Frame();
  const std::string on = looks("controls_store"), off = looks("controls_owned");
  auto* copy = Object::Copy(*page->FindDescendant("controls_store"))->Get<RadioButton>();
  copy->SetOn(false);
  EXPECT_EQ(copy->object->Get<Panel>()->shape.fill.from.Text(), off) << "a copy knows what its skin covers";
  copy->object->DestroyNow();
  EXPECT_TRUE(Tap("controls_owned") && Tap("torso_btn_text") && Tap("controls_disabled"));
  EXPECT_EQ(looks("controls_owned"), on);
  EXPECT_EQ(looks("controls_store"), off);
  EXPECT_FALSE(page->FindDescendant("controls_store")->Get<RadioButton>()->IsOn());
  EXPECT_EQ(page->FindDescendant("parts")->Get<ScrollList>()->LastTapped()->object->Name(), "torso_btn_text");
  Tweens::Fill(page->FindDescendant("energy"), 1, {0});
  EXPECT_EQ(page->FindDescendant("energy")->Get<Panel>()->filled, 1);
  EXPECT_EQ(faults, "");
}

// ---- Lists ----

struct List {
  Object* screen;
  ScrollList* list;

  explicit List(Kit kit, int items) : screen(Screen(kit)) {
    Object* object = Object::Make("list", screen);
    list = object->Add<ScrollList>();
    list->widget.SetSize(100, 100);
    Fill(items);
  }
  void Fill(int items) {
    for (int i = 0; i < items; ++i) list->Add(Make<Button>("item" + std::to_string(i), nullptr)->object);
  }
};

TEST(ScrollList, IsClearedAndRefilledInOneFrame) {
  List l(Kit::Sprites, 6);
  EXPECT_TRUE(Tap("item1"));
  ASSERT_TRUE(l.list->LastTapped());
  EXPECT_EQ(l.list->IndexOf(l.list->ItemOf(l.list->LastTapped())), 1);
  l.list->Clear();
  EXPECT_EQ(l.list->LastTapped(), nullptr);
  EXPECT_EQ(l.list->Count(), 0);
  l.Fill(3);
  l.list->Insert(Object::Make("first"), 0);
  EXPECT_EQ(l.list->Count(), 4);
  EXPECT_EQ(l.list->ItemAt(0)->Name(), "first");
  Frame();
  EXPECT_EQ(l.list->Count(), 4);
  TakeCalls();

  l.list->changed.Add([](Control& used) { Note("list:" + used.object->Name()); });
  EXPECT_TRUE(Tap("item0"));
  EXPECT_EQ(TakeCalls(), "item0 list:item0");
  l.list->ItemAt(1)->Get<Button>()->clicked.Add([&](Control&) { l.list->Clear(); });
  EXPECT_TRUE(Tap("item0"));
  EXPECT_EQ(TakeCalls(), "item0") << "the control's handler cleared the list";
}

TEST(ScrollList, ScrollsToItemsAndPositions) {
  List l(Kit::Sprites, 8);  // 400 points in a window of 100
  ScrollList& list = *l.list;
  list.snapped.Add([](Object* item) { Note("snapped:" + item->Name()); });
  list.ItemAt(1)->SetActive(false);
  EXPECT_EQ(list.Count(), 7);
  list.ScrollToItem(2);
  EXPECT_NEAR(list.Offset(), 100 / kPointsPerWorldUnit, 1e-4) << "item3 is the third that counts";
  EXPECT_EQ(TakeCalls(), "");
  Frame();
  EXPECT_EQ(TakeCalls(), "snapped:item3");
  EXPECT_TRUE(Tap("item3"));
  EXPECT_FALSE(Tap("item5")) << "outside the window";
  list.ScrollToItem(99);
  EXPECT_NEAR(list.Position(), 100 / 250.0f, 1e-4);
  list.ScrollToItem(6, 0.2f);
  Frame(3);
  EXPECT_GT(list.Position(), 0.5f);
  Frame(5);
  EXPECT_EQ(list.Position(), 1);

  for (auto [given, taken] : {std::pair(0.5f, 0.5f), {-0.04f, 0.0f}, {7.0f, 1.0f}, {std::nanf(""), 0.0f}}) {
    list.SetPosition(given);
    EXPECT_NEAR(list.Position(), taken, 1e-5) << given;
  }
  l.screen->Get<Canvas>()->kit = Kit::Canvas;
  EXPECT_EQ(list.Position(), 1) << "the canvas kit counts from the bottom";
}

TEST(ScrollList, AFingerScrollsTheListThatRunsItsWay) {
  List outer(Kit::Canvas, 5);
  Object* object = Object::Make("inner");
  Object::Make("row", object)->Add<Widget>()->rules.flow = Flow::Row;
  auto* inner = object->Add<ScrollList>();
  inner->widget.SetSize(100, 50);
  outer.list->Insert(object, 0);
  for (int i = 0; i < 4; ++i) inner->Add(Make<Button>("tile" + std::to_string(i), nullptr)->object);
  const auto drag = [&](glm::vec2 way, double pause = 0) {
    Frame();
    const glm::vec2 place = *FindTapPoint("tile0");
    if (pause > 0) Taps::Pause(pause);
    Touch(InputEvent::Kind::TouchBegan, place);
    Frame();
    for (float share : {0.5f, 1.0f}) {
      Touch(InputEvent::Kind::TouchMoved, place + way * share);
      Frame();
    }
    Frame(3);
    Touch(InputEvent::Kind::TouchEnded, place + way);
    Frame();
  };
  TakeCalls();
  drag({-0.03f, 0}, 0.1);  // he has just tapped: this is no double tap
  EXPECT_NEAR(inner->Offset(), 0.03f * 1280, 1);
  EXPECT_EQ(outer.list->Offset(), 0);
  inner->SetOffset(0);
  drag({0, 0.04f});
  EXPECT_NEAR(outer.list->Offset(), 0.04f * 720, 1);
  EXPECT_EQ(inner->Offset(), 0);
  EXPECT_EQ(TakeCalls(), "") << "no tile was tapped";
  outer.list->SetOffset(0);
  outer.list->SetTouchScrolling(false);
  drag({0, 0.03f});
  EXPECT_EQ(outer.list->Offset(), 0);
  EXPECT_EQ(TakeCalls(), "tile0");
}

// ---- Values ----

TEST(Slider, FollowsTheFingerAndTellsItsRelease) {
  auto* slider = Make<Slider>("music", Screen(Kit::Canvas));
  slider->released.Add([](Control&) { Note("released"); });
  Frame();
  const auto place = *FindTapPoint("music");
  Touch(InputEvent::Kind::TouchBegan, place);
  Frame();
  EXPECT_NEAR(slider->Value(), 0.5f, 1e-4);
  Touch(InputEvent::Kind::TouchMoved, place + glm::vec2(25 / 1280.0f, 0.4f));
  Frame();
  EXPECT_NEAR(slider->Value(), 0.75f, 1e-4);
  Touch(InputEvent::Kind::TouchEnded, {1, 0});
  Frame();
  EXPECT_EQ(slider->Value(), 1);
  EXPECT_EQ(TakeCalls(), "music music music released");
}

TEST(TextField, TakesWhatIsAllowed) {
  auto* field = Make<TextField>("name", Screen(Kit::Canvas));
  field->SetLimit(4);
  field->validate = [](std::string text) {
    std::erase(text, ' ');
    return text;
  };
  field->committed.Add([](Control&) { Note("committed"); });
  EXPECT_TRUE(Tap("name"));
  EXPECT_TRUE(field->HasFocus());
  const auto type = [](std::string text) {
    QueueInputEvent({.kind = InputEvent::Kind::Text, .text = std::move(text)});
    Frame();
  };
  type("Ä b");
  type(" ");
  type("cde");
  EXPECT_EQ(field->Value(), "Äbcd");
  QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = "Backspace"});
  QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = "Return"});
  Frame();
  EXPECT_EQ(field->Value(), "Äbc");
  EXPECT_EQ(TakeCalls(), "name name name committed");
  EXPECT_FALSE(field->HasFocus());
}

TEST(TextField, ItsHintMayChangeWithTheLanguage) {
  Object* object = Object::Make("name", Screen(Kit::Canvas));
  auto* label = object->Add<Label>();
  label->SetText("Your name");
  auto* field = object->Add<TextField>();
  label->SetText("Dein Name");
  field->SetValue("Ada");
  EXPECT_EQ(label->Text(), "Ada");
  field->SetValue("");
  EXPECT_EQ(label->Text(), "Dein Name");
}

}  // namespace
