#include "engine/core/object.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/event.h"
#include "engine/core/members.h"
#include "engine/core/routine.h"
#include "engine/core/world.h"

namespace {

std::vector<std::string> s_calls;

std::string TakeCalls() {
  std::string text;
  for (const std::string& call : s_calls) text += (text.empty() ? "" : " ") + call;
  s_calls.clear();
  return text;
}

/// Notes its callbacks with its object's name.
class Witness : public Component {
 public:
  int value = 0;
  Ref<Object> friendObject;
  void Describe(Members& m) override { m("value", value)("friend", friendObject); }
  void Created() override { Note("created"); }
  void Enabled() override { Note("enabled"); }
  void Start() override { Note("start"); }
  void Update() override { Note("update"); }
  void LateUpdate() override { Note("late"); }
  void Disabled() override { Note("disabled"); }
  void Destroyed() override { Note("destroyed"); }
  void Note(const std::string& what) { s_calls.push_back(object->Name() + ":" + what); }
};
const auto s_witness = RegisterComponent<Witness>().Operation("Note", &Witness::Note);

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(Object, CallbacksComeInAFixedOrder) {
  Object* a = Object::Make("a");
  a->Add<Witness>();
  EXPECT_EQ(TakeCalls(), "a:created a:enabled") << "inside the call that adds it";
  Object* b = Object::Make("b", a);
  b->SetActive(false);
  b->Add<Witness>();
  EXPECT_EQ(TakeCalls(), "") << "waits for the first activation";
  Frame();
  EXPECT_EQ(TakeCalls(), "a:start a:update a:late");
  b->SetActive(true);
  EXPECT_EQ(TakeCalls(), "b:created b:enabled");
  Frame();
  EXPECT_EQ(TakeCalls(), "b:start a:update b:update a:late b:late");
  a->SetActive(false);
  EXPECT_EQ(TakeCalls(), "a:disabled b:disabled");
  EXPECT_TRUE(b->IsSelfActive());
  Frame();
  EXPECT_EQ(TakeCalls(), "");
  a->SetActive(true);
  EXPECT_EQ(TakeCalls(), "a:enabled b:enabled");
  Ref<Object> ref = a;
  a->Destroy();
  EXPECT_EQ(FindObject("a"), nullptr);
  EXPECT_TRUE(ref);
  Frame();
  EXPECT_EQ(TakeCalls(), "a:update b:update a:late b:late a:disabled b:disabled a:destroyed b:destroyed");
  EXPECT_FALSE(ref);
  EXPECT_THROW(ref->Name(), EmptyRef);
}

/// Gets its turn after all others.
class Latecomer : public Witness {
 public:
  static constexpr int kOrder = 5;
};

TEST(Object, ComponentsTakeTurnsInTheOrderInWhichTheyWereMade) {
  const Ref<Object> last = Object::Make("last"), first = Object::Make("first"), second = Object::Make("second");
  last->Add<Latecomer>();
  first->SetActive(false);
  first->Add<Witness>();
  second->Add<Witness>();
  first->SetActive(true);
  TakeCalls();
  Frame();
  EXPECT_EQ(TakeCalls(),
            "first:start second:start last:start first:update second:update last:update "
            "first:late second:late last:late");
  for (const Ref<Object>& object : {last, first, second}) object->DestroyNow();
  TakeCalls();
}

/// Ends itself or its object out of one of its own callbacks.
class Quitter : public Component {
 public:
  std::string when;
  bool endsObject = false;
  void Disabled() override { EndAt("disabled"); }
  void Destroyed() override { EndAt("destroyed"); }
  void EndAt(std::string_view callback) {
    if (when == callback) endsObject ? object->DestroyNow() : Remove();
  }
};

TEST(Object, EndsOnceWhateverItsCallbacksEnd) {
  for (const char* when : {"disabled", "destroyed"}) {
    for (const bool endsObject : {false, true}) {
      for (const bool startsWithObject : {false, true}) {
        const Ref<Object> object = Object::Make("a");
        const Ref<Quitter> quitter = object->Add<Quitter>();
        quitter->when = when;
        quitter->endsObject = endsObject;
        startsWithObject ? object->DestroyNow() : quitter->Remove();
        EXPECT_FALSE(quitter);
        EXPECT_EQ(!object, endsObject || startsWithObject);
        Frame();  // frees the memory, once
        if (object) object->DestroyNow();
      }
    }
  }
}

TEST(Object, WhatIsBeingDestroyedJoinsNobody) {
  const Ref<Object> list = Object::Make("list"), item = Object::Make("item");
  item->Destroy();
  item->SetParent(list);
  EXPECT_EQ(list->ChildCount(), 0u);
  Frame();
  EXPECT_FALSE(item);
  list->DestroyNow();
}

TEST(Object, DestroyedAtOnceOrNeverActive) {
  Object* a = Object::Make("a");
  Ref<Witness> witness = a->Add<Witness>();
  a->DestroyNow();
  EXPECT_FALSE(witness);
  EXPECT_EQ(TakeCalls(), "a:created a:enabled a:disabled a:destroyed");
  Object* b = Object::Make("b");
  b->SetActive(false);
  b->Add<Witness>();
  b->DestroyNow();
  EXPECT_EQ(TakeCalls(), "") << "what was never created is not destroyed";
  Frame();
}

TEST(Object, AClearedAndRefilledListHasOnlyItsNewChildren) {
  Object* list = Object::Make("list");
  for (int i = 0; i < 3; ++i) Object::Make("old", list);
  list->DestroyChildren();
  Object::Make("new", list);
  EXPECT_EQ(list->ChildCount(), 1u);
  EXPECT_EQ(list->FindDescendant("old"), nullptr);
  Frame();
  EXPECT_EQ(list->ChildCount(), 1u);
}

TEST(Object, ACopyKeepsFieldsAndPointsIntoItself) {
  auto robot = Object::MakeDetached("robot");
  auto head = Object::MakeDetached("head");
  Object* headObject = head.get();
  head.release()->SetParent(robot.get(), false);
  auto* witness = robot->Add<Witness>();
  witness->value = 7;
  witness->friendObject = headObject;
  Frame();
  EXPECT_EQ(TakeCalls(), "") << "a template does not live";
  Object* copy = Object::Copy(*robot);
  EXPECT_EQ(copy->Name(), "robot(Clone)");
  EXPECT_EQ(copy->Get<Witness>()->value, 7);
  EXPECT_EQ(copy->Get<Witness>()->friendObject, copy->FindChild("head"));
}

TEST(Object, PlacesFollowTheTree) {
  Object* arm = Object::Make("arm");
  Object* fist = Object::Make("fist", arm);
  fist->SetLocalPosition({0, 0, 2});
  arm->SetAngles({0, 90, 0});
  EXPECT_NEAR(fist->Position().x, 2, 1e-5) << "turning by 90 degrees brings +z to +x, the right hand";
  fist->SetParent(nullptr);
  EXPECT_NEAR(fist->Position().x, 2, 1e-5);
  EXPECT_NEAR(fist->Angles().y, 90, 1e-3);
  EXPECT_EQ(fist->Parent(), nullptr);
}

TEST(Object, OperationsByName) {
  Object* a = Object::Make("a");
  a->Add<Witness>();
  TakeCalls();
  EXPECT_TRUE(a->Call("Note", std::string("hit")));
  EXPECT_EQ(TakeCalls(), "a:hit");
  EXPECT_FALSE(a->Call("NoSuchThing"));
}

/// Notes the steps of its routines and delayed calls.
class Runner : public Component {
 public:
  Routine Count(std::string name) {
    for (int i = 1; i <= 3; ++i) {
      s_calls.push_back(name + std::to_string(i));
      co_await NextFrame();
    }
  }
  Routine Outer() {
    co_await Count("inner");
    s_calls.push_back("outer");
  }
  Routine Fail() {
    co_await NextFrame();
    throw std::runtime_error("on purpose");
  }
  Routine Last() {
    co_await EndOfFrame();
    s_calls.push_back("end");
  }
  void Call() { s_calls.push_back("call"); }
  void Hide() {
    object->SetActive(false);
    s_calls.push_back("hidden");
  }
};

TEST(Routine, RunsToItsFirstWaitAndOneStepAFrame) {
  auto* runner = Object::Make("r")->Add<Runner>();
  RoutineHandle outer = runner->StartRoutine(runner->Outer());
  EXPECT_EQ(TakeCalls(), "inner1");
  Frame();
  EXPECT_EQ(TakeCalls(), "inner2");
  runner->StartRoutine(runner->Fail());
  runner->StartRoutine(runner->Last());
  Frame(2);
  EXPECT_EQ(TakeCalls(), "inner3 end outer");
  EXPECT_FALSE(outer.IsRunning());
}

TEST(Routine, EndsWithItsObjectAndByName) {
  auto* runner = Object::Make("r")->Add<Runner>();
  runner->StartRoutine(runner->Count("a"));
  runner->StartRoutine(runner->Count("b"));
  runner->StopRoutine<&Runner::Count>();
  TakeCalls();
  Frame(2);
  EXPECT_EQ(TakeCalls(), "");
  RoutineHandle handle = runner->StartRoutine(runner->Count("c"));
  runner->object->SetActive(false);
  runner->object->SetActive(true);
  EXPECT_FALSE(handle.IsRunning());
  runner->object->SetActive(false);
  EXPECT_FALSE(runner->StartRoutine(runner->Count("d")).IsRunning());
}

Task Wake(Ref<Object> object) {
  co_await RealSeconds(0.1);
  s_calls.push_back(object ? "there" : "gone");
}

TEST(Time, StandsStillAtScaleZeroForGameThingsOnly) {
  auto* runner = Object::Make("r")->Add<Runner>();
  Time::SetScale(0);
  runner->In<&Runner::Call>(0.02);
  runner->In(0, "now", [] { s_calls.push_back("now"); });
  Task task = Wake(runner->object);
  EXPECT_EQ(TakeCalls(), "") << "never inside the caller";
  Frame(5);
  EXPECT_EQ(TakeCalls(), "now there");
  EXPECT_FALSE(task.IsRunning());
  EXPECT_TRUE(runner->IsWaiting<&Runner::Call>());
  Time::SetScale(1);
  Frame(1);
  EXPECT_EQ(TakeCalls(), "call");
}

TEST(DelayedCalls, OutliveHidingButNotTheObject) {
  auto* runner = Object::Make("r")->Add<Runner>();
  runner->In<&Runner::Hide>(0);
  runner->In<&Runner::Call>(0.05);
  Wake(runner->object);
  Frame(2);
  EXPECT_EQ(TakeCalls(), "hidden call");
  runner->In<&Runner::Call>(0);
  runner->object->DestroyNow();
  Frame(3);
  EXPECT_EQ(TakeCalls(), "gone");
}

TEST(Event, CallsThoseWhoWereThereAtTheStart) {
  Event<int> event;
  auto* witness = Object::Make("w")->Add<Witness>();
  Event<std::string> names;
  names.Add(witness, &Witness::Note);
  names.Add(witness, &Witness::Note);
  names.Remove(witness, &Witness::Note);
  TakeCalls();
  names("x");
  EXPECT_EQ(TakeCalls(), "w:x");
  Event<int>::Token token = event.Add([&](int number) {
    s_calls.push_back(std::to_string(number));
    event.Remove(token);
    event.Add([](int) { s_calls.push_back("late"); });
  });
  event.Add([](int) { throw std::runtime_error("on purpose"); });
  event.Add([](int) { s_calls.push_back("after"); });
  event(1);
  EXPECT_EQ(TakeCalls(), "1 after");
  witness->object->DestroyNow();
  TakeCalls();
  names("x");
  EXPECT_EQ(TakeCalls(), "");
}

}  // namespace
