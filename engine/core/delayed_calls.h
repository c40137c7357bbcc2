#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ref.h"

class Component;

/// The calls that components have put off, see `Component::In`. They run in game time, in the order of their moments;
/// equal ones keep the order in which they were asked for.
class DelayedCalls {
 public:
  static DelayedCalls& Get();

  struct Call {
    Ref<Component> owner;
    std::string name;
    std::function<void()> call;
    double seconds;     // from now
    double period = 0;  // above 0: again and again
  };
  void Add(Call call);
  bool IsWaiting(const Component& owner, std::string_view name) const;
  void Cancel(const Component& owner, std::string_view name);
  void CancelAll(const Component& owner);
  /// Runs what is due; called by the frame loop.
  void Run();

 private:
  struct Waiting : Call {
    double time;
    uint64_t frame;  // it was asked for in; a call runs in a later one
  };
  std::vector<Waiting> m_waiting;
};
