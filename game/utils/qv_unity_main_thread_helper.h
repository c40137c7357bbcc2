#pragma once
#include <functional>
#include <string>

#include "engine/core/component.h"
#include "engine/core/event.h"

/// Brings the results of worker threads to the main thread, once per frame and in order, and tells listeners when the
/// app goes to the background. The start of the plugin layer makes the one helper; it outlives all scenes.
class QVUnityMainThreadHelper : public Component {
 public:
  /// Makes the helper if there is none. Main thread only.
  static QVUnityMainThreadHelper* CreateInstance();
  static QVUnityMainThreadHelper* Instance() { return CreateInstance(); }

  /// Runs the action in the next frame. Any thread may call it. Before there is a helper the action is dropped, with a
  /// log line.
  static void ExecuteActionOnMainThread(std::function<void()> action);
  /// The same for an action that writes a log line; without a helper the line itself is logged instead.
  static void ExecuteLogsOnMainThread(std::function<void()> action, const std::string& logMsg);

  /// True: into the background.
  Event<bool> OnApplicationPaused;
  /// Plugins raise these two around what they do when the app is paused or resumed, with their class name.
  Event<std::string> OnApplicationPauseStart;
  Event<std::string> OnApplicationPauseEnd;

  void Created() override;
  void Destroyed() override;
  void Paused(bool paused) override;
};
