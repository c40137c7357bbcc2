#pragma once
#include <array>
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/object.h"

/// Moments of a frame at which the other parts of the engine do their work.
enum class FrameStage { Input, FixedStep, Animation, Layout, Draw, SceneChange };
/// Steps of one stage run in the order of their numbers.
void AddFrameStep(FrameStage stage, int order, std::function<void()> step);

/// Everything that lives in scenes, and the order in which a frame runs:
///
/// input and taps; starts that are due; fixed steps; updates; routines, tasks, delayed calls, queued actions; clips and
/// their events; late updates; destroyed objects go; layout; cameras draw; "end of frame" waits; scene changes.
///
/// Only the frame loop, scene loading and tests speak to it; components use `Object` and `Component`.
class World {
 public:
  static World& Get();

  /// Runs one frame in which so many real seconds pass.
  void RunFrame(double realSeconds);
  /// Tells all components that the program goes into the background or comes back, gets or loses the focus, or ends.
  void Pause(bool paused);
  void Focus(bool focused);
  void Quit();

  /// Destroys all objects of the scene at once.
  void EndScene(int scene);
  std::vector<Object*> RootsOf(int scene) const;
  static constexpr int kPersistent = 0;  ///< outlasts the way to another scene
  static constexpr int kCurrent = 1;     ///< has what is made without a parent

 private:
  friend class Component;
  friend class Object;
  friend std::vector<Object*> RootObjects();

  static bool IsTurnBefore(const Component* one, const Component* other);
  void AddCallbacks(Component* component);
  template <class Call>
  void RunList(unsigned callback, std::string_view name, Call call);
  void RunStarts();
  void RunFixedSteps();
  void DestroyDue();
  void FreeEnded();

  std::vector<Object*> m_roots;
  // Those that have started, in the order of their turns, by the bit of ComponentClass::Callback.
  std::array<std::vector<Component*>, 6> m_lists;
  std::vector<Ref<Component>> m_startsDue;
  struct Leaving {
    Ref<Object> object;
    double time;
  };
  std::vector<Leaving> m_leaving;
  // Ended objects and components keep their memory until the end of the frame, so that running handlers don't dangle.
  std::vector<std::unique_ptr<Target>> m_ended;
  double m_fixedTime = 0;
};
