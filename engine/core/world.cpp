#include "engine/core/world.h"

#include <fmt/core.h>

#include <algorithm>
#include <bit>
#include <tuple>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/delayed_calls.h"
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/core/routine_scheduler.h"

namespace {

using Steps = std::multimap<int, std::function<void()>>;
Steps& StepsOf(FrameStage stage) {
  static std::array<Steps, 6> steps;
  return steps[static_cast<size_t>(stage)];
}
void RunSteps(FrameStage stage) {
  for (auto& [order, step] : StepsOf(stage)) Guarded("frame step", step);
}

}  // namespace

void AddFrameStep(FrameStage stage, int order, std::function<void()> step) {
  StepsOf(stage).emplace(order, std::move(step));
}

World& World::Get() {
  static auto* world = new World;  // objects may be reached until the process ends
  return *world;
}

bool World::IsTurnBefore(const Component* one, const Component* other) {
  return std::tie(one->m_class->order, one->m_number) < std::tie(other->m_class->order, other->m_number);
}

void World::AddCallbacks(Component* component) {
  for (unsigned callbacks = component->m_class->callbacks; callbacks; callbacks &= callbacks - 1) {
    auto& list = m_lists[static_cast<size_t>(std::countr_zero(callbacks))];
    list.insert(std::upper_bound(list.begin(), list.end(), component, &IsTurnBefore), component);
  }
}

template <class Call>
void World::RunList(unsigned callback, std::string_view name, Call call) {
  for (Component* component : m_lists[static_cast<size_t>(std::countr_zero(callback))]) {
    if (!component->m_running) continue;
    try {
      call(*component);
    } catch (...) {
      LogCaughtException(fmt::format("{}.{} on {}", component->ClassName(), name, component->object->Name()));
    }
  }
}

void World::RunStarts() {
  while (!m_startsDue.empty()) {  // a start may make more components
    auto due = std::exchange(m_startsDue, {});
    std::erase_if(due, [](const Ref<Component>& component) { return !component; });
    std::sort(due.begin(), due.end(), &IsTurnBefore);
    for (Component* component : due) {
      if (!component) continue;  // an earlier one destroyed it
      component->m_startDue = false;
      if (!component->m_running) continue;  // asks again when it is enabled
      component->m_started = true;
      AddCallbacks(component);
      try {
        component->Start();
      } catch (...) {
        LogCaughtException(fmt::format("{}.Start on {}", component->ClassName(), component->object->Name()));
      }
    }
  }
}

void World::RunFixedSteps() {
  for (m_fixedTime += Time::Frame(); m_fixedTime >= Time::kFixedStep; m_fixedTime -= Time::kFixedStep) {
    RunList(ComponentClass::kFixedStep, "FixedStep", [](Component& component) { component.FixedStep(); });
    RunSteps(FrameStage::FixedStep);
  }
}

void World::RunFrame(double realSeconds) {
  Time::Advance(realSeconds);
  RunSteps(FrameStage::Input);
  RunStarts();
  RunFixedSteps();
  RunList(ComponentClass::kUpdate, "Update", [](Component& component) { component.Update(); });
  RoutineScheduler::Get().Run(false);
  DelayedCalls::Get().Run();
  RunQueuedActions();
  RunSteps(FrameStage::Animation);
  RunList(ComponentClass::kLateUpdate, "LateUpdate", [](Component& component) { component.LateUpdate(); });
  DestroyDue();
  RunSteps(FrameStage::Layout);
  RunSteps(FrameStage::Draw);
  RoutineScheduler::Get().Run(true);
  RunSteps(FrameStage::SceneChange);
  DestroyDue();  // what went after the first round must not outlive its parents' memory
  FreeEnded();
}

void World::Pause(bool paused) {
  RunList(ComponentClass::kPaused, "Paused", [paused](Component& component) { component.Paused(paused); });
}
void World::Focus(bool focused) {
  RunList(ComponentClass::kFocused, "Focused", [focused](Component& component) { component.Focused(focused); });
}
void World::Quit() {
  RunList(ComponentClass::kQuitting, "Quitting", [](Component& component) { component.Quitting(); });
}

void World::DestroyDue() {
  for (size_t i = 0; i < m_leaving.size();) {
    if (m_leaving[i].time > Time::Game()) {
      ++i;
      continue;
    }
    Ref<Object> object = m_leaving[i].object;
    m_leaving.erase(m_leaving.begin() + static_cast<std::ptrdiff_t>(i));
    if (object) object->DestroyNow();
  }
}

void World::FreeEnded() {
  if (m_ended.empty()) return;
  for (auto& list : m_lists) {
    std::erase_if(list, [](const Component* component) { return component->m_ended; });
  }
  auto ended = std::exchange(m_ended, {});
}

void World::EndScene(int scene) {
  for (Object* root : RootsOf(scene)) root->DestroyNow();
  for (Object* root : RootsOf(scene)) root->DestroyNow();  // those that the others made in their Destroyed
}

std::vector<Object*> World::RootsOf(int scene) const {
  std::vector<Object*> roots;
  for (Object* root : m_roots) {
    if (root->m_scene == scene) roots.push_back(root);
  }
  return roots;
}
